#include "game/module/roster/HeroExchangeEquipItem.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/common/Payment.h"
#include "game/component/common/SimpleLabel.h"
#include "game/constant/ConsumeType.h"
#include "game/constant/WindowType.h"

using namespace HeroEquipConstant;

namespace {

constexpr Point PORTRAIT{178, 300};

std::string qualityPicture(int quality) {
  constexpr int LOWEST = 2, HIGHEST = 6, DEFAULT = 3;
  return "4/heroQulity_" + textOf(quality >= LOWEST && quality <= HIGHEST ? quality : DEFAULT);
}

}  // namespace

void HeroExchangeEquipItem::initialize() {
  constexpr float RIM = 7;  // of the card, which the hero leaves free
  GListItemRenderer::initialize();
  setSize(SIZE.x, SIZE.y);
  add(image("itemBox", {SIZE.x, 342}, {3, 3, 72, 72}));
  portrait_ = add(make<Container>(), {4, 4});
  portrait_->setClip(Rect{0, 0, PORTRAIT.x, 334});
  quality_ = portrait_->add(make<GIcon>(Point{PORTRAIT.x, 334}));
  const auto inside = portrait_->add(make<Container>(), {RIM, RIM});
  inside->setClip(Rect{0, 0, PORTRAIT.x - 2 * RIM, 334 - 2 * RIM});
  picture_ = inside->add(make<GIcon>(Point{238, 333}), {-30 - RIM, 30 - RIM});
  closed_ = portrait_->add(image("4/roster_closed", {PORTRAIT.x, 334}));
  recruit_ = portrait_->add(image("4/roster_recruit"), {39, 110});
  lock_ = portrait_->add(image("4/roster_lock"), {39, 90});
  const LabelLook middle{.color = ColorUtil::LABEL_TITLE, .align = Align::Center, .maxWidth = 174};
  waits_ = add(label("black-20", localText("Dianjiang.wait"), middle), {6, 210});
  nameBack_ = add(image("namebg", {PORTRAIT.x, 34}), {4, 4});
  name_ = add(label("black-22", "", middle), {6, 5});
  name_->setShrinks(true);
  strip_ = add(make<Container>(), {4, 290});
  strip_->add(image("namebg", {PORTRAIT.x, 48}));
  const LabelLook light{.color = ColorUtil::WHITE, .maxWidth = 80};
  level_ = strip_->add(label("black-20", "", light), {10, 10});
  fights_ = strip_->add(label("black-20", localText("Dianjiang.chuzhanState"),
                              {.color = ColorUtil::GREEN, .align = Align::Right, .maxWidth = 90}),
                        {80, 10});
  goOut_ = strip_->add(StyleManager::createButton("4/zhuzhanBtn"), {128, 1});
  price_ = strip_->add(
      make<SimpleLabel>("", SimpleLabelLook{.maxWidth = PORTRAIT.x, .align = Align::Center}),
      {0, 8});
  act_ = add(button(StyleManager::STYLE_BUTTON_GREEN, ""), {17, 348});
  act_->on(TRIGGERED, this, &HeroExchangeEquipItem::act);
  goOut_->on(TRIGGERED, this, [this] {
    WindowManager::showWindow(
        WindowType::WINDOW_CHUZHAN,
        PlayerModelLocator::instance().getUserHeroDataByHeroID(data()->heroID),
        WindowManager::Below::Kept);
  });
  PlayerModelLocator::instance().bind(
      &PlayerModelLocator::openHeroSlotCost, this,
      [this](int cost) { price_->setCapital(CapitalType::TYPE_GOLD_CHARGE, cost); });
}

void HeroExchangeEquipItem::show(UserHeroData* place) {
  state_ = !place || (place->modelID != FOR_SALE && place->heroID == 0) ? HEROEQUIPNODATA
           : place->modelID == FOR_SALE                                 ? HEROEQUIPLOCK
                                                                        : HEROEQUIPHAVEDATA;
  const bool isHero = state_ == HEROEQUIPHAVEDATA, isForSale = state_ == HEROEQUIPLOCK;
  for (const Ptr<Node>& part : {Ptr<Node>(quality_), Ptr<Node>(picture_), nameBack_}) {
    part->setVisible(isHero);
  }
  name_->setText(isHero ? place->name : "");
  picture_->setSource(isHero ? ResourcePath::getHeroHalfImage(textOf(place->modelID)) : "");
  quality_->setSource(StyleManager::texture(qualityPicture(isHero ? place->quality : 0)));
  closed_->setVisible(!isHero);
  recruit_->setVisible(state_ == HEROEQUIPNODATA);
  lock_->setVisible(isForSale);
  waits_->setVisible(isForSale);
  strip_->setVisible(isHero || isForSale);
  price_->setVisible(isForSale);
  level_->setVisible(isHero);
  fights_->setVisible(false);
  goOut_->setVisible(false);
  act_->setText(localText(isHero      ? "Dianjiang.exchangeEquipBtn"
                          : isForSale ? "Dianjiang.open"
                                      : "Dianjiang.recruitBtn"));
  if (!isHero) return;
  place->bind(&UserHeroData::isWaiting, this, [this] { showHero(); });
  place->bind(&UserHeroData::level, this, [this] { showHero(); });
}

void HeroExchangeEquipItem::showHero() {
  if (!data()) return;
  level_->setText("Lv. " + textOf(data()->level));
  fights_->setVisible(!data()->isWaiting);
  goOut_->setVisible(data()->isWaiting);
}

void HeroExchangeEquipItem::act() {
  if (state_ == HEROEQUIPLOCK) {
    pay(*act_, ConsumeType::OPEN_DIANJIANG_SLOT);
  } else if (state_ == HEROEQUIPNODATA) {
    WindowManager::setCurrentWindow(WindowType::WINDOW_PUB);
  } else {
    WindowManager::showWindow(
        WindowType::WINDOW_QUICKEXCHANGE,
        PlayerModelLocator::instance().getUserHeroDataByHeroID(data()->heroID),
        WindowManager::Below::Kept);
  }
}
