// What is heard of sieges, and what their victors get.
#include "SiegeNews.h"

#include "Contests.h"
#include "Court.h"
#include "Letters.h"
#include "Markup.h"
#include "game/constant/CapitalType.h"

namespace {

constexpr int SPOILS = 500;  // silver for each step of a city's size

void cityTaken(Visitor& player, const std::string&, const Json& of) {
  const int city = of["cityID"], silver = prizeFor(city);
  const std::string victor = inMarkup(player.role()["character"]["name"]);
  player.realm.spread(countryName(player.number(ROLEBASE_COUNTRY)) + "[国|: ]" + victor +
                      "[攻占了| has taken ]" + cityName(city) + "[！|!]");
  if (of.value("isPaid", false)) return;  // it was among his spoils
  player.gain(CapitalType::TYPE_SILVER, silver);
  player.bubble("[攻城有功：银币+|City captured! Silver +]" + amountText(silver));
}

// Between the servers cities are called as at home.
std::string placeName(int city, Map map) {
  return cityName(city, map) + (map == Map::War     ? "[（跨服国战）| (Server War)]"
                                : map == Map::Quest ? "[（跨国任务）| (Great Quest)]"
                                                    : "");
}

// One letter, however long he was away.
void readNotes(Visitor& player, const std::string&, const Json&) {
  std::string all;
  const Json notes = std::exchange(player.role()["sieges"], Json::array());
  for (const Json& each : notes) all += (all.empty() ? "" : "\n") + each.get<std::string>();
  if (!all.empty()) writeTo(player, "[战报|News of your troops]", all);
}

const Deeds DEEDS{{"login", readNotes}, {"city taken", cityTaken}};

}  // namespace

void tellCapture(Realm& realm, int city, int from, int by) {
  realm.spread(countryName(by) + "[军攻占了| has taken ]" + cityName(city) + "[！|!]",
               [=](Visitor& player) {
                 const int country = player.number(ROLEBASE_COUNTRY);
                 return country == from || country == by;
               });
}

int prizeFor(int city) { return SPOILS * sizeOf(city); }

void tellAttack(Visitor& player, int city, Map map) {
  const std::string news =
      "[您的武将驻守的|Your heroes are attacked at ]" + placeName(city, map) + "[遭到进攻！|!]";
  player.tell(news);
  player.bubble(news);  // a long line ends early on the map
}

void tellOutcome(Visitor& player, const Outcome& of) {
  constexpr std::size_t MOST = 10;
  const std::string city = placeName(of.city, of.map);
  const std::string end =
      !of.isTaken           ? city + "[守住了。| holds out. ]"
      : of.map != Map::Home ? city + "[已被攻陷。| has fallen. ]"
                            : countryName(of.victor) + "[军攻占了| has taken ]" + city + "[。|. ]";
  const std::string men =
      of.men == 0 ? "[您的部队全军覆没。|None of your men are left.]"
                  : "[您的部队尚有|]" + amountText(of.men) +
                        (of.isHome ? "[人，已退回都城。| of your men are back in your capital.]"
                                   : "[人，仍在城中。| of your men are there.]");
  if (player.isPlaying) return player.tell(end + men);
  Json& notes = player.role()["sieges"];
  if (notes.is_null()) notes = Json::array();
  notes.push_back(end + men);
  if (notes.size() > MOST) notes.erase(0);
}

// Whoever goes to a battle is there by then. A player who is king speaks for himself.
void kingSays(Realm& realm, int country, const std::string& text) {
  realm.clock.after(3s, [&realm, country, text] {
    constexpr int OWN_COUNTRY = 2;
    const auto isMeant = [country](Visitor& player) {
      return player.number(ROLEBASE_COUNTRY) == country;
    };
    const Official king = officialIn(realm, country, ROYAL_HALL);
    if (realm.accounts.role("roleUUID", king.id)) return realm.spread(text, isMeant);
    realm.announce("GC_CHAT_MSG",
                   {{"content", text},
                    {"fromRoleName", king.name},
                    {"scope", OWN_COUNTRY},
                    {"extraInfo", {{"country", country}, {"title", ""}, {"king", 1}}}},
                   isMeant);
  });
}
