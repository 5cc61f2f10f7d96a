/*
 * Brings the server's changes to the player and his heroes into their models. A change arrives as
 * a pair of key and value: tables lead plain numbers straight to a field, and a switch handles
 * keys that need a conversion, another model or an event. Numbers and texts come in separate
 * messages, and both use the role type to decide whether the player or a hero is meant. The
 * remaining methods take in the player's details at login and pass lists of functions to the menu
 * model or to the windows.
 */
#include "framework/bus/NResponder.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/BattleModelLocator.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/common/model/ItemModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/HeroEvents.h"
#include "game/constant/RoleProperties.h"
#include "game/net/protocol/Character.h"
#include "game/net/protocol/Scene.h"

namespace {

using namespace RoleProperties;

// The role types that the handlers below act on; a message with another type changes nothing.
enum RoleType { ROLE_PLAYER = 1, ROLE_HERO = 2, ROLE_CROSS_HERO = 9 };

// The speed on the map when the server gives none, and the one that a speed value of 4 leads to.
constexpr double USUAL_SPEED = 50;

// Keys whose value goes unchanged into an int field of the player. A further key of this kind
// needs just a line here; a field of another type, such as the bool statusMask, needs a case in
// changePlayer. Key and field can differ in name: ROLEBASE_JADE fills adorn, and
// ROLEBASE_TOWER_TOTAL_FLOOR fills currOpenTowerCount.
constexpr std::pair<int, int PlayerModelLocator::*> PLAYER_VALUES[] = {
    {ROLEBASE_HP, &PlayerModelLocator::hp},
    {ROLEBASE_LEVEL, &PlayerModelLocator::level},
    {ROLEBASE_COUNTRY, &PlayerModelLocator::country},
    {ROLEBASE_PHOTOID, &PlayerModelLocator::photoId},
    {ROLEBASE_GOLDOFGIFT, &PlayerModelLocator::goldOfGift},
    {ROLEBASE_GOLDOFCHARGE, &PlayerModelLocator::goldOfCharge},
    {ROLEBASE_GOLD_MAX, &PlayerModelLocator::goldMax},
    {ROLEBASE_SILVER, &PlayerModelLocator::silver},
    {ROLEBASE_SILVER_MAX, &PlayerModelLocator::silverMax},
    {ROLEBASE_WOOD, &PlayerModelLocator::wood},
    {ROLEBASE_WOOD_MAX, &PlayerModelLocator::woodMax},
    {ROLEBASE_FOOD, &PlayerModelLocator::food},
    {ROLEBASE_FOOD_MAX, &PlayerModelLocator::foodMax},
    {ROLEBASE_STEEL, &PlayerModelLocator::steel},
    {ROLEBASE_STEEL_MAX, &PlayerModelLocator::steelMax},
    {ROLEBASE_SPECIALTOKEN, &PlayerModelLocator::specialToken},
    {ROLEBASE_CITY_ID, &PlayerModelLocator::cityId},
    {ROLEBASE_VIP_LEVEL, &PlayerModelLocator::vipLevel},
    {ROLEBASE_SEX, &PlayerModelLocator::sex},
    {ROLEBASE_CONSUME_CONFIRM, &PlayerModelLocator::consumeConfirm},
    {ROLEBASE_MAX_HERO_COUNT, &PlayerModelLocator::heroCountMax},
    {ROLEBASE_LEFT_BANQUET_TIMES, &PlayerModelLocator::leftBanquetTimes},
    {ROLEBASE_SOLDIER_RECRUIT_SPEED, &PlayerModelLocator::soldierRecruitSpeed},
    {ROLEBASE_WOOD_OUTPUT_SPEED, &PlayerModelLocator::woodOutputSpeed},
    {ROLEBASE_SILVER_OUTPUT_SPEED, &PlayerModelLocator::silverOutputSpeed},
    {ROLEBASE_FOOD_OUTPUT_SPEED, &PlayerModelLocator::foodOutputSpeed},
    {ROLEBASE_STEEL_OUTPUT_SPEED, &PlayerModelLocator::steelOutputSpeed},
    {ROLEBASE_OFFICIAL_LEVEL, &PlayerModelLocator::officialLevel},
    {ROLEBASE_PALACE_ID, &PlayerModelLocator::palaceId},
    {ROLEBASE_MAX_CIVIL_HERO_COUNT, &PlayerModelLocator::maxCivilHeroCount},
    {ROLEBASE_SOLDIER_LEVEL, &PlayerModelLocator::soldierLevel},
    {ROLEBASE_ICON, &PlayerModelLocator::icon},
    {ROLEBASE_POLITICS_AMOUNT, &PlayerModelLocator::politicsAmount},
    {ROLEBASE_TOTAL_CHARGE_POINT, &PlayerModelLocator::totalChargePoint},
    {ROLEBASE_VIP_UP_POINT, &PlayerModelLocator::vipUpPoint},
    {ROLEBASE_FREE_GOLD_HAMMER_AMOUNT, &PlayerModelLocator::freeGoldHummerAmount},
    {ROLEBASE_COUPON, &PlayerModelLocator::coupon},
    {ROLEBASE_COUPON_MAX, &PlayerModelLocator::couponMax},
    {ROLEBASE_HERO_SPIRIT, &PlayerModelLocator::spirit},
    {ROLEBASE_TOWER_POWER_BUY_AMOUNT, &PlayerModelLocator::towerPowerBuyAmount},
    {ROLEBASE_TOWER_TOTAL_FLOOR, &PlayerModelLocator::currOpenTowerCount},
    {ROLEBASE_PURIFY_STEEL, &PlayerModelLocator::purifySteel},
    {ROLEBASE_OFFICIAL_PROP, &PlayerModelLocator::officialPower},
    {ROLEBASE_EXP_BUFF_INCOME, &PlayerModelLocator::expBuffIncome},
    {ROLEBASE_JADE, &PlayerModelLocator::adorn},
    {ROLEBASE_WAITING_MAX_HERO_COUNT, &PlayerModelLocator::heroCountWaiting},
    {ROLEBASE_INFO, &PlayerModelLocator::roleBaseInfo},
    {ROLEBASE_COMMERCE_MONEY, &PlayerModelLocator::commerce_money},
    {ROLEBASE_STAR_LUCK, &PlayerModelLocator::star_luck},
    {ROLEBASE_CREATETIME, &PlayerModelLocator::createTime},
    {ROLEBASE_GUILD_ID, &PlayerModelLocator::guildId},
    {ROLEBASE_GUILD_MEMBER_STATE, &PlayerModelLocator::guildMemberStage},
    {ROLEBASE_GUILD_GOLD_CONTRIB_TODAY, &PlayerModelLocator::guildGoldContribToday},
    {ROLEBASE_GUILD_CONTRIBUTION, &PlayerModelLocator::guildContribution},
    {ROLEBASE_LAST_GUILD_GOLD_CONTRIB_TIME, &PlayerModelLocator::guildGoldContribTime},
};

// Values that a hero has once, whichever world the message is about. What differs between the home
// and the cross world lies in HeroPlace and is handled in changeHero.
constexpr std::pair<int, int UserHeroData::*> HERO_VALUES[] = {
    {HERO_GOVERN, &UserHeroData::govern},
    {HERO_BRAVE, &UserHeroData::brave},
    {HERO_ATK, &UserHeroData::atk},
    {HERO_DEFENCE, &UserHeroData::defence},
    {HERO_MATRIX_SOLIDER, &UserHeroData::matrixSoldier},
    {HERO_DAMAGE_RATE, &UserHeroData::damageRate},
    {HERO_DECRDAMAGE_RATE, &UserHeroData::decrdamageRate},
    {HERO_BLOCK, &UserHeroData::block},
    {HERO_SKILL_ATK, &UserHeroData::skillAtk},
    {HERO_SKILL_DEFENCE, &UserHeroData::skillDefence},
    {HERO_SKILL_DAMAGE_RATE, &UserHeroData::skillDamageRate},
    {HERO_SKILL_DECRDAMAGE_RATE, &UserHeroData::skillDecrdamageRate},
    {ROLEBASE_CURRENT_EXP, &UserHeroData::currentExp},
    {ROLEBASE_EXP_MAX, &UserHeroData::expMax},
    {ROLEBASE_LEVEL, &UserHeroData::level},
    {ROLEBASE_HERO_HP_MAX, &UserHeroData::hpMax},
    {ROLEBASE_EXTRA_ATK, &UserHeroData::extraAtk},
    {ROLEBASE_EXTRA_DEF, &UserHeroData::extraDef},
    {ROLEBASE_EXTRA_HP, &UserHeroData::extraHp},
};

PlayerModelLocator& player() { return PlayerModelLocator::instance(); }

void changePlayer(int key, int value) {
  // The search doesn't stop at a match and doesn't end the method: a key can be stored here and
  // still have a case below, as ROLEBASE_VIP_LEVEL does. A key found in neither place is ignored.
  for (const auto& [known, field] : PLAYER_VALUES) {
    if (known == key) player().setProperty(field, value);
  }
  BattleModelLocator& battle = BattleModelLocator::getInstance();
  switch (key) {
    case ROLEBASE_VIP_LEVEL:
      // Below level 5 the speed falls back to the usual one. From 5 on it stays as it is, and
      // ROLEBASE_MOVE_SPEED sets it.
      if (value < 5) player().heroMoveSpeed = USUAL_SPEED;
      return;
    case ROLEBASE_MOVE_SPEED:
      // The value counts in quarters of the usual speed: 4 gives 50, 6 gives 75, and 5 gives 62.5,
      // since the constant is a double and nothing is cut off. Zero or less means the usual speed.
      player().heroMoveSpeed = value > 0 ? USUAL_SPEED * value / 4 : USUAL_SPEED;
      return;
    case ROLEBASE_AUTO_INTENTION:
      player().newActivity_LevelEbale = value;
      return;
    case ROLEBASE_BAG_SIZE:
      return ItemModelLocator::instance().resetCapacity(ItemType::ITEM_BAG, value);
    case ROLEBASE_STATUS_MASK:
      // The shift binds tighter than the and, so this takes out a single bit of the mask. If the
      // key were 3, a mask of 8 would give true and a mask of 7 false. The other bits are not
      // kept.
      return player().setProperty(&PlayerModelLocator::statusMask,
                                  (value >> PlayerModelLocator::STATUS_KEY_DOUBLE_CHARGE & 1) != 0);
    case ROLEBASE_ADORM_LEVEL:
      return player().setProperty(&PlayerModelLocator::isPaddlerOpen, value != 0);
    case ROLEBASE_AUTO_BATTLE:
      // Just 1 switches it on; other values, also those above 1, switch it off.
      return battle.setProperty(&BattleState::isAutoBattle, value == 1);
    case ROLEBASE_FREE_PHANTOM_AMOUNT:
      // A plain assignment tells nobody, so the event after it has to.
      battle.freePhantomAmount = value;
      return NResponder::dispatch(ApplicationCMD::BATTLE_FREE_BORROW_COUNT);
  }
}

void changeHero(const Ptr<UserHeroData>& hero, WorldType world, int key, int value) {
  // As for the player, a match here doesn't keep the key from the switch below.
  for (const auto& [known, field] : HERO_VALUES) {
    if (known == key) hero->setProperty(field, value);
  }
  // Health, city and state are kept for each world, so a change in the cross world leaves the home
  // values alone.
  HeroPlace& place = hero->in(world);
  switch (key) {
    case ROLEBASE_HP:
      // Health and state go out with Push::Always, unlike the city.
      return place.setProperty(&HeroPlace::hp, value, Push::Always);
    case ROLEBASE_CITY_ID:
      place.setProperty(&HeroPlace::cityID, value);
      // The event says which world has changed: 1 for the cross world, 0 for home.
      return NResponder::dispatch(ApplicationCMD::GC_HERO_CITY_ID_CHANGE,
                                  world == WorldType::Cross ? 1 : 0);
    case ROLEBASE_STATE:
      place.setProperty(&HeroPlace::heroState, value, Push::Always);
      return NResponder::dispatch(ApplicationCMD::ON_HERO_STATE_CHANGE, hero);
    case ROLEBASE_BATTLE_TYPE:
      // Kept in the battle model under the hero's id as text, apart from the hero's own data; the
      // index adds an entry for a hero who has none yet.
      BattleModelLocator::getInstance().heros(world)[hero->heroUUID.toString()] = value;
      return NResponder::dispatch(ApplicationCMD::HERO_BATTLE_TYPE_CHANGED, hero->heroUUID, value);
    case ROLEBASE_CARD_HERO_SKILL_ID:
      hero->setProperty(&UserHeroData::cardSkillID, value);
      return NResponder::dispatch(ApplicationCMD::CARD_HERO_SKILL_CHANGE);
    case ROLEBASE_IS_WAITING:
      // The flag is set before the event, which doesn't name the hero: listeners have to look
      // through the heroes themselves.
      hero->setProperty(&UserHeroData::isWaiting, value == 1);
      return NResponder::dispatch(ApplicationCMD::HERO_ISWAITING_CHANGED);
  }
}

}  // namespace

