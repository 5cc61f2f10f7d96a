#include "game/module/income/ResInfoWindow.h"

#include "game/common/model/PlayerModelLocator.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/CityType.h"
#include "game/module/income/ResInfoPanel.h"
#include "game/net/protocol/Area.h"

void ResInfoWindow::initialize() {
  SimpleWindow::initialize();
  resources_ = windowContainer->add(list<ResInfoItem>({492, 488}, vertical(8)), {24, 20});
  panel_ = windowContainer->add(make<ResInfoPanel>(), {540, 30});
  resources_->on(PICKED, this, &ResInfoWindow::choose);
}

void ResInfoWindow::onOpen() {
  whileOpen(ApplicationCMD::GC_INCOME_MODE_LIST,
            [this](const AreaGCMessage::GC_INCOME_MODE_LIST& modes) { panel_->updateView(modes); });
  whileOpen(ApplicationCMD::GC_AREA_INCOME_MODE_UPDATE, [this] { fill(); });
  following_ = make<Owner>();
  PlayerModelLocator::instance().bind(&PlayerModelLocator::expBuffIncome, following_.get(),
                                      [this] { fill(); });
}

void ResInfoWindow::onClose() { following_.reset(); }

void ResInfoWindow::fill() {
  const auto& player = PlayerModelLocator::instance();
  const int chosen = std::max(0, resources_->selectedIndex());
  const std::vector<ResInfo> resources{{CityType::BATTLE_EXP_GAIN, player.expBuffIncome},
                                       {CityType::CITY_SILVER, player.silver, player.silverMax},
                                       {CityType::CITY_WOOD, player.wood, player.woodMax},
                                       {CityType::CITY_FOOD, player.food, player.foodMax},
                                       {CityType::CITY_STEEL, player.steel, player.steelMax},
                                       {CityType::CITY_SOLDIERS, player.soldierRecruitSpeed}};
  resources_->fill(resources, Select::None);
  resources_->setSelectedIndex(chosen);
  choose();
}

void ResInfoWindow::choose() {
  const auto resource = resources_->selected();
  if (!resource) return;
  panel_->updateIfm(resource->areaType);
  AreaCGMessage::CG_REQUEST_INCOME_MODE_LIST(resource->areaType);
}
