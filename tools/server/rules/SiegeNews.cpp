// What is heard of sieges, and what their victors get.
#include "SiegeNews.h"

#include "Contests.h"
#include "Court.h"
#include "Markup.h"
#include "game/constant/CapitalType.h"

namespace {

constexpr int SPOILS = 500;  // silver for each step of a city's size

void cityTaken(Visitor& player, const std::string&, const Json& of) {
  const int city = of["cityID"], silver = SPOILS * sizeOf(city);
  const std::string victor = inMarkup(Script::asWritten(player.role()["character"]["name"]));
  player.realm.spread(countryName(player.number(ROLEBASE_COUNTRY)) + "[国|: ]" + victor +
                      "[攻占了| has taken ]" + cityName(city) + "[！|!]");
  player.gain(CapitalType::TYPE_SILVER, silver);
  player.bubble("[攻城有功：银币+|City captured! Silver +]" + amountText(silver));
}

template <Map map>
void beatenBack(Visitor& player, const std::string&, const Json& of) {
  player.tell("[我军攻打|Your troops were beaten back from ]" + cityName(of["cityID"], map) +
              "[失利，已退回都城。|.]");
}

const Deeds DEEDS{{"city taken", cityTaken},
                  {"city held", beatenBack<Map::Home>},
                  {"war city held", beatenBack<Map::War>},
                  {"quest city held", beatenBack<Map::Quest>}};

}  // namespace

void tellCapture(Realm& realm, int city, int from, int by) {
  realm.spread(countryName(by) + "[军攻占了| has taken ]" + cityName(city) + "[！|!]",
               [=](Visitor& player) {
                 const int country = player.number(ROLEBASE_COUNTRY);
                 return country == from || country == by;
               });
}

void tellAttack(Visitor& player, int city, Map map) {
  player.tell("[您的武将驻守的|Your heroes are attacked at ]" + cityName(city, map) +
              "[遭到进攻！|!]");
}

// Whoever goes to a battle is there by then.
void kingSays(Realm& realm, int country, const std::string& text) {
  realm.clock.after(3s, [&realm, country, text] {
    constexpr int OWN_COUNTRY = 2;
    realm.announce("GC_CHAT_MSG",
                   {{"content", text},
                    {"fromRoleName", kingOf(realm, country).name},
                    {"scope", OWN_COUNTRY},
                    {"extraInfo", {{"country", country}, {"title", ""}, {"king", 1}}}},
                   [=](Visitor& player) { return player.number(ROLEBASE_COUNTRY) == country; });
  });
}
