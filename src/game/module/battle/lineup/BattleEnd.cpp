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
#include "platform/motion/Tween.h"

namespace {

constexpr Point SIZE{960, 391}, TITLE{500, 58};
constexpr float FACE = -30, FIGURES = 350, REWARDS = 720;
constexpr Time LONGEST_WAIT = 30s;  // for a dialogue

BattleModelLocator& battle() { return BattleModelLocator::getInstance(); }

}  // namespace

void BattleEnd::initialize() {
  add(image("4/eventtip_bg", SIZE, {121, 5, 1, 381}));
  const auto faces = add(make<Container>(), {0, -60});
  faces->setClip(Rect{0, 0, 330, 60 + SIZE.y - 6});
  portrait_ = faces->add(make<GIcon>(Point{400, 560}), {FACE, 0});
  rays_ = centred("5/zd_xa");
  won_ = centred("5/zd_jg_1");
  lost_ = centred("5/zd_jg_2");

  add(label("black-20", localText("Battle.mostSlain"), {.color = ColorUtil::LABEL_TITLE}),
      {FIGURES, 116});
  kills_ = add(label("artNumber-60", "", {.maxWidth = 230}), {FIGURES, 138});
  kills_->setShrinks(true);
  enemy_ = figure("Battle.enemy", 204, ColorUtil::LABEL_TITLE);
  enemyLoss_ = figure("Battle.enemyLosses", 232, ColorUtil::WHITE);
  ownLoss_ = figure("Battle.ownLosses", 260, ColorUtil::RED);
  extras_ = add(label("black-20", "", {.color = ColorUtil::LABEL_NORMAL, .maxWidth = 390}),
                {FIGURES, 294});
  extras_->setMaxHeight(60);
  extras_->setShrinks(true);
  prompt_ = add(label("black-20", "",
                      {.color = ColorUtil::LABEL_NORMAL, .align = Align::Right, .maxWidth = 500}),
                {430, 356});
  prompt_->setShrinks(true);

  add(image("5/zd_shengli_wenzi"), {REWARDS, 104});
  float y = 148;
  for (Reward& reward : rewards_) {
    reward.row = add(make<Container>(), {REWARDS, y});
    reward.icon = reward.row->add(make<Picture>());
    reward.amount = reward.row->add(label("black-24", "", {.color = ColorUtil::WHITE}), {56, 6});
    y += 50;
  }
  const auto confirm =
      add(button(StyleManager::STYLE_BUTTON_GREEN, localText("common.confirm")), {776, 304});
  confirm->on(TRIGGERED, this, &BattleEnd::confirm);
  confirm->setWary();  // the heroes' skills were there
}

Ptr<Picture> BattleEnd::centred(const std::string& texture) {
  const auto made = add(image(texture), TITLE);
  made->setPivot({made->width() / 2, made->height() / 2});
  return made;
}

Ptr<GLabel> BattleEnd::figure(const char* captionKey, float y, Color color) {
  constexpr float CAPTION = 130;
  add(label("black-20", localText(captionKey), {.color = ColorUtil::LABEL_NORMAL}), {FIGURES, y});
  const auto made =
      add(label("black-22", "", {.color = color, .maxWidth = 200}), {FIGURES + CAPTION, y - 2});
  made->setShrinks(true);
  return made;
}

void BattleEnd::onOpen() {
  const bool hasWon = battle().hasWon();
  if (hasWon) SoundModelLocator::playSound(SoundType::SOUND_BATTLEWIN);
  rays_->setVisible(hasWon);
  won_->setVisible(hasWon);
  lost_->setVisible(!hasWon);
  portrait_->setSource(ResourcePath::getCharacterHalfImage(PlayerModelLocator::instance().photoId));
  hasWon ? ColorUtil::removeDisplayObjectGrayFilter(*portrait_)
         : ColorUtil::addDisplayObjectGrayFilter(*portrait_);
  enemy_->setText(battle().resultEnemyName);
  enemyLoss_->setText(textOf(battle().resultEnemyLossTotalHp));
  ownLoss_->setText(textOf(battle().resultFriendFossTotalHp));
  prompt_->setText(battle().resultExtraPrompt);
  extras_->setText(extras());
  showRewards();
  arrive();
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

// The player steps in, the outcome is stamped beside him, and what was won follows.
void BattleEnd::arrive() {
  portrait_->setX(FACE - 120);
  tween(*portrait_, {.x = FACE}, 300ms);
  for (const auto& title : {won_, lost_}) {
    title->setScale(2.2f);
    title->setAlpha(0);
    tween(*title, {.alpha = 1, .scale = 1}, 300ms, {.delay = 150ms, .ease = Ease::backOut});
  }
  rays_->setScale(0.2f);
  rays_->setAlpha(0);
  tween(*rays_, {.alpha = 0.5f, .scale = 1}, 600ms, {.delay = 400ms});
  tween(whileShown(), 0, battle().resultHighKill, 700ms,
        [this](double kills) { kills_->setText(textOf(static_cast<int>(kills))); });
  Time delay = 500ms;
  for (const Reward& reward : rewards_) {
    reward.row->setX(REWARDS + 60);
    reward.row->setAlpha(0);
    tween(*reward.row, {.x = REWARDS, .alpha = 1}, 250ms, {.delay = delay});
    delay += 150ms;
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
