#include "game/module/battle/lineup/BattleEnd.h"

#include "framework/model/Data.h"
#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/BattleTypeManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/SoundManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/BattleModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/model/SoundModelLocator.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/GIcon.h"
#include "game/component/tutorial/Talker.h"
#include "game/component/tutorial/TutorialModal.h"
#include "game/constant/CapitalType.h"
#include "platform/core/Loop.h"

namespace {

constexpr Point SIZE{960, 391};
constexpr Time LONGEST_WAIT = 30s;  // for a dialogue

BattleModelLocator& battle() { return BattleModelLocator::getInstance(); }

}  // namespace

void BattleEnd::initialize() {
  add(image("4/eventtip_bg", SIZE, {121, 5, 1, 381}));
  const auto faces = add(make<Container>(), {0, -60});
  faces->setClip(Rect{0, 0, 330, 60 + SIZE.y - 6});
  portrait_ = faces->add(make<GIcon>(Point{400, 560}), {-30, 0});
  won_ = add(image("5/zd_jg_1"), {330, 16});
  lost_ = add(image("5/zd_jg_2"), {330, 16});
  add(image("5/zd_shengli_wenzi"), {340, 128});
  const auto line = [this](Point at, Color color, Align align, float width,
                           const char* style = "black-22") {
    const auto made =
        add(label(style, "", {.color = color, .align = align, .maxWidth = width}), at);
    made->setShrinks(true);
    return made;
  };
  kills_ = line({340, 180}, ColorUtil::LABEL_TITLE, Align::Left, 150, "artNumber-60");
  enemy_ = line({500, 180}, ColorUtil::LABEL_TITLE, Align::Left, 180);
  enemyLoss_ = line({500, 212}, ColorUtil::WHITE, Align::Left, 180);
  ownLoss_ = line({500, 244}, ColorUtil::RED, Align::Left, 180);
  prompt_ = line({440, 356}, ColorUtil::LABEL_NORMAL, Align::Right, 500, "black-20");
  extras_ =
      add(label("black-20", "", {.color = ColorUtil::LABEL_NORMAL, .maxWidth = 340}), {340, 280});
  float y = 130;
  for (Reward& reward : rewards_) {
    reward.row = add(make<Container>(), {740, y});
    reward.icon = reward.row->add(make<Picture>());
    reward.amount = reward.row->add(label("black-24", "", {.color = ColorUtil::WHITE}), {56, 6});
    y += 54;
  }
  add(button(StyleManager::STYLE_BUTTON_GREEN, localText("common.confirm")), {770, 300})
      ->on(TRIGGERED, this, &BattleEnd::confirm);
}

void BattleEnd::onOpen() {
  const bool hasWon = battle().hasWon();
  if (hasWon) SoundModelLocator::playSound(SoundType::SOUND_BATTLEWIN);
  won_->setVisible(hasWon);
  lost_->setVisible(!hasWon);
  portrait_->setSource(ResourcePath::getCharacterHalfImage(PlayerModelLocator::instance().photoId));
  hasWon ? ColorUtil::removeDisplayObjectGrayFilter(*portrait_)
         : ColorUtil::addDisplayObjectGrayFilter(*portrait_);
  kills_->setText(textOf(battle().resultHighKill));
  enemy_->setText(battle().resultEnemyName);
  enemyLoss_->setText(textOf(battle().resultEnemyLossTotalHp));
  ownLoss_->setText(textOf(battle().resultFriendFossTotalHp));
  prompt_->setText(battle().resultExtraPrompt);
  extras_->setText(extras());
  showRewards();
}

void BattleEnd::showRewards() {
  auto won = battle().rewards;
  std::erase_if(won, [](const auto& reward) { return reward->bonusValue == 0; });
  for (std::size_t i = 0; i < std::size(rewards_); ++i) {
    const Reward& reward = rewards_[i];
    reward.row->setVisible(i < won.size());
    if (i >= won.size()) continue;
    reward.icon->setTexture(StyleManager::texture("5/bonus_" + textOf(won[i]->bonusType)));
    reward.amount->setText("+" + textOf(won[i]->bonusValue));
  }
}

std::string BattleEnd::extras() const {
  std::string text;
  for (const auto& bonus : battle().resultExtraBonus) {
    const std::string name =
        Data::parse(bonus->extraInfo).text("name", CapitalType::getName(bonus->bonusType));
    if (name.empty() || bonus->bonusValue <= 0) continue;
    text += localText("Battle.extraAward") + name + " +" + textOf(bonus->bonusValue) + "\n";
  }
  for (const auto& item : battle().resultItems)
    text += StringUtil::substitute(localText("Battle.extraTool"), item->count, item->name) + "\n";
  if (!battle().resultRewardName.empty())
    text += localText("Battle.extraOfficial") + battle().resultRewardName;
  if (battle().baizhanAnger > 0) {
    text += (text.empty() ? "" : "\n") +
            StringUtil::substitute(localText("BaiZhan.angerValueDesc"), battle().baizhanAnger);
  }
  return text;
}

// When the stage is free again before the dialogue has come, the next one is the tutorial's own.
void BattleEnd::confirm() {
  hide();
  BattleTypeManager::battleEndConfirm([this] {
    answer_.end();
    NResponder::add(ApplicationCMD::GC_DIALOGUE_LIST, answer_,
                    [this](const List<DialogueStepInfoData>& steps) { talk(steps); });
    Loop::clock().after(answer_, LONGEST_WAIT, [this] { answer_.end(); });
  });
}

void BattleEnd::talk(const List<DialogueStepInfoData>& steps) {
  answer_.end();
  TutorialModal::instance().unlockStage();
  steps_ = steps;
  if (!talker_) talker_ = make<Talker>();
  next();
}

void BattleEnd::next() {
  if (steps_.empty()) return talker_->hide();
  const auto step = steps_.front();
  steps_.erase(steps_.begin());
  talker_->talk(
      step, [this] { next(); }, Talker::Backdrop::Dark, step->position);
}
