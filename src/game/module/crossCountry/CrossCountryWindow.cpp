#include "game/module/crossCountry/CrossCountryWindow.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/CrossCountryModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/world/WorldMediator.h"
#include "game/component/common/ActivityInfo.h"
#include "game/component/common/Countdown.h"
#include "game/component/common/HelpButton.h"
#include "game/component/common/SimpleLabel.h"
#include "game/component/common/SituationMap.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/BattleType.h"
#include "game/constant/CapitalType.h"
#include "game/net/protocol/Activity.h"
#include "game/net/protocol/Shared.h"

namespace {

using Quest = CrossCountryModelLocator;
const char* const CLOCK = "crossCountryWindow";
constexpr int RULES = 1;

Quest& quest() { return Quest::getInstance(); }

template <typename T>
constexpr bool HAS_WINNER = requires(const T& detail) { detail.winCountryTypeId; };

}  // namespace

void CrossCountryWindow::initialize() {
  TabWindow::initialize();
  title_ = add(make<Picture>());
  count_ = add(label("black-30", "", {.color = ColorUtil::LABEL_TITLE}), {640, 12});
  words_ = add(label("black-20", "",
                     {.color = ColorUtil::LABEL_NORMAL, .align = Align::Center, .maxWidth = 820}),
               {62, 64});
  map_ = add(make<SituationMap>());
  info_ = add(
      make<ActivityInfo>([this](Control& button, const ActivityDetailInfoData&) { claim(button); }),
      {466, 110});
  const auto turn = [this](const char* picture, float x, int step) {
    const auto made = add(StyleManager::createButton(picture), {x, 8});
    made->on(TRIGGERED, this, [this, step] { ask(step); });
    return made;
  };
  left_ = turn("4/arrow_left", 240, -1);
  right_ = turn("4/arrow_right", 690, 1);
  help_ = add(make<HelpButton>(localText("CrossQuest.CrossCountryTask")), {866, 8});
  content_ = add(make<Container>());
  always(ApplicationCMD::GC_GET_HELP_DESC,
         [this](int, const std::vector<std::string>& lines) {
           knowsRules_ = true;
           help_->setLines(lines);
         });
}

void CrossCountryWindow::onOpen() {
  if (!knowsRules_) CrossquestCGMessage::CG_GET_HELP_DESC(RULES);
}

void CrossCountryWindow::onClose() {
  help_->close();
  TimerManager::removeClock(CLOCK);
}

void CrossCountryWindow::onData() {
  claiming_.end();
  content_->removeAll();
  for (const Ptr<Node>& part :
       {Ptr<Node>(title_), Ptr<Node>(count_), Ptr<Node>(words_), Ptr<Node>(map_), Ptr<Node>(info_),
        Ptr<Node>(left_), Ptr<Node>(right_), Ptr<Node>(help_)}) {
    part->setVisible(false);
  }
  if (const auto* trailer = data<News::GC_TRAILER_PANEL_INFO>()) {
    showRewards(*trailer);
  } else if (const auto* match = data<News::GC_MATCH_PANEL_INFO>()) {
    showCamps(*match);
  } else if (const auto* turbans = data<News::GC_CROSS_QUEST_ONE_DETAILINFOS>()) {
    showCity(*turbans, -1);
  } else if (const auto* city = data<News::GC_CROSS_QUEST_TWO_DETAILINFOS>()) {
    showCity(*city, city->leftTime);
  }
  if (!help_->visible()) help_->close();
  ScreenManager::setLoadingState(false);
  WindowManager::setLoadingState(false);
}

void CrossCountryWindow::countDown(int seconds, Point place) {
  TimerManager::addClock(CLOCK, std::max(seconds, 0));
  content_->add(image("zm_kuang_time"), place);
  content_->add(countdown("black-22", CLOCK,
                          {.color = ColorUtil::RED, .align = Align::Center, .maxWidth = 130}),
                place + Point{0, 8});
}

