#include "Visitor.h"

#include <algorithm>

#include "Realm.h"
#include "Rules.h"
#include "game/constant/CapitalType.h"
#include "rules/Goods.h"
#include "rules/Items.h"
#include "rules/Levels.h"

namespace {

using namespace CapitalType;

struct Purse {
  int kind, amount;  // the property that keeps it
};

constexpr Purse PURSES[] = {{TYPE_GOLD_CHARGE, ROLEBASE_GOLDOFCHARGE},
                            {TYPE_GOLD_GIFT, ROLEBASE_GOLDOFGIFT},
                            {TYPE_SILVER, ROLEBASE_SILVER},
                            {TYPE_WOOD, ROLEBASE_WOOD},
                            {TYPE_STEEL, ROLEBASE_STEEL},
                            {TYPE_SOLDIERS, ROLEBASE_SPECIALTOKEN},
                            {TYPE_FOOD, ROLEBASE_FOOD},
                            {TYPE_COUPON, ROLEBASE_COUPON},
                            {TYPE_HERO_SPIRIT, ROLEBASE_HERO_SPIRIT},
                            {TYPE_PURIFY_STEEL, ROLEBASE_PURIFY_STEEL},
                            {TYPE_ADORN, ROLEBASE_JADE},
                            {TYPE_COMMERCE, ROLEBASE_COMMERCE_MONEY},
                            {TYPE_XINGYUN, ROLEBASE_STAR_LUCK},
                            {TYPE_GOLD_HAMMER, ROLEBASE_FREE_GOLD_HAMMER_AMOUNT},
                            {TYPE_JIEBIN_TIME, ROLEBASE_FREE_PHANTOM_AMOUNT}};

const Purse* purseOf(int kind) {
  const auto* purse = std::find_if(std::begin(PURSES), std::end(PURSES),
                                   [&](const Purse& each) { return each.kind == kind; });
  return purse == std::end(PURSES) ? nullptr : purse;
}

bool isGold(int currency) { return currency == TYPE_GOLD_CHARGE || currency == TYPE_GOLD_GIFT; }

constexpr std::pair<const char*, int> HERO_KEYS[] = {
    {"govern", HERO_GOVERN},
    {"brave", HERO_BRAVE},
    {"atk", HERO_ATK},
    {"defence", HERO_DEFENCE},
    {"matrixSoldier", HERO_MATRIX_SOLIDER},
    {"damageRate", HERO_DAMAGE_RATE},
    {"decrdamageRate", HERO_DECRDAMAGE_RATE},
    {"block", HERO_BLOCK},
    {"skillAtk", HERO_SKILL_ATK},
    {"skillDefence", HERO_SKILL_DEFENCE},
    {"skillDamageRate", HERO_SKILL_DAMAGE_RATE},
    {"skillDecrdamageRate", HERO_SKILL_DECRDAMAGE_RATE},
    {"currentExp", ROLEBASE_CURRENT_EXP},
    {"expMax", ROLEBASE_EXP_MAX},
    {"hp", ROLEBASE_HP},
    {"level", ROLEBASE_LEVEL},
    {"cityID", ROLEBASE_CITY_ID},
    {"heroState", ROLEBASE_STATE},
    {"hpMax", ROLEBASE_HERO_HP_MAX},
    {"battleType", ROLEBASE_BATTLE_TYPE},
    {"extraAtk", ROLEBASE_EXTRA_ATK},
    {"extraDef", ROLEBASE_EXTRA_DEF},
    {"extraHp", ROLEBASE_EXTRA_HP},
    {"cardSkillID", ROLEBASE_CARD_HERO_SKILL_ID},
    {"isWaiting", ROLEBASE_IS_WAITING}};

constexpr int PLAYER = 1, HERO = 2, CROSS_HERO = 9;  // whose value it is

Json heroPairs(const Json& fields) {
  Json properties = Json::array();
  for (const auto& [field, key] : HERO_KEYS) {
    if (fields.contains(field)) properties.push_back({{"key", key}, {"value", fields[field]}});
  }
  return properties;
}

template <typename Value>
Json keep(Json& role, const char* list, const std::map<int, Value>& values) {
  Json properties = Json::array();
  for (const auto& [key, value] : values) {
    role[list][std::to_string(key)] = value;
    properties.push_back({{"key", key}, {"value", value}});
  }
  return properties;
}

}  // namespace

int numberOf(const Json& role, int property) {
  return role["numbers"].value(std::to_string(property), 0);
}

void Visitor::say(const std::string& message, const Json& fields) {
  realm.tell(*this, message, fields);
}

void Visitor::refuse(const std::string& why) { say("GC_FAILED_MSG", {{"msg", why}}); }

void Visitor::tell(const std::string& news) {
  constexpr int CHAT = 2;
  say("GC_SYSTEM_MESSAGE", {{"content", news}, {"showType", CHAT}});
}

void Visitor::bubble(const std::string& news) {
  constexpr int BUBBLE = 1, GOLDEN = 0xffe377;
  say("GC_SYSTEM_MESSAGE", {{"content", news}, {"showType", BUBBLE}, {"color", GOLDEN}});
}

bool Visitor::hasRole() const {
  return !account.empty() && realm.accounts.at(account).contains("role");
}

Json& Visitor::role() { return realm.accounts.at(account).at("role"); }

Timers Visitor::timers() { return {role()["timers"], realm.clock}; }

int Visitor::number(int property) { return numberOf(role(), property); }

