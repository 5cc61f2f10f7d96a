// What the rest of the game asks about battles, and how it asks for one.
#pragma once

#include <functional>
#include <string>

#include "game/net/protocol/Wire.h"

struct BuffInfoData;
struct HeroBattleInfoData;
struct UserHeroData;
struct WorldCityInfoData;

class BattleManager {
 public:
  static bool canBattle();  // a player without heroes is told so

  // Asks first whether to go on when a hero who could fight is short of troops.
  static void checkSoliderFull(std::function<void()> oncallback);
  static Ptr<UserHeroData> whoLacksTroops();  // of those; whoever isn't being refilled comes first
  static void requestRaidInfo(int raidID);
  static void requestFogBattleInfo(int fogID);
  static void requestOfficialBattleInfo(int palaceId);

  // Opens the campaign at a chapter, or where the server wants it (0), and points at a stage.
  static void gotoChapterByID(int chapterId, int raidId);
  // What its screen asks for when it opens, and whether it asks at all this time.
  static inline int gotoChapterID = 0, gotoRaidID = 0;
  static inline bool needRefresh = true;

  // The kind of battle that a hero is in; BATTLE_TYPE_SIMPLE when the server has told none. It is
  // looked up in the world where the player is. With `Checked` it is the world between the servers
  // as long as heroes fight there by themselves.
  enum class CrossAutoAtk { Ignored, Checked };
  static int getHeroBattleType(const Long& heroUUID, CrossAutoAtk cross = CrossAutoAtk::Ignored);
  // Whether some of these heroes are the player's, and so on which side he stands. In many kinds of
  // battle he always attacks.
  static void checkMeIsInAttrackSide(const List<HeroBattleInfoData>& heros, int location);
  static bool checkAllSoldierInAttrackSide(const List<HeroBattleInfoData>& heros);
  // Of either side; among the first five of each the defenders come first.
  static Ptr<HeroBattleInfoData> getHeroInWaitList(const Long& heroUUID);
  static Ptr<HeroBattleInfoData> getHeroIn5WaitList(const Long& heroUUID);
  static bool terrainBreak(const Long& heroUUID);  // the hero's terrain tactics have no effect

  static bool haveIdleHeros();  // who have troops and may leave

  static bool checkBuffCanShow(const BuffInfoData& buff, const WorldCityInfoData& city);
  static std::string getTimeString(int seconds);                            // "00:59", "01:00:00"
  static std::string getEffectNameByID(int) { return "SmokeAndFire_Big"; }  // over a city

  static void closeAllBattleBeginWindow();  // where armies are lined up
};