void CrossCountryWindow::showRewards(const News::GC_TRAILER_PANEL_INFO& news) {
  constexpr int TITLES = 5;
  title_->setTexture(StyleManager::texture("kg-cross-title"));
  title_->setPosition({312, 2});
  words_->setText(localText("CrossQuest.RuleTitle") + localText("CrossQuest.RuleInfo"));
  for (const Ptr<Node>& part : {Ptr<Node>(title_), Ptr<Node>(words_), Ptr<Node>(help_)}) {
    part->setVisible(true);
  }
  content_->add(image("windowBox2", {430, 370}), {26, 116});
  content_->add(label("black-20", localText("CrossBattle.couponTotal"),
                      {.color = ColorUtil::LABEL_TITLE, .align = Align::Center, .maxWidth = 410}),
                {36, 130});
  for (int i = 0; i < TITLES; ++i) {
    const int title = TITLES - i;
    const float y = 172 + 60 * static_cast<float>(i);
    const auto place = static_cast<std::size_t>(title - 1);
    content_->add(image("4/" + textOf(100 + title)), {70, y});
    const auto amount = content_->add(make<SimpleLabel>(), {280, y + 8});
    if (place < news.showBonus.size()) {
      amount->setCapital(CapitalType::TYPE_COUPON, news.showBonus[place]->bonusValue);
    }
  }
  const int country = PlayerModelLocator::instance().country;
  content_->add(image("windowBox2", {450, 370}), {470, 116});
  content_->add(image("kg-" + Quest::getCampName(country)), {640, 140});
  content_->add(image("gj-" + Quest::getCountryName(country)), {560, 250});
  content_->add(label("black-24", textOf(news.totalScore) + localText("CrossAreana.win"),
                      {.color = ColorUtil::LABEL_TITLE}),
                {660, 264});
  content_->add(label("black-22", news.serverName,
                      {.color = ColorUtil::WHITE, .align = Align::Center, .maxWidth = 430}),
                {480, 340});
  countDown(news.leftStartTime, {630, 410});
}

void CrossCountryWindow::showCamps(const News::GC_MATCH_PANEL_INFO& news) {
  title_->setTexture(StyleManager::texture("kg-cross-title"));
  title_->setPosition({312, 2});
  words_->setText(localText("CrossQuest.TaskCity") + news.goalCitys);
  map_->setPosition({40, 130});
  map_->setScale(1.6f);
  map_->show(news.situations, news.cityIds);
  for (const Ptr<Node>& part :
       {Ptr<Node>(title_), Ptr<Node>(words_), Ptr<Node>(help_), Ptr<Node>(map_)}) {
    part->setVisible(true);
  }
  float y = 112;
  for (std::size_t i = 0; i < std::min<std::size_t>(news.matchCountryInfos.size(), 3); ++i) {
    const auto& camp = *news.matchCountryInfos[i];
    const std::string name = Quest::getCampName(camp.newCountryIndex);
    content_->add(image("kg-hwdb", {450, 96}), {470, y});
    if (camp.newCountryIndex == news.selfNewCountryIndex) {
      content_->add(image("kg-glow", {96, 96}), {474, y});
    }
    content_->add(image("kg-" + name, {70, 70}), {488, y + 12});
    content_->add(image("kg-font-" + name), {580, y + 10});
    content_->add(label("black-20", camp.oldName, {.color = ColorUtil::WHITE}), {584, y + 58});
    content_->add(label("black-22", textOf(camp.score) + localText("CrossAreana.win"),
                        {.color = ColorUtil::LABEL_TITLE, .align = Align::Right, .maxWidth = 150}),
                  {756, y + 34});
    y += 102;
  }
  countDown(news.leftTime, {630, 430});
}

