#include "game/component/common/ActivityInfo.h"

#include "framework/bus/NResponder.h"
#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/common/Answer.h"
#include "game/component/common/Capital.h"
#include "game/component/common/Countdown.h"
#include "game/component/common/Panels.h"
#include "game/component/common/SimpleLabel.h"
#include "game/constant/ActivityType.h"
#include "game/constant/ApplicationCMD.h"
#include "game/net/protocol/Activity.h"
#include "platform/display/Touch.h"

namespace {

constexpr int CLOSED = 3;  // no mark, and nothing to claim any more
constexpr Point SCENE{250, 112};

// Where a task of this type is done; the tribes' windows have pictures of their own.
std::string sceneOf(int activityType) {
  constexpr int CAMPS = 12, PASS = 2, CAVE = 8, FIELDS = 3, CITY = 4;
  constexpr int SCENES[] = {0, CAMPS, PASS, CAVE, FIELDS, CITY, 0, CAVE, PASS};
  const bool isKnown = activityType > 0 && activityType < static_cast<int>(std::size(SCENES));
  const int scene = isKnown ? SCENES[activityType] : 0;
  return scene == 0 ? "" : ResourcePath::getPoliticsImage(textOf(scene));
}

void claimReward(Control& button, const ActivityDetailInfoData& task) {
  awaitAnswer(button, ActivityCGMessage::CG_GET_RANK_REWARD(task.activityID),
              ApplicationCMD::GC_ACTIVITY_REWARD_SUC);
}

}  // namespace

void CountryCharacterRank::initialize() {
  Container::initialize();
  if (!claim_) claim_ = claimReward;
  scene_ = add(make<Container>(), {ActivityInfo::WIDTH - SCENE.x, 50});
  scene_->setClip(Rect{0, 0, SCENE.x, SCENE.y});
  picture_ = scene_->add(make<GIcon>(Point{369, SCENE.y}), {-60, 0});
  rank_ = add(make<SimpleLabel>(localText("countryTask.currentNick")), {0, -4});
  title_ = add(make<GIcon>(), {0, -42});
  extra_ = add(make<SimpleLabel>(localText("countryTask.rankReward")), {0, 24});
  rewards_ = add(make<Bonus>(430.f, Bonus::Back::None), {0, 26});
  extraBox_ = add(make<Container>(), {ActivityInfo::WIDTH - 188, 50});
  extraBox_->add(image("windowBox", {188, 113}, {20, 20, 20, 20}));
  extraRewards_ = extraBox_->add(make<Bonus>(186.f, Bonus::Back::None), {1, -24});
  extraBox_->add(image("gj-ew"), {0, 0});
  nothing_ = add(image("zwjl"), {150, 84});
  claimed_ = add(image("gj-yilingqu"));
  claimed_->setPosition({ActivityInfo::WIDTH - claimed_->width(), 172});
  get_ = add(button(StyleManager::STYLE_BUTTON_GREEN, localText("countryTask.btnGetReward")),
             {ActivityInfo::WIDTH - 152, 168});
  for (const Ptr<Node>& part : {Ptr<Node>(extraBox_), nothing_, claimed_, Ptr<Node>(get_)}) {
    part->setVisible(false);
  }
  get_->on(TRIGGERED, this, [this] { claim_(*get_, *activityDetailInfo_); });
  NResponder::add(ApplicationCMD::GC_ACTIVITY_REWARD_SUC, this, &CountryCharacterRank::rewarded);
}

void CountryCharacterRank::showRankInfo(const CharacterRankInfoData& rank,
                                        const Ptr<ActivityDetailInfoData>& task, int subType) {
  constexpr int WON = 1;
  activityDetailInfo_ = task;
  const bool isRanked = !rank.rankIndex.empty() && rank.rankIndex != "-";
  rank_->setText(isRanked
                     ? StringUtil::substitute(localText("countryTask.currentRank"), rank.rankIndex)
                     : localText("countryTask.noRank"));
  const auto title =
      rank.title > 0 ? StyleManager::findTexture("4/" + textOf(rank.title)) : nullptr;
  title_->setSource(title);
  if (title) title_->setX(ActivityInfo::WIDTH - title->width());
  const bool isOpen = task->activityState != CLOSED, hasRewards = !rank.rankBonuses.empty(),
             hasExtra = !rank.extraRankBonuses.empty(), isClaimed = rank.bonusReceived != 0;
  const bool needsVictory = task->activityType == ActivityType::GUARDING_FRONTIER && subType == 1;
  extraBox_->setVisible(hasExtra);
  scene_->setVisible(hasRewards && !hasExtra && rank.rankBonuses.size() <= 2);
  picture_->setSource(sceneOf(task->activityType));
  nothing_->setVisible(!hasRewards);
  claimed_->setVisible(isClaimed && hasRewards && isOpen);
  get_->setVisible(!isClaimed && hasRewards && isOpen &&
                   (!needsVictory || task->activityState == WON));
  constexpr float PITCH = 85;
  rewards_->setMaxWidth(
      std::min(PITCH * static_cast<float>(rank.rankBonuses.size()), hasExtra ? 245.f : 430.f));
  rewards_->setData(rank.rankBonuses);
  extraRewards_->setData(rank.extraRankBonuses);
  extra_->setText(!hasExtra ? ""
                            : localText(rank.hasExtraBonus != 0 ? "countryTask.addRewardHasGot"
                                                                : "countryTask.addRewardNoGot"));
  if (rank.hasExtraBonus != 0) {
    ColorUtil::removeDisplayObjectGrayFilter(*extraBox_);
  } else {
    ColorUtil::addDisplayObjectGrayFilter(*extraBox_);
  }
}

