#include "game/module/train/NewTrainItem.h"

#include "framework/util/NumberFormatter.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/openings/Hero.h"
#include "game/component/GProgressBar.h"
#include "game/component/common/HeroIcon.h"
#include "game/component/common/Payment.h"
#include "game/constant/ConsumeType.h"
#include "game/constant/HeroEvents.h"
#include "game/constant/UINameType.h"
#include "game/constant/WindowType.h"
#include "game/module/train/NewTrainManager.h"

namespace {

constexpr Point HEAD{16, 18};
constexpr float LEFT = 116, FOOT = 106;
constexpr int FOR_SALE = 103, TEN = 10;

}  // namespace

void NewTrainItem::initialize() {
  SimpleListItem::initialize();
  open_ = add(make<Container>());
  icon_ = open_->add(make<HeroIcon>(), HEAD);
  icon_->setTouchable(false);
  choice_ = open_->add(image("1100/nt_slt_train_hero", {82, 82}), HEAD);
  choice_->on(TAPPED, this, &NewTrainItem::chooseHero);
  rank_ = open_->add(make<Picture>(), {SIZE.x - 60, 14});
  name_ = open_->add(label("black-22", "", {.color = ColorUtil::LABEL_TITLE, .maxWidth = 250}),
                     {LEFT, 18});
  mode_ = open_->add(label("black-20", "", {.color = ColorUtil::LABEL_NORMAL, .maxWidth = 300}),
                     {LEFT, 52});
  for (const auto& words : {name_, mode_}) words->setShrinks(true);
  experience_ = open_->add(StyleManager::createComponentByStyle<GProgressBar>(
                               StyleManager::STYLE_PROGRESSBAR_NORMAL, {224, 26}),
                           {HEAD.x, FOOT + 11});
  upgrade_ = action(open_, "1100/nt_t_lv", 256, &NewTrainItem::upgrade);
  book_ = action(open_, "1100/nt_book", 316, &NewTrainItem::readBook);
  speedUp_ = action(open_, "1100/nt_t_speed", 376, &NewTrainItem::speedUp);

  locked_ = add(make<Container>());
  locked_->add(image("1100/nt_t_look", {82, 82}), HEAD);
  condition_ = locked_->add(label("black-20", "", {.maxWidth = SIZE.x - LEFT - 20}), {LEFT, 44});
  unlock_ =
      locked_->add(button(StyleManager::STYLE_BUTTON_GREEN, localText("NewTrainWindow.btnUnlock")),
                   {SIZE.x - 170, FOOT - 4});
  unlock_->on(TRIGGERED, this, [this] { pay(*unlock_, ConsumeType::DRILL_UN_LOCK, {drillId_}); });
  NResponder::add(ApplicationCMD::GC_DRILL_ADDEXP_BUBBLE, this,
                  [this](int exp, int color, int heroTemplateId, const std::string&) {
                    celebrate(exp, color, heroTemplateId);
                  });
}

Ptr<GButton> NewTrainItem::action(const Ptr<Container>& where, const char* picture, float x,
                                  void (NewTrainItem::*act)()) {
  const auto made = where->add(StyleManager::createButton(picture), {x, FOOT});
  made->on(TRIGGERED, this, act);
  return made;
}

void NewTrainItem::show(TrainPlace* place) {
  open_->setVisible(place && place->open);
  locked_->setVisible(place && place->locked);
  follow(nullptr);
  if (!place) return;
  drillId_ = place->drillId();
  speedUp_->setName(UINameType::BUTTON_SPEED_UP + textOf(drillId_));
  place->open ? showOpen(*place->open) : showLocked(*place->locked);
}

void NewTrainItem::showOpen(const DrillUnLockInfoData& place) {
  const auto rank = StyleManager::findTexture("1100/nt_" + textOf(place.drillIcon));
  rank_->setVisible(rank != nullptr);
  if (rank) rank_->setTexture(rank);
  name_->setText(localText("NewTrainWindow.lblName") + ": " + place.name);
  mode_->setText(localText("NewTrainWindow.lblTrainMode") + ": " + place.drillDesc);
  upgrade_->setVisible(place.enhance != 1);
  if (place.heroTemplateId != 0)
    follow(PlayerModelLocator::instance().getUserHeroDataByHeroID(place.heroTemplateId));
}

