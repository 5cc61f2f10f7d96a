#include "game/module/crossCountry/CrossCountryWindow.h"

#include <cmath>

#include "framework/model/Data.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/Leisure.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/CrossCountryModelLocator.h"
#include "game/common/world/WorldMediator.h"
#include "game/component/common/ActivityInfo.h"
#include "game/component/common/HelpButton.h"
#include "game/component/common/SituationMap.h"
#include "game/constant/ActivityType.h"
#include "game/constant/BattleType.h"
#include "game/module/crossCountry/CrossCountryPanels.h"
#include "game/net/protocol/Activity.h"
#include "game/net/protocol/Shared.h"
#include "platform/core/Loop.h"

namespace {

constexpr float MIDDLE = 472;
constexpr int RULES = 1;

CrossCountryModelLocator& quest() { return CrossCountryModelLocator::getInstance(); }

template <typename T>
constexpr bool HAS_WINNER = requires(const T& detail) {
  detail.winCountryTypeId;
};

}  // namespace

void CrossCountryWindow::initialize() {
  TabWindow::initialize();
  title_ = add(make<Picture>());
  count_ = add(label("black-30", "", {.color = ColorUtil::LABEL_TITLE}), {640, 12});
  words_ = add(label("black-20", "", {.color = ColorUtil::LABEL_NORMAL, .maxWidth = 830}));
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
  content_ = add(make<Container>());
  help_ = add(make<HelpButton>(localText("CrossQuest.CrossCountryTask")), {866, 8});
  help_->on(PICKED, this, [this] {
    if (knowsRules_) return;
    help_->close();  // there is nothing to read yet
    CrossquestCGMessage::CG_GET_HELP_DESC(RULES);
  });
  always(ApplicationCMD::GC_GET_HELP_DESC, [this](int, const std::vector<std::string>& lines) {
    knowsRules_ = true;
    help_->setLines(lines);
    if (isOpen() && help_->visible()) help_->open();
  });
}

// Whoever returns from the scores gets the old news again, and its times have run on.
void CrossCountryWindow::onOpen() {
  const bool showsCity = info_->visible();  // there are no scores beside it
  if (!showsCity) CrossquestCGMessage::CG_OPEN_CROSS_QUEST_PANEL();
  // A city is decided: perhaps the shown one, and a war without any more ends soon.
  whileOpen(ApplicationCMD::GC_CROSS_QUEST_INFO, [this](const News::GC_CROSS_QUEST_INFO& news) {
    if (!info_->visible()) return;
    phase_.end();
    askAnewIn(news.leftTime);
    whenFree(phase_, [this] { CrossquestCGMessage::CG_CROSS_QUEST_PANEL(cityID_); });
  });
}

void CrossCountryWindow::onClose() {
  phase_.end();
  help_->close();
}

// At least a second: a server that names the same phase again would be asked without end.
void CrossCountryWindow::askAnewIn(int seconds) {
  Loop::clock().after(phase_, std::chrono::seconds(std::max(seconds, 1)), [this] {
    whenFree(phase_, [] { CrossquestCGMessage::CG_OPEN_CROSS_QUEST_PANEL(); });
  });
}

void CrossCountryWindow::onData() {
  claiming_.end();
  phase_.end();
  content_->removeAll();
  for (const Ptr<Node>& part :
       {Ptr<Node>(title_), Ptr<Node>(count_), Ptr<Node>(words_), Ptr<Node>(map_), Ptr<Node>(info_),
        Ptr<Node>(left_), Ptr<Node>(right_), Ptr<Node>(help_)}) {
    part->setVisible(false);
  }
  if (const auto* trailer = data<News::GC_TRAILER_PANEL_INFO>()) {
    showHead("kg-cross-title",
             localText("CrossQuest.RuleTitle") + localText("CrossQuest.RuleInfo"));
    help_->setVisible(true);
    addForeRewards(*content_, *trailer);
    askAnewIn(trailer->leftStartTime);
  } else if (const auto* match = data<News::GC_MATCH_PANEL_INFO>()) {
    showHead("kg-cross-title", localText("CrossQuest.TaskCity") + match->goalCitys);
    help_->setVisible(true);
    placeMap(1.7f);
    map_->show(match->situations, match->cityIds);
    addForeCamps(*content_, *match);
    askAnewIn(match->leftTime);
  } else if (const auto* turbans = data<News::GC_CROSS_QUEST_ONE_DETAILINFOS>()) {
    showCity(*turbans, -1);
    if (const int left = Data::parse(turbans->extraInfo).integer("leftTime"); left > 0)
      askAnewIn(left);
  } else if (const auto* city = data<News::GC_CROSS_QUEST_TWO_DETAILINFOS>()) {
    showCity(*city, city->leftTime);
    if (city->leftTime > 0) askAnewIn(city->leftTime);
  }
  if (!help_->visible()) help_->close();
  ScreenManager::setLoadingState(false);
  WindowManager::setLoadingState(false);
}

