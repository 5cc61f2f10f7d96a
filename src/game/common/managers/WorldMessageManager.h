// What is asked of a world map and its battles. The world between servers has requests of its own
// for most of it; what it lacks isn't sent there.
#pragma once

#include "game/constant/WorldType.h"
#include "game/net/protocol/Wire.h"

// Like all requests, each tells whether it was sent.
class WorldMessageManager {
 public:
  // Of the map that asks.
  static bool CG_ENTER_WORLD(WorldType world);
  static bool CG_START_MOVE(WorldType world, int heroID, int targetCityID);
  static bool CG_REQUEST_MOVE(WorldType world, int heroID, int targetCityID,
                              const List<int>& passByCities);
  static bool CG_STOP_MOVE(WorldType world, int heroID);
  static bool CG_REQUEST_FOG_BATTLE_INFO(WorldType world, int fogID);
  static bool CG_REQUEST_PROVISION(WorldType world);
  static bool CG_GET_PROVISION_BONUS(WorldType world);
  static bool CG_REQUEST_WORLD_CITY_EXTRA_INFO(WorldType world, int cityID);
  static bool CG_WORLD_CITY_INFO(WorldType world);
  static bool CG_VIEW_WORLD_BATTLE(WorldType world, int cityID);
  static bool CG_GUARDS_REFRESH_TIME(WorldType world, int cityID);

  // Of the world where the player is.
  static bool CG_ENTER_BATTLEFIELD(const Long& heroUUID);
  static bool CG_LEAVE_BATTLE();
  static bool CG_CHOOSE_BATTLE(const Long& heroUUID, int actionType, int attackId);
  static bool CG_HEROBATTLE_DETAILTIPS(int herolocation, const Long& heroUUID);
  static bool CG_AFFIRM_RETREAT_BATTLE(const List<Long>& heros, int cityId);
  static bool CG_AFFIRM_ASSAULT_BATTLE(const List<Long>& heros, int cityId);
  static bool CG_SINGLE_BATTLE(const Long& heroUUID);
  static bool CG_PHANTOM_BATTLE(const Long& heroUUID);
  static bool CG_RECEIVE_OFFICIAL_TOKEN(int tokenID, const List<int>& heros);
  static bool CG_PUBLISH_OFFICIAL_TOKEN(int cityID);
  static bool CG_REQUEST_OFFICIAL_TOKEN();
};
