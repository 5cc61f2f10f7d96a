#include "game/module/baizhan/BaizhanItemInfo.h"

#include "framework/util/NumberFormatter.h"
#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/GProgressBar.h"
#include "game/component/common/Answer.h"
#include "game/constant/CapitalType.h"
#include "game/constant/ItemType.h"

namespace {

constexpr Point SIZE{206, 226};
constexpr float HALFBODY_SCALE = 0.6548223350253807f;
constexpr Color GREEN = rgb(0x2ecc31), GOLD = rgb(0xffd700);
enum Chop { Locked = 1, Open, Beaten };
enum Reward { Claimable = 2, Claimed, InForce, Over };
constexpr int MATERIAL = 1, EXPERIENCE = 3;

}  // namespace

void BaizhanItemInfo::initialize() {
  enemy_ = add(make<Container>());
  enemy_->setClip(Rect{0, 0, SIZE.x, SIZE.y});
  enemy_->add(image("4/baizhan_npcbg", SIZE));
  const Point half{400 * HALFBODY_SCALE, 560 * HALFBODY_SCALE};
  picture_ = enemy_->add(make<GIcon>(half), {std::trunc((SIZE.x - half.x) / 2), 4});
  enemy_->add(image("4/nameBgWithSharp", {SIZE.x, 36}), {0, SIZE.y - 36});
  const LabelLook look{
      .color = ColorUtil::LABEL_NORMAL, .align = Align::Center, .maxWidth = SIZE.x};
  name_ = enemy_->add(label("black-22", "", look), {0, SIZE.y - 34});
  reward_ = add(make<Container>());
  reward_->add(image("4/baizhan_rewardbg", SIZE));
  prize_ = reward_->add(make<GIcon>(Point{120, 120}), {43, 60});
  status_ = add(label("black-22", "", look), {0, 16});
  status_->setColor(GREEN);
  info_ = add(label("black-20", "", look), {0, SIZE.y + 4});
  info_->setShrinks(true);
  hits_ = add(StyleManager::createComponentByStyle<GProgressBar>(
                  StyleManager::STYLE_PROGRESSBAR_NORMAL, {SIZE.x, 24}),
              {0, SIZE.y + 5});
  const Point below{(SIZE.x - 152) / 2, SIZE.y + 34};
  fight_ = add(button(StyleManager::STYLE_BUTTON_GREEN, localText("BaiZhan.killBtn")), below);
  claim_ = add(button(StyleManager::STYLE_BUTTON_GREEN, localText("BaiZhan.getRewardBtn")), below);
  fight_->on(TRIGGERED, this, [this] {
    awaitAnswer(*fight_, IntentionCGMessage::CG_CHOP_NPC(npcId_), BAIZHAN_TOLD);
  });
  claim_->on(TRIGGERED, this, [this] {
    awaited_.claim(*claim_, IntentionCGMessage::CG_ANGER_CHOP_DRAW_REWARD(npcId_), BAIZHAN_TOLD);
  });
}

void BaizhanItemInfo::bindData(const ChopBriefInfoData& target) {
  const bool isBeaten = target.chopType == Beaten;
  npcId_ = target.npcId;
  setEffect(Effect::None);
  name_->setText(target.npcName);
  info_->setColor(ColorUtil::LABEL_NORMAL);
  enemy_->setVisible(!isBeaten);
  reward_->setVisible(isBeaten);
  fight_->setVisible(!isBeaten);
  fight_->setEnabled(target.chopType == Open);
  hits_->setVisible(target.chopType == Open);
  info_->setVisible(target.chopType != Open);
  claim_->setVisible(isBeaten && target.rewardState == Claimable);
  status_->setVisible(isBeaten && (target.rewardState == Claimed || target.rewardState == InForce));
  isBeaten ? showReward(target) : showTarget(target);
}

void BaizhanItemInfo::showTarget(const ChopBriefInfoData& target) {
  picture_->setSource(ResourcePath::getHeroHalfImage(target.iconId));
  info_->setText(StringUtil::substitute(localText("BaiZhan.canKillDesc"), target.chopLevel));
  const int left = target.totalChopCount - target.curChopCount;
  hits_->setValue(target.totalChopCount > 0
                      ? static_cast<float>(left) / static_cast<float>(target.totalChopCount)
                      : 0);
  hits_->setStateText(textOf(left) + "/" + textOf(int{target.totalChopCount}));
}

void BaizhanItemInfo::showReward(const ChopBriefInfoData& target) {
  if (target.rewardType == MATERIAL) {
    prize_->setSource(MaterialType::getLargeIcon(integerOf(target.iconId)));
    info_->setText(NumberFormatter::formatRound(target.rewardValue));
  } else {
    prize_->setSource(StyleManager::texture("4/xp_up_cion"));
    info_->setText(target.rewardType == EXPERIENCE
                       ? StringUtil::substitute(localText("BaiZhan.xpBuffDesc"), target.rewardValue)
                       : "");
    info_->setColor(GOLD);
  }
  status_->setText(localText(target.rewardState == InForce ? "BaiZhan.hasBuffDesc"
                                                           : "BaiZhan.hasGetRewardDesc"));
  if (target.rewardState != Claimable) {
    const bool isMaterial = target.rewardType == MATERIAL;
    awaited_.arrive(*prize_, {isMaterial ? MaterialType::getIcon(integerOf(target.iconId))
                                         : CapitalType::getIcon(CapitalType::TYPE_CHARACTER_EXP)});
  }
  if (target.rewardState == Over) setEffect(Effect::Grey);
}
