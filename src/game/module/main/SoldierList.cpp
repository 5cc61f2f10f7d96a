/*
 * Keeps a scrolling column of rows, one for each hero in the player's model, in step with that
 * model and with the map's choice of hero. A change of the hero list runs refHeroList, which
 * rebuilds the column but reuses rows by hero ID. The choice itself lives in the world model's
 * currentSelectedHeroID; the rows only mirror it through selectHero and deselectHero. Entering or
 * leaving the world map flips the static canSelectSoldier, which decides whether a rebuilt list is
 * marked at all.
 */
#include "game/module/main/SoldierList.h"

#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/model/UIModelLocator.h"
#include "game/common/resource/ResourcePath.h"
#include "game/common/world/WorldMediator.h"
#include "game/component/tutorial/FloatIcon.h"
#include "game/component/tutorial/TutorialStep.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/GameFuncType.h"
#include "game/constant/HeroEvents.h"
#include "game/constant/UINameType.h"
#include "game/module/main/SoldierItem.h"

namespace {

constexpr float ROW = 80, TOP = 8;

WorldModel& map() { return PlayerModelLocator::instance().currentWorldModel(); }

}  // namespace

void SoldierList::initialize() {
  SidePanel::initialize();
  area_ = panel().add(make<ScrollArea>(), {15, 26});
  area_->setSize(240, 406);
  area_->setScrolling(ScrollArea::Scrolls::Never, ScrollArea::Scrolls::WhenLarger);
  UIModelLocator::addUI(UINameType::TIP_GENERAL, toggle());
  toggle().on(TRIGGERED, this, [this] {
    if (isOpen() && ScreenManager::currentScreen() == ScreenType::BATTLE_SCREEN) {
      NResponder::dispatch(ApplicationCMD::BATTLE_HIDE_SOLDIER_LIST);
    }
  });

  using namespace ApplicationCMD;
  NResponder::add(CITY_SELECT_SOLDIER_LIST, this, &SoldierList::selectHero);
  NResponder::add(ENTER_WORLD_MAP, this, [this] { enterMap(true); });
  NResponder::add(EXIT_WORLD_MAP, this, [this] { enterMap(false); });
  NResponder::add(HERO_BATTLE_TYPE_CHANGED, this, [this](const Long& heroUUID, int battleType) {
    for (const auto& row : rows_) {
      if (row->hero()->heroUUID == heroUUID) row->setHeroBattleType(battleType);
    }
  });
  PlayerModelLocator::instance().bind(&PlayerModelLocator::heros, this, &SoldierList::refHeroList);
  GameFuncModelLocator::instance().bind(&GameFuncModelLocator::list_general, &toggle(),
                                        &GButton::setVisible);
  OpenFuncStep::registOpenEffect(
      GameFuncType::LIST_GENERAL, [this](std::function<void()> onComplete, const std::string& tip) {
        FloatIcon::create(ResourcePath::getHeroHeadImage(20022), {80, 80})
            ->floatTarget(toggle(), std::move(onComplete), FloatIcon::Space::Parent, tip);
      });
}

void SoldierList::onOpen(bool open) {
  for (const auto& row : rows_) row->onOpen(open);
}

Ptr<SoldierItem> SoldierList::rowOf(int heroID) const {
  // The search compares the hero's ID inside each row, so a row needs its hero before it goes into
  // rows_. No match gives null, which callers use as "not in the list".
  const auto found =
      std::ranges::find(rows_, heroID, [](const auto& row) { return row->hero()->heroID; });
  return found == rows_.end() ? nullptr : *found;
}

Ptr<SoldierItem> SoldierList::makeRow() {
  const auto row = make<SoldierItem>();
  // The row that sent the event is not asked: selectHero reads the map's currentSelectedHeroID, so
  // that ID has to be set before the row sends SELECT_CITY.
  row->on(SELECT_CITY, this, [this] {
    selectHero();
    NResponder::dispatch(ApplicationCMD::SOLDIER_LIST_SELECT_CITY);
  });
  row->on(LOCATE_CITY, this, [this] {
    if (const auto chosen = rowOf(map().currentSelectedHeroID)) {
      map().mediator().resetMapPlaceByID(chosen->hero()->cityID());
    }
  });
  return row;
}

// Rows stay with their heroes.
void SoldierList::refHeroList() {
  const auto& heros = PlayerModelLocator::instance().heros;
  // This has to be asked before rows_ is swapped, since afterwards the first hero has a row in any
  // case and would not look new.
  const bool hasNewFirst = !heros.empty() && !rowOf(heros.front()->heroID);
  std::vector<Ptr<SoldierItem>> rows;
  for (const auto& hero : heros) {
    const auto known = rowOf(hero->heroID);
    const auto row = known ? known : makeRow();
    row->setHero(hero);
    // A row made while the panel is open has missed the onOpen that went to the others, so it is
    // told here.
    if (isOpen() && !known) row->onOpen(true);
    rows.push_back(row);
  }
  rows_.swap(rows);
  Container& inside = area_->inside();
  inside.removeAll();
  // Row i stands at 8 + 80 * i, so the third one begins at 168.
  for (std::size_t i = 0; i < rows_.size(); ++i)
    inside.add(rows_[i], {0, TOP + ROW * static_cast<float>(i)});
  area_->setScrollPosition(area_->scrollPosition());  // which a shorter list may not have

  // A chosen hero who has left the list counts as none, -1. If 12 was chosen and the list is now
  // 15, 9 with 15 new, 15 is chosen on the world map; had 15 been there before, the choice would
  // stay -1.
  int selected = map().currentSelectedHeroID;
  if (!rowOf(selected)) selected = -1;
  if (WorldModel::canSelectSoldier && selected < 0 && hasNewFirst) selected = heros.front()->heroID;
  map().setProperty(&WorldModel::currentSelectedHeroID, selected);
  WorldModel::canSelectSoldier ? selectHero() : deselectHero();
}

void SoldierList::selectHero() {
  const int selected = map().currentSelectedHeroID;
  if (selected < 0) return;
  for (const auto& row : rows_) row->setSelected(row->hero()->heroID == selected);
}

void SoldierList::deselectHero() {
  for (const auto& row : rows_) row->setSelected(false);
}

void SoldierList::enterMap(bool enters) {
  // The flag outlasts this call: refHeroList reads it at the next change of heroes, so that a list
  // which changes off the map is left unmarked.
  WorldModel::canSelectSoldier = enters;
  enters ? selectHero() : deselectHero();
}
