#include "game/constant/CapitalType.h"

#include "framework/util/NumberFormatter.h"
#include "framework/util/StringUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/resource/ResourcePath.h"

namespace CapitalType {

namespace {

struct Capital {
  int type;
  const char* name;
  bool hasLargeIcon;
  int PlayerModelLocator::*amount;
};

constexpr Capital CAPITALS[] = {
    {TYPE_NULL, "TYPE_NO", false, nullptr},
    {TYPE_GOLD_CHARGE, "TYPE_GOLD", false, &PlayerModelLocator::goldOfCharge},
    {TYPE_GOLD_GIFT, "TYPE_GOLD", false, &PlayerModelLocator::goldOfGift},
    {TYPE_SILVER, "TYPE_SILVER", true, &PlayerModelLocator::silver},
    {TYPE_WOOD, "TYPE_WOOD", true, &PlayerModelLocator::wood},
    {TYPE_STEEL, "TYPE_STEEL", true, &PlayerModelLocator::steel},
    {TYPE_SOLDIERS, "TYPE_SOLDIERS", true, &PlayerModelLocator::specialToken},
    {TYPE_FOOD, "TYPE_FOOD", true, &PlayerModelLocator::food},
    {TYPE_COUPON, "TYPE_COUPON", true, &PlayerModelLocator::coupon},
    {TYPE_HERO_SPIRIT, "TYPE_HERO_SPIRIT", true, &PlayerModelLocator::spirit},
    {TYPE_HERO, "TYPE_NO", false, nullptr},
    {TYPE_PURIFY_STEEL, "TYPE_PURIFY_STEEL", true, &PlayerModelLocator::purifySteel},
    {TYPE_ADORN, "TYPE_ADORN", true, &PlayerModelLocator::adorn},
    {TYPE_QINGBAO, "TYPE_NO", false, nullptr},
    {TYPE_COMMERCE, "TYPE_COMMERCE", false, nullptr},
    {TYPE_XINGYUN, "TYPE_XINGYUN", true, nullptr},
    {TYPE_CHARACTER_EXP, "TYPE_CHARACTER_EXP", true, nullptr},
    {TYPE_GEM, "TYPE_SACRIFICE_TIME", true, nullptr},
    {TYPE_BAZAAR_TIME, "TYPE_BAZAAR_TIME", false, nullptr},
    {TYPE_VIP, "TYPE_NO", false, nullptr},
    {TYPE_LOYALTY, "TYPE_LOYALTY", false, nullptr},
    {TYPE_GOLD_HAMMER, "TYPE_NO", false, nullptr},
    {TYPE_CREATE_BLOC, "TYPE_NO", false, nullptr},
    {TYPE_JIEBIN_TIME, "TYPE_JIEBIN_TIME", false, nullptr},
    {TYPE_FESTIVAL_ITEM, "TYPE_NO", false, nullptr},
    {TYPE_CARD_HERO, "TYPE_NO", false, nullptr},
    {TYPE_ITEM, "TYPE_NO", false, nullptr},
};

const Capital& find(int type) {
  for (const Capital& capital : CAPITALS) {
    if (capital.type == type) return capital;
  }
  return CAPITALS[0];
}

}  // namespace

std::string getIcon(int type) {
  return "capital_" + std::to_string(type == TYPE_GOLD_GIFT ? TYPE_GOLD_CHARGE : type);
}

std::string getLargeIcon(int type) {
  return find(type).hasLargeIcon ? ResourcePath::getCapitalLargeIcon(type) : std::string();
}

std::string getName(int type) { return localText(std::string("CapitalType.") + find(type).name); }

std::string getAmount(int type, std::int64_t amount) {
  return StringUtil::substitute(localText("CapitalType.amount"),
                                NumberFormatter::formatRound(static_cast<double>(amount)),
                                getName(type));
}

int getCount(int type) {
  const PlayerModelLocator& player = PlayerModelLocator::instance();
  if (type == TYPE_CHARACTER_EXP) return integerOf(player.currentExp);
  const Capital& capital = find(type);
  return capital.amount ? player.*capital.amount : -1;
}

bool haveEnough(int type, int cost) {
  const bool isGold = type == TYPE_GOLD_CHARGE || type == TYPE_GOLD_GIFT;
  if (isGold) return PlayerModelLocator::instance().gold() >= cost;
  return !find(type).amount || getCount(type) >= cost;
}

}  // namespace CapitalType
