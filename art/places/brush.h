// What the world map and the chapters are painted with: ink and colour wash on parchment.
#pragma once
#include "land.h"

namespace places {
struct Rock {  // of a map's mountains, whose feet are lost in its paper
  string top = "#2f6f74", middle = "#5c9080", foot = "#a9ae80", light = "#bfe0c0",
         paper = "#dcc592";
};
string washes(const Rock& rock = {});  // comes first: the others use them

string peak(Pt p, double w, unsigned seed);  // with one or two lesser ones
string wood(Pt p, double s, unsigned seed);
string hillock(Pt p, double s);
string waters(const std::vector<River>& rivers);
string junk(double x, double y, double s);
string sight(unsigned chapter);
}  // namespace places
