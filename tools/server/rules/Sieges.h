// The fights for cities. Each city has one at a time, of two sides: who attacks it, and who holds
// it. It is the realm's, and ends also when its players have left.
#pragma once

#include "World.h"

// A country's own army marches there, without any player.
void sendArmy(Realm& realm, int country, int city, Map map);

// Its own army takes a city back, or drives another one away from it, at once, unless somebody
// fights there himself.
void giveBack(Realm& realm, int country, int city);

// He has come to a city that his country doesn't hold, or that is attacked.
void joinSiege(Visitor& player, Json& hero, int city, Map map);

// Whose heroes stand there commands them, everybody else looks on. Returns why not.
std::string watchSiege(Visitor& player, int city, Map map);

// Between the servers, whatever is still fought there is decided before the round is over.
void endSieges(Realm& realm);

// How many heroes stand there, as clients are told: {"attackers": […], "defencers": […]}.
Json troopsAt(Realm& realm, int city, Map map);