void CharacterHandler::GC_CHARACTER_DETAIL_INFO(const Ptr<CharacterData>& character,
                                                const std::string&) {
  player().setProperty(&PlayerModelLocator::roleUUID, character->roleUUID);
  player().setProperty(&PlayerModelLocator::name, character->name);
  player().setProperty(&PlayerModelLocator::level, character->level);
  player().setProperty(&PlayerModelLocator::icon, character->icon);
  player().setProperty(&PlayerModelLocator::hairImg, character->hairImg);
  player().setProperty(&PlayerModelLocator::country, character->country);
  // Comes after the fields are set, so that listeners find the role complete, and before the
  // request to enter the game.
  NResponder::dispatch(ApplicationCMD::ON_CREATE_ROLE);
  SceneCGMessage::CG_ENTER_GAME();
}

void CharacterHandler::GC_PROPERTY_CHANGED_NUMBER(int roleType, const Long& roleUUID,
                                                  const List<KeyValuePairIntData>& properties,
                                                  const std::string&) {
  if (roleType == ROLE_PLAYER) {
    // Pairs are applied in the order they came, so of two with the same key the later one stays.
    for (const auto& pair : properties) changePlayer(pair->key, pair->value);
  }
  // The player's changes are done by now, and an unknown role type ends here as well.
  if (roleType != ROLE_HERO && roleType != ROLE_CROSS_HERO) return;
  const WorldType world = roleType == ROLE_CROSS_HERO ? WorldType::Cross : WorldType::Home;
  // One list of heroes serves both worlds; the role type decides just which place of the hero is
  // changed.
  const auto hero = player().getUserHeroDataByHeroUUID(roleUUID);
  for (const auto& pair : properties) {
    // Changes for a hero the player doesn't have are dropped.
    if (hero) changeHero(hero, world, pair->key, pair->value);
  }
}

