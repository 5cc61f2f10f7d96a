#include "game/module/setting/SecurityWindow.h"

#include "framework/util/LoaderUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/component/GIcon.h"
#include "game/component/common/Countdown.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/ClockType.h"
#include "game/net/protocol/Common.h"
#include "platform/data/Text.h"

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
  boxedCountdown(*this, {160, 360}, ClockType::CLOCK_SECURITY)->setColor(ColorUtil::RED);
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
  closeBtn->setVisible(false);  // it is left by an answer
  picture_->setSource(Ptr<const Texture>());
  decoding_.end();
  LoaderUtil::decodeContent(decoding_, fromBase64(question->url), [this](const Bitmap& picture) {
    if (picture.width == 0) return;
    picture_->setSource(std::make_shared<Texture>(std::make_shared<Sheet>(picture)));
  });
  TimerManager::addClock(ClockType::CLOCK_SECURITY, std::max(question->time, 0));
}
