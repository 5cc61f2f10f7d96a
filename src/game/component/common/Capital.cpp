#include "game/component/common/Capital.h"

#include "framework/util/NumberFormatter.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/constant/CapitalType.h"
#include "platform/display/Picture.h"

namespace {
constexpr float BONUS_ICON = 78;
}

void Capital::initialize() {
  using Player = PlayerModelLocator;
  constexpr float COLUMN = 125, ICON = 35, VALUE = 34;
  struct Column {
    int type;
    int Player::*amount, Player::*most;
  };
  constexpr Column COLUMNS[] = {
      {CapitalType::TYPE_GOLD_CHARGE, &Player::goldOfCharge, &Player::goldOfGift},
      {CapitalType::TYPE_SILVER, &Player::silver, &Player::silverMax},
      {CapitalType::TYPE_WOOD, &Player::wood, &Player::woodMax},
      {CapitalType::TYPE_FOOD, &Player::food, &Player::foodMax},
      {CapitalType::TYPE_STEEL, &Player::steel, &Player::steelMax}};
  Player& player = Player::instance();
  float x = 0;
  for (const auto& [type, amount, most] : COLUMNS) {
    add(image(CapitalType::getIcon(type), {ICON, ICON}), {x, -5});
    const auto value = add(StyleManager::createNumberText({.maxWidth = 100}), {x + VALUE, 3});
    const auto show = [&player, value = value.get(), type, amount, most] {
      const bool isGold = type == CapitalType::TYPE_GOLD_CHARGE;
      value->setValue(isGold ? player.gold() : player.*amount);
      const bool isFull = !isGold && player.*amount >= player.*most;
      value->setColor(isFull ? ColorUtil::RED : ColorUtil::WHITE);
    };
    player.bind(amount, value.get(), show);
    player.bind(most, value.get(), show);
    x += COLUMN;
  }
}

void CapitalCostor::updateCost(const Cost& cost) {
  constexpr float COLUMN = 130, ICON = 41;
  const std::pair<int, int> costs[] = {{CapitalType::TYPE_SILVER, cost.silver},
                                       {CapitalType::TYPE_WOOD, cost.wood},
                                       {CapitalType::TYPE_STEEL, cost.steel},
                                       {CapitalType::TYPE_FOOD, cost.food},
                                       {CapitalType::TYPE_GOLD_CHARGE, cost.gold}};
  removeAll();
  float x = 0;
  for (const auto& [type, amount] : costs) {
    if (amount <= 0) continue;
    add(image(CapitalType::getIcon(type), {ICON, ICON}), {x - 7, -5});
    add(StyleManager::createNumberText({.maxWidth = 80}), {x + 34, 8})->setValue(amount);
    x += COLUMN;
  }
}

void BonusItem::initialize() {
  GListItemRenderer::initialize();
  icon_ = add(make<ItemIcon>(Point{BONUS_ICON, BONUS_ICON}, ItemIcon::Stars::None));
  strip_ = add(make<ColorBox>(BONUS_ICON - 8, 18.f, rgb(0, 0.7f)), {4, 56});  // inside the frame
  name_ =
      add(label("black-20", "",
                {.color = ColorUtil::LABEL_TITLE, .align = Align::Center, .maxWidth = BONUS_ICON}),
          {0, 55});
  name_->setShrinks(true);
  amount_ = add(label("black-22", "",
                      {.color = ColorUtil::WHITE, .align = Align::Center, .maxWidth = BONUS_ICON}),
                {0, 82});
  setWidth(0);  // the list's gap alone tells how far they stand apart
}

void BonusItem::show(BonusInfoData* bonus) {
  if (!bonus) return icon_->setSource("");
  const bool isItem = bonus->extraInfo.size() > 2;
  strip_->setVisible(!isItem);
  name_->setText(isItem ? "" : CapitalType::getName(bonus->bonusType));
  icon_->setPrize(*bonus);
  amount_->setText(!isItem                 ? NumberFormatter::formatRound(bonus->bonusValue)
                   : bonus->bonusValue > 1 ? textOf(bonus->bonusValue)
                                           : "");
}

void Bonus::initialize() {
  constexpr Point BACK{500, 155};
  if (back_ == Back::Shown) add(image("rewards_bg", BACK, {50, 77, 2, 1}));
  const float width = maxWidth_ > 0 ? maxWidth_ : BACK.x;
  list_ = add(list<BonusItem>({width, 110}, horizontal(gap_)), {0, 30});
  list_->setScrolling(ScrollArea::Scrolls::Never, ScrollArea::Scrolls::Never);
}

void Bonus::setData(List<BonusInfoData> bonuses) {
  const float width = gap_ * static_cast<float>(bonuses.size());
  list_->fill(std::move(bonuses), Select::None);
  list_->setWidth(width);
  const float seen = width - gap_ + BONUS_ICON;
  const float scale = maxWidth_ > 0 && seen > maxWidth_ ? maxWidth_ / seen : 1;
  list_->setScale(scale);
  list_->setX(std::floor((maxWidth_ - seen * scale) / 2));
}

void Bonus::setMaxWidth(float width) {
  maxWidth_ = width;
  list_->setX(std::floor((maxWidth_ - list_->width()) / 2));
}

void Star::setStar(int star) {
  star_ = star;
  removeAll();
  for (int i = 0; i < std::min(std::max(star, maxStar), MOST); ++i) {
    const auto sign =
        add(image(picture_, {size_, size_}), {static_cast<float>(i) * (size_ + gap_), 0});
    sign->setTouchable(false);
    if (i < star) continue;
    ColorUtil::addDisplayObjectGrayFilter(*sign);
    sign->setAlpha(0.6f);
  }
}
