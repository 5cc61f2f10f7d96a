/*
 * Shows today's medals on a bar with chests along it, the ways to win more, and the player's rank
 * with its rewards. setRewardPanelData() brings the whole state and keeps the parts that the
 * shorter updates don't pass on: levels, both rank bonuses, yesterday's rank and the most chests.
 * updatePanelData() then gives what is new to the same helpers, which read the kept fields; so
 * those fields must be set before the helpers run. A claim of the chest or of the rank reward can
 * be answered by such an update.
 */
#include "game/module/drill/MedalRewardPanel.h"

#include <random>

#include "framework/bus/NResponder.h"
#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/component/GProgressBar.h"
#include "game/component/common/ChestButton.h"
#include "game/component/common/Countdown.h"
#include "game/component/common/HelpButton.h"
#include "game/component/common/SimpleLabel.h"
#include "game/constant/CapitalType.h"
#include "game/constant/ClockType.h"
#include "game/module/drill/ShineBox.h"

namespace {

constexpr float WIDTH = 489, BAR = 330, BAR_X = 16, BAR_Y = 212;
// The indices count from 0: the second and the fourth step carry an extra box.
constexpr int STEPS = 5, STEPS_WITH_BOX[] = {1, 3};
constexpr Color GOLD = rgb(0xffbb01);

// A rank of 200 is still shown as a number; 201, and also 0, become "200+".
bool isListed(int rank) { return rank > 0 && rank <= 200; }
std::string rankText(int rank) { return isListed(rank) ? textOf(rank) : "200+"; }

Color anyWarmColor() {
  static std::mt19937 chance(std::random_device{}());
  // The "or" sets red to its full ff whatever chance gives; only green and blue vary.
  return rgb(0xff0000 | static_cast<int>(chance() % 0xffffff));
}

}  // namespace

// A way to win medals, grey while it is closed.
class MedalRewardPanel::IconItem final : public GListItemRenderer<AchievementPathData> {
 protected:
  void initialize() override {
    GListItemRenderer::initialize();
    picture_ = add(make<GIcon>(Point{64, 64}), {6, 0});
    count_ = add(label("blackgrow-24", "", {.color = GOLD, .align = Align::Center, .maxWidth = 76}),
                 {0, 52});
  }
  void show(AchievementPathData* path) override {
    const bool isOpen = path && path->opened != 0;
    picture_->setSource(path ? StyleManager::texture("4/medalTask_" + textOf(path->icon))
                             : nullptr);
    picture_->setEffect(isOpen ? Effect::None : Effect::Unsaturated);
    count_->setText(isOpen ? "×" + textOf(path->count) : "");
  }

 private:
  Ptr<GIcon> picture_;
  Ptr<GLabel> count_;
};

void MedalRewardPanel::initialize() {
  add(image("windowBox2", {WIDTH, 280}));
  add(image("4/todayMedal"), {16, 8});
  medals_ = add(label("black-30", "0", {.color = ColorUtil::WHITE, .maxWidth = 130}), {70, 12});
  add(label("black-20", localText("Medal.resetLabel"), {.color = ColorUtil::LABEL_NORMAL}),
      {206, 20});
  paths_ = add(list<IconItem>({456, 86}, horizontal(0)), {16, 66});
  paths_->setSelects(ListView::Selects::Nothing);
  makeChests();
  makeRank();
  help_ = add(make<HelpButton>(), {WIDTH - 56, 8});
  NResponder::add(ApplicationCMD::GC_ACHIEVEMENT_PANEL_UPDATE, this,
                  &MedalRewardPanel::updatePanelData);
  NResponder::add(ApplicationCMD::GC_ACHIEVEMENT_BOX_STRING, this, &MedalRewardPanel::say);
}

