// The quest in which countries of several servers meet.
#pragma once

#include "Contests.h"

constexpr const char* QUEST = "quest";

// That camp has taken a city; if the quest is about it, that decides it.
void decideCity(Realm& realm, int city, int camp);