void CrossCountryWindow::showHead(const char* title, const std::string& words) {
  title_->setTexture(StyleManager::texture(title));
  title_->setPosition({std::trunc(MIDDLE - title_->width() / 2), 4});
  title_->setVisible(true);
  words_->setText(words);
  words_->setPosition(
      {std::trunc(MIDDLE - words_->width() / 2), std::trunc(84 - words_->height() / 2)});
  words_->setVisible(true);
}

void CrossCountryWindow::placeMap(float scale) {
  constexpr float LEFT = 36, ROOM = 410;
  map_->setPosition({std::trunc(LEFT + (ROOM - scale * SituationMap::WIDTH) / 2), 112});
  map_->setScale(scale);
  map_->setVisible(true);
}

template <typename Detail>
void CrossCountryWindow::showCity(const Detail& detail, int leftTime) {
  constexpr int WON = 1, LOST = 2, STILL_FOUGHT = 3;
  using State = CrossCountryModelLocator::CityState;
  cityID_ = detail.cityId;
  quest().questCityIds = detail.cityIds;
  const State state = quest().stateOf(cityID_);
  auto task = std::make_shared<ActivityDetailInfoData>();
  task->activityType = ActivityType::CITY_ATK_DEF;
  task->activityName = detail.questDesc;
  task->activityDesc = detail.questExtDesc;
  task->activityState = state == State::FoughtOver ? STILL_FOUGHT : detail.win > 0 ? WON : LOST;
  task->leftTime = leftTime;
  auto rank = *detail.characterRankInfo;
  if (detail.killCount == 0) {
    rank.rankIndex.clear();
    rank.title = 0;
  }
  placeMap(1.7f);
  if constexpr (HAS_WINNER<Detail>) {
    showHead("kg-gscc", localText("CrossQuest.SelfCountry") +
                            BattleType::getCountryName(detail.selfCountryTypeId));
    if (!quest().isInBattle || state == State::Decided) {
      task->leftTime = 0;
      placeMap(1.25f);
      addWinCamp(*content_, detail.winCountryTypeId, detail.winCountryFullName);
    }
  } else {
    showHead("kg-wjhj", localText("CrossQuest.GetCity") + localText("CrossQuest.GetCountryReward"));
  }
  info_->setVisible(true);
  info_->showPanelInfo(task, rank);
  const auto& world = WorldModel::of(WorldMap::Quest).mediator();
  if (quest().isInBattle) {
    const auto city = world.getCityDataById(cityID_);  // known once he has seen that map
    info_->showCityInfo(city ? city->name : localText("CrossQuest.battlefield"), [id = cityID_] {
      WindowManager::hideAllWindow();
      WorldModel::of(WorldMap::Quest).guideToWorldCity(id);
    });
  }
  if (ScreenManager::currentScreen() == ScreenType::CROSS_COUNTRY_SCREEN) {
    map_->show(world.getSituation(), {cityID_});
  }
  showPlace();
}

// Which of the quest's cities this one is, and the ways to the others.
void CrossCountryWindow::showPlace() {
  const auto& cities = quest().questCityIds;
  const auto found = std::ranges::find(cities, cityID_);
  const auto at = found == cities.end() ? 0 : found - cities.begin();
  count_->setText(textOf(at + 1));
  count_->setVisible(true);
  left_->setVisible(at > 0);
  right_->setVisible(at + 1 < std::ssize(cities));
}

void CrossCountryWindow::ask(int step) {
  const auto& cities = quest().questCityIds;
  const auto found = std::ranges::find(cities, cityID_);
  const auto at = (found == cities.end() ? 0 : found - cities.begin()) + step;
  if (at < 0 || at >= static_cast<std::ptrdiff_t>(cities.size())) return;
  CrossquestCGMessage::CG_CROSS_QUEST_PANEL(cities[static_cast<std::size_t>(at)]);
}

void CrossCountryWindow::claim(Control& button) {
  claiming_.begin(button, CrossquestCGMessage::CG_CROSS_QUEST_BONUS_RECEIVE(cityID_));
}
