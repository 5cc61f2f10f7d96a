// How windows behave that don't behave like most, and which are tabs of which group.
#pragma once

#include <span>
#include <vector>

struct WindowTraits {
  bool hasModal = true;         // a veil lies beneath it
  bool modalAutoHide = false;   // a touch on the veil closes it
  bool singleShow = false;      // everything closes when another window is asked for
  bool hideCurrentAble = true;  // other windows may take its place
  bool isLineUp = false;        // heroes are chosen in it: nothing disturbs the player
  bool isCelebration = false;   // what comes by itself waits until it is over
  bool comesBack = true;        // after a lost link, which forgets what was chosen for it
};
WindowTraits traitsOf(int windowID);
bool isAnyOpen(bool WindowTraits::*trait);  // or opening

struct WindowGroupData {
  int id;
  std::vector<int> tabs;
  const char* pack = "";    // of textures
  const char* packID = "";  // else the group's own
};
std::span<const WindowGroupData> windowGroups();
const WindowGroupData* groupWith(int tab);