void CharacterHandler::GC_PROPERTY_CHANGED_STRING(int roleType, const Long& roleUUID,
                                                  const List<KeyValuePairStringData>& properties,
                                                  const std::string&) {
  constexpr std::pair<int, std::string PlayerModelLocator::*> TEXTS[] = {
      {ROLEBASE_NAME, &PlayerModelLocator::name},
      {ROLEBASE_OFFICIUM_NAME, &PlayerModelLocator::officiumName},
      {ROLEBASE_ADORN_FUNC, &PlayerModelLocator::adornFunc},
      {ROLEBASE_YANWU_BUFF, &PlayerModelLocator::yanwuBuff}};
  // Experience can be more than fits into a number of the other kind of message.
  constexpr std::pair<int, double PlayerModelLocator::*> REALS[] = {
      {ROLEBASE_LONG_CURRENT_EXP, &PlayerModelLocator::currentExp},
      {ROLEBASE_LONG_EXP_MAX, &PlayerModelLocator::expMax}};
  // Texts are taken for heroes of the home type alone; with the cross type there is no hero here,
  // and the pairs pass without effect.
  const auto hero = roleType == ROLE_HERO ? player().getUserHeroDataByHeroUUID(roleUUID) : nullptr;
  for (const auto& pair : properties) {
    // The soldier name is the one text that a hero takes from this message.
    if (hero && pair->key == ROLEBASE_SOLDIER_NAME)
      hero->setProperty(&UserHeroData::soldierName, pair->value);
    if (roleType != ROLE_PLAYER) continue;
    for (const auto& [key, field] : TEXTS) {
      if (key == pair->key) player().setProperty(field, pair->value);
    }
    for (const auto& [key, field] : REALS) {
      if (key != pair->key) continue;
      // Comes as text and is kept as a double: 3000000000 is too much for a 32-bit int, while a
      // double holds whole numbers exactly up to 2 to the power of 53.
      const double value = realOf(pair->value);
      // NaN is turned into 0, because it would spread through each calculation made with it and
      // never compare equal, not even to itself.
      player().setProperty(field, std::isnan(value) ? 0 : value);
    }
  }
}

void CharacterHandler::GC_OPEN_FUNC_LIST(const List<std::int32_t>& functions, const std::string&) {
  // Without a second argument, unlike GC_OPEN_NEW_FUNC_LIST, which marks its functions as added to
  // those already open.
  GameFuncModelLocator::instance().setOpenlist(functions);
}

void CharacterHandler::GC_OPEN_NEW_FUNC_LIST(const List<std::int32_t>& functions,
                                             const std::string&) {
  GameFuncModelLocator::instance().setOpenlist(functions, GameFuncModelLocator::Listing::Added);
}

void CharacterHandler::GC_CONDITION_CHAR_FUNC_STATES(const List<ConditionCharFuncInfoData>& funcs,
                                                     const std::string&) {
  GameFuncModelLocator::instance().conditionOpenList(funcs);
}

void CharacterHandler::GC_CLOSE_FUNC_LIST(const List<std::int32_t>& functions, const std::string&) {
  // The ids go to the windows alone: the list of open functions in the model is not changed here.
  WindowManager::closeOpenWindows(functions);
}
