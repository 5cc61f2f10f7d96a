#include "game/module/city/PanelTrainBar.h"

#include "game/common/managers/WindowManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/openings/Main.h"
#include "game/constant/CityType.h"
#include "game/constant/WindowType.h"
#include "platform/display/Touch.h"

namespace {
constexpr const char* FILLS[] = {"zm_lv_1", "zm_lan_2", "zm_huang_3", "zm_zi_4"};
}

void PanelTrainBar::initialize() {
  add(image("4/zm-zyz"));
  fill_ = add(image("4/zm_lv_1"), {6, 6});
  output_ = add(
      label("black-bf-20", "", {.color = rgb(0xffbc01), .align = Align::Center, .maxWidth = 220}),
      {10, 11});
  output_->setShrinks(true);
  setUnit(true);
  on(TOUCHED, this, [this](Touch& touch) {
    if (touch.phase() != Phase::Ended || !touch.isOver(*this)) return;
    WindowManager::showWindow(WindowType::WINDOW_IN_COME, AreaOpening{areaType_});
  });
  using Player = PlayerModelLocator;
  for (const auto speed :
       {&Player::soldierRecruitSpeed, &Player::woodOutputSpeed, &Player::silverOutputSpeed,
        &Player::foodOutputSpeed, &Player::steelOutputSpeed, &Player::soldierLevel}) {
    Player::instance().bind(speed, this, [this] { setAreaType(areaType_); });
  }
}

void PanelTrainBar::setAreaType(int areaType) {
  areaType_ = areaType;
  output_->setText(CityType::getAreaOpt(areaType));
}

void PanelTrainBar::updateIcMode(int incomeMode) {
  if (incomeMode < 0 || incomeMode >= static_cast<int>(std::size(FILLS))) return;
  fill_->setTexture(StyleManager::texture(std::string("4/") + FILLS[incomeMode]));
}
