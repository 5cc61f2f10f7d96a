/*
 * Sends each request in the form that fits the world it concerns. Methods that take a world choose
 * by that argument, while the battle and token methods choose by the world that PlayerModelLocator
 * reports. Both ways end in one helper that picks between a home and a cross function and passes
 * the fields on. Requests without a cross form are sent for Home alone. No state is kept here, and
 * the result of the chosen request is returned unchanged.
 */
#include "game/common/managers/WorldMessageManager.h"

#include "game/common/model/PlayerModelLocator.h"
#include "game/net/protocol/Battle.h"
#include "game/net/protocol/Cross.h"
#include "game/net/protocol/Official.h"
#include "game/net/protocol/World.h"

namespace {

using Home = WorldCGMessage;
using Cross = CrossCGMessage;
using Battle = BattleCGMessage;
using Official = OfficialCGMessage;

// Both functions are deduced as the one type Request, so a pair whose parameters differ doesn't
// compile. Default arguments don't survive a call through a function pointer, so every field has
// to be passed.
template <typename Request, typename... Fields>
bool ask(WorldType world, Request home, Request cross, const Fields&... fields) {
  // Anything but Home takes the cross request, so a further WorldType would go there too.
  return (world == WorldType::Home ? home : cross)(fields...);
}
// The world is read anew at each call, so a request made after the player has changed worlds goes
// to the new one.
template <typename Request, typename... Fields>
bool askHere(Request home, Request cross, const Fields&... fields) {
  return ask(PlayerModelLocator::instance().world(), home, cross, fields...);
}

}  // namespace

using Manager = WorldMessageManager;

bool Manager::CG_ENTER_WORLD(WorldType world) {
  return ask(world, Home::CG_ENTER_WORLD, Cross::CG_ENTER_CROSS_MAP);
}
bool Manager::CG_START_MOVE(WorldType world, int heroID, int targetCityID) {
  return ask(world, Home::CG_START_MOVE, Cross::CG_CROSS_START_MOVE, heroID, targetCityID);
}
bool Manager::CG_REQUEST_MOVE(WorldType world, int heroID, int targetCityID,
                              const List<int>& passByCities) {
  return ask(world, Home::CG_REQUEST_MOVE, Cross::CG_CROSS_REQUEST_MOVE, heroID, targetCityID,
             passByCities);
}
bool Manager::CG_STOP_MOVE(WorldType world, int heroID) {
  return ask(world, Home::CG_STOP_MOVE, Cross::CG_CROSS_STOP_MOVE, heroID);
}
// Has no cross form: outside Home the && stops before the request is made and the result is false.
// The caller can't tell this from a request that wasn't sent for another reason.
bool Manager::CG_REQUEST_FOG_BATTLE_INFO(WorldType world, int fogID) {
  return world == WorldType::Home && Home::CG_REQUEST_FOG_BATTLE_INFO(fogID);
}
bool Manager::CG_REQUEST_PROVISION(WorldType world) {
  return world == WorldType::Home && Home::CG_REQUEST_PROVISION();
}
bool Manager::CG_GET_PROVISION_BONUS(WorldType world) {
  return world == WorldType::Home && Home::CG_GET_PROVISION_BONUS();
}
bool Manager::CG_REQUEST_WORLD_CITY_EXTRA_INFO(WorldType world, int cityID) {
  return ask(world, Home::CG_REQUEST_WORLD_CITY_EXTRA_INFO,
             Cross::CG_REQUEST_CROSS_WORLD_CITY_EXTRA_INFO, cityID);
}
// For Home alone, unlike CG_REQUEST_WORLD_CITY_EXTRA_INFO above, which has a form for either
// world.
bool Manager::CG_WORLD_CITY_INFO(WorldType world) {
  return world == WorldType::Home && Home::CG_WORLD_CITY_INFO();
}
// Goes by the map that the caller names, whereas the battle requests further down go by where the
// player is.
bool Manager::CG_VIEW_WORLD_BATTLE(WorldType world, int cityID) {
  return ask(world, Home::CG_VIEW_WORLD_BATTLE, Cross::CG_CROSS_VIEW_WORLD_BATTLE, cityID);
}
bool Manager::CG_GUARDS_REFRESH_TIME(WorldType world, int cityID) {
  return world == WorldType::Home && Home::CG_GUARDS_REFRESH_TIME(cityID);
}

bool Manager::CG_ENTER_BATTLEFIELD(const Long& heroUUID) {
  return askHere(Battle::CG_ENTER_BATTLEFIELD, Cross::CG_CROSS_ENTER_BATTLEFIELD, heroUUID);
}
bool Manager::CG_LEAVE_BATTLE() {
  return askHere(Battle::CG_LEAVE_BATTLE, Cross::CG_CROSS_LEAVE_BATTLE);
}
bool Manager::CG_CHOOSE_BATTLE(const Long& heroUUID, int actionType, int attackId) {
  return askHere(Battle::CG_CHOOSE_BATTLE, Cross::CG_CROSS_CHOOSE_BATTLE, heroUUID, actionType,
                 attackId);
}
bool Manager::CG_HEROBATTLE_DETAILTIPS(int herolocation, const Long& heroUUID) {
  return askHere(Battle::CG_HEROBATTLE_DETAILTIPS, Cross::CG_CROSS_HEROBATTLE_DETAILTIPS,
                 herolocation, heroUUID);
}
bool Manager::CG_AFFIRM_RETREAT_BATTLE(const List<Long>& heros, int cityId) {
  return askHere(Battle::CG_AFFIRM_RETREAT_BATTLE, Cross::CG_CROSS_AFFIRM_RETREAT_BATTLE, heros,
                 cityId);
}
bool Manager::CG_AFFIRM_ASSAULT_BATTLE(const List<Long>& heros, int cityId) {
  return askHere(Battle::CG_AFFIRM_ASSAULT_BATTLE, Cross::CG_CROSS_AFFIRM_ASSAULT_BATTLE, heros,
                 cityId);
}
bool Manager::CG_SINGLE_BATTLE(const Long& heroUUID) {
  return askHere(Battle::CG_SINGLE_BATTLE, Cross::CG_CROSS_SINGLE_BATTLE, heroUUID);
}
// In both worlds this sends the request whose name ends in _NEW.
bool Manager::CG_PHANTOM_BATTLE(const Long& heroUUID) {
  return askHere(Battle::CG_PHANTOM_BATTLE_NEW, Cross::CG_CROSS_PHANTOM_BATTLE_NEW, heroUUID);
}
// The home form of the token requests is in Official rather than Battle; the cross form is in the
// same class as the other cross requests.
bool Manager::CG_RECEIVE_OFFICIAL_TOKEN(int tokenID, const List<int>& heros) {
  return askHere(Official::CG_RECEIVE_OFFICIAL_TOKEN, Cross::CG_RECEIVE_CROSS_OFFICIAL_TOKEN,
                 tokenID, heros);
}
bool Manager::CG_PUBLISH_OFFICIAL_TOKEN(int cityID) {
  return askHere(Official::CG_PUBLISH_OFFICIAL_TOKEN, Cross::CG_PUBLISH_CROSS_OFFICIAL_TOKEN,
                 cityID);
}
bool Manager::CG_REQUEST_OFFICIAL_TOKEN() {
  return askHere(Official::CG_REQUEST_OFFICIAL_TOKEN, Cross::CG_REQUEST_CROSS_OFFICIAL_TOKEN);
}
