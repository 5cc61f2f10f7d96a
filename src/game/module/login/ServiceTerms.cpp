/*
 * Puts a tick box and a link to the terms on one dark ground, and answers whether the terms are
 * agreed to. Optional lets the tick be taken away and opens a page found in the global values;
 * Fixed keeps the tick and leaves the page to LoginManager.
 */
#include "game/module/login/ServiceTerms.h"

#include "framework/util/LoaderUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/LoginManager.h"
#include "game/common/managers/ServiceManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "platform/control/CheckBox.h"
#include "platform/display/Picture.h"

void ServiceTerms::initialize() {
  constexpr LabelLook WHITE{.color = rgb(0xffffff)};
  box_ = add(make<CheckBox>());
  box_->setText(localText("system.acceptTerms"));
  box_->setTextFormat(StyleManager::textFormat("black-20", WHITE));
  box_->setSelected(true);
  box_->setEnabled(kind_ == Kind::Optional);
  const auto terms = label("black-20", localText("system.serviceTerms"), WHITE);
  terms->setMarkup(true);
  add(terms, {box_->width() + 6, (box_->height() - terms->height()) / 2});
  // A quiet ground, whatever is behind it.
  const auto ground =
      make<ColorBox>(std::max(terms->x() + terms->width() + 20, 324.f), 45.f, rgb(0x1a0c06, 0.6f));
  insert(ground, 0);
  ground->setPosition({-8, -6});
  // When Fixed, a touch anywhere on this opens the page; otherwise just the words do, which leaves
  // the box free for ticking.
  Node& link = kind_ == Kind::Fixed ? static_cast<Node&>(*this) : *terms;
  setUnit(kind_ == Kind::Fixed);
  link.on(TOUCHED, this, [this, &link](Touch& touch) {
    if (touch.phase() == Phase::Ended && touch.isOver(link)) openPage();
  });
}

// Needs the parent, so it waits for the stage. The ground starts at -8, which taking off
// content().x makes up for: 324 wide in 640, x is 158 + 8 = 166.
void ServiceTerms::enterStage() {
  Container::enterStage();
  const Rect around = parent()->viewPort().value_or(parent()->content());
  setX(around.x + (around.width - width()) / 2 - content().x);
}

// Not a mere query: without the tick it also shows the tip.
bool ServiceTerms::checkIsAgree() const {
  if (box_->isSelected()) return true;
  TipManager::bubble(localText("system.serviceTermsTip"));
  return false;
}

void ServiceTerms::openPage() const {
  if (kind_ == Kind::Fixed) return LoginManager::openTerms();
  std::string page = ServiceManager::getGlobalValueByName("userTerms");
  // Without a page of its own, it is made from the domain: "api.host/" gives "host/notice.html",
  // so that value has to bring its slash.
  if (page.empty()) {
    page = ServiceManager::getGlobalValueByName("platformDomain");
    if (const auto api = page.find("api."); api != std::string::npos) page.erase(api, 4);
    page += "notice.html";
  }
  WebUtil::getURL(page);
}
