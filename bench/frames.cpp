// What frames cost. Each scene is a process of its own, see `run`.
#include <GLES3/gl3.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <string_view>

#include "BareLoop.h"
#include "Compare.h"
#include "platform/device/DeviceWindow.h"
#include "platform/display/Picture.h"
#include "platform/display/Stage.h"
#include "platform/text/Label.h"

namespace {

// In containers of 100, ten of them in each larger one.
std::vector<Ptr<Picture>> fill(int count, float size) {
  const auto sheet = make<Sheet>(Bitmap{32, 32, std::vector<std::uint32_t>(32 * 32, 0x80604020)});
  std::vector<Ptr<const Texture>> textures;
  for (int i = 0; i < 64; ++i) {
    const Rect pixels{static_cast<float>(i % 8 * 4), static_cast<float>(i / 8 * 4), 4, 4};
    textures.push_back(std::make_shared<Texture>(sheet, pixels));
  }
  std::vector<Ptr<Picture>> pictures;
  Ptr<Container> outer, inner;
  for (int i = 0; i < count; ++i) {
    if (i % 1'000 == 0) outer = Stage::game().add(make<Container>());
    if (i % 100 == 0) inner = outer->add(make<Container>());
    const auto [x, y] = spot(i, 0);
    pictures.push_back(
        inner->add(make<Picture>(textures[static_cast<std::size_t>(i % 64)]), {x, y}));
    pictures.back()->setSize(size, size);
  }
  return pictures;
}

Ptr<Label> addLabel() {
  const auto label = Stage::game().add(make<Label>(), {400, 300});
  label->setText("粮草 12,000");
  return label;
}

bool moving() {
  BareLoop bare(10'000, 2);
  const auto sprites = fill(10'000, 2);
  const auto bareFrame = [&](int frame) { bare.fill(frame), bare.draw(); };
  const auto gameFrame = [&](int frame) {
    for (std::size_t i = 0; i < sprites.size(); ++i) {
      const auto [x, y] = spot(static_cast<int>(i), frame);
      sprites[i]->setPosition({x, y});
    }
    DeviceWindow::step();
  };
  return judgeRatio("10,000 moving sprites, processor",
                    measure(200, processorTime, bareFrame, gameFrame), 3.7);
}

bool resting() {
  BareLoop bare(2'000, 24);
  const auto pictures = fill(2'000, 24);
  DeviceWindow::step();
  return judgeRatio(
      "2,000 objects at rest, frame",
      measure(
          200, wallTime, [&](int) { bare.draw(); }, [](int) { DeviceWindow::step(), glFinish(); }),
      0.01);
}

bool changing() {
  BareLoop bare(2'000, 24);
  const auto pictures = fill(2'000, 24);
  const auto label = addLabel();
  const auto gameFrame = [&](int frame) {
    label->setText("粮草 " + std::to_string(12'000 + frame));
    DeviceWindow::step();
    glFinish();
  };
  return judgeRatio("one label changes among 2,000 objects, frame",
                    measure(
                        200, wallTime, [&](int) { bare.draw(); }, gameFrame),
                    0.4);
}

void runProgram(std::string path, std::string argument) {
  char* const arguments[] = {path.data(), argument.data(), nullptr};
  pid_t child = 0;
  int result = 1;
  if (posix_spawn(&child, path.c_str(), nullptr, nullptr, arguments, environ) == 0) {
    waitpid(child, &result, 0);
  }
  if (result != 0) std::exit(1);
}

bool starting(const std::string& own) {
  const std::string bare = own.substr(0, own.rfind('/') + 1) + "bare";
  const Cost cost = measure(
      21, wallTime, [&](int) { runProgram(bare, ""); }, [&](int) { runProgram(own, "first"); });
  return judgeRatio("from the start to the first frame", cost, 1.3);
}

}  // namespace

int main(int count, char** arguments) {
  const std::string_view scene = count > 1 ? arguments[1] : "";
  if (scene == "starting") return starting(arguments[0]) ? 0 : 1;
  if (!DeviceWindow::open("frames", WIDTH, HEIGHT)) return 1;
  if (scene == "first") {
    fill(2'000, 24);
    addLabel();
    DeviceWindow::step();
    glFinish();  // as the bare program does
    _exit(0);
  }
  constexpr std::pair<std::string_view, bool (*)()> SCENES[] = {
      {"moving", moving}, {"resting", resting}, {"changing", changing}};
  for (const auto& [name, run] : SCENES) {
    if (scene == name) return run() ? 0 : 1;
  }
  return 2;
}
