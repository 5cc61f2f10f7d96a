#include "game/module/battle/panel/WarPanels.h"

#include "game/common/ColorUtil.h"
#include "game/common/battle/BattleCommand.h"
#include "game/common/managers/BattleTypeManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/managers/WorldMessageManager.h"
#include "game/common/model/BattleModelLocator.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/common/world/WorldMediator.h"
#include "game/net/protocol/World.h"

namespace {

using namespace BattleType;

int battleCity() { return BattleModelLocator::getInstance().countryBattleCityID; }

bool canGather(const UserHeroData& hero) {
  constexpr int FREE = SOLDIER_STATE_IDLE | SOLDIER_STATE_RECRUIT;
  constexpr int HELD = SOLDIER_STATE_BLOC | SOLDIER_STATE_SLAVE | SOLDIER_STATE_DUTY;
  return (hero.heroState() & FREE) != 0 && (hero.heroState() & HELD) == 0 && hero.hp() > 0;
}

// Whom the command itself takes, without those who march and fight by themselves.
template <List<UserHeroData> (*command)()>
bool obeys(const UserHeroData& hero) {
  const auto heros = command();
  return !BattleCommand::isOnDuty(hero) &&
         std::ranges::any_of(heros, [&](const auto& each) { return each.get() == &hero; });
}

}  // namespace

WorldModel& WarPanel::map() { return PlayerModelLocator::instance().currentWorldModel(); }

void WarPanel::initialize() {
  Dialog::initialize();
  heros_ = add(make<GAllHerosSelector>(canJoin_), {25, 64});
  const auto go = button(StyleManager::STYLE_BUTTON_GREEN, localText("common.confirm"));
  add(go, {(dialogWidth() - go->width()) / 2, dialogHeight() - 74})
      ->on(TRIGGERED, this, &WarPanel::confirm);
}

CollectPanel::CollectPanel() : WarPanel("Battle.collectSoldier", 330, &canGather) {}

void CollectPanel::confirm() {
  const auto heros = heros_->chosen();
  if (battleCity() > 0 && heros.empty())
    return TipManager::bubble(localText("Battle.notSelectHero"));
  for (const auto& hero : heros) {
    if (battleCity() <= 0) break;
    map().mediator().gotoCityByID(hero->cityID(), battleCity(), hero->heroID,
                                  WorldMediator::Order::Gather);
  }
  hide();
}

void CityPanel::initialize() {
  WarPanel::initialize();
  cities_ = add(make<Container>(), {25, 236});
  const auto words = cities_->add(label("black-22", localText(words_)), {0, 9});
  city_ = cities_->add(make<GPickerList<WorldCity>>(&WorldCity::name), {words->width() + 12, 0});
  none_ = cities_->add(label("black-22", localText(nowhere_), {.color = ColorUtil::RED}),
                       {words->width() + 12, 9});
}

void CityPanel::onOpen() {
  WarPanel::onOpen();
  cities_->setVisible(false);
  if (leadsToCity()) map().loadConfigs(whileShown(), [this] { askForMap(); });
}

// Whoever comes from the login right into a battle has heard of single cities at most.
void CityPanel::askForMap() {
  if (map().refreshTime > 0 || map().isCrossWorld()) return fillCities();
  whileOpen(ApplicationCMD::GC_WORLD_CITY_INFO_UPDATE, [this] { fillCities(); });
  WorldMessageManager::CG_ENTER_WORLD(map().world());
}

// The nearest cities in the order of their roads.
void CityPanel::fillCities() {
  const auto& neighbours = map().roadManager().vertexList;
  const auto found = neighbours.find(battleCity());
  cities_->setVisible(found != neighbours.end());
  if (found == neighbours.end()) return;
  List<WorldCity> cities;
  for (const int id : found->second) {
    const auto city = map().mediator().getCityDataById(id);
    if (city && !map().mediator().isPreconditionCity(id) && canGoTo(map(), *city))
      cities.push_back(city);
  }
  none_->setVisible(cities.empty());
  city_->setVisible(!cities.empty());
  city_->fill(std::move(cities));
}

int CityPanel::chosenCity() const {
  const auto city = cities_->visible() ? city_->selected() : nullptr;
  return city ? city->id : 0;
}

RetreatPanel::RetreatPanel()
    : CityPanel(nullptr, "Battle.retreatInfo", "Battle.noRetreatCity",
                &obeys<&BattleCommand::retreating>) {}

bool RetreatPanel::leadsToCity() const {
  return BattleTypeManager::check(BattleTypeManager::CountryOrTribeOrCross);
}

bool RetreatPanel::canGoTo(const WorldModel& map, const WorldCity& city) const {
  const auto state = map.mediator().getCityInfoDataById(city.id);
  return state && state->country == PlayerModelLocator::instance().astarCountry() &&
         state->fighting <= 0;
}

void RetreatPanel::confirm() {
  const auto heros = heros_->chosen(&HeroData::heroUUID);
  if (heros.empty()) return TipManager::bubble(localText("Battle.noRetreatHero"));
  if (leadsToCity() && chosenCity() == 0) {
    tellNowhere();
  } else {
    WorldMessageManager::CG_AFFIRM_RETREAT_BATTLE(heros, chosenCity());
  }
  hide();
}

RushPanel::RushPanel()
    : CityPanel("Battle.rushPanel", "Battle.rushInfo", "Battle.noRushCity",
                &obeys<&BattleCommand::rushing>) {}

// Enemies, the barbarians who are this country's to fight, and its own cities in need.
bool RushPanel::canGoTo(const WorldModel& map, const WorldCity& city) const {
  const auto state = map.mediator().getCityInfoDataById(city.id);
  if (!state || map.mediator().isCapital(city.id)) return false;
  const int own = PlayerModelLocator::instance().astarCountry();
  const auto& functions = GameFuncModelLocator::instance();
  const bool wasTribe = state->initCountry == COUNTRY_MAN;
  if (wasTribe && city.intro == own && (functions.tribeWar || functions.tribeWarisOpen))
    return true;
  return state->country == own ? state->fighting > 0 : !wasTribe;
}

void RushPanel::confirm() {
  const auto heros = heros_->chosen(&HeroData::heroUUID);
  if (heros.empty()) return TipManager::bubble(localText("Battle.noRushHero"));
  if (chosenCity() > 0) {
    WorldMessageManager::CG_AFFIRM_ASSAULT_BATTLE(heros, chosenCity());
  } else {
    tellNowhere();
  }
  hide();
}
