// The trading house: its merchants give one resource for another, a few times a day.
#include <algorithm>

#include "../Realm.h"
#include "Blueprints.h"
#include "Days.h"
#include "Items.h"
#include "game/constant/CapitalType.h"
#include "game/constant/ConsumeType.h"

namespace {

using namespace CapitalType;

constexpr int TRADES = 5, RESTOCKS = 3, RESTOCK = 5, LEVEL = 50, MOST = 5, BLUEPRINT = 5202;
constexpr int FIRST_FACE = 20201;
enum { UNOPENED, TRADING, SOLD_OUT, CLOSED };

struct Merchant {
  const char* name;
  int from, cost, to, goods;
};
constexpr Merchant MERCHANTS[] = {{"[糜家木商|Mi, Timber]", TYPE_SILVER, 500, TYPE_WOOD, 600},
                                  {"[张家粮商|Zhang, Grain]", TYPE_SILVER, 500, TYPE_FOOD, 600},
                                  {"[苏家铁商|Su, Steel]", TYPE_WOOD, 800, TYPE_STEEL, 60},
                                  {"[卫家银商|Wei, Silver]", TYPE_FOOD, 800, TYPE_SILVER, 700},
                                  {"[甄家马商|Zhen, Horses]", TYPE_COMMERCE, 4, TYPE_SOLDIERS, 2}};
constexpr int COUNT = static_cast<int>(std::size(MERCHANTS));
constexpr int WITHOUT_HOUSE = 3, HIGHEST = COUNT - WITHOUT_HOUSE;
const std::string NO_MERCHANT = "[商人不在|This merchant isn't here]";

Json& houseOf(Visitor& player) { return player.role()["commerce"]; }

// A new house has four, each level of it brings another one, until all are there.
bool isOpen(Visitor& player, int id) {
  return id >= 1 && id <= std::min(COUNT, WITHOUT_HOUSE + houseOf(player)["level"].get<int>());
}

Json& merchantOf(Visitor& player, int id) {
  return houseOf(player)["merchants"][static_cast<std::size_t>(id) - 1];
}

int stateOf(Visitor& player, int id) {
  if (!isOpen(player, id)) return UNOPENED;
  const Json& merchant = merchantOf(player, id);
  return merchant["trades"] > 0 ? TRADING : merchant["restocks"] > 0 ? SOLD_OUT : CLOSED;
}

Json infoOf(Visitor& player, int id) {
  const Merchant& form = MERCHANTS[id - 1];
  const Json& merchant = merchantOf(player, id);
  const int level = merchant["level"];
  const auto amount = [](int kind, int value) {
    return Json::array({{{"bonusType", kind}, {"bonusValue", value}}});
  };
  return {{"merchantId", id},
          {"canUp", level < MOST ? 1 : 0},
          {"icon", FIRST_FACE + id - 1},
          {"name", form.name},
          {"state", stateOf(player, id)},
          {"canExchangeNum", merchant["trades"]},
          {"fromResource", amount(form.from, form.cost)},
          {"fromIcon", form.from},
          {"toResource", amount(form.to, form.goods * (1 + level) / 2)},
          {"toIcon", form.to},
          {"replenishGold", RESTOCK},
          {"canReplenishNum", merchant["restocks"]}};
}

void tell(Visitor& player, int id) {
  player.say("GC_MERCHANT_UPDATE", {{"merchantInfo", infoOf(player, id)}});
}

std::string tellHouse(Visitor& player, const Json&) {
  const int level = houseOf(player)["level"];
  const bool canGrow = level < HIGHEST;
  Json merchants = Json::array();
  for (int id = 1; id <= COUNT; ++id) merchants.push_back(infoOf(player, id));
  const std::string number = std::to_string(level);
  player.say("GC_COMMERCE_PANEL",
             {{"name", "[" + number + "级商会|Trading House Lv. " + number + "]"},
              {"rarity", std::min(6, level + 1)},
              {"couponId", canGrow ? BLUEPRINT : 0},
              {"desc",
               {"[商人以货易货，每日次数有限。|Merchants trade one good for another, a few times "
                "a day.]",
                "[交易可得商币，甄家马商只收商币。|Trades earn trade coins. Zhen takes nothing "
                "else.]",
                "[升级商会，会有更多商人入驻。|A larger house draws more merchants.]"}},
              {"merchantInfos", merchants}});
  return {};
}

std::string grow(Visitor& player, const Json&) {
  int level = houseOf(player)["level"];
  if (level >= HIGHEST || !payGoods(player, BLUEPRINT))
    return "[需要商会图纸|You need the blueprint of a trading house]";
  houseOf(player)["level"] = ++level;
  return tellHouse(player, {});
}

std::string trade(Visitor& player, const Json& asked) {
  const int id = asked["merchantId"];
  if (stateOf(player, id) != TRADING) return NO_MERCHANT;
  const Json info = infoOf(player, id);
  const Merchant& form = MERCHANTS[id - 1];
  if (const std::string lacking = player.pay(Price{form.cost, form.from}); !lacking.empty())
    return lacking;
  player.gain(form.to, info["toResource"][0]["bonusValue"]);
  if (form.from != TYPE_COMMERCE) player.gain(TYPE_COMMERCE, 1);
  merchantOf(player, id)["trades"] = merchantOf(player, id)["trades"].get<int>() - 1;
  tell(player, id);
  return {};
}

std::string restock(Visitor& player, const Json& parameters) {
  const int id = parameters.empty() ? 0 : parameters[0].get<int>();
  if (stateOf(player, id) != SOLD_OUT) return NO_MERCHANT;
  Json& merchant = merchantOf(player, id);
  merchant.update({{"trades", TRADES}, {"restocks", merchant["restocks"].get<int>() - 1}});
  tell(player, id);
  return {};
}

std::string raise(Visitor& player, const Json& parameters) {
  const int id = parameters.empty() ? 0 : parameters[0].get<int>();
  if (!isOpen(player, id) || merchantOf(player, id)["level"] >= MOST) return NO_MERCHANT;
  merchantOf(player, id)["level"] = merchantOf(player, id)["level"].get<int>() + 1;
  tell(player, id);
  return {};
}

const Requests REQUESTS{{"CG_COMMERCE_PANEL", tellHouse},
                        {"CG_COMMERCE_UPDATE", grow},
                        {"CG_MERCHANT_EXCHANGE", trade}};
const DailyAnswers DAILY_ANSWERS{"CG_COMMERCE_PANEL"};
const Blueprints BLUEPRINTS{
    {BLUEPRINT, [](Visitor& player) { return houseOf(player)["level"] < HIGHEST; }}};
const PaidActions PAID{{ConsumeType::MERCHANT_SUPPLY, {RESTOCK, restock}},
                       {ConsumeType::MERCHANT_LEVELUP, {LEVEL, raise}}};
const Deeds DEEDS{{"new day", [](Visitor& player, const std::string&, const Json&) {
                     for (Json& merchant : houseOf(player)["merchants"])
                       merchant.update({{"trades", TRADES}, {"restocks", RESTOCKS}});
                   }}};

}  // namespace
