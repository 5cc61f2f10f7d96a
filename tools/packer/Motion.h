// Animations whose frames move a few pictures about.
#pragma once

#include <string>
#include <vector>

struct Sprite;

// Lines such as
//
//   @ 12 12                               frames, and how many a second
//   @ flame  0 0 .5 0 1  40 -20 1 90 0    a picture: x, y, size, turn and opacity, at first and
//   last
//
// give the animation "L", seen from the left side, and its mirror image "R".
std::string motion(const std::string& id, const std::vector<std::string>& lines,
                   const std::vector<Sprite>& pictures);
