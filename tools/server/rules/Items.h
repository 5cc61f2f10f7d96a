#pragma once

#include "../Rules.h"

void tellBags(Visitor& player);

// By the ids of data/goods.json. Rewards come into a full bag as well; who sells asks for room.
bool hasRoom(Visitor& player, int templateId, int count = 1);
void gainGoods(Visitor& player, int templateId, int count = 1);
int countGoods(Visitor& player, int templateId);  // none that is worn or part of something
bool payGoods(Visitor& player, int templateId, int count = 1);  // false when there are fewer

// What a role has from the start: entries such as {"templateId": 1001, "count": 2} become items.
void fillBags(const Realm& realm, Json& role);
