#include "game/module/milestone/LevelRewardWindow.h"

#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/component/common/Countdown.h"
#include "game/component/common/SimpleLabel.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/CapitalType.h"
#include "game/constant/ClockType.h"
#include "game/net/protocol/Logiccontrol.h"

namespace {

constexpr int CARDS_ON_PAGE = 4;

std::string weaponText(const char* key, const std::string& level) {
  return StringUtil::substitute(localText(key), integerOf(level));
}

// Floor and gate, such as "3|15", or "0|0" before the first.
std::string towerText(const std::string& name) {
  if (name == "0|0") return localText("AimsLevel.unfinishstate");
  const auto bar = name.find('|');
  const std::string gate = bar == std::string::npos ? "" : name.substr(bar + 1);
  return StringUtil::substitute(localText("NewHand.towerLevel"), name.substr(0, bar),
                                gate.substr(0, gate.find('|')));
}

const Milestones WEAPONS{
    .panel = 1,
    .title = "NewHand.weapon",
    .footer = "NewHand.weaponTip",
    .standing = [](const std::string& level) { return weaponText("NewHand.weaponLevel", level); },
    .ended = [](const std::string& level) { return weaponText("NewHand.weaponLevelEnd", level); },
    .goal =
        [](const std::string& name) {
          return StringUtil::substitute(localText("NewHand.level"), name);
        },
    .currency = [](int type) { return "capital_" + textOf(type); },
    .answer = ApplicationCMD::GC_WEAPON_REWARD_PANEL};

const Milestones TOWER{.panel = 2,
                       .title = "NewHand.tower",
                       .footer = "NewHand.towerTips",
                       .standing = towerText,
                       .ended =
                           [](const std::string& title) {
                             return towerText(title) + localText("NewHand.activityEnds");
                           },
                       .goal = towerText,
                       .currency = CapitalType::getIcon,
                       .answer = ApplicationCMD::GC_CHALLENGE_REWARD_PANEL};

}  // namespace

WeaponLevelWindow::WeaponLevelWindow() : LevelRewardWindow(WEAPONS) {}
ChallengeLevelWindow::ChallengeLevelWindow() : LevelRewardWindow(TOWER) {}

void WeaponLevelWindow::initialize() {
  LevelRewardWindow::initialize();
  always(ApplicationCMD::GC_WEAPON_REWARD_PANEL,
         [this](int, int leftTime, const std::string& title,
                const List<ChallengeRewardInfoData>& rewards,
                int current) { fill(leftTime, title, rewards, current); });
}

void ChallengeLevelWindow::initialize() {
  LevelRewardWindow::initialize();
  always(ApplicationCMD::GC_CHALLENGE_REWARD_PANEL,
         [this](int, int leftTime, const std::string& title,
                const List<ChallengeRewardInfoData>& rewards,
                int current) { fill(leftTime, title, rewards, current); });
}

void LevelRewardWindow::initialize() {
  TabWindow::initialize();
  content_ = add(make<Container>());
  content_->setVisible(false);
  standing_ = content_->add(make<SimpleLabel>(localText(kind_.title)), {84, 22});
  content_->add(label("black-20", localText("NewHand.activityTime"),
                      {.align = Align::Right, .maxWidth = 160}),
                {540, 23});
  time_ = boxedCountdown(*content_, {712, 20});
  rewards_ = content_->add(
      list<LevelRewardItem>({780, LevelRewardItem::SIZE.y}, horizontal(12), &kind_, &prizes_),
      {80, 72});
  addArrows(*rewards_);
  content_->add(label("black-22", localText(kind_.footer),
                      {.color = ColorUtil::LABEL_TITLE, .align = Align::Center, .maxWidth = 780}),
                {80, 424});
  time_->setClock(ClockType::CLOCK_BINGQIPU_TIMER, [this] { end(); });
}

void LevelRewardWindow::onOpen() {
  content_->setVisible(false);
  LogiccontrolCGMessage::CG_COMMON_REQUEST_PANEL(kind_.panel);
}

void LevelRewardWindow::fill(int leftTime, const std::string& title,
                             const List<ChallengeRewardInfoData>& rewards, int current) {
  title_ = title;
  rewards_->fill(rewards, Select::None);
  standing_->setText(kind_.standing(title));
  content_->setVisible(true);
  TimerManager::addClock(ClockType::CLOCK_BINGQIPU_TIMER, leftTime);
  rewards_->validate();
  rewards_->showPage(current / CARDS_ON_PAGE);
}

void LevelRewardWindow::end() {
  standing_->setText(kind_.ended(title_));
  time_->setText(localText("NewHand.activityEnd"));
}
