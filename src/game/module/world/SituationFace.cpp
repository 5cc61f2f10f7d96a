#include "game/module/world/SituationFace.h"

#include "framework/bus/NResponder.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/ActivityManager.h"
#include "game/common/managers/BattleManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/managers/WorldMessageManager.h"
#include "game/common/model/CrossCountryModelLocator.h"
#include "game/common/model/CrossWorldModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/component/common/Countdown.h"
#include "game/component/common/Field.h"
#include "game/component/common/SimpleLabel.h"
#include "game/constant/ActivityType.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/WindowType.h"
#include "game/module/world/SmallMapView.h"
#include "game/net/protocol/Cross.h"
#include "game/net/protocol/World.h"

namespace {

constexpr float WIDTH = 427, LEFT = 28, ROOM = 371, BLOCK = 432;

// In the middle of a width; hidden where there is no such picture.
void showPicture(Picture& where, const std::string& name, float width, float offset = 0) {
  const auto texture = name.empty() ? nullptr : StyleManager::findTexture(name);
  where.setTexture(texture);
  where.setVisible(texture != nullptr);
  if (texture) where.setX(std::trunc((width - texture->width()) / 2) + offset);
}

}  // namespace

void SituationFace::initialize() {
  titleBack_ = add(make<Picture>(), {0, 12});
  title_ = add(make<Picture>(), {0, 20});
  map_ = add(make<SmallMapView>(mediator_), {26, 74});
  makeSearch();
  makeSummary();
  makeStanding();

  const WorldModel& map = mediator_.model();
  if (!map.isCrossWorld()) {
    NResponder::add(ApplicationCMD::GC_WORLD_CITY_INFO, this,
                    [this](const WorldGCMessage::GC_WORLD_CITY_INFO& info) {
                      output_->setText(NumberFormatter::formatRound(info.totalOutput));
                      cities_->setText(textOf(info.cityNumber));
                      military_->setText(textOf(info.militarySupply) + "/24");
                      kills_->setText(NumberFormatter::formatRound(info.totalKilled));
                      showSummary(info.provisionTimes, info.leftGetBonusTime);
                    });
    NResponder::add(
        ApplicationCMD::GC_SELF_COUNTRY_ACTIVITY_RANK, this,
        [this](int title, int count, const std::string& rank, int actType) {
          // It counts ten-thousands of silver, all others kills.
          const bool isInvestment = actType == ActivityType::INVESTMENT;
          const auto unit = isInvestment && count > 0 ? localText("common.numberWan") : "";
          showStanding(title,
                       isInvestment ? textOf(count) + unit : NumberFormatter::formatRound(count),
                       rank, isInvestment);
        });
    NResponder::add(
        ApplicationCMD::GC_ALLIANCE_INFO, this, [this](const std::string& countries, int type) {
          const auto comma = countries.find(',');
          if (type == 0) return setTitleImage("sj_sanguo");
          if ((type != 1 && type != 2) || comma == std::string::npos) return;
          const int both =
              integerOf(countries.substr(0, comma)) + integerOf(countries.substr(comma + 1));
          setTitleImage("sj_" + textOf(both) + textOf(type), "sj_bg_" + textOf(type));
        });
    // Whoever comes home from there is told of the alliances only when he looks.
    auto& player = PlayerModelLocator::instance();
    player.bind(&PlayerModelLocator::inCrossWorld, this, [this](bool isAbroad) {
      if (isAbroad) setTitleImage("sj_kuafu");
    });
    return;
  }
  NResponder::add(ApplicationCMD::GC_CROSS_KILL_TITLE, this,
                  [this](int title, int count, const std::string& rank) {
                    const bool isNone = count == 0;
                    showStanding(isNone ? 0 : title, NumberFormatter::formatRound(count),
                                 isNone ? "" : rank, false);
                    rank_->setVisible(isNone || title >= 0);
                  });
  CrossWorldModelLocator::getInstance().bind(&CrossWorldModelLocator::roundOpen, this, [this] {
    showStanding(-1, "0", "0", false);
    rank_->setVisible(true);
  });
  if (map.map == WorldMap::War) return setTitleImage("sj_kuafu");
  CrossCountryModelLocator::getInstance().bind(
      &CrossCountryModelLocator::questType, this,
      [this](int type) { setTitleImage(type == 1 ? "kg_wjhj" : "kg_gscc"); });
}

void SituationFace::makeSearch() {
  constexpr float Y = 382;
  search_ = add(framed(make<TextInput>(), {ROOM - 54, 42}), {LEFT, Y});
  search_->setFormat(StyleManager::textFormat("black-20", {.color = ColorUtil::WHITE}));
  const auto ask = [this] { search_->setPrompt(localText("World.defaultInputCity")); };
  ask();
  search_->on(FOCUS_IN, this, ask);
  search_->on(ENTERED, this, &SituationFace::searchCityHandler);
  add(StyleManager::createButton("7/sj_sousuo"), {LEFT + ROOM - 42, Y + 1})
      ->on(TRIGGERED, this, &SituationFace::searchCityHandler);
}

