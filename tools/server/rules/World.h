// The maps that all players share: their cities, who holds them, and the roads between them.
#pragma once

#include "../Realm.h"
#include "../Rules.h"

// Two lie between the servers. The quest's has the cities of home, with other owners.
enum class Map { Home, War, Quest };
inline constexpr int COUNTRIES = 3;  // that players belong to, from 1 on
Map mapOf(Realm& realm, WorldType world);  // where heroes march now

int cityCount(Map map = Map::Home);
bool isJoined(int a, int b, Map map = Map::Home);  // by a road
int sizeOf(int city, Map map = Map::Home);         // from 1 to 6
std::string cityName(int city, Map map = Map::Home);
Json& cityOf(Realm& realm, int city, Map map = Map::Home);     // its record
Json cityFor(Visitor& player, int city, Map map = Map::Home);  // with what he knows of it now
void tellCity(Realm& realm, int city, Map map = Map::Home);

int countryOf(Visitor& player, Map map);  // for which he fights there
const std::vector<int>& capitalsOf(Map map);
int capitalOf(Visitor& player, Map map);                         // where his heroes begin
bool isCovered(Visitor& player, int city, Map map = Map::Home);  // by clouds that he hasn't cleared
bool isBarred(Realm& realm, int city);                           // in the war, as yet
bool isOwn(Visitor& player, int city, Map map = Map::Home);      // held by his country
int nearestForeign(Visitor& player);  // that his heroes can reach; 0: none
std::string situation(Realm& realm);                             // who holds each city
void tellEvents(Visitor& player);                                // those in cities
// A hero who was called is there without a march; false when he can't leave.
bool sendAtOnce(Visitor& player, const Json& heroID, int city, WorldType world);
int hangupState(Visitor& player, WorldType world = WorldType::Home);  // as GC_HANGUP_STATE has it
void endHangup(Visitor& player, WorldType world);
void endTaken(Visitor& player);  // his auto siege, once its city is his country's
// Who has felled them for a city is paid for it if he is on duty.
void countOnDuty(Visitor& player, Json& hero, int kills, WorldType world);
