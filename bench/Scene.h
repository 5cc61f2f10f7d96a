// A moment of the real game whose frames are measured by `bench/run`. Each is a file in bench/scenes:
//
//   const Scene PLOTS{"plots", [] { enterArea(); return costsPartOfAll("plots", change, .1); }};
//
// It plays in the city, on the edition's pictures, with a server that says what `Talk` tells it to.
// `build/release/scenes plots plots.png` shows what was measured.
#pragma once

#include <functional>
#include <string>

struct SceneTraits {
  int width = 960, height = 640;
  bool isRasterised = true;  // without, only the game's own work is measured
};

struct Scene {
  Scene(std::string name, std::function<bool()> isFastEnough, SceneTraits traits = {});
};

// What changes from one frame to the next, before that is drawn.
using FrameChange = std::function<void(int frame)>;

// A frame that changes a part of what is seen, against one that draws all of it anew.
bool costsPartOfAll(const char* what, const FrameChange& change, double limit);

// The processor's time for a frame, against a bare loop with as many quads. For scenes that are not
// rasterised.
bool costsLikeBareLoop(const char* what, const FrameChange& change, double limit);
