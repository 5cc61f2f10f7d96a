// The map that all players share: its cities, who holds them, and the roads between them.
#pragma once

#include "../Realm.h"
#include "../Rules.h"

int cityCount();
bool isJoined(int a, int b);           // by a road
int sizeOf(int city);                  // from 1 to 6
Json& cityOf(Realm& realm, int city);  // its record, as clients are told of it
void tellCity(Realm& realm, int city);

constexpr const char* COUNTRY = "405";
bool isCovered(Visitor& player, int city);       // by clouds that he hasn't cleared
bool isOwn(Visitor& player, int city);           // held by his country
std::string situation(Realm& realm);           // who holds each city
void tellEvents(Visitor& player);                // those in cities
int hangupState(Visitor& player);                // 0 none, 1 running, 2 stopped
void besiege(Visitor& player, Json& hero, int city);
