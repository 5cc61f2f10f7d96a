// The capital's palaces: who holds them, and who fights for them.
#include "Areas.h"
#include "Boards.h"
#include "Court.h"
#include "Everybody.h"
#include "Field.h"
#include "Letters.h"
#include "Markup.h"
#include "World.h"
#include "game/constant/BattleType.h"

namespace {

constexpr const char *OVER = "palace", *NO_PALACE = "[没有这座官署|No such palace]";

const Json& court(Visitor& player) { return player.realm.script.table("court"); }

// Which palaces of the player's country burn, and which of them players hold.
Json& capital(Visitor& player) {
  return player.realm.state["capital"][std::to_string(player.number(ROLEBASE_COUNTRY))];
}

bool isBurning(Visitor& player, const Json& palace) {
  return capital(player)["burning"][palace.dump()] == true;
}

// The player who holds it, or null.
Json& holderOf(Visitor& player, const Json& palace) {
  return capital(player)["holders"][palace.dump()];
}

std::string tellPalaces(Visitor& player, const Json&) {
  Json palaces = court(player)["palaces"];
  for (Json& palace : palaces) {
    const Json& id = palace["palaceId"];
    palace.update({{"state", isBurning(player, id) ? 1 : 0},
                   {"full", holderOf(player, id).is_null() ? 0 : 1}});
  }
  player.say("GC_ENTER_PALACES", {{"palaces", palaces}});
  return {};
}

std::string showPalace(Visitor& player, const Json& asked) {
  for (const Json& palace : court(player)["palaces"]) {
    const Json& id = palace["palaceId"];
    if (id != asked["palaceId"]) continue;
    const bool isOwn = player.number(ROLEBASE_PALACE_ID) == id;
    const Json& holder = holderOf(player, id);
    const bool isHall = id == ROYAL_HALL;
    Json three = {{{"officialName", palace["title"]}},
                  {{"officialName", "[长史|Secretary]"}},
                  {{"officialName", "[主簿|Registrar]"}}};
    for (std::size_t i = 0; i < three.size(); ++i) {
      const int who = id.get<int>() + PALACES * static_cast<int>(i);
      three[i].update(
          {{"playerName", officialIn(player.realm, player.number(ROLEBASE_COUNTRY), who).name},
           {"properties", officeIncomes(player.realm, i == 0 ? LORD : AIDE)}});
    }
    if (!holder.is_null()) {
      const Json aides = officialsOf(player.realm, holder["roleUUID"]);
      for (std::size_t i = 1; i < three.size(); ++i)
        three[i]["playerName"] = i <= aides.size() ? aides[aides.size() - i]["name"] : Json("");
    }
    const bool isFree = player.number(ROLEBASE_PALACE_ID) == 0 && (!isHall || !holder.is_null());
    player.say("GC_SHOW_PALACE", {{"palaceId", id},
                                  {"attack", isOwn                   ? 0
                                             : isBurning(player, id) ? 2
                                                                     : 1},
                                  {"apply", isOwn    ? 2
                                            : isFree ? 1
                                                     : 0},
                                  {"palaceName", palace["palaceName"]},
                                  {"palaces", three}});
    return {};
  }
  return NO_PALACE;
}

std::string nameOf(Visitor& player, const Json& palace) {
  for (const Json& known : court(player)["palaces"])
    if (known["palaceId"] == palace) return known["palaceName"];
  return {};
}

void loseOffice(Visitor& player, const Json& victor) {
  const std::string what = victor.is_null()
                               ? "[您已不再执掌|You no longer hold: ]"
                               : inMarkup(victor["name"]) + "[夺走了您的| has taken from you: ]";
  inform(player, what + nameOf(player, player.number(ROLEBASE_PALACE_ID)));
  leaveOffice(player);
}

void take(Visitor& player, const Json& palace) {
  const Json former = holderOf(player, palace),
             holder = {{"roleUUID", player.id()}, {"name", player.role()["character"]["name"]}};
  if (!former.is_null())
    somebody(player.realm, former["roleUUID"],
             [&](Visitor& loser) { loseOffice(loser, holder); });
  leaveOffice(player);
  holderOf(player, palace) = holder;
  setOffice(player, LORD, palace);
  player.tell("[您执掌了|You hold this office now: ]" + nameOf(player, palace));
  tellPalaces(player, {});
}

void missPalace(Visitor& player, const std::string&, const Json&) {
  const int office = player.number(ROLEBASE_OFFICIAL_LEVEL);
  if (office > MAGISTRATE) setOffice(player, office, player.number(ROLEBASE_PALACE_ID));
  if (office != LORD) return;
  const Json& holder = holderOf(player, player.number(ROLEBASE_PALACE_ID));
  if (holder.is_null() || holder["roleUUID"] != player.id()) loseOffice(player, Json(holder));
}

bool isPalace(Visitor& player, const Json& id) {
  return std::ranges::count(court(player)["palaces"], id,
                            [](const Json& palace) { return palace["palaceId"]; }) > 0;
}

// The king agrees at once, a lord when he likes.
std::string apply(Visitor& player, const Json& asked) {
  if (!isPalace(player, asked["palaceId"])) return NO_PALACE;
  if (player.number(ROLEBASE_PALACE_ID) != 0) return "[您已有官职|You hold an office already]";
  const Json& holder = holderOf(player, asked["palaceId"]);
  if (!holder.is_null()) return askForPost(player, holder["roleUUID"]);
  if (asked["palaceId"] == ROYAL_HALL)
    return "[王宫只能凭武力夺取|The Royal Hall is only won in battle]";
  take(player, asked["palaceId"]);
  return {};
}

void setBurning(Visitor& player, const Json& palace, bool burns) {
  capital(player)["burning"][palace.dump()] = burns;
  player.realm.announce("GC_UPDATE_PALACE_STATE", {{"palaceId", palace}, {"state", burns ? 1 : 2}},
                        [country = player.number(ROLEBASE_COUNTRY)](Visitor& other) {
                          return other.number(ROLEBASE_COUNTRY) == country;
                        });
}

// Who defeats its lord's guards, three of the country's generals, takes the palace. It burns for as
// long as they fight.
std::string attack(Visitor& player, const Json& asked) {
  const Json& palace = asked["palaceId"];
  if (!isPalace(player, palace)) return NO_PALACE;
  const int country = player.number(ROLEBASE_COUNTRY);
  Json guards = armyOf(player.realm, country, {});
  guards.erase(guards.begin() + 3, guards.end());
  return fight(player,
               {{"type", BattleType::BATTLE_TYPE_SPECIAL},
                {"enemies", guards},
                {"lord", officialIn(player.realm, country, palace).name},
                {"of", palace}},
               OVER);
}

void begun(Visitor& player, const std::string&, const Json&) {
  const Json* battle = shownBattle(player);
  if (battle && (*battle)["over"] == OVER) setBurning(player, (*battle)["form"]["of"], true);
}

void attacked(Visitor& player, bool isWon, const Json& palace) {
  setBurning(player, palace, false);
  if (isWon) take(player, palace);
}

std::string giveUp(Visitor& player, const Json&) {
  leaveOffice(player);
  return tellPalaces(player, {});
}

const Requests REQUESTS{{"CG_ENTER_PALACES", tellPalaces},
                        {"CG_ATTACK_PALACE", attack},
                        {"CG_SHOW_PALACE", showPalace},
                        {"CG_APPLY_PALACE", apply},
                        {"CG_GIVEUP_PALACE", giveUp}};
const BattleEnds ENDS{{OVER, attacked}};
const Deeds DEEDS{{"login", missPalace}, {"CG_START_BATTLE", begun}};

}  // namespace

