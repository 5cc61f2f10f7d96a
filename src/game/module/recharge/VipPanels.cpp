/*
 * Shows the player's VIP progress above a paged list of what the levels grant. The upper panel is
 * bound to the player's model and redraws when a value changes; a change of VIP level also
 * requests the privileges again. The answer, GC_VIP_PRIORITIES, fills the lower panel, where
 * scrolling to another page changes the level number and the charge shown above the list.
 */
#include "game/module/recharge/VipPanels.h"

#include "framework/bus/NResponder.h"
#include "framework/model/Data.h"
#include "framework/util/StringUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/GIcon.h"
#include "game/component/GProgressBar.h"
#include "game/component/common/PageIndicator.h"
#include "game/component/common/SimpleLabel.h"
#include "game/module/recharge/VipLvItem2.h"

namespace {

constexpr float WIDTH = 371;
constexpr Color LEVEL = rgb(0xfac535), TOTAL = rgb(0xfefe08);

std::string text(const char* key, int value) {
  return StringUtil::substitute(localText(key), value);
}

}  // namespace

void VipPanel::initialize() {
  add(image("windowBox2", {WIDTH, 132}));
  add(image("itemIcon_bg"), {12, 12});
  head_ = add(make<GIcon>(Point{72, 72}), {16, 16});
  level_ = add(label("black-bf-20", "", {.color = LEVEL, .align = Align::Center, .maxWidth = 80}),
               {12, 96});
  total_ = add(make<SimpleLabel>(localText("Recharge.lblNeedMony")), {106, 14});
  bar_ = add(StyleManager::createComponentByStyle<GProgressBar>(
                 StyleManager::STYLE_PROGRESSBAR_NORMAL, {250, 24}),
             {106, 52});
  next_ = add(make<SimpleLabel>(""), {106, 90});
  for (const auto& line : {total_, next_}) line->setScale(0.88f);
  auto& player = PlayerModelLocator::instance();
  player.bind(&PlayerModelLocator::hairImg, this,
              [this](int face) { head_->setSource(ResourcePath::getCharacterHeadImage(face)); });
  // The title names the level to come: at level 3 it speaks of 4. The new request refreshes the
  // tags in VipPanel2, which compare against vipLevel only when a level is shown.
  player.bind(&PlayerModelLocator::vipLevel, this, [this](int level) {
    next_->setTitle(text("Recharge.lblUpToVip", level + 1));
    level_->setText(text("Recharge.lblVipLevel", level));
    PlayerCGMessage::CG_REQUEST_VIP_PRIORITIES();
  });
  player.bind(&PlayerModelLocator::totalChargePoint, this, [this](int total) {
    total_->setText(text("Recharge.txtNeedMony", total));
    showProgress();
  });
  player.bind(&PlayerModelLocator::vipUpPoint, this, [this](int needed) {
    next_->setText(text("Recharge.txtNeedMony", needed));
    showProgress();
  });
}

// Bound to both numbers, as either one changes the bar. With 300 of 500 the bar stands at 0.6,
// reads "300/500", and the line about the next level shows. With 700 of 500 the text stops at
// "500/500" and that line is hidden.
void VipPanel::showProgress() {
  const auto& player = PlayerModelLocator::instance();
  const int total = player.totalChargePoint, needed = player.vipUpPoint;
  // The cast keeps the fraction, which integer division would drop. A need of 0 counts as full
  // instead of dividing by zero.
  bar_->setValue(needed > 0 ? static_cast<double>(total) / needed : 1);
  bar_->setStateText(textOf(std::min(total, needed)) + "/" + textOf(needed));
  next_->setVisible(total < needed);
}

void VipPanel2::initialize() {
  add(image("4/js-heidi", {WIDTH, 341}));
  add(image("4/VIP-tu"), {284, 4});
  add(image("4/sc-vip"), {14, 6});
  level_ = add(label("artNumber-60"), {112, 2});
  total_ = add(label("black-24", "", {.color = TOTAL, .align = Align::Center, .maxWidth = 347}),
               {12, 70});
  total_->setShrinks(true);
  add(image("4/sc-tequan"), {12, 102});
  levels_ = add(list<VipLvItem2>(VipLvItem2::SIZE, horizontal()), {8, 144});
  levels_->setSelects(ListView::Selects::Nothing);
  levels_->setPaged(true);
  levels_->setBar(ScrollArea::Bar::None);
  levels_->on(SCROLLED, this, &VipPanel2::showPage);
  pages_ = add(make<PageIndicator>(StyleManager::texture("4/sc-fanye2"),
                                   StyleManager::texture("4/sc-fanye1")),
               {0, 308});
  pages_->setWidth(WIDTH);
  pages_->follow(*levels_);
  NResponder::add(ApplicationCMD::GC_VIP_PRIORITIES, this, &VipPanel2::updateView);
  // Asked for after the listener is added, so the answer finds it in place.
  PlayerCGMessage::CG_REQUEST_VIP_PRIORITIES();
}

void VipPanel2::updateView(const List<VipInfoData>& levels) {
  // An empty answer leaves the levels already shown.
  if (levels.empty()) return;
  levels_->fill(levels, Select::None);
  // The page count is read on the next line, so the list is brought up to date with its new items
  // first.
  levels_->validate();
  pages_->setPages(levels_->pageCount(), levels_->page());
  // Called directly, because new items can arrive without any scrolling, and the number and charge
  // must match them.
  showPage();
}

void VipPanel2::showPage() {
  const int page = levels_->page();
  // The list may be empty or scrolled beyond its ends. With three levels, pages 0 to 2 pass.
  if (page < 0 || page >= levels_->all().size()) return;
  // The number comes from the page, not from the item: page 0 reads 1. It therefore relies on the
  // levels arriving in order from 1.
  level_->setText(textOf(page + 1));
  const Data extra = Data::parse(levels_->all().at(page)->extraInfo);
  total_->setText(extra.has("totalCharge")
                      ? text("Recharge.lblTotalCharge", extra.integer("totalCharge"))
                      : "");
}

void addVipPanels(Container& page, Bubble bubble) {
  constexpr Point PLACE{546, 10};
  page.add(make<VipPanel>(), PLACE);
  // The first panel is 132 high, so an offset of 139 leaves a gap of 7 between the two.
  page.add(make<VipPanel2>(), {PLACE.x, PLACE.y + 139});
  if (bubble == Bubble::None) return;
  const auto sign = page.add(image("4/recharge_2_tips_bubble"));
  // Subtracting the width fixes the right edge at 546 + 280 = 826, however wide the picture is.
  sign->setPosition({PLACE.x + 280 - sign->width(), PLACE.y + 152});
  // It lies over the lower panel and would otherwise catch touches meant for the list.
  sign->setTouchable(false);
  // The binding belongs to the sign, so the plain pointer in the callback is enough; a Ptr held
  // there would keep the sign alive through its own binding.
  PlayerModelLocator::instance().bind(
      &PlayerModelLocator::statusMask, sign.get(),
      [sign = sign.get()](bool isMade) { sign->setVisible(!isMade); });
}
