// Now and then somebody attacks a player's own city. A link in the chat leads him to its battle,
// and friends whom he calls from there follow one of their own.
#include "Battle.h"
#include "Everybody.h"
#include "Field.h"
#include "Markup.h"
#include "game/constant/BattleType.h"
#include "game/constant/CapitalType.h"

namespace {

constexpr int TYPE = BattleType::BATTLE_TYPE_MORE, THANKS = 100;
constexpr const char *PEACE = "peace", *ATTACK = "attack";
constexpr auto QUIET = 30min, LASTS = 10min;
const std::string OVER = "[战斗已结束|The battle is over]";

std::string nameOf(Visitor& player) { return player.role()["character"]["name"]; }

Json* defenceOf(Visitor& player) {
  return ledBattle(player, [](const Json& battle) { return battle["over"] == ATTACK; });
}

void tellLink(Visitor& player, const std::string& lord, const std::string& link,
              const std::string& text) {
  player.tell("<a href=\"event:battle%7C" + std::to_string(TYPE) + "%7C" + lord + "\"><u>" + link +
              "</u></a>" + text);
}

void attack(Visitor& player) {
  player.timers().start(PEACE, QUIET);
  player.timers().start(ATTACK, LASTS);
  player.bubble("[敌军攻城！点击聊天中的“登城迎战”|Enemies! Tap \"To the walls\" in the chat]");
  tellLink(player, player.id(), "[登城迎战|To the walls]",
           "[：敌军攻城！|: your city is attacked!]");
}

void callFriends(Visitor& player, const std::string&, const Json&) {
  if (!defenceOf(player)) return;
  for (Visitor* other : player.realm.players()) {
    const bool isFriend = other != &player && other->isPlaying &&
                          other->number(ROLEBASE_COUNTRY) == player.number(ROLEBASE_COUNTRY);
    if (isFriend)
      tellLink(*other, player.id(), "[驰援|To the aid of ]" + inMarkup(nameOf(player)),
               "[：敌军已兵临城下！|: the enemy is at the gates!]");
  }
}

// Whoever follows a link out of his own battle has looked away from it just now.
Json* justLeft(Visitor& player) {
  constexpr Visitor::Time JUST_NOW = 2s;
  const Json left = player.role()["battles"].value("left", Json::object());
  const Visitor::Time at(left.value("at", std::int64_t(0)));
  if (player.realm.clock.now() - at > JUST_NOW) return nullptr;
  return ledBattle(player, [&](const Json& battle) { return battle["id"] == left["id"]; });
}

// His first hero stands beside the caller's, and stays at home all the same. He sees them fight, or
// goes on with his own battle.
std::string help(Visitor& player, const std::string& lord) {
  std::string refusal = OVER;
  somebody(player.realm, lord, [&](Visitor& caller) {
    Json* battle = defenceOf(caller);
    if (!battle || caller.number(ROLEBASE_COUNTRY) != player.number(ROLEBASE_COUNTRY)) return;
    refusal.clear();
    Field field(caller, *battle);
    Json* own = justLeft(player);
    own ? Field(player, *own).show(player) : field.show(player);
    const Json heroes = heroesOf(player.realm, player.id());
    if (heroes.empty() || std::exchange((*battle)["helpers"][player.id()], true) == true) return;
    const Json& hero = heroes[0];
    field.join(field.side(), hero, nameOf(player));
    player.gain(CapitalType::TYPE_FOOD, THANKS);
    player.bubble(hero["name"].get<std::string>() + "[已赶去助阵，粮食+| is there. Grain +]" +
                  amountText(THANKS));
  });
  return refusal;
}

std::string join(Visitor& player, const Json& asked) {
  const Json lord = std::to_string(asked["battleId"].get<int>());
  if (lord != player.id()) return help(player, lord);
  if (Json* battle = defenceOf(player)) {
    Field(player, *battle).show(player);
    return {};
  }
  if (player.timers().left(ATTACK) == 0) return OVER;
  return fight(player, {{"type", TYPE}, {"worth", 190}}, ATTACK);
}

const Requests REQUESTS{{"CG_JOIN_BATTLE", join}};
const RoleEnds ENDS{{PEACE, [](Visitor& player, const Json&) {
                       if (player.isPlaying) attack(player);
                     }}};
const BattleEnds BATTLE_ENDS{
    {ATTACK, [](Visitor& player, bool, const Json&) { player.timers().stop(ATTACK); }}};
const Deeds DEEDS{
    {"CG_CALL_REINFORCE", callFriends},
    {"show chat-links", [](Visitor& player, const std::string&, const Json&) { attack(player); }},
    {"login", [](Visitor& player, const std::string&, const Json&) {
       if (player.realm.isKept && player.timers().left(PEACE) == 0)
         player.timers().start(PEACE, QUIET);
     }}};

}  // namespace
