#include "Visitor.h"

#include <algorithm>

#include "Realm.h"

namespace {

constexpr const char* GIFT_GOLD = "407";
constexpr const char* BOUGHT_GOLD = "408";
constexpr const char* LEVEL = "404";
constexpr int EXPERIENCE = 20;

struct Purse {
  int kind;
  const char *amount, *most = nullptr;
};

// Where the property keys keep each kind of reward, and its limit.
constexpr Purse PURSES[] = {{1, BOUGHT_GOLD},  {2, GIFT_GOLD}, {3, "410", "411"}, {4, "412", "413"},
                            {5, "416", "417"}, {6, "418"},     {7, "414", "415"}, {8, "447", "448"},
                            {9, "453"},        {11, "461"},    {13, "467"},       {15, "472"},
                            {16, "473"}};

struct HeroKey {
  const char* field;
  int key;
};

constexpr HeroKey HERO_KEYS[] = {
    {"hp", 403}, {"cityID", 419}, {"heroState", 433}, {"isWaiting", 469}};

Json pairs(const Json& values) {
  Json list = Json::array();
  for (const auto& [key, value] : values.items())
    list.push_back({{"key", std::stoi(key)}, {"value", value}});
  return list;
}

}  // namespace

void Visitor::say(const std::string& message, const Json& fields) {
  realm.tell(*this, message, fields);
}

void Visitor::refuse(const std::string& why) { say("GC_FAILED_MSG", {{"msg", why}}); }

bool Visitor::hasRole() const {
  return !account.empty() && realm.accounts.at(account).contains("role");
}

Json& Visitor::role() { return realm.accounts.at(account).at("role"); }

int Visitor::number(const std::string& key) { return role()["numbers"].value(key, 0); }

void Visitor::setNumbers(const Json& values) {
  role()["numbers"].update(values);
  say("GC_PROPERTY_CHANGED_NUMBER", {{"roleType", 1},
                                     {"roleUUID", role()["character"]["roleUUID"]},
                                     {"properties", pairs(values)}});
}

void Visitor::setHero(Json& hero, const Json& fields) {
  hero.update(fields);
  Json properties = Json::array();
  for (const auto& [field, key] : HERO_KEYS) {
    if (fields.contains(field)) properties.push_back({{"key", key}, {"value", fields[field]}});
  }
  say("GC_PROPERTY_CHANGED_NUMBER",
      {{"roleType", 2}, {"roleUUID", hero["heroUUID"]}, {"properties", properties}});
}

Json* Visitor::hero(const std::string& key, const Json& id) {
  for (Json& hero : role()["heroes"]) {
    if (hero[key] == id) return &hero;
  }
  return nullptr;
}

void Visitor::gain(int kind, int amount) {
  if (kind == EXPERIENCE) return gainExperience(amount);
  const auto* purse = std::find_if(std::begin(PURSES), std::end(PURSES),
                                   [&](const Purse& p) { return p.kind == kind; });
  if (purse == std::end(PURSES)) return;
  int held = number(purse->amount) + amount;
  if (purse->most) held = std::max(number(purse->amount), std::min(held, number(purse->most)));
  setNumbers({{purse->amount, held}});
}

void Visitor::gain(const Json& bonuses) {
  for (const Json& bonus : bonuses) gain(bonus["bonusType"], bonus["bonusValue"]);
}

bool Visitor::payGold(int cost) {
  const int gift = number(GIFT_GOLD), bought = number(BOUGHT_GOLD);
  if (cost < 0 || gift + bought < cost) return false;
  const int fromGift = std::min(gift, cost);
  setNumbers({{GIFT_GOLD, gift - fromGift}, {BOUGHT_GOLD, bought - (cost - fromGift)}});
  return true;
}

void Visitor::gainExperience(int amount) {
  constexpr const char *HELD = "513", *NEXT = "514";
  Json& texts = role()["texts"];
  std::int64_t held = std::stoll(texts[HELD].get<std::string>()) + amount;
  std::int64_t next = std::stoll(texts[NEXT].get<std::string>());
  const int before = number(LEVEL);
  int level = before;
  for (; held >= next; next += next / 2) {
    held -= next;
    ++level;
  }
  texts[HELD] = std::to_string(held);
  texts[NEXT] = std::to_string(next);
  say("GC_PROPERTY_CHANGED_STRING",
      {{"roleType", 1},
       {"roleUUID", role()["character"]["roleUUID"]},
       {"properties", pairs({{HELD, texts[HELD]}, {NEXT, texts[NEXT]}})}});
  if (level == before) return;
  role()["character"]["level"] = level;
  setNumbers({{LEVEL, level}});
  const Json reward = Json::array({{{"bonusType", 3}, {"bonusValue", 500 * level}}});
  say("GC_LEVEL_UP",
      {{"newLevel", level}, {"bonuses", reward}, {"extraBonusLevelTip", level / 5 * 5 + 5}});
  gain(reward);
}
