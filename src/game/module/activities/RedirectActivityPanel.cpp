/*
 * Shows an activity's description and a button that sends its type and id to the server. The panel
 * is built hidden; initData fills it, keeps the two numbers for the button, and then shows it.
 */
#include "game/module/activities/RedirectActivityPanel.h"

#include "game/common/managers/LocaleManager.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/GIcon.h"
#include "game/component/common/Panels.h"
#include "game/component/common/ScrollText.h"
#include "game/module/activities/FestiveScene.h"
#include "platform/text/Markup.h"

void RedirectActivityPanel::initialize() {
  constexpr Point SIZE{596, 434};
  constexpr float TOP = 46;
  heading(*this, "NewActivity.title", {}, SIZE.x);
  add(festiveScene("", {430, 200}, SIZE), {0, TOP});
  add(icon(ResourcePath::getHeroHalfImage("20151"), {300, 420}), {290, TOP + 10});
  add(image("itemBox", {290, 236}), {16, TOP + 60});
  desc_ = add(make<ScrollText>(Point{262, 208}, "black-22"), {30, TOP + 74});
  go_ = add(button(StyleManager::STYLE_BUTTON_GREEN, localText("NewActivity.btnName")),
            {85, TOP + 350});
  go_->on(TRIGGERED, this,
          [this] { IntentionCGMessage::CG_INTENTIONB_IN(intentionType_, intentionId_); });
  setVisible(false);
}

void RedirectActivityPanel::initData(const IntentionGCMessage::GC_INTENTIONB_DETAIL& detail) {
  constexpr int WITHOUT_WAY = 3;
  intentionType_ = detail.intentionType;
  intentionId_ = detail.intentionId;
  // Escaped, so that characters of the markup in a description are shown as they are.
  desc_->setText(escapeMarkup(detail.desc));
  // A showType of 3 leaves the description without a button; other values show it.
  go_->setVisible(detail.showType != WITHOUT_WAY);
  setVisible(true);
}
