// The adornment workshop: it is built, and what is made there is carved, restored and taken apart.
#include <algorithm>

#include "../Realm.h"
#include "Blueprints.h"
#include "Days.h"
#include "Effects.h"
#include "Gear.h"
#include "Goods.h"
#include "Items.h"
#include "Quests.h"
#include "game/constant/CapitalType.h"
#include "game/constant/ConsumeType.h"
#include "game/constant/WindowType.h"

namespace {

constexpr int BAG = 1, WORN = 2, CARVED = 59, ADORNMENT = 7;
constexpr int BASE = 1600;  // with its grade, see data/goods.json
constexpr int BLUEPRINT = 5204, HIGHEST = 5, DISMANTLES = 2, FREE_A_DAY = 2;
constexpr const char* SKILLS = "adornments";
constexpr int ACTIVATION = 10, NEW_SKILL = 20, ROWS = 4;
const std::string NOTHING = "[这件饰品不在原处|This adornment isn't there any more]",
                  CLOSED = "[饰品坊等级不足|Your jeweler can't do that yet]";

// What a restore brings back, each with "back" before its name.
constexpr const char* KEPT[] = {"AdornMaxPropNum", "AdornProperty", "AdornHasSkill",
                                "AdornSkillName", "AdornShowDesc"};

Json& workshopOf(Visitor& player) { return player.role()["workshop"]; }
int levelOf(Visitor& player) { return workshopOf(player)["level"]; }

const Json& formOf(const Visitor& player, const Json& templateId) {
  return player.realm.script.table("goods")["goods"].at(templateId.dump());
}

std::string tellWorkshop(Visitor& player, const Json&) {
  const int level = levelOf(player);
  player.say("GC_REQUEST_ADORN_FACTORY",
             {{"curLevel", level},
              {"maxFactoryLvl", HIGHEST},
              {"canDisassemble", level >= DISMANTLES ? 1 : 0},
              {"hasUpdateItem", countGoods(player, BLUEPRINT) > 0 ? 1 : 0},
              {"freeCaveTimes", workshopOf(player)["freeCarvings"]},
              {"helps",
               {"[1级：合成饰品并雕琢其属性|Level 1: craft and carve adornments]",
                "[2级：拆解饰品，收回部分玉料|Level 2: dismantle them for jade blanks]",
                "[3级起：每级每日多一次免费雕琢|From level 3: one more free carving a day]"}}});
  return {};
}

std::string build(Visitor& player, const Json&) {
  if (levelOf(player) >= HIGHEST || !payGoods(player, BLUEPRINT))
    return "[需要饰品坊图纸|You need a jeweler blueprint]";
  workshopOf(player)["level"] = levelOf(player) + 1;
  return tellWorkshop(player, {});
}

// The first blueprint comes with the first look at the place.
void provide(Visitor& player, const std::string&, const Json&) {
  if (hasOpened(player, WindowType::WINDOW_ADORN))
    bringBlueprint(player, workshopOf(player), BLUEPRINT);
}

const Json* formulaOf(Visitor& player, const Json& index) {
  const Json* base = itemAt(player, BAG, index);
  if (!base) return nullptr;
  const Json& form = formOf(player, (*base)["templateId"]);
  return form.contains("formula") ? &form["formula"] : nullptr;
}

std::pair<int, int> blanksOf(const Json& formula) {
  const auto blank = formula["needs"].begin();
  return {std::stoi(blank.key()), blank.value()};
}

std::string tellFormula(Visitor& player, const Json& asked) {
  const Json* formula = formulaOf(player, asked["bagIndex"]);
  if (!formula) return NOTHING;
  const auto [blank, count] = blanksOf(*formula);
  const int base = (*itemAt(player, BAG, asked["bagIndex"]))["templateId"];
  player.say("GC_COMPILE_ADORN_FORMULA",
             {{"items",
               {goodsOf(player.realm, blank, count), goodsOf(player.realm, base),
                goodsOf(player.realm, (*formula)["makes"])}},
              {"needJadeNum", (*formula)["jade"]}});
  return {};
}

std::string compose(Visitor& player, const Json& asked) {
  const Json* formula = formulaOf(player, asked["bagIndex"]);
  if (!formula) return NOTHING;
  if (levelOf(player) < 1) return CLOSED;
  const auto [blank, count] = blanksOf(*formula);
  if (countGoods(player, blank) < count) return "[玉料不足|Not enough jade blanks]";
  if (const std::string lacking = player.pay({(*formula)["jade"], CapitalType::TYPE_ADORN});
      !lacking.empty())
    return lacking;
  payGoods(player, blank, count);
  removeItem(player, itemAt(player, BAG, asked["bagIndex"]));
  gainGoods(player, (*formula)["makes"]);
  return {};
}

std::string takeApart(Visitor& player, const Json& parameters) {
  const Json* item = parameters.size() < 2 ? nullptr : itemAt(player, parameters[0], parameters[1]);
  if (!item || (*item)["bagId"] != BAG || (*item)["position"] != ADORNMENT) return NOTHING;
  if (levelOf(player) < DISMANTLES) return CLOSED;
  const int base = BASE + (*item)["rarity"].get<int>();
  const auto [blank, count] = blanksOf(formOf(player, base)["formula"]);
  const bool wasComposed = (*item)["itemType"] == CARVED;
  removeItem(player, item);
  gainGoods(player, blank, wasComposed ? (count + 1) / 2 : 1);
  return {};
}

Price priceOfParts(Visitor& player, const Json& parameters) {
  const Json* item = parameters.size() < 2 ? nullptr : itemAt(player, parameters[0], parameters[1]);
  return {item ? (*item)["rarity"].get<int>() * 5 : 0};
}

// One that is worn is named with the short id of its wearer.
Json* carved(Visitor& player, const Json& bag, const Json& index, const Json& heroID) {
  const Json* hero = bag == WORN ? player.hero("heroID", heroID) : nullptr;
  Json* item = itemAt(player, bag, index, hero ? (*hero)["heroUUID"] : Json("0"));
  return item && (*item)["itemType"] == CARVED ? item : nullptr;
}

std::string tell(Visitor& player, const Json& item) {
  tellChanged(player, item);
  return {};
}

int goldFor(const Json& item) { return item["rarity"].get<int>() * 5; }
int jadeFor(const Json& item) { return item["rarity"].get<int>(); }

std::string tellCosts(Visitor& player, const Json& asked) {
  const Json* item = carved(player, asked.value("bagType", BAG), asked["bagIndex"],
                            asked.value("heroTmplId", Json(0)));
  if (!item) return NOTHING;
  player.say("GC_CAVE_COSTS", {{"baseGoldCost", goldFor(*item)}, {"baseJadeCost", jadeFor(*item)}});
  return {};
}

// A row as the client knows it: attribute, text, quality, and whether it can't be higher.
Json drawRow(Visitor& player, const Json& item) {
  constexpr int ATTRIBUTES[] = {201, 202, 301, 302};
  const int rarity = item["rarity"], quality = 1 + player.realm.draw(rarity);
  return {ATTRIBUTES[player.realm.draw(ROWS)], "+" + std::to_string(3 * quality), quality,
          quality == rarity ? 1 : 0};
}

// A carving always changes what isn't locked.
Json drawOther(Visitor& player, const Json& item, const Json& former) {
  Json row = drawRow(player, item);
  return row == former ? drawOther(player, item, former) : row;
}

void learn(Visitor& player, Json& extra) {
  const auto count = player.realm.script.table("effects")[SKILLS].size();
  const Json skill = adornSkill(player.realm, 1 + player.realm.draw(static_cast<int>(count)));
  if (extra.value("AdornSkillName", Json()) == skill["AdornSkillName"]) return learn(player, extra);
  extra.update(skill);
}

void keep(Json& extra) {
  for (const std::string name : KEPT) {
    extra.erase("back" + name);
    if (extra.contains(name)) extra["back" + name] = extra[name];
  }
}

std::string activate(Visitor& player, const Json& asked) {
  if (asked.size() < 2) return NOTHING;
  const bool isWorn = asked.size() >= 4;
  Json* item = carved(player, isWorn ? asked[2] : Json(BAG), asked[0], isWorn ? asked[3] : Json(0));
  if (!item) return NOTHING;
  Json& extra = (*item)["extraInfo"];
  Json& rows = extra["AdornProperty"];
  if (rows.size() != asked[1] || rows.size() >= extra["AdornMaxPropNum"])
    return "[请依次激活|One after the other]";
  const Json row = drawRow(player, *item);
  rows.push_back(row);
  const bool learns = rows.size() == extra["AdornMaxPropNum"] &&
                      extra.value("AdornHasSkill", false) && !extra.contains("AdornSkillName");
  if (learns) learn(player, extra);
  if (extra.contains("backAdornProperty")) {  // a restore takes back nothing that was activated
    extra["backAdornProperty"].push_back(row);
    for (const std::string name : {"AdornSkillName", "AdornShowDesc"}) {
      if (learns) extra["back" + name] = extra[name];
    }
  }
  return tell(player, *item);
}

enum Mode { Free, Gold, Jade };
struct Carving {
  Json* item = nullptr;
  bool locks[ROWS] = {};
  int mode = Free, locked = 0;
};

Carving carvingOf(Visitor& player, const Json& asked) {
  Carving carving;
  if (asked.size() < 8) return carving;
  carving.item = carved(player, asked[6], asked[0], asked[7]);
  carving.mode = workshopOf(player)["freeCarvings"] > 0 ? Json(Free) : asked[5];
  for (std::size_t row = 0; row < ROWS; ++row) {
    carving.locks[row] = asked[1 + row] != 0;
    carving.locked += carving.locks[row];
  }
  return carving;
}

Price carvingPrice(Visitor& player, const Json& asked) {
  const Carving carving = carvingOf(player, asked);
  if (!carving.item || carving.mode == Free) return {0};
  const bool isJade = carving.mode == Jade;
  const int each = isJade ? jadeFor(*carving.item) : goldFor(*carving.item);
  return {each * (1 + carving.locked),
          isJade ? CapitalType::TYPE_ADORN : CapitalType::TYPE_GOLD_CHARGE};
}

std::string carve(Visitor& player, const Json& asked) {
  const Carving carving = carvingOf(player, asked);
  if (!carving.item) return NOTHING;
  Json& extra = (*carving.item)["extraInfo"];
  Json& rows = extra["AdornProperty"];
  if (carving.locked > 0 && carving.locked >= static_cast<int>(rows.size()))
    return "[至少留一条不锁定|Leave one stat unlocked]";
  Json& left = workshopOf(player)["freeCarvings"];
  if (carving.mode == Free) {
    if (left < 1) return "[免费次数已用完|No free tries left]";
    left = left.get<int>() - 1;
    player.say("GC_CAVE_FREE_TIMES", {{"freeTimes", left}});
  }
  keep(extra);
  for (std::size_t row = 0; row < rows.size(); ++row) {
    if (!carving.locks[row]) rows[row] = drawOther(player, *carving.item, rows[row]);
  }
  return tell(player, *carving.item);
}

std::string changeSkill(Visitor& player, const Json& asked) {
  Json* item = asked.size() < 3 ? nullptr : carved(player, asked[1], asked[0], asked[2]);
  if (!item || !(*item)["extraInfo"].contains("AdornSkillName")) return NOTHING;
  keep((*item)["extraInfo"]);
  learn(player, (*item)["extraInfo"]);
  return tell(player, *item);
}

std::string restore(Visitor& player, const Json& asked) {
  Json* item = carved(player, asked["bagType"], asked["bagIndex"], asked["heroTmplId"]);
  if (!item || !(*item)["extraInfo"].contains("backAdornProperty")) return NOTHING;
  Json& extra = (*item)["extraInfo"];
  for (const std::string name : KEPT) {
    extra.erase(name);
    if (extra.contains("back" + name)) extra[name] = extra["back" + name];
    extra.erase("back" + name);
  }
  return tell(player, *item);
}

Json skillsWornBy(Visitor& player, const Json& hero) {
  Json ids = Json::array();
  for (const Json& item : player.role()["items"]) {
    if (item["bagId"] != WORN || item["wearerId"] != hero["heroUUID"]) continue;
    const Json extra = item.value("extraInfo", Json::object());
    for (const auto& [id, skill] : player.realm.script.table("effects")[SKILLS].items()) {
      if (extra.value("AdornSkillName", Json()) == skill["name"]) ids.push_back(std::stoi(id));
    }
  }
  return ids;
}

void renew(Visitor& player, const std::string&, const Json&) {
  const int free = FREE_A_DAY + std::max(0, levelOf(player) - DISMANTLES);
  workshopOf(player)["freeCarvings"] = free;
  if (levelOf(player) > 0) player.say("GC_CAVE_FREE_TIMES", {{"freeTimes", free}});
}

const HeroEffects EFFECTS{{SKILLS, skillsWornBy}};
const Requests REQUESTS{{"CG_REQUEST_ADORN_FACTORY", tellWorkshop},
                        {"CG_GET_COMPILE_ADORN_FORMULA", tellFormula},
                        {"CG_COMPILE_ADORN", compose},
                        {"CG_GET_CAVE_COSTS", tellCosts},
                        {"CG_GET_CAVE_COSTS_ON_HERO", tellCosts},
                        {"CG_RECOVER_CAVE", restore}};
const DailyAnswers DAILY_ANSWERS{"CG_REQUEST_ADORN_FACTORY"};
const Blueprints BLUEPRINTS{{BLUEPRINT, [](Visitor& player) {
                               return isNeeded(player, workshopOf(player), BLUEPRINT, HIGHEST);
                             }}};
const PaidActions PAID{{ConsumeType::ADORN_FACTORY_UPDATE, {0, build}},
                       {ConsumeType::ADORN_DISASSEMBLE, {priceOfParts, takeApart}},
                       {ConsumeType::ADORN_ACT_ATTR, {ACTIVATION, activate}},
                       {ConsumeType::ADORN_CARVE_ATTR, {carvingPrice, carve}},
                       {ConsumeType::ADORN_CHANGE_SPEC_SKILL, {NEW_SKILL, changeSkill}}};
const Deeds DEEDS{{"login", provide},
                  {"CG_REQUEST_QUEST_LIST", provide},
                  {"new day", renew},
                  {"goods gained", [](Visitor& player, const std::string&, const Json& gained) {
                     // Only the first one brings a button, and the window goes to its first tab.
                     if (gained["goods"] == BLUEPRINT && countGoods(player, BLUEPRINT) == 1)
                       tellWorkshop(player, {});
                   }}};

}  // namespace
