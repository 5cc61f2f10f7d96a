// Orders to several heroes around a city that is fought over.
#pragma once

#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/component/GPickerList.h"
#include "game/component/common/GAllHerosSelector.h"
#include "game/component/window/Dialog.h"

class WorldModel;
struct WorldCity;

class WarPanel : public Dialog {
 protected:
  WarPanel(const char* title, float height, HeroPredicate canJoin)
      : Dialog(title ? localText(title) : "", 555, height), canJoin_(std::move(canJoin)) {}

  void initialize() override;
  void onOpen() override { heros_->chooseAll(); }
  virtual void confirm() = 0;
  static WorldModel& map();  // where the player is

  Ptr<GAllHerosSelector> heros_;

 private:
  HeroPredicate canJoin_;
};

// Calls heroes to the battle.
class CollectPanel final : public WarPanel {
 public:
  CollectPanel();

 protected:
  void confirm() override;
};

// Sends them from there to a city next to it.
class CityPanel : public WarPanel {
 protected:
  CityPanel(const char* title, const char* words, const char* nowhere, HeroPredicate canJoin)
      : WarPanel(title, 390, std::move(canJoin)), words_(words), nowhere_(nowhere) {}

  void initialize() override;
  void onOpen() override;
  virtual bool leadsToCity() const { return true; }
  virtual bool canGoTo(const WorldModel& map, const WorldCity& city) const = 0;
  int chosenCity() const;  // 0 when there is none
  void tellNowhere() const { TipManager::bubble(localText(nowhere_)); }

 private:
  void askForMap();
  void fillCities();

  const char *words_, *nowhere_;
  Ptr<Container> cities_;
  Ptr<GLabel> none_;
  Ptr<GPickerList<WorldCity>> city_;
};

class RetreatPanel final : public CityPanel {
 public:
  RetreatPanel();

 protected:
  bool leadsToCity() const override;
  bool canGoTo(const WorldModel& map, const WorldCity& city) const override;
  void confirm() override;
};

class RushPanel final : public CityPanel {
 public:
  RushPanel();

 protected:
  bool canGoTo(const WorldModel& map, const WorldCity& city) const override;
  void confirm() override;
};