void SituationFace::makeSummary() {
  constexpr float LINE = 29;
  summary_ = add(make<Container>(), {LEFT + 8, BLOCK + 2});
  const auto line = [&](const char* key, float row) {
    return summary_->add(make<SimpleLabel>(localText(key)), {0, row * LINE});
  };
  output_ = line("World.totalOutput", 0);
  cities_ = line("World.cityCount", 1);
  military_ = line("World.military", 2);
  mediator_.model().bind(&WorldModel::totalCityCount, cities_.get(),
                         [this](int count) { cities_->setText(textOf(count)); });
  supplyTimes_ = summary_->add(label("black-22", "", {.color = ColorUtil::WHITE}), {0, 3 * LINE});
  supplyWait_ = summary_->add(label("black-22", "", {.color = ColorUtil::RED}), {0, 3 * LINE});
  const auto supplies = summary_->add(StyleManager::createButton("7/sj_junzi"), {ROOM - 60, 62});
  supplies->on(TRIGGERED, this, [this] {
    raise(FACE_LEFT);
    WindowManager::showWindow(WindowType::WINDOW_JUN_ZI);
  });
}

void SituationFace::makeStanding() {
  standing_ = add(make<Container>(), {LEFT, BLOCK});
  standing_->add(image("7/activity_bg", {ROOM, 114}));
  rank_ = standing_->add(
      label("black-30", "", {.color = ColorUtil::WHITE, .align = Align::Center, .maxWidth = 150}),
      {4, 36});
  killTitle_ = standing_->add(make<Picture>(), {0, 32});
  const float y = BLOCK + 124;
  add(image("7/sj_diban", {ROOM, 40}), {LEFT, y});
  killName_ = add(make<Picture>(), {LEFT + 14, y + 6});
  kills_ = add(
      label("black-22", "0", {.color = ColorUtil::WHITE, .align = Align::Right, .maxWidth = 180}),
      {LEFT + ROOM - 194, y + 5});
  killName_->setTexture(StyleManager::findTexture("7/sj_diban_w2"));
}

void SituationFace::open() {
  const WorldType world = mediator_.model().world();
  const bool isHome = world == WorldType::Home;
  const bool isActive = !isHome || ActivityManager::instance().inActTime;
  standing_->setVisible(isActive);
  summary_->setVisible(!isActive);
  map_->setOpen(true);
  if (!isHome) return;
  if (isActive) {
    ActivityCGMessage::CG_REQUEST_SELF_COUNTRY_ACTIVITY_RANK();
  } else {
    killName_->setTexture(StyleManager::findTexture("7/sj_diban_w2"));
    WorldMessageManager::CG_WORLD_CITY_INFO(world);
  }
  WorldCGMessage::CG_REQUEST_ALLIANCE_INFO();
}

void SituationFace::close() { map_->setOpen(false); }

void SituationFace::resize() { map_->resize(); }
void SituationFace::resetBox(Point place) { map_->resetBox(place); }

void SituationFace::searchCityHandler() {
  const auto name = search_->text();
  if (name.empty()) return;
  if (search_->hasFocus()) Keyboard::setFocus(nullptr);
  search_->setText("");
  if (mediator_.gotoCityByName(name)) return raise(FACE_LEFT);
  search_->setPrompt(localText("World.wrongInputCity"));
}

void SituationFace::showSummary(int provisionTimes, int leftGetBonusTime) {
  supplyTimes_->setText(textOf(provisionTimes) + localText("World.supplyTimes"));
  supplyWait_->setX(supplyTimes_->width() + 12);
  countSeconds(waiting_, leftGetBonusTime, [this](int left) {
    supplyWait_->setText(left > 0 ? BattleManager::getTimeString(left) : "");
  });
}

// The title is won by kills; below 0 there is none.
void SituationFace::showStanding(int title, const std::string& count, const std::string& rank,
                                 bool isInvestment) {
  killName_->setTexture(
      StyleManager::findTexture(isInvestment ? "7/sj_diban_w1" : "7/sj_diban_w2"));
  kills_->setText(count);
  rank_->setText(rank);
  showPicture(*killTitle_, title < 0 ? "" : "4/" + textOf(title), ROOM, 60);
}

void SituationFace::setTitleImage(const std::string& name, const std::string& back) {
  showPicture(*title_, "7/" + name, WIDTH);
  showPicture(*titleBack_, back.empty() ? "" : "7/" + back, WIDTH);
}
