#include "platform/control/Statistics.h"

#include "platform/core/Loop.h"
#include "platform/display/Gpu.h"
#include "platform/display/Picture.h"
#include "platform/display/Stage.h"
#include "platform/text/Label.h"

namespace {

constexpr float WIDTH = 74, HEIGHT = 46;

class Panel final : public Container {
 protected:
  void initialize() override {
    setTouchable(false);
    add(make<ColorBox>(WIDTH, HEIGHT, rgb(0, 0.7f)));
    text_ = add(make<Label>(TextFormat{.size = 10, .color = rgb(0x65ff00)}), {4, 2});
    Loop::clock().every(scope(), 1s, [this](int seconds) { count(seconds); });
    Stage::resized().add(scope(), [this] { place(); });
  }

 public:
  void place() {
    setPosition({Stage::width() - width(), std::round((Stage::height() - height()) / 2)});
  }
  void count(int seconds) {
    const auto& [frames, quads] = Stage::drawn();
    char text[80];
    std::snprintf(text, sizeof text, "%d fps\n%zu quads\n%.1f MB",
                  (frames - frames_) / std::max(seconds, 1), quads,
                  static_cast<double>(Gpu::memory()) / (1 << 20));
    frames_ = frames;
    text_->setText(text);
  }

 private:
  Ptr<Label> text_;
  int frames_ = Stage::drawn().frames;
};

}  // namespace

void Statistics::show(bool shown, float scale) {
  static auto& panel = *new Ptr<Panel>;
  if (panel) panel->removeFromParent();
  panel = nullptr;
  if (!shown) return;
  panel = Stage::root().add(make<Panel>());
  panel->setScale(scale);
  panel->place();
  panel->count(1);
}
