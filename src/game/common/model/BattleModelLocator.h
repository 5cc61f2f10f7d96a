// The battle that is offered, fought or just over, and what the rest of the game knows of battles.
#pragma once

#include <array>
#include <map>

#include "framework/util/SingletonFactory.h"
#include "game/common/battle/BattleQueue.h"
#include "game/common/battle/BattleRound.h"
#include "game/common/battle/BattleSide.h"
#include "game/common/battle/TokenList.h"
#include "game/common/clock/TimerClock.h"
#include "game/constant/WorldType.h"
#include "game/net/protocol/Activity.h"
#include "game/net/protocol/Bloc.h"
#include "game/net/protocol/Personaltoken.h"

// What lies on the ground, counted in rounds for either side: the attackers' count is that of the
// defenders' ground.
struct GroundEffectData {
  int type = 0, attackCount = 0, defenseCount = 0;

  int& count(int location) { return location == 0 ? defenseCount : attackCount; }
  int count(int location) const { return location == 0 ? defenseCount : attackCount; }
};

// What the battle on offer shows and costs.
struct BattleOffer {
  struct Cost {
    int type = 0, value = 0;  // CapitalType
  };
  int battleID = 0, terrain = 0;
  std::string raidName, description;
  std::vector<Cost> costArr;
  List<BattleRoleInfoData> npcs;
  bool isSeeRank = false;  // nobody fights, the line-up is only looked at
  bool isNext = false;     // it followed another battle at once
  int arenaPriorOpp = 0, arenaPriorSelf = 0;
  std::string arenaDesc;
  int leftTime = 1;  // seconds until a contest begins
  std::string towerFloor, towerBarrier;
};

struct BattleResult {
  int resultWin = 0;  // the side that won
  List<BonusInfoData> resultExtraBonus, rewards;
  std::string resultExtraPrompt, resultEnemyName, resultRewardName;
  int resultHighKill = 0, resultEnemyLossTotalHp = 0, resultFriendFossTotalHp = 0;
  List<CommonItemShort> resultItems;
  int baizhanAnger = 0;
};

// All that a new role begins anew with.
struct BattleState : Model, BattleOffer, BattleResult {
  int battleType = 0, mapID = 0;              // of the latest offer or field
  std::optional<List<Long>> crossArenaHeros;  // the line-up that the player has saved there

  bool isSeen = false;  // until the player has left it or closed its result
  // What was offered meanwhile. Its line-up follows that battle.
  struct NextOffer {
    int battleType = 0, mapID = 0;
    Time since = Loop::clock().now();
  };
  std::optional<NextOffer> nextOffer;
  bool followsCity = false;  // its screen opens once the city has, for the first time

  bool isBattling = false;     // until its result has come, or the player has left
  bool isCrossBattle = false;  // it is fought between the servers
  Long ownerBattle;
  Ptr<CityInfoData> cityInfo;
  int isInAttrackSide = 0;  // the player's own heroes: 1 attack, 2 defend, 0 are none
  int location = 0, phantomGlod = 0, singleGlod = 0, singleCd = 0, battleHelpCd = 0;
  int freeBorrowItemId = 0;
  std::map<Long, List<BattleTipInfoDataShort>> soldierTips;
  std::map<int, GroundEffectData> groundEffectMap;

  bool isAutoBattle = false;
  int freePhantomAmount = 0, countryBattleCityID = 0;

  int crossOfficalTokenCount = 0, farArmyCount = 0;
  struct KingToken {
    Ptr<BarbarianKingTokenInfoData> content;
    Ptr<TimerClock> clock;
  };
  std::vector<KingToken> barBarianKingTokens;
  Ptr<BlocInfoData> blocVo;
  bool showBlocBtn = false;
  int showBlocBtnBlocID = 0;
};

class BattleModelLocator : public BattleState {
 public:
  using PersonalTokens = TokenList<PersonalTokenData>;
  using OfficalTokens = TokenList<OfficialTokenData>;

  BattleModelLocator();
  static BattleModelLocator& getInstance() { return singleton<BattleModelLocator>(); }

  BattleSide attackers{0}, defenders{1};
  BattleSide& side(int location) { return location == 0 ? attackers : defenders; }
  BattleQueue queue;

  // For the playback: applies what came next to both sides and tells what there is to see. After
  // each call a field shows its side's `soldiers`. None means: raise BATTLE_END_SHOW, and wait.
  struct TroopsChanged {};
  struct Over {};  // the queue has run out and the result is there
  using Scene = std::variant<TroopsChanged, BattleRound, BattleQueue::Bonus, Over>;
  std::optional<Scene> nextNews();
  bool battlePlaying() const { return isPlaying_; }  // a round or a bonus is being seen

  std::vector<BattleLoss> strikeGround(const BattleRound& round);
  std::vector<BattleLoss> strike(const BattleBlow& blow);
  // The fallen of both sides, who are gone with this; the next heroes have stepped forward.
  struct Fallen {
    List<HeroSoldierData> attackers, defenders;
  };
  Fallen endRound();
  std::vector<int> groundEffects(int location) const;  // the kinds that lie there now
  bool isMineConfused() const;                         // the player's hero at the front

  bool takeNextOffer();  // becomes the current battle; false without one
  void clearField();     // the playback ends with it
  bool hasWon() const { return (isInAttrackSide == 2) == (resultWin == 1); }

  // Countdowns that came before the tactic chooser listens.
  struct StartTimer {
    Long uuid;
    int time = 0;  // milliseconds
    Time since = Loop::clock().now();
    int left() const;
  };
  std::vector<StartTimer> startTimerArr;
  bool battleControlInited = false;

  // The kind of battle that each hero is in, by the hero's id.
  std::map<std::string, int>& heros(WorldType world) { return battleHeros_[at(world)]; }
  PersonalTokens& personalTokens(WorldType world) { return personal_[at(world)]; }
  OfficalTokens& officalTokens(WorldType world) { return offical_[at(world)]; }

  // Show the menu's summonses anew, for the world where the player is now.
  void fixPersonalTokenChange();
  void fixOfficalTokenChange();
  void resets();  // no personal summons outlives the connection
  static void clearBattleWindows();

 private:
  static std::size_t at(WorldType world) { return world == WorldType::Home ? 0 : 1; }
  void clear();
  BattleRound read(const List<BattleResultData>& actions) const;
  int sideOf(const BattleActionResultData& actor) const;
  void lose(std::vector<BattleLoss>& losses, BattleLoss loss);
  void loseMore(std::vector<BattleLoss>& losses, int location,
                const List<BattleActionResultData>& records);
  void settle(const BattleRound& round);

  std::map<std::string, int> battleHeros_[2];
  std::array<PersonalTokens, 2> personal_;
  std::array<OfficalTokens, 2> offical_;
  bool isPlaying_ = false;
  Scope life_;
};