Json holderOf(Realm& realm, int country, const Json& palace) {
  return realm.state["capital"][std::to_string(country)]["holders"][palace.dump()];
}

Official officialIn(Realm& realm, int country, int palace) {
  const Json holder = holderOf(realm, country, palace);
  const Json* role =
      holder.is_null() ? nullptr : realm.accounts.role("roleUUID", holder["roleUUID"]);
  if (role) {
    const Json& character = (*role)["character"];
    return {character["roleUUID"], character["name"], numberOf(*role, ROLEBASE_LEVEL),
            character["icon"]};
  }
  const Contender lord = inventedPlayers(
      realm, palace * COUNTRIES)[static_cast<std::size_t>((palace - 1) * COUNTRIES + country - 1)];
  return {lord.id, lord.name, lord.level, lord.face};
}

Privileges privilegesOf(int palace) {
  constexpr int GREAT = 3;  // the first ones
  return palace <= GREAT ? Privileges{.summons = 3, .legions = 2} : Privileges{.summons = 1};
}

Privileges privilegesOf(Visitor& player) {
  return player.number(ROLEBASE_OFFICIAL_LEVEL) == LORD
             ? privilegesOf(player.number(ROLEBASE_PALACE_ID))
             : Privileges();
}

void setOffice(Visitor& player, int office, int palace) {
  player.setNumbers({{ROLEBASE_PALACE_ID, palace},
                     {ROLEBASE_OFFICIAL_LEVEL, office},
                     {ROLEBASE_OFFICIAL_PROP, palace == 0 ? 0 : office}});
}

void leaveOffice(Visitor& player) {
  Json& holder = holderOf(player, player.number(ROLEBASE_PALACE_ID));
  if (player.number(ROLEBASE_OFFICIAL_LEVEL) == LORD) {
    if (!holder.is_null() && holder["roleUUID"] == player.id()) holder = nullptr;
    endCourt(player);
  } else if (!holder.is_null()) {
    leavePost(player, holder["roleUUID"]);
  }
  setOffice(player, MAGISTRATE, 0);
}
