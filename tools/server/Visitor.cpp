#include "Visitor.h"

#include <algorithm>

#include "Realm.h"
#include "Rules.h"
#include "rules/Items.h"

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

const Purse* purseOf(int kind) {
  const auto* purse = std::find_if(std::begin(PURSES), std::end(PURSES),
                                   [&](const Purse& each) { return each.kind == kind; });
  return purse == std::end(PURSES) ? nullptr : purse;
}

bool isGold(int currency) { return currency == 1 || currency == 2; }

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
  const Purse* purse = purseOf(kind);
  if (!purse) return;
  int held = number(purse->amount) + amount;
  if (purse->most && amount > 0)
    held = std::max(number(purse->amount), std::min(held, number(purse->most)));
  setNumbers({{purse->amount, held}});
}

void Visitor::gain(const Json& bonuses) {
  for (const Json& bonus : bonuses) {
    const Json goods = bonus.value("extraInfo", Json::object());
    if (goods.contains("templateId")) {
      gainGoods(*this, goods["templateId"], bonus["bonusValue"]);
    } else {
      gain(bonus["bonusType"], bonus["bonusValue"]);
    }
  }
}

bool Visitor::canPay(const Price& price) {
  if (price.amount < 0) return false;
  if (price.amount == 0) return true;
  if (isGold(price.currency)) return number(GIFT_GOLD) + number(BOUGHT_GOLD) >= price.amount;
  const Purse* purse = purseOf(price.currency);
  return purse && number(purse->amount) >= price.amount;
}

bool Visitor::pay(const Price& price) {
  if (!canPay(price)) return false;
  if (price.amount == 0) return true;
  if (!isGold(price.currency)) {
    gain(price.currency, -price.amount);
    return true;
  }
  const int gift = number(GIFT_GOLD), fromGift = std::min(gift, price.amount);
  setNumbers({{GIFT_GOLD, gift - fromGift},
              {BOUGHT_GOLD, number(BOUGHT_GOLD) - (price.amount - fromGift)}});
  return true;
}

void Visitor::report(const std::string& deed, const Json& details) {
  Deeds::tell(*this, deed, details);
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
