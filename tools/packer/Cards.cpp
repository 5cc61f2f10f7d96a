// The card sheets, made from the tables by which the server plays, so that both always agree.
#include "Cards.h"

#include <fstream>
#include <nlohmann/json.hpp>

#include "Album.h"
#include "platform/data/Xml.h"
#include "platform/text/Language.h"

namespace {

using Json = nlohmann::json;

struct Tables {
  Json cards, heroes;
  std::string language;

  // The tables hold a text for several languages in one string; this picks the part for the
  // language of the run.
  std::string said(const Json& text) const { return inLanguage(text.get<std::string>(), language); }
};

Json read(const std::string& path) {
  // The last two arguments make a syntax error throw and let the tables contain comments. A file
  // that cannot be opened gives empty input, which also ends in a parse error.
  std::ifstream file(path);
  return Json::parse(file, nullptr, true, true);
}

// [1,2,3] becomes "1,2,3", and an empty list an empty text.
std::string joined(const Json& numbers) {
  std::string text;
  for (const Json& number : numbers) text += (text.empty() ? "" : ",") + number.dump();
  return text;
}

Xml cardRow(const Tables& tables, const std::string& id, const Json& card) {
  // The qualities are keyed by text, so the card's number 3 is dumped to find "3". The tables are
  // const, and [] adds nothing to them: each quality that a card names must have its entry.
  const Json& quality = tables.cards["qualities"][card["quality"].dump()];
  Xml row{"cardhero",
          {},
          {{"id", id},
           {"name", tables.said(card["name"])},
           {"quality", card["quality"].dump()},
           {"half", card["face"].dump()},
           {"icon", card["face"].dump()},
           {"price", quality["price"].dump()}},
          {}};
  // Attributes are numbered from 1: heroId1, heroName1, heroSkillDesc1, then heroId2. The JSON
  // object is sorted by key as text, so hero "10" comes before hero "9".
  int place = 0;
  for (const auto& [hero, value] : card["helps"].items()) {
    const std::string number = std::to_string(++place);
    row.attributes.push_back({"heroId" + number, hero});
    row.attributes.push_back(
        {"heroName" + number, tables.said(tables.heroes["heroes"].at(hero)["name"])});
    // The card chooses which value a hero gains, but the percentage comes from the quality, so it
    // is the same for each hero of the card.
    row.attributes.push_back(
        {"heroSkillDesc" + number, tables.said("[武将基础|Base ]") +
                                       tables.said(tables.cards["values"].at(value)["name"]) +
                                       " +" + quality["helps"].dump() + "%"});
  }
  int level = 0;
  // Each star is a list of five numbers whose order is fixed here: atk, def, hp, skillAtk,
  // skillDef. Levels count from 1.
  for (const Json& star : quality["stars"]) {
    row.children.push_back({"star",
                            {},
                            {{"level", std::to_string(++level)},
                             {"atk", star[0].dump()},
                             {"def", star[1].dump()},
                             {"hp", star[2].dump()},
                             {"skillAtk", star[3].dump()},
                             {"skillDef", star[4].dump()}},
                            {}});
  }
  return row;
}

Xml skillRow(const Tables& tables, const std::string& id, const Json& skill) {
  Xml row{"cardskill",
          {},
          {{"id", id}, {"name", tables.said(skill["name"])}, {"cards", joined(skill["cards"])}},
          {}};
  // Raised before it is written, so the first entry of "brings" is for a count of 2, the second
  // for 3.
  int count = 1;
  for (const Json& brings : skill["brings"]) {
    std::string text;
    for (const auto& [value, amount] : brings.items())
      text += tables.said(tables.cards["values"].at(value)["name"]) + " +" + amount.dump();
    row.children.push_back(
        {"cardskillEffect", {}, {{"count", std::to_string(++count)}, {"desc", text}}, {}});
  }
  return row;
}

}  // namespace

// Builds all four sheets in memory before it writes the first, so a key that at() does not find
// throws before a file is touched.
void writeCards(const std::string& folder, const std::string& output, const std::string& language) {
  const Tables tables{read(folder + "/cards.json"), read(folder + "/heroes.json"), language};
  Xml cards{"cardheroSheet", {}, {}, {}}, skills{"cardskillSheet", {}, {}, {}},
      slots{"heroslotSheet", {}, {}, {}}, stars{"cardstarSheet", {}, {}, {}};
  for (const auto& [id, card] : tables.cards["cards"].items())
    cards.children.push_back(cardRow(tables, id, card));
  for (const auto& [id, skill] : tables.cards["skills"].items())
    skills.children.push_back(skillRow(tables, id, skill));
  for (const auto& [quality, levels] : tables.cards["slots"].items())
    slots.children.push_back(
        {"heroslot", {}, {{"quality", quality}, {"slots", joined(levels)}}, {}});
  // The level is taken from the rows already there: the first entry of "copies" gets level 1, the
  // next 2.
  for (const Json& copies : tables.cards["copies"])
    stars.children.push_back(
        {"cardstar",
         {},
         {{"level", std::to_string(stars.children.size() + 1)}, {"maxExp", copies.dump()}},
         {}});
  // The root element's name is also the file's name, as in cardheroSheet.xml; changing one changes
  // both.
  for (const Xml* sheet : {&cards, &skills, &slots, &stars})
    writeFile(output + "/" + language + "/config/card/" + sheet->name + ".xml", sheet->markup());
}
