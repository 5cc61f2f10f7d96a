/*
 * Asks for a name in a small box that stays hidden until ask is called. Confirming hides it and
 * raises NAME_CONFIRMED with the text. Cancelling just raises NAME_CANCELLED and leaves the hiding
 * to whoever hears it. The enter and escape keys press the two buttons.
 */
#include "game/module/chat/ChatDialogPrivateName.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/Escape.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/component/NativeText.h"
#include "game/component/common/Field.h"

void ChatDialogPrivateName::initialize() {
  constexpr int MOST_CHARACTERS = 50;
  Container::initialize();
  add(image("dialogBg", {460, 210}, {36, 36, 126, 126}));
  add(label("black-22", localText("Chat.inputBlackListName"),
            {.color = ColorUtil::LABEL_TITLE, .align = Align::Center, .maxWidth = 380}),
      {40, 24});
  name_ = add(framed(make<NativeText>(), {380, 48}), {40, 64});
  name_->setFormat(StyleManager::getTextStyle("black-22"));
  name_->setMostCharacters(MOST_CHARACTERS);
  name_->setSoftKeyboard({.returnKey = SoftKeyboard::ReturnKey::Done});
  const auto confirm =
      add(button(StyleManager::STYLE_BUTTON_GREEN, localText("common.confirm")), {71, 130});
  confirm->on(TRIGGERED, this, [this] {
    // Hidden before the event is raised, so that a listener that calls ask again doesn't have its
    // new question hidden.
    setVisible(false);
    // The text goes out as it was typed and may be empty, so the listener has to deal with that.
    raise(NAME_CONFIRMED, name_->text());
  });
  enterPresses(confirm, {name_});
  const auto cancel =
      add(button(StyleManager::STYLE_BUTTON_YELLOW, localText("common.cancel")), {237, 130});
  cancel->on(TRIGGERED, this, [this] { raise(NAME_CANCELLED); });
  escapePresses(*cancel);
  setVisible(false);
}

void ChatDialogPrivateName::ask() {
  // Asked again while it is open, the box keeps what has been typed so far.
  if (!visible()) name_->setText({});
  setVisible(true);
  name_->focus();
}
