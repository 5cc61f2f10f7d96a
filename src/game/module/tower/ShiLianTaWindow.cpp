#include "game/module/tower/ShiLianTaWindow.h"

#include <algorithm>

#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/constant/ApplicationCMD.h"
#include "game/module/tower/ShiLianTaInfoPanel.h"

namespace {
constexpr int STATIONS = std::tuple_size_v<TowerStorey>, MOST_FLOORS = 127;  // one byte asks for it
int storeyOf(int gate) { return (gate - 1) / STATIONS; }
}  // namespace

void ShiLianTaWindow::initialize() {
  constexpr Point CORNER{24, 10};
  TabWindow::initialize();
  add(image("slt_img_bg"), CORNER);
  floors_ = add(list<TowerItem>({96, 456}, vertical(4), &shownFloor_), CORNER + Point{8, 12});
  floors_->setSelects(ListView::Selects::Moment);
  floors_->on(PICKED, this, [this] { TowerCGMessage::CG_ALTER_TOWER_FLOOR(floors_->selected()); });
  storeys_ = add(list<ShiLianTaItem>(ShiLianTaItem::SIZE), CORNER + Point{108, 0});
  storeys_->setSelects(ListView::Selects::Nothing);
  storeys_->setPaged(true);
  panel_ = add(make<ShiLianTaInfoPanel>(), CORNER + Point{522, 0});
  const auto help = add(StyleManager::createButton("btn_help"), CORNER + Point{846, 6});
  TipManager::registTip(
      *help, [] { return localText("Tower.lblTip"); },
      Placement{.anchor = Anchor::TopRight, .offset = {-50, 0}, .space = help});
  PlayerModelLocator::instance().bind(&PlayerModelLocator::currOpenTowerCount, this,
                                      &ShiLianTaWindow::showFloors);
  always(ApplicationCMD::GC_TOWER, &ShiLianTaWindow::showGates);
  always(ApplicationCMD::GC_TOWER_BARRIER,
         [this](const auto& gate) { panel_->updateViewTowerBarrier(gate); });
  always(ApplicationCMD::GC_SWEEP_TOWER_BARRIER,
         [this](const auto& sweep) { panel_->updateViewSweepTower(sweep); });
}

void ShiLianTaWindow::onOpen() { TowerCGMessage::CG_TOWER(); }

void ShiLianTaWindow::showFloors(int count) {
  std::vector<int> floors;
  for (int floor = std::min(count, MOST_FLOORS); floor > 0; --floor) floors.push_back(floor);
  floors_->fill(std::move(floors), Select::None);
}

// The highest storey comes first.
void ShiLianTaWindow::showGates(const TowerGCMessage::GC_TOWER& tower) {
  shownFloor_ = tower.curFloor;
  NResponder::dispatch(ApplicationCMD::GC_TOWER_CUR_FLOOR, shownFloor_);
  floors_->showIndex(std::max(0, static_cast<int>(floors_->all().size()) - shownFloor_));
  const int gates = static_cast<int>(tower.barrierState.size());
  std::vector<TowerStorey> storeys(gates > 0 ? storeyOf(gates) + 1 : 0);
  for (int gate = 1; gate <= gates; ++gate)
    storeys[storeyOf(gate)][(gate - 1) % STATIONS] = {gate, tower.barrierState[gate - 1],
                                                      gate == tower.curBarrier};
  std::ranges::reverse(storeys);
  storeys_->fill(storeys, Select::None);
  storeys_->validate();
  storeys_->showPage(static_cast<int>(storeys.size()) - 1 - storeyOf(tower.curBarrier), {});
}
