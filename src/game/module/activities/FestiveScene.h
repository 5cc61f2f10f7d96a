// What all activities have behind them: red silk, a light around what there is to win, and a hero
// who looks at it. It lies on a window's frame, or on a page.
//
//   add(festiveScene("20035", {500, 215}), {24, 10});
//
// The middle of the light is given within the scene; without a hero's id nobody stands there.
// It is as large as a page, or as it is told, and may lie on another picture than the silk.
#pragma once

#include <string>

#include "platform/display/Container.h"

inline constexpr Point FESTIVE_SIZE{893, 480};

Ptr<Container> festiveScene(const std::string& hero, Point light, Point size = FESTIVE_SIZE,
                            const std::string& ground = "4/festive_bg");

// For a window of its own, in its `windowContainer`: the title in the frame's head, and a hero at
// either side, with room for 500 between them.
void addFestiveGround(Container& window, const std::string& title);