void MedalRewardPanel::makeChests() {
  steps_ = add(make<GSeparateProgressBar>(BAR, 24.f), {BAR_X, BAR_Y});
  for (int i = 0; i < EXTRA_BOXES; ++i) {
    // A box stands at the end of its step, index + 1 fifths along the bar: 16 + 330 * 2 / 5 = 148
    // for the first, 16 + 330 * 4 / 5 = 280 for the second.
    const float x = BAR_X + BAR * static_cast<float>(STEPS_WITH_BOX[i] + 1) / STEPS;
    marks_[i] = add(image("4/tanhao"), {x - 12, BAR_Y - 62});
    boxes_[i] = add(make<ShineBox>(), {x - 28, BAR_Y - 58});
    marks_[i]->setVisible(false);
    boxes_[i]->setVisible(false);
  }
  chest_ = add(make<ChestButton>("4/js-baoxiangda"), {WIDTH - 169, BAR_Y - 112});
  chest_->setInitScale(0.52f);
  chest_->on(TRIGGERED, this, [this] {
    // Either message may answer the request: the tip that say() shows, or an update of the panel.
    awaitAnswer(
        *chest_, AchievementCGMessage::CG_ACHIEVEMENT_BOX_RANDOM(),
        {ApplicationCMD::GC_ACHIEVEMENT_BOX_STRING, ApplicationCMD::GC_ACHIEVEMENT_PANEL_UPDATE});
  });
}

void MedalRewardPanel::makeRank() {
  const auto rank = add(make<Container>(), {0, 290});
  rank->add(image("windowBox2", {WIDTH, 190}));
  const LabelLook look{.color = ColorUtil::LABEL_NORMAL, .maxWidth = 230};
  todayRank_ = rank->add(label("black-22", "", look), {16, 14});
  needed_ = rank->add(label("black-20", "", look), {250, 16});
  needed_->setShrinks(true);
  yesterday_ = rank->add(make<SimpleLabel>(localText("Medal.yesterDataRank")), {16, 52});
  for (int i = 0; i < 2; ++i) {
    rewards_[i] = rank->add(make<SimpleLabel>(), {i == 0 ? 16.f : 290.f, 90});
  }
  next_ = rank->add(countdown("black-20", {}, look), {16, 142});
  next_->setWords(localText("Medal.nextRewardLabel") + "{0}");
  next_->setClock(ClockType::CLOCK_MEDAL_REWARD);
  claim_ = rank->add(button(StyleManager::STYLE_BUTTON_GREEN, localText("Medal.fitchBtn")),
                     {WIDTH - 168, 130});
  claim_->on(TRIGGERED, this, [this] {
    prize_.claim(*claim_, AchievementCGMessage::CG_ACHIEVEMENT_RANK_REWARDS(),
                 ApplicationCMD::GC_ACHIEVEMENT_PANEL_UPDATE);
  });
  // Stays off until showRankReward() learns that there is something to claim.
  claim_->setEnabled(false);
}

void MedalRewardPanel::closeHelp() { help_->close(); }

void MedalRewardPanel::setRewardPanelData(const AchievementGCMessage::GC_ACHIEVEMENT_PANEL& panel) {
  isFilled_ = true;
  levels_ = panel.levels;
  // Levels beyond the five steps of the bar are dropped; fewer are allowed, so whoever picks a
  // level by its step checks the index first.
  if (levels_.size() > STEPS) levels_.resize(STEPS);
  todayBonus_ = panel.todayRankBonus;
  yesterdayBonus_ = panel.rankBonus;
  yesterdayRank_ = panel.yestodayRank;
  mostChests_ = panel.boxMaxNum;
  help_->setLines(panel.desc);
  closeHelp();
  medals_->setText(NumberFormatter::formatRound(panel.achievement));
  paths_->fill(panel.paths, Select::None);
  showExtraBoxes(panel.extraBoxStat);
  // Set after showExtraBoxes(), which rebuilds the steps and puts the old value back.
  steps_->setValue(panel.achievement);
  todayRank_->setText(localText("Medal.todayRank") + rankText(panel.todayRank));
  needed_->setText(StringUtil::substitute(localText("Medal.levelNeedMedal"), panel.achievement2Up));
  needed_->setVisible(panel.todayRank != 1);
  yesterday_->setText(rankText(panel.yestodayRank));
  TimerManager::addClock(ClockType::CLOCK_MEDAL_REWARD, panel.nextRewardTime);
  showChests(panel.boxNum);
  showRankReward(panel.rankBonusStat);
}

void MedalRewardPanel::updatePanelData(
    const AchievementGCMessage::GC_ACHIEVEMENT_PANEL_UPDATE& update) {
  // An update may come before the first full data, when the levels and the most chests have not
  // been set yet.
  if (!isFilled_) return;
  showChests(update.boxNum);
  showExtraBoxes(update.extraBoxStat);
  showRankReward(update.rankBonusStat);
  TimerManager::addClock(ClockType::CLOCK_MEDAL_REWARD, update.nextRewardTime);
}

