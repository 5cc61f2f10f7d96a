#pragma once

#include "../Rules.h"

void tellBags(Visitor& player);
void tellGems(Visitor& player);  // and how many of them are refined

constexpr int MOST_REFINED_GEMS = 6;
inline bool isRefinedGem(const Json& item) { return item["itemType"] == 61; }

// By the ids of data/goods.json. Rewards come into a full bag, too, and chests are opened at once.
bool hasRoom(Visitor& player, int templateId, int count = 1);
void gainGoods(Visitor& player, int templateId, int count = 1);
int countGoods(Visitor& player, int templateId);  // none that is worn or part of something
bool payGoods(Visitor& player, int templateId, int count = 1);  // false when there are fewer

void shapeRefinedGem(const Visitor& player, Json& gem);  // into what it is worth at its level
void followTables(Visitor& player);  // what he keeps from earlier days is worth what they say now

// What a role has from the start: entries such as {"templateId": 1001, "count": 2} become items.
void fillBags(const Realm& realm, Json& role);

// One item after the other. A pointer or reference holds until the next one comes or goes.
Json* itemAt(Visitor& player, const Json& bag, const Json& index, const Json& wearer = "0");
int freeCell(const Json& items, int bag);
Json& makeItem(const Realm& realm, Json& role, int templateId, int count);  // nobody is told yet
void spendItem(Visitor& player, Json& item, int count);
void removeItem(Visitor& player, const Json* item);
