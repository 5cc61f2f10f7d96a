#include "game/module/setting/SecurityWindow.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/component/GIcon.h"
#include "game/component/common/Countdown.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/ClockType.h"
#include "game/net/protocol/Common.h"
#include "platform/data/Text.h"
#include "platform/display/Bitmap.h"

namespace {

// Nothing for what is no Base64 text.
std::string fromBase64(const std::string& text) {
  std::string bytes;
  unsigned bits = 0;
  int count = 0;
  for (const char c : text) {
    const int value = c >= 'A' && c <= 'Z'   ? c - 'A'
                      : c >= 'a' && c <= 'z' ? c - 'a' + 26
                      : c >= '0' && c <= '9' ? c - '0' + 52
                      : c == '+'             ? 62
                      : c == '/'             ? 63
                                             : -1;
    if (c == '=') break;
    if (value < 0) return {};
    bits = bits << 6 | static_cast<unsigned>(value);
    count += 6;
    if (count < 8) continue;
    count -= 8;
    bytes.push_back(static_cast<char>(bits >> count & 0xff));
  }
  return bytes;
}

}  // namespace

SecurityWindow::SecurityWindow() : Dialog(localText("Security.codeTitle"), 460, 484) {}

void SecurityWindow::initialize() {
  Dialog::initialize();
  picture_ = add(make<GIcon>(Point{340, 170}), {60, 60});
  auto answers = split(localText("Security.options"), ',');
  if (answers.size() != 4) answers = {"A", "B", "C", "D"};
  for (int i = 0; i < 4; ++i) {
    const Point at{56 + 184 * static_cast<float>(i / 2), 238 + 62 * static_cast<float>(i % 2)};
    add(button(StyleManager::STYLE_BUTTON_GREEN, answers[static_cast<std::size_t>(i)]), at)
        ->on(TRIGGERED, this, [this, i] {
          CommonCGMessage::CG_LOCAL_STRVERIFY_RESULT(i);
          hide();
        });
  }
  add(image("zm_kuang_time", {140, 34}), {160, 360});
  add(countdown("black-20", ClockType::CLOCK_SECURITY, {.color = ColorUtil::RED}), {198, 364});
  add(label("black-20", localText("Security.codeDesction"),
            {.color = ColorUtil::WHITE, .align = Align::Center, .maxWidth = 400}),
      {30, 396});
}

void SecurityWindow::onOpen() {
  whileOpen(ApplicationCMD::ON_DISCONNECT, [this] { hide(); });
}

// A web page that came meanwhile has kept out of its way.
void SecurityWindow::onClose() {
  NResponder::dispatch(ApplicationCMD::ON_QUESTION, TipManager::isAsking());
}

void SecurityWindow::onData() {
  const auto* question = data<CommonGCMessage::GC_LOCAL_STRVERIFY>();
  if (!question) return;
  closeBtn->setVisible(false);  // it is left by an answer
  picture_->setSource(Ptr<const Texture>());
  const Bitmap picture = decode(fromBase64(question->url));
  if (picture.width > 0) {
    picture_->setSource(std::make_shared<Texture>(std::make_shared<Sheet>(picture)));
  }
  TimerManager::addClock(ClockType::CLOCK_SECURITY, std::max(question->time, 0));
}