int Visitor::gold() { return number(ROLEBASE_GOLDOFGIFT) + number(ROLEBASE_GOLDOFCHARGE); }

std::string Visitor::text(int property) { return role()["texts"][std::to_string(property)]; }

void Visitor::add(int property, int amount) { setNumbers({{property, number(property) + amount}}); }

void Visitor::setNumbers(const std::map<int, int>& values) {
  tellChange("GC_PROPERTY_CHANGED_NUMBER", PLAYER, id(), keep(role(), "numbers", values));
}

void Visitor::setTexts(const std::map<int, std::string>& values) {
  tellChange("GC_PROPERTY_CHANGED_STRING", PLAYER, id(), keep(role(), "texts", values));
}

void Visitor::setHero(Json& hero, const Json& fields, WorldType world) {
  const bool isHome = world == WorldType::Home;
  (isHome ? hero : hero["cross"]).update(fields);
  const Json& id = hero["heroUUID"];
  tellChange("GC_PROPERTY_CHANGED_NUMBER", isHome ? HERO : CROSS_HERO, id, heroPairs(fields));
  if (fields.contains("soldierName"))
    tellChange("GC_PROPERTY_CHANGED_STRING", HERO, id,
               {{{"key", ROLEBASE_SOLDIER_NAME}, {"value", fields["soldierName"]}}});
}

void Visitor::tellHero(const Json& hero) {
  Json more = hero;
  for (const BookField& field : realm.book.record("HeroData")->fields) more.erase(field.name);
  const Json& id = hero["heroUUID"];
  for (const auto& [role, fields] :
       {std::pair(HERO, more), {CROSS_HERO, hero.value("cross", Json())}}) {
    const Json properties = heroPairs(fields);
    if (!properties.empty()) tellChange("GC_PROPERTY_CHANGED_NUMBER", role, id, properties);
  }
}

void Visitor::tellChange(const char* message, int role, const Json& id, const Json& properties) {
  say(message, {{"roleType", role}, {"roleUUID", id}, {"properties", properties}});
}

Json* Visitor::hero(const std::string& key, const Json& id) {
  for (Json& hero : role()["heroes"]) {
    if (hero[key] == id) return &hero;
  }
  return nullptr;
}

// Whole, also above a store's limit: that stops only what the city yields.
void Visitor::gain(int kind, int amount) {
  if (kind == TYPE_CHARACTER_EXP) return gainExperience(amount);
  if (const Purse* purse = purseOf(kind)) add(purse->amount, amount);
  if (amount > 0) report("gained", {{"currency", kind}, {"amount", amount}});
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

std::string Visitor::lacks(const Price& price) {
  if (price.amount == 0) return {};
  const Purse* purse = purseOf(price.currency);
  if (!purse || price.amount < 0) return "[无法支付|You can't pay with that]";
  const int held = isGold(price.currency) ? gold() : number(purse->amount);
  return held < price.amount ? "[|Not enough ]" + currencyName(price.currency) + "[不足|]" : "";
}

std::string Visitor::pay(const std::vector<Price>& prices) {
  for (const Price& price : prices) {
    if (const std::string lacking = lacks(price); !lacking.empty()) return lacking;
  }
  for (const Price& price : prices) pay(price);
  return {};
}

std::string Visitor::pay(const Price& price) {
  const std::string lacking = lacks(price);
  if (price.amount == 0 || !lacking.empty()) return lacking;
  const Purse* purse = purseOf(price.currency);
  const int gift = isGold(price.currency) ? number(ROLEBASE_GOLDOFGIFT) : 0;
  const int key = isGold(price.currency) ? ROLEBASE_GOLDOFCHARGE : purse->amount;
  const int fromGift = std::min(gift, price.amount);
  std::map<int, int> left{{key, number(key) - (price.amount - fromGift)}};
  if (fromGift > 0) left[ROLEBASE_GOLDOFGIFT] = gift - fromGift;
  setNumbers(left);
  report("spent", {{"currency", price.currency}, {"amount", price.amount}});
  return {};
}

void Visitor::report(const std::string& deed, const Json& details) {
  Deeds::tell(*this, deed, details);
}

void Visitor::gainExperience(int amount) {
  std::int64_t held = std::stoll(text(ROLEBASE_LONG_CURRENT_EXP)) + amount;
  const int before = number(ROLEBASE_LEVEL);
  int level = before;
  while (held >= experienceFrom(level)) held -= experienceFrom(level++);
  setTexts({{ROLEBASE_LONG_CURRENT_EXP, std::to_string(held)},
            {ROLEBASE_LONG_EXP_MAX, std::to_string(experienceFrom(level))}});
  if (level == before) return;
  role()["character"]["level"] = level;
  setNumbers({{ROLEBASE_LEVEL, level}});
  constexpr int EXTRA = 5;  // with each so many levels gold comes, too
  int silver = 0, gold = 0;
  for (int reached = before + 1; reached <= level; ++reached) {
    silver += 200 * reached;
    if (reached % EXTRA == 0) gold += 10;
  }
  Json reward = Json::array({{{"bonusType", TYPE_SILVER}, {"bonusValue", silver}}});
  if (gold > 0) reward.push_back({{"bonusType", TYPE_GOLD_GIFT}, {"bonusValue", gold}});
  say("GC_LEVEL_UP", {{"newLevel", level},
                      {"bonuses", reward},
                      {"extraBonusLevelTip", (level / EXTRA + 1) * EXTRA}});
  gain(reward);
}