void NewTrainItem::showLocked(const DrillLockInfoData& place) {
  const bool isSold = place.funcId == FOR_SALE;
  unlock_->setVisible(isSold);
  condition_->setText(isSold ? localText("NewTrainWindow.lblUnlock") + ": " + place.drillDesc
                             : place.drillDesc);
  condition_->setColor(isSold ? ColorUtil::WHITE : ColorUtil::LABEL_NORMAL);
}

// The sign for choosing a hero stays above him, hardly seen, and still takes the touch.
void NewTrainItem::follow(const Ptr<UserHeroData>& hero) {
  bound_.end();
  hero_ = hero;
  icon_->setVisible(hero != nullptr);
  choice_->setAlpha(hero ? 0.1f : 1);
  experience_->setVisible(false);
  if (!hero) return;
  icon_->setHero(hero.get());
  hero->bind(&UserHeroData::level, bound_,
             [this](int level) { icon_->setText("Lv. " + textOf(level)); });
  const auto grows = [this] {
    experience_->setVisible(hero_->currentExp != 0);
    experience_->setValue(1. * hero_->currentExp / std::max(1, hero_->expMax));
    experience_->setStateText(textOf(hero_->currentExp) + "/" + textOf(hero_->expMax));
  };
  hero->bind(&UserHeroData::currentExp, bound_, grows);
  hero->bind(&UserHeroData::expMax, bound_, grows);
}

bool NewTrainItem::hasHero() {
  if (!hero_) TipManager::bubble(localText("NewTrainWindow.newTBubble2"), speedUp_, {.size = 25});
  return hero_ != nullptr;
}

void NewTrainItem::chooseHero() {
  WindowManager::showWindow(WindowType::WINDOW_SELECT_HERO, SelectHeroOpening{drillId_},
                            WindowManager::Below::Kept);
}

void NewTrainItem::upgrade() { pay(*upgrade_, ConsumeType::ENHANCE_DRILL, {drillId_}); }

void NewTrainItem::readBook() {
  if (!hasHero()) return;
  const auto book = ItemModelLocator::instance().getTheFewestItem(NewTrainManager::BOOK);
  if (!book)
    return TipManager::bubble(localText("NewTrainWindow.newTBubble1"), book_, {.size = 25});
  const Long& reader = hero_->heroUUID;
  awaitAnswer(*book_,
              NewTrainManager::isCheck
                  ? ItemCGMessage::CG_USE_ITEM_TIMES(book->bagId, book->index, reader, TEN)
                  : ItemCGMessage::CG_USE_ITEM(book->bagId, book->index, reader),
              ApplicationCMD::GC_DRILL_ADDEXP);
}

void NewTrainItem::speedUp() {
  if (!hasHero()) return;
  const bool isTen = NewTrainManager::isCheck;
  if (NewTrainManager::spdModel == NewTrainManager::SPD_GOLD) {
    const List<int> parameters = isTen ? List<int>{drillId_, 1} : List<int>{drillId_};
    const auto& player = PlayerModelLocator::instance();
    Payment payment;
    if (isTen)  // near the player's own level they cost less, until he rises
      payment.isStillThere = [&player, level = player.level] { return player.level == level; };
    return pay(*speedUp_, ConsumeType::DRILL_ADD_EXP, parameters, std::move(payment));
  }
  if (NewTrainManager::spdModel != NewTrainManager::SPD_WOOD) return;
  awaitAnswer(
      *speedUp_,
      isTen ? DrillCGMessage::CG_TEN_ADD_EXP(drillId_) : DrillCGMessage::CG_ADD_EXP(drillId_),
      ApplicationCMD::GC_DRILL_ADDEXP);
}

void NewTrainItem::celebrate(int exp, int color, int heroTemplateId) {
  if (!hero_ || hero_->heroID != heroTemplateId) return;
  TipManager::bubble("+" + NumberFormatter::formatRound(exp), icon_,
                     {.size = 25,
                      .color = rgb(static_cast<std::uint32_t>(color)),
                      .icon = StyleManager::texture("capital_20")});
}
