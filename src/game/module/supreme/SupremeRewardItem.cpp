#include "game/module/supreme/SupremeRewardItem.h"

#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/SupremeModelLocator.h"
#include "game/component/item/ItemIcon.h"

namespace {

constexpr float ICON = 82;

// By how many are left at that place.
struct Tier {
  int level;
  const char *medal, *title;
};
constexpr Tier TIERS[] = {{1, "10/supreme_1st", "Supreme.first"},
                          {2, "10/supreme_2nd", "Supreme.second"},
                          {4, "10/supreme_3rd", "Supreme.third"},
                          {8, nullptr, "Supreme.fourth"},
                          {16, nullptr, "Supreme.five"}};

}  // namespace

void SupremeIcon::initialize() {
  GListItemRenderer::initialize();
  icon_ = add(make<ItemIcon>(Point{ICON, ICON}, ItemIcon::Stars::None,
                             ItemIcon::Count | ItemIcon::CountOfOne));
}

void SupremeIcon::show(BonusInfoData* reward) {
  reward ? icon_->setPrize(*reward) : icon_->setSource("");
}

void SupremeRewardItem::initialize() {
  SimpleListItem::initialize();
  medal_ = add(make<Picture>(), {10, 12});
  title_ = add(label("lishugrow-30", "", {.align = Align::Center, .maxWidth = 104}), {76, 26});
  title_->setShrinks(true);
  rewards_ = add(list<SupremeIcon>({3 * ICON + 2, ICON}, horizontal(1)), {184, 3});
}

void SupremeRewardItem::show(RewardLevelInfoData* tier) {
  const auto* known = tier ? std::ranges::find(TIERS, tier->level, &Tier::level) : std::end(TIERS);
  const bool isKnown = known != std::end(TIERS);
  const bool hasMedal = isKnown && known->medal;
  medal_->setVisible(hasMedal);
  if (hasMedal) medal_->setTexture(StyleManager::texture(known->medal));
  title_->setText(isKnown ? localText(known->title) : "");
  rewards_->fill(tier ? tier->rewardList : List<BonusInfoData>(), Select::None, textOf(index()));
}

void SupremeCountryRewardItem::initialize() {
  SupremeRewardItem::initialize();
  const auto line = [this](Color color, float y) {
    const auto made = add(
        label("black-20", "", {.color = color, .align = Align::Center, .maxWidth = 70}), {434, y});
    made->setShrinks(true);
    return made;
  };
  people_ = line(ColorUtil::LABEL_NORMAL, 16);
  people_->setText(localText("Supreme.people"));
  count_ = line(ColorUtil::WHITE, 44);
}

void SupremeCountryRewardItem::show(RewardLevelInfoData* tier) {
  SupremeRewardItem::show(tier);
  const bool hasCount = tier && SupremeModelLocator::instance().isCanFitchCountryReward;
  people_->setVisible(hasCount);
  count_->setVisible(hasCount);
  if (hasCount) count_->setText(StringUtil::substitute(localText("Supreme.peopleNum"), tier->num));
}
