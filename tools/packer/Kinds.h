// Kinds of pictures: what a word in an album's line draws.
#pragma once

#include <map>
#include <stdexcept>

#include "Drawing.h"
#include "art/skin/skin.h"

using Drawings = std::vector<Drawing>;
using Kind = std::function<Drawings(const Entry&)>;
using Kinds = std::map<std::string, Kind>;

Kinds frameKinds();   // windows, buttons, controls
Kinds signKinds();    // badges, words, goods
Kinds screenKinds();  // what one screen alone shows: its bars, the opening, the login
Kinds movieKinds();
Kinds peopleKinds();
Kinds placeKinds();
Kinds festiveKinds();  // games of luck

Drawings drawRealm(const Entry& entry);

Drawing drawing(const std::string& name, const skin::Picture& picture);
// A movie's pictures: the name and two digits.
Drawings frames(const Entry& e, int count, const std::function<skin::Picture(int)>& make);

// With empty room below, for what stands at the screen's edge.
inline skin::Picture raised(skin::Picture picture, double room) {
  picture.height += room;
  return picture;
}

// A kind that draws a single picture of the skin.
template <typename Make>
Kind one(Make make) {
  return [make](const Entry& e) { return Drawings{drawing(e.name(), make(e))}; };
}

// A picture for each state that a button can be in.
template <typename Make>
Drawings states(const Entry& e, Make make) {
  constexpr std::pair<const char*, skin::State> ALL[] = {{"_up", skin::State::Up},
                                                         {"_down", skin::State::Down},
                                                         {"_selected", skin::State::Selected},
                                                         {"_disabled", skin::State::Disabled}};
  Drawings all;
  for (const auto& [suffix, state] : ALL) all.push_back(drawing(e.name() + suffix, make(state)));
  return all;
}

template <typename T>
T chosen(const Entry& e, std::size_t index, const std::map<std::string, T>& names) {
  const auto found = names.find(e.text(index, names.begin()->first));
  if (found == names.end()) throw std::runtime_error("no such choice: " + e.text(index));
  return found->second;
}

skin::Paint paint(const Entry& e, std::size_t index);
skin::Colour colour(const Entry& e, std::size_t index);
