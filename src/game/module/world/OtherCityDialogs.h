// Cities of the barbarians, and capitals.
#pragma once

#include "game/module/world/CityDialog.h"

class TribeCityInfoDialog final : public CityDialog {
 protected:
  void initialize() override;
  void onOpen() override;
};

class CapitalCityInfoDialog final : public CityDialog {
 protected:
  void initialize() override;
  void onOpen() override;
  void onClose() override { waiting_.end(); }

 private:
  void guardsRefreshHandler(int countryLevel, int timeLeft);

  Ptr<Picture> picture_;
  Ptr<SimpleLabel> guards_, level_;
  Ptr<GLabel> description_;
  Scope waiting_;
};
