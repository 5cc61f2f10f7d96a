// What the three dialogs about a city have in common: its name, owner, terrain and output, and who
// has troops there.
#pragma once

#include "game/common/world/WorldModel.h"
#include "game/component/GList.h"
#include "game/component/common/SimpleLabel.h"
#include "game/component/window/Dialog.h"
#include "game/net/protocol/Shared.h"

struct CityTroops {
  Ptr<BattleCityTroopInfoData> troops;
  bool isAttrack = false;
};

// One country's troops. How many foreigners stand in a city at peace is their secret.
class CityInfoItem : public GListItemRenderer<CityTroops> {
 protected:
  void initialize() override;
  void show(CityTroops* side) override;

 private:
  Ptr<SimpleLabel> text_;
};

class CityDialog : public Dialog {
 public:
  static std::string getCountryTexture(int country);
  static Ptr<const Texture> getCityPicture(int terrain);  // as on the map
  static std::string getTerrainTexture(int terrain);
  static std::string getTerrainName(int terrain);

 protected:
  CityDialog();
  void initialize() override;
  void onData() override;  // also news of who stands there now
  void showCity();         // of the map where the player is
  void showOwner(const std::string& emblem);

  // Whether it is at war, who fights there, and the ways to join.
  enum class Collects { Always, InBattle };
  void addTroops(float y, Collects collects);
  void showTroops();

  static WorldModel& map();
  static bool isFighting();

  Ptr<SimpleLabel> terrain, output;

 private:
  void viewBattle();
  void follow(const WorldCityInfoData& city);

  Ptr<Picture> emblem_, versus_;
  Ptr<SimpleLabel> state_;
  Ptr<GButton> view_, collect_;
  Ptr<GList<CityInfoItem>> left_, right_;
  Collects collects_ = Collects::Always;
  Scope following_;
};
