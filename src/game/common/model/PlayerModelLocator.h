// The role that plays: who it is, what it owns, its heroes, and in which world it is.
#pragma once

#include "framework/util/SingletonFactory.h"
#include "game/common/model/UserHeroData.h"
#include "game/net/protocol/Character.h"

struct ChargeInfoData;
struct HeroStarChallenge;
struct HeroStarMapInfo;
class WorldModel;

class PlayerModelLocator : public Model, public std::enable_shared_from_this<PlayerModelLocator> {
 public:
  static PlayerModelLocator& instance();

  Long roleUUID;
  std::string name, officiumName;
  int level = 0, icon = 0, hairImg = 0, photoId = 0, sex = 0, country = 0, crossCountry = 0,
      cityId = 0, hp = 0, createTime = 0;

  int goldOfGift = 0, goldOfCharge = 0, goldMax = 0, silver = 0, silverMax = 0, wood = 0,
      woodMax = 0, food = 0, foodMax = 0, steel = 0, steelMax = 0, purifySteel = 0, coupon = 0,
      couponMax = 0, specialToken = 0, spirit = 0, adorn = 0, commerce_money = 0, star_luck = 0;
  int gold() const {
    constexpr std::int64_t MOST = std::numeric_limits<int>::max();
    return static_cast<int>(std::min(std::int64_t{goldOfCharge} + goldOfGift, MOST));
  }
  double currentExp = 0, expMax = 0;

  int vipLevel = 0, totalChargePoint = 0, vipUpPoint = 0, consumeConfirm = 0,
      freeGoldHummerAmount = 0;
  static constexpr int STATUS_KEY_DOUBLE_CHARGE = 0;
  bool statusMask = true;  // that bit of the role's status: the first recharge was made
  List<ChargeInfoData> androidRechargeArr, pelloqRechargeArr;  // the offers shown last

  int officialLevel = 0, officialPower = 0, palaceId = 0, politicsAmount = 0, roleBaseInfo = 0,
      officialAddSilver = 0, officialAddWood = 0, officialAddFood = 0, officialAddSteel = 0;
  int guildId = 0, guildMemberStage = 0, guildGoldContribToday = 0, guildContribution = 0,
      guildGoldContribTime = 0;

  int soldierRecruitSpeed = 0, woodOutputSpeed = 0, silverOutputSpeed = 0, foodOutputSpeed = 0,
      steelOutputSpeed = 0, soldierLevel = 0, expBuffIncome = 0, maxCivilHeroCount = 0,
      leftBanquetTimes = 0;

  int heroCountMax = 0, heroCountWaiting = 0, openHeroSlotCost = 0;
  double heroMoveSpeed = 50;  // pixels a second on the world map

  bool inCrossWorld = false, inCrossCountry = false, isPaddlerOpen = true;
  WorldType world() const { return inCrossWorld ? WorldType::Cross : WorldType::Home; }
  WorldModel& currentWorldModel() const;
  int astarCountry() const { return inCrossWorld ? crossCountry : country; }

  // What only one feature needs.
  int towerPowerBuyAmount = 0, currOpenTowerCount = 6, dinnerLeftTime = 0, dinnerMaxTime = 0,
      chatWorldCost = 0, slaveExtraWorkCost = 0, newActivity_LevelEbale = 0, moneyTreeCost = 0;
  List<HeroStarMapInfo> jiangxingChallengeCfg;  // the pages of the star map, once it is known
  bool canInlay = false, outActivity_OpenEbale = false, isSwitchAccount = false;
  std::string adornFunc, yanwuBuff, appsflayerid = "0";

  // Fighting heroes first, then by level and time of service. Setting the whole list sorts and
  // splits it; views bind to `heros`.
  List<UserHeroData> heros, herosWaiting, herosAll;
  void setHeros(List<UserHeroData> all);

  // With stand-ins for the player's own bag (-300), empty slots (0) and closed ones (-1 and below).
  enum Slots { None = 0, Empty = 1, Closed = 2, PlayerBag = 4 };
  List<UserHeroData> getShowHeros(int slots = Empty | Closed) const;

  Ptr<UserHeroData> getUserHeroDataByHeroUUID(const Long& heroUUID) const;
  Ptr<UserHeroData> getUserHeroDataByHeroUUIDStr(const std::string& heroUUID) const;
  Ptr<UserHeroData> getUserHeroDataByHeroID(int heroID) const;
  void updateUserHeroData(const HeroData& data);
  void updateOfficialAdd(const List<KeyValuePairIntData>& properties);

  std::string getRoleNameExceptServerName() const { return getRoleNameExceptServerName(name); }
  static std::string getRoleNameExceptServerName(const std::string& roleName);

  // The star map up to the next point to be won.
  HeroStarChallenge getJiangXingChallengeArr(int finishedPoint, int nextPoint) const;

  static bool haveHeroState(const UserHeroData& hero, int state);
  static int priorHeroState(const UserHeroData& hero);
  bool checkHerosAutoBattle(WorldType world = WorldType::Home) const;
  bool ifhasCrossWorldAutoBattle() const;

  // Asks first where it matters. 1 is a fighting hero, 2 an advisor.
  void fireHero(int heroType, int heroID);

  void clear();  // forgets the heroes, for a new role

 private:
  void listen();
};
