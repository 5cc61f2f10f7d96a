// Measures scenes of the real game, see Scene.h. `scenes` lists them, `scenes NAME [PICTURE]` plays one.
#include <GLES3/gl3.h>
#include <sched.h>

#include <cstdlib>
#include <map>

#include "BareLoop.h"
#include "Compare.h"
#include "Scene.h"
#include "framework/logger/Log.h"
#include "support/City.h"

namespace {

struct Entry {
  std::function<bool()> isFastEnough;
  SceneTraits traits;
};

std::map<std::string, Entry>& scenes() {
  static auto& scenes = *new std::map<std::string, Entry>;
  return scenes;
}

constexpr int FRAMES = 200;
constexpr Time FRAME = 25ms;

// Until something was drawn: movies change less often than frames.
void drawNext() {
  const int before = Stage::drawn().frames;
  for (int i = 0; i < 40 && Stage::drawn().frames == before; ++i) DeviceWindow::step();
}

// With a driver that only takes orders. It works in a thread of its own, whose time the system counts
// late unless both share one processor.
void rasteriseNothing() {
  cpu_set_t own;
  CPU_ZERO(&own);
  CPU_SET(static_cast<unsigned>(sched_getcpu()), &own);
  sched_setaffinity(0, sizeof own, &own);
  setenv("GALLIUM_NOOP", "1", 1);
  setenv("GALLIUM_THREAD", "1", 1);  // with one processor it would have none
}

}  // namespace

Scene::Scene(std::string name, std::function<bool()> isFastEnough, SceneTraits traits) {
  scenes().emplace(std::move(name), Entry{std::move(isFastEnough), traits});
}

bool costsLikeBareLoop(const char* what, const FrameChange& change, double limit) {
  const auto frame = [&](int number) { change(number), DeviceWindow::step(FRAME); };
  std::size_t quads = 0;
  for (int i = 0; i < FRAMES; ++i) frame(i), quads += Stage::drawn().quads;
  BareLoop bare(static_cast<int>(quads / FRAMES), 32);
  const auto bareFrame = [&](int number) { bare.fill(number), bare.draw(); };
  return judgeRatio(what, measure(2 * FRAMES, processorTime, bareFrame, frame), limit);
}

bool costsPartOfAll(const char* what, const FrameChange& change, double limit) {
  const auto all = [](int frame) {
    Stage::game().setPosition({frame % 2 == 0 ? .25f : 0, 0});
    DeviceWindow::step();
    glFinish();
  };
  const auto part = [&](int frame) { change(frame), drawNext(), glFinish(); };
  return judgeRatio(what, measure(FRAMES, processorTime, all, part), limit);
}

int main(int count, char** arguments) {
  if (count == 1) {
    for (const auto& [name, entry] : scenes()) std::puts(name.c_str());
    return 0;
  }
  const auto scene = scenes().find(arguments[1]);
  if (scene == scenes().end()) return 2;
  const auto& [isFastEnough, traits] = scene->second;
  Log::initialize();
  if (!traits.isRasterised && count == 2) rasteriseNothing();
  setenv("SDL_AUDIODRIVER", "dummy", 0);
  if (!DeviceWindow::open("scenes", traits.width, traits.height)) return 1;
  if (!enterCity()) return std::puts("tools/edition has not run"), 1;
  const Talk talk;
  const bool isGood = isFastEnough();
  if (count > 2) savePng(Stage::picture(), arguments[2]);
  std::fflush(stdout);
  std::_Exit(isGood ? 0 : 1);
}