void CountryCharacterRank::rewarded(int activityID) {
  if (!activityDetailInfo_ || activityDetailInfo_->activityID != activityID) return;
  get_->setVisible(false);
  claimed_->setVisible(true);
}

void ActivityInfo::initialize() {
  Container::initialize();
  name_ = add(label("black-24", "", {.color = ColorUtil::LABEL_TITLE, .maxWidth = 330}));
  name_->setShrinks(true);
  timeGround_ = add(image("namebg", {130, 32}), {340, -1});  // a red time needs a dark one
  time_ = add(
      countdown("black-22", {}, {.color = ColorUtil::RED, .align = Align::Right, .maxWidth = 110}),
      {340, 0});
  desc_ = add(label("black-20", "", {.color = ColorUtil::LABEL_NORMAL, .maxWidth = 440}), {0, 36});
  desc_->setVAlign(VAlign::Top);
  desc_->setMaxHeight(64);  // the way to the city follows
  desc_->setShrinks(true);
  desc_->setMarkup(true);
  city_ = add(label("black-20", "", {.color = ColorUtil::LABEL_NORMAL}), {0, 86});
  city_->setMarkup(true);
  cityWords_ = localText("countryTask.enter") + "{0}";
  city_->on(TOUCHED, this, [this](Touch& touch) {
    if (touch.phase() == Phase::Ended && touch.isOver(*city_) && enterCity_) enterCity_();
  });
  state_ = add(make<Picture>(), {344, 30});
  rank_ = add(make<CountryCharacterRank>(claim_), {0, 128});
}

void ActivityInfo::showPanelInfo(const Ptr<ActivityDetailInfoData>& task,
                                 const CharacterRankInfoData& rank, int subType) {
  rank_->showRankInfo(rank, task, subType);
  city_->setVisible(false);
  name_->setText(task->activityName);
  desc_->setText(ColorUtil::addHtmlColor(ColorUtil::LABEL_TITLE,
                                         localText("countryTask.taskDescription") + ":") +
                 " " + task->activityDesc);
  const bool isDecided = task->activityState != 0 && task->activityState != CLOSED;
  state_->setVisible(isDecided);
  desc_->setMaxWidth(isDecided ? 330 : 440);
  if (isDecided) {
    state_->setTexture(StyleManager::texture("gj_state_" + textOf(task->activityState)));
    state_->setX(WIDTH - state_->width());
  }
  for (const Ptr<Node>& part : {timeGround_, Ptr<Node>(time_)})
    part->setVisible(task->leftTime >= 0);
  if (task->leftTime < 0) return;
  const std::string clock = textOf(task->activityType) + "_" + textOf(task->activityID);
  TimerManager::addClock(clock, task->leftTime);
  time_->setClock(clock);
}

void ActivityInfo::showCityInfo(const std::string& cityName, std::function<void()> enterCity) {
  enterCity_ = std::move(enterCity);
  city_->setText(StringUtil::substitute(
      cityWords_, "<u>" + ColorUtil::addHtmlColor(ColorUtil::GREEN, cityName) + "</u>"));
  city_->setY(std::max(86.f, desc_->y() + desc_->height()));
  city_->setVisible(!cityName.empty());
}

void ActivityInfo::showCityInfo(int cityID, const std::string& cityName) {
  showCityInfo(cityName, [cityID] {
    WindowManager::hideAllWindow();
    NResponder::dispatch(ApplicationCMD::GUIDE_TO_CITY, WorldType::Home, cityID, std::string());
  });
}