void MedalRewardPanel::say(const std::string& tip) {
  TipManager::bubble(tip, chest_, {.size = 25, .color = anyWarmColor()});
  burst(*chest_, {CapitalType::getIcon(CapitalType::TYPE_ITEM)});
}

void MedalRewardPanel::showChests(int count) { chest_->setCount(count, mostChests_); }

void MedalRewardPanel::showExtraBoxes(const List<AchievementExtraBoxStatData>& boxes) {
  constexpr int WAITS = 0, CAN_BE_CHOSEN = 1;
  // Starts afresh, so that a box no longer on offer gives its step back to the bar.
  for (bool& isCovered : isCovered_) isCovered = false;
  for (std::size_t i = 0; i < std::min<std::size_t>(boxes.size(), EXTRA_BOXES); ++i) {
    const bool isOffered = boxes[i]->status == CAN_BE_CHOSEN;
    // A box that waits shows only the mark, one that can be chosen only the shining box, and one
    // with any other status neither.
    marks_[i]->setVisible(boxes[i]->status == WAITS);
    boxes_[i]->setVisible(isOffered);
    boxes_[i]->showShine(isOffered);
    if (!isOffered) continue;
    for (int place = 0; place < EXTRA_BOXES; ++place) {
      const auto step = static_cast<std::size_t>(STEPS_WITH_BOX[place]);
      // The step is found by the medals the box asks for: with levels at 10, 20, 30, 40 and 50, a
      // box at 40 matches step 3 and so covers place 1. A box that matches neither step covers
      // nothing.
      if (step >= levels_.size() || levels_[step]->achievement != boxes[i]->achievement) continue;
      isCovered_[place] = true;
      break;
    }
  }
  showSteps();
}

void MedalRewardPanel::showSteps() {
  // Read before setSteps() and set again after it, so that new steps don't lose the medals shown.
  const int value = steps_->value();
  std::vector<BarStep> steps;
  for (const auto& level : levels_) {
    steps.push_back({level->achievement, "×" + textOf(level->box), "4/js-baoxiangxiao"});
  }
  for (int i = 0; i < EXTRA_BOXES; ++i) {
    const auto step = static_cast<std::size_t>(STEPS_WITH_BOX[i]);
    // A covered step keeps its mark on the bar but loses its picture and the words above it.
    if (isCovered_[i] && step < steps.size()) steps[step].above = steps[step].picture = "";
  }
  steps_->setSteps(std::move(steps));
  steps_->setValue(value);
}

void MedalRewardPanel::showRankReward(int state) {
  constexpr int TAKEN = 0, CAN_BE_CLAIMED = 1;
  // Yesterday's reward shows while it can be claimed, and once taken if that rank was within 200.
  // Taken with rank 57 shows yesterday's; taken with rank 0, or any other state, shows today's.
  const bool isOfYesterday =
      state == CAN_BE_CLAIMED || (state == TAKEN && isListed(yesterdayRank_));
  isOfYesterday ? showReward("Medal.yseterdayRewardLabel", yesterdayBonus_)
                : showReward("Medal.todayRewardLabel", todayBonus_);
  claim_->setEnabled(state == CAN_BE_CLAIMED);
  yesterday_->setVisible(state == TAKEN || state == CAN_BE_CLAIMED);
  next_->setVisible(state != CAN_BE_CLAIMED);
  // As long as the server still says that the reward can be claimed, prize_ isn't told that it has
  // arrived.
  if (state != CAN_BE_CLAIMED) prize_.arrive(*claim_, picturesOf(yesterdayBonus_));
}

void MedalRewardPanel::showReward(const char* title, const Bonuses& bonuses) {
  rewards_[0]->setTitle(localText(title));
  for (std::size_t i = 0; i < 2; ++i) {
    // The first bonus shows whenever it exists; the second also needs a type other than 0.
    const bool isThere = i < bonuses.size() && (i == 0 || bonuses[i]->bonusType != 0);
    rewards_[i]->setVisible(isThere);
    if (!isThere) continue;
    rewards_[i]->setCapital(bonuses[i]->bonusType, bonuses[i]->bonusValue,
                            SimpleLabel::Side::Right);
  }
}