template <typename Detail>
void CrossCountryWindow::showCity(const Detail& detail, int leftTime) {
  constexpr int FIGHT_FOR_CITY = 2, WON = 1, LOST = 2, STILL_FOUGHT = 3;
  cityID_ = detail.cityId;
  quest().questCityIds = detail.cityIds;
  const bool isOpen = quest().isFoughtOver(cityID_);
  auto task = std::make_shared<ActivityDetailInfoData>();
  task->activityType = FIGHT_FOR_CITY;
  task->activityName = detail.questDesc;
  task->activityDesc = detail.questExtDesc;
  task->activityState = isOpen ? STILL_FOUGHT : detail.win > 0 ? WON : LOST;
  task->leftTime = leftTime;
  auto rank = *detail.characterRankInfo;
  if (detail.killCount == 0) {
    rank.rankIndex.clear();
    rank.title = 0;
  }
  title_->setTexture(StyleManager::texture(HAS_WINNER<Detail> ? "kg-gscc" : "kg-wjhj"));
  title_->setPosition({(945 - title_->width()) / 2, 12});
  const auto& cities = quest().questCityIds;
  const int place = static_cast<int>(std::ranges::find(cities, cityID_) - cities.begin());
  const int count = static_cast<int>(cities.size()), at = place < count ? place : 0;
  count_->setText(textOf(at + 1));
  left_->setVisible(at > 0);
  right_->setVisible(at < count - 1);
  if constexpr (HAS_WINNER<Detail>) {
    words_->setText(localText("CrossQuest.SelfCountry") +
                    BattleType::getCountryName(detail.selfCountryTypeId));
    if (!quest().isInBattle || !isOpen) {
      task->leftTime = 0;
      showWinner(detail);
    }
  } else {
    words_->setText(localText("CrossQuest.GetCity") + localText("CrossQuest.GetCountryReward"));
  }
  info_->showPanelInfo(task, rank);
  const auto& world = WorldModel::of(WorldMap::Quest).mediator();
  if (const auto city = world.getCityDataById(cityID_)) {
    info_->showCityInfo(city->name, [id = cityID_] {
      WindowManager::hideAllWindow();
      WorldModel::of(WorldMap::Quest).guideToWorldCity(id);
    });
  }
  map_->setPosition({40, 130});
  map_->setScale(1.6f);
  if (ScreenManager::currentScreen() == ScreenType::CROSS_COUNTRY_SCREEN) {
    map_->show(world.getSituation(), {cityID_});
  }
  for (const Ptr<Node>& part : {Ptr<Node>(title_), Ptr<Node>(count_), Ptr<Node>(words_),
                                Ptr<Node>(map_), Ptr<Node>(info_)}) {
    part->setVisible(true);
  }
}

void CrossCountryWindow::showWinner(const News::GC_CROSS_QUEST_TWO_DETAILINFOS& detail) {
  const std::string camp = Quest::getCampName(detail.winCountryTypeId);
  map_->setVisible(false);
  content_->add(image("windowBox2", {420, 340}), {30, 116});
  const auto crown = content_->add(image("kg-sczy"));
  crown->setPosition({240 - crown->width() / 2, 130});
  content_->add(image("kg-" + camp), {205, 220});
  content_->add(image("kg-font-" + camp), {170, 310});
  content_->add(label("black-22", detail.winCountryFullName,
                      {.color = ColorUtil::LABEL_TITLE, .align = Align::Center, .maxWidth = 400}),
                {40, 380});
}

void CrossCountryWindow::ask(int step) {
  const auto& cities = quest().questCityIds;
  const auto at = std::ranges::find(cities, cityID_) - cities.begin() + step;
  if (at < 0 || at >= static_cast<std::ptrdiff_t>(cities.size())) return;
  CrossquestCGMessage::CG_CROSS_QUEST_PANEL(cities[static_cast<std::size_t>(at)]);
}

void CrossCountryWindow::claim(Control& button) {
  claiming_.begin(button, CrossquestCGMessage::CG_CROSS_QUEST_BONUS_RECEIVE(cityID_));
}
