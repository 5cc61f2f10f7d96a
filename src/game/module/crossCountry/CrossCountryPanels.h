// What the quest's window shows before the war, and who has won a city.
#pragma once

#include "game/net/protocol/Crossquest.h"
#include "platform/display/Container.h"

void addForeRewards(Container& where, const CrossquestGCMessage::GC_TRAILER_PANEL_INFO& news);
void addForeCamps(Container& where, const CrossquestGCMessage::GC_MATCH_PANEL_INFO& news);
void addWinCamp(Container& where, int camp, const std::string& fullName);
