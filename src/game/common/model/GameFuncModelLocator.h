// What the server has opened for this role. Menus, buttons and windows bind to the flags.
#pragma once

#include "framework/model/Data.h"
#include "framework/util/SingletonFactory.h"
#include "game/net/protocol/Character.h"

// The small extras of a function's button.
struct MenuState : Model {
  int count = 0;
  bool shine = false, showtip = false;
};

class GameFuncModelLocator : public Model {
 public:
  using Flag = bool GameFuncModelLocator::*;

  GameFuncModelLocator();
  static GameFuncModelLocator& instance() { return singleton<GameFuncModelLocator>(); }

  // All start false, so nothing counts as open until it has been set. They must stay plain bools:
  // Flag is a pointer to a bool member, and a field of another type could not be named by it.
  bool material = false, general = false, equip = false, tech = false, rank = false,
       weapons = false, quest = false, setting = false, pay = false, city = false, mission = false,
       world = false, area_resident = false, area_mill = false, area_farm = false,
       area_barracks = false, area_steel = false, area_palace = false, list_general = false,
       list_building = false, earnMode = false, autoBuilding = false, autoBattle = false,
       adorn = false, situation = false, tricks = false, fire = false, shopRefresh = false,
       civilian = false, building1 = false, building2 = false, building3 = false, building4 = false,
       resident1 = false, buildingGold = false, dock = false, country = false, dayReward = false,
       timeReward = false, tribeWar = false, tribeWarTab = false, giftPacket = false,
       activity = false, salary = false, quickGuoguan = false, quickNote = false,
       quickSacrifice = false, quickMarket = false, quickWash = false, quickJunzi = false,
       quickDinner = false, strategy = false, arena = false, jituan = false, vipWash = false,
       tenSacrifice = false, arenaTip = false, firstRecharge = false, gameActivity = false,
       worldChat = false, tower = false, openCardHero = false, openCountryPrize = false,
       openEmail = false, slave = false, tipSlave = false, crossBattle = false, openAims = false,
       tribeToken = false, openWeaponGradeUp = false, quickOpenDaily = false,
       openCrossArena = false, expedition = false, openHeroTrain = false, dragonTreasure = false,
       eventTip = false, openCrossSupreme = false, medalOpen = false, openYanwu = false,
       openJiaoChang = false, openCountryAward = false, newHandTask = false,
       countryTribeTrain = false, countryTribeDiplomat = false, crossCountryTask = false,
       lvGiftPacket = false, quickmanzu = false, open_commerce = false, autoHangUp = false,
       tribeWarisOpen = false, kakaoInvate = false, kakaoReward = false, recharge = false,
       dockVisible = false, officalToken = false, personalToken = false, crossPersonalToken = false,
       cardhero = false, hasNewActivity = false;

  enum class Listing { Whole, Added };
  // The list is taken by value, so the caller's own vector stays as it was, and it counts as Whole
  // unless Added is passed.
  void setOpenlist(std::vector<int> functions, Listing listing = Listing::Whole);
  void conditionOpenList(const List<ConditionCharFuncInfoData>& functions);
  void conditionOpen(Flag flag, bool open, const Data& extras);
  // Gives a reference that outlasts the adding of other entries: a state sits behind its own
  // unique_ptr, so it stays put when menus_ grows and moves its pairs.
  MenuState& menu(Flag flag);

  // open and close differ only in the value they hand to set, so whatever opening or closing has
  // to do belongs there and covers both.
  void open(int function) { set(function, true); }
  void close(int function) { set(function, false); }
  bool isOpen(int id) const;
  bool getWindowTabOpen(int window) const;

  // Windows that the client opens and closes by itself, some of them as a set.
  enum class Tab { Later, ShownNow };
  void openclientSystemList(int window, Tab tab = Tab::Later);
  void closeclientSystemList(int window);

  void clear();  // for a new role

  // Test the result before using it: a null member pointer converts to false, and applying one to
  // an object with ->* is undefined.
  static Flag flagOf(int function);  // none for windows and for functions without one

 private:
  void set(int function, bool open);
  void closeAll();

  std::vector<int> windowOpenList_;
  // A vector of pairs, since pointers to members can be compared for equality but have no order
  // that a std::map could sort its keys by.
  std::vector<std::pair<Flag, std::unique_ptr<MenuState>>> menus_;
  // Declared last and therefore destroyed first, while the two lists above still exist.
  Scope life_;
};
