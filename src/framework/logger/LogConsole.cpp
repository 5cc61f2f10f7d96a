#include "framework/logger/Log.h"
#include "platform/control/ScrollArea.h"
#include "platform/display/Picture.h"
#include "platform/display/Stage.h"

namespace {

// A letter shows the lines that begin with it.
struct Choice {
  const char* text;
  std::uint32_t color;
  char letter;
};
constexpr char ALL = 0, CLEAR = 'C';
constexpr Choice CHOICES[] = {{"[Log]", 0xffffff, 'L'},    {"[Debug]", 0x65ff00, 'D'},
                              {"[Warn]", 0xffff00, 'W'},   {"[Error]", 0xcc32ff, 'E'},
                              {"[Fatal]", 0xff0000, 'F'},  {"[All]", 0x0000ff, ALL},
                              {"[Clear]", 0x00ffff, CLEAR}};

Color colorOf(const std::string& line) {
  return rgb(std::ranges::find(CHOICES, line[0], &Choice::letter)->color);
}

struct Word : Button {};  // without the game's look

class Console final : public Container {
 public:
  void showPanel(bool shown) {
    panel_->setVisible(shown);
    title_->setText(shown ? "关闭LOG" : "查看LOG");
    if (shown) choose('F');
  }

 protected:
  void initialize() override {
    title_ = add(button("查看LOG", 0xffffff, [this] { showPanel(!panel_->visible()); }));
    panel_ = add(make<Container>(), {0, 30});
    panel_->add(make<ColorBox>(420.f, 340.f, rgb(0, 0.8f)));
    output_ = panel_->add(make<ScrollArea>(), {10, 5});
    output_->setSize(400, 300);
    output_->setScrolling(ScrollArea::Scrolls::Never, ScrollArea::Scrolls::WhenLarger);
    float x = 5;
    for (const auto& [text, color, letter] : CHOICES) {
      const auto choice = [this, letter] { choose(letter); };
      x += panel_->add(button(text, color, choice), {x, 310})->width() + 8;
    }
    panel_->setVisible(false);
    Log::written().add(scope(), [this](LogLevel, const std::string& line) {
      if (!panel_->visible()) return;
      const bool follows = output_->scrollPosition() == output_->scrollLimit();
      append(line);
      if (follows) scrollToEnd();
    });
  }

 private:
  Ptr<Button> button(const char* text, std::uint32_t color, std::function<void()> call) {
    const auto button = make<Word>();
    button->setTextFormat({.size = 14, .color = rgb(color)});
    button->setText(text);
    button->on(TRIGGERED, this, std::move(call));
    return button;
  }

  void choose(char letter) {
    if (letter == CLEAR) Log::clear();
    output_->inside().removeAll();
    for (const std::string& line : Log::getAllLogs()) {
      if (letter == ALL || line[0] == letter) append(line);
    }
    scrollToEnd();
  }

  void append(const std::string& line) {
    const auto& above = output_->inside().children();
    const float y = above.empty() ? 0 : above.back()->y() + above.back()->height();
    const auto label = make<Label>(TextFormat{.size = 12, .color = colorOf(line)});
    label->setWidth(400);
    label->setText(line);
    output_->inside().add(label, {0, y});
    if (static_cast<int>(above.size()) <= Log::maxCount()) return;
    const float removed = above.front()->height();
    output_->inside().remove(above.front());
    for (const auto& kept : above) kept->setY(kept->y() - removed);
  }

  void scrollToEnd() { output_->setScrollPosition(output_->scrollLimit()); }

  Ptr<Button> title_;
  Ptr<Container> panel_;
  Ptr<ScrollArea> output_;
};

Ptr<Console>& console() {
  static auto& console = *new Ptr<Console>;
  return console;
}

}  // namespace

bool Log::showLog() { return console() && console()->visible(); }

void Log::setShowLog(bool shown) {
  if (shown) {
    keepAll();
    if (!console()) console() = make<Console>();
    Stage::root().add(console());  // above the game
  }
  if (!console()) return;
  if (!shown) console()->showPanel(false);
  console()->setVisible(shown);
}

void Log::showLogAt(float scale, Point position) {
  setShowLog(true);
  console()->setScale(scale);
  console()->setPosition(position);
}
