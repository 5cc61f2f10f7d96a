#include "framework/logger/LogConsole.h"

#include "framework/logger/Log.h"
#include "platform/control/Button.h"
#include "platform/display/Picture.h"
#include "platform/display/Stage.h"

namespace {

constexpr std::pair<char, std::uint32_t> LEVELS[] = {
    {'L', 0xffffff}, {'D', 0x65ff00}, {'W', 0xffff00}, {'E', 0xcc32ff}, {'F', 0xff0000}};

std::string colored(const std::string& line) {
  std::uint32_t color = 0xffffff;
  for (const auto& [letter, own] : LEVELS) {
    if (line.starts_with(letter)) color = own;
  }
  char tag[32];
  std::snprintf(tag, sizeof tag, "<font color='#%06x'>", color);
  return tag + escapeMarkup(line) + "</font>";
}

class Console final : public Container {
 public:
  void showPanel(bool shown) {
    panel_->setVisible(shown);
    title_->setText(shown ? "关闭LOG" : "查看LOG");
    if (shown) press('F');
  }

 protected:
  void initialize() override {
    title_ = addButton("查看LOG", 0xffffff, {}, [this] { showPanel(!panel_->visible()); });
    panel_ = add(make<Container>(), {0, 30});
    panel_->add(make<ColorBox>(420.f, 340.f, rgb(0, 0.8f)));
    const auto view = panel_->add(make<Container>(), {10, 5});
    view->setClip(Rect{0, 0, 400, 300});
    output_ = view->add(make<Label>(TextFormat{.size = 12}));
    output_->setMarkup(true);
    output_->setWidth(400);
    constexpr std::tuple<const char*, std::uint32_t, char> BUTTONS[] = {
        {"[Log]", 0xffffff, 'L'},   {"[Debug]", 0x65ff00, 'D'}, {"[Warn]", 0xffff00, 'W'},
        {"[Error]", 0xcc32ff, 'E'}, {"[Fatal]", 0xff0000, 'F'}, {"[All]", 0x4040ff, 0},
        {"[Clear]", 0x00ffff, 'C'}};
    float x = 5;
    for (const auto& [text, color, letter] : BUTTONS) {
      const auto button = addButton(text, color, {x, 340}, [this, what = letter] { press(what); });
      panel_->add(button, {x, 310});
      x += button->width() + 8;
    }
    panel_->setVisible(false);
    Log::written().add(scope(), [this](LogLevel, const std::string& line) {
      if (panel_->visible()) append(colored(line));
    });
  }

 private:
  Ptr<Button> addButton(const char* text, std::uint32_t color, Point at,
                        std::function<void()> call) {
    const auto button = add(make<Button>(), at);
    button->setTextFormat({.size = 14, .color = rgb(color)});
    button->setText(text);
    button->on(TRIGGERED, this, std::move(call));
    return button;
  }

  void press(char letter) {
    if (letter == 'C') Log::clear();
    text_.clear();
    for (const std::string& line : Log::getAllLogs()) {
      if (letter == 0 || line.starts_with(letter)) text_ += colored(line) + "<br>";
    }
    append({});
  }

  void append(const std::string& line) {
    if (!line.empty()) text_ += line + "<br>";
    output_->setText(text_);
    output_->setY(std::min(0.f, 300 - output_->height()));
  }

  Ptr<Button> title_;
  Ptr<Container> panel_;
  Ptr<Label> output_;
  std::string text_;
};

Ptr<Console>& console() {
  static auto& console = *new Ptr<Console>;
  return console;
}

}  // namespace

void LogConsole::show(bool shown, float scale, Point position) {
  if (!console() && !shown) return;
  if (!console()) console() = make<Console>();
  if (!shown) console()->showPanel(false);
  console()->setVisible(shown);
  console()->setScale(scale);
  Stage::root().add(console(), position);
}
