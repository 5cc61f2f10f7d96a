/*
 * Takes a typed code and sends it to the server. A change in the field runs clean(), which strips
 * whitespace and enables the button only while something is left; send() relies on this and passes
 * the field's text on unchanged. Sending and closing both empty the field.
 */
#include "game/module/rewards/GiftCodeWindow.h"

#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/GIcon.h"
#include "game/component/common/Field.h"
#include "game/net/protocol/Gift.h"

void GiftCodeWindow::initialize() {
  constexpr float MIDDLE = 472, FIELD = 400;
  TabWindow::initialize();
  add(image("windowBox2", {896, 470}), {24, 10});
  add(icon(ResourcePath::getHeroHalfImage("20038"), {260, 380}), {30, 96});
  add(icon(ResourcePath::getHeroHalfImage("20023"), {260, 380}), {654, 96});
  const auto dragon = add(image("giftcode_dragon"));
  // The picture's own width is needed to centre it, so it is placed after it has been made.
  dragon->setPosition({MIDDLE - dragon->width() / 2, 30});
  const auto word = add(image("giftcode_word"));
  word->setPosition({MIDDLE - word->width() / 2, 130});
  code_ =
      add(framed(make<TextInput>(), {FIELD, 64},
                 {.frame = "giftcode_inputbg", .grid = {}, .margins = {.left = 16, .right = 16}}),
          {MIDDLE - FIELD / 2, 250});
  code_->setFormat(StyleManager::textFormat("black-30", {.color = ColorUtil::WHITE, .size = 36}));
  code_->on(CHANGED, this, &GiftCodeWindow::clean);
  claim_ =
      add(button(StyleManager::STYLE_BUTTON_GREEN, localText("gift.btnGet")), {MIDDLE - 76, 344});
  // The field starts empty, and clean() runs only after a change.
  claim_->setEnabled(false);
  claim_->on(TRIGGERED, this, &GiftCodeWindow::send);
  enterPresses(claim_, {code_});
}

void GiftCodeWindow::onOpen() { code_->focusAtOnce(); }

void GiftCodeWindow::onClose() { code_->setText(""); }

void GiftCodeWindow::clean() {
  const std::string code = StringUtil::stripWhitespace(code_->text());
  // Written back only if stripping changed something, so text that is already stripped is not set
  // again.
  if (code != code_->text()) code_->setText(code);
  claim_->setEnabled(!code.empty());
}

void GiftCodeWindow::send() {
  GiftCGMessage::CG_EXCHANGE_GIFT(code_->text());
  code_->setText("");
  // Disabled here directly, without relying on setText() to report a change.
  claim_->setEnabled(false);
}
