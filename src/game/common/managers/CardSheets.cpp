// The card sheets, read one after another and once for the whole run.
#include <algorithm>

#include "framework/logger/Log.h"
#include "framework/util/LoaderUtil.h"
#include "game/common/managers/CardHeroManager.h"
#include "game/common/resource/ResourcePath.h"
#include "platform/data/Numbers.h"
#include "platform/data/Text.h"
#include "platform/data/Xml.h"

namespace {

int number(const Xml& row, std::string_view name) { return integerOf(row.attribute(name)); }

std::vector<int> numbers(const Xml& row, std::string_view name) {
  std::vector<int> all;
  for (const std::string& text : split(row.attribute(name), ',')) {
    // Empty pieces are dropped: "4,,7" gives 4 and 7.
    if (!text.empty()) all.push_back(integerOf(text));
  }
  return all;
}

// Declared ahead because the two call each other: `records` fills each row with `read`, and a card
// or a skill reads its nested rows with `records`.
template <typename Record>
List<Record> records(const Xml& parent, std::string_view name);

void read(StarXmlData& star, const Xml& row) {
  star.level = number(row, "level");
  star.atk = number(row, "atk"), star.def = number(row, "def"), star.hp = number(row, "hp");
  star.skillAtk = number(row, "skillAtk"), star.skillDef = number(row, "skillDef");
}
void read(CardheroXmlData& card, const Xml& row) {
  card.id = number(row, "id"), card.quality = number(row, "quality");
  card.half = number(row, "half"), card.icon = number(row, "icon");
  card.price = number(row, "price"), card.name = row.attribute("name");
  for (const std::string place : {"1", "2", "3"}) {
    const int hero = number(row, "heroId" + place);
    // Unused places are skipped, so an index in `boosts` isn't the place number. With heroes 12, 0
    // and 30 there are two entries, and 30 is at index 1.
    if (hero == 0) continue;
    card.boosts.push_back(
        {hero, row.attribute("heroName" + place), row.attribute("heroSkillDesc" + place)});
  }
  card.star = records<StarXmlData>(row, "star");
}
void read(CardskilleffectXmlData& effect, const Xml& row) {
  effect.count = number(row, "count"), effect.desc = row.attribute("desc");
}
void read(CardskillXmlData& skill, const Xml& row) {
  skill.id = number(row, "id"), skill.name = row.attribute("name");
  skill.cards = numbers(row, "cards");
  skill.cardskillEffect = records<CardskilleffectXmlData>(row, "cardskillEffect");
}
void read(HeroslotXmlData& slot, const Xml& row) {
  slot.quality = number(row, "quality"), slot.slots = numbers(row, "slots");
}
void read(CardstarXmlData& star, const Xml& row) {
  star.level = number(row, "level"), star.maxExp = number(row, "maxExp");
}

template <typename Record>
List<Record> records(const Xml& parent, std::string_view name) {
  List<Record> all;
  for (const Xml* row : parent.all(name)) {
    all.push_back(std::make_shared<Record>());
    // The type of the record chooses the overload, so a new kind of row needs its own `read`.
    read(*all.back(), *row);
  }
  return all;
}

// Whether the sheet is there; it takes the given text, if any.
template <auto field>
bool take(const Xml* sheet, std::string_view rows) {
  auto& list = CardHeroModelLocator::instance().*field;
  using Record = typename std::decay_t<decltype(list)>::value_type::element_type;
  if (sheet) list = records<Record>(*sheet, rows);
  // A sheet without rows counts as not there, just like one that was never read.
  return !list.empty();
}

struct Sheet {
  const char* name;
  const char* rows;
  bool (*take)(const Xml* sheet, std::string_view rows);
};
// Loaded in this order. Each row ties a file to the name of its elements and to the list in the
// model that they fill.
constexpr Sheet SHEETS[] = {
    {"cardheroSheet", "cardhero", &take<&CardHeroModelLocator::cardHerosXml>},
    {"cardskillSheet", "cardskill", &take<&CardHeroModelLocator::cardSkillsXml>},
    {"heroslotSheet", "heroslot", &take<&CardHeroModelLocator::heroSlotXml>},
    {"cardstarSheet", "cardstar", &take<&CardHeroModelLocator::cardStarXml>}};

// The one reading that all askers share. At most one sheet is on its way at a time, and
// `isUnderWay` is true from its request until the last sheet is in or one fails.
struct Reading {
  std::vector<std::shared_ptr<Callback<>>> waiting;
  bool isUnderWay = false;
  Scope life;

  void goOn() {
    // Searches from the top each time, with a null sheet that only asks whether the list is
    // filled. From an empty model this runs five times: four requests, and a last pass that finds
    // nothing missing and answers those who wait.
    const auto missing = std::ranges::find_if(
        SHEETS, [](const Sheet& sheet) { return !sheet.take(nullptr, sheet.rows); });
    isUnderWay = missing != std::end(SHEETS);
    if (!isUnderWay) {
      // The list is emptied before anyone is called, so a callback that calls `loadConfigs` again
      // adds to a new list and not to the one being walked.
      for (const auto& asker : std::exchange(waiting, {})) {
        // The exchange lets each callback run once at most and skips one that is already over.
        if (!asker->over.exchange(true)) asker->call();
      }
      return;
    }
    // `sheet` refers to the static table, so it is still valid when the answer comes.
    LoaderUtil::loadBinary(life, ResourcePath::getCardConfigPath(missing->name),
                           [this, &sheet = *missing](const std::optional<std::string>& text) {
                             const auto xml = text ? Xml::read(*text) : std::nullopt;
                             // Goes on only if the list was really filled; otherwise the next pass
                             // would find the same sheet missing and ask for it without end.
                             if (xml && sheet.take(&*xml, sheet.rows)) return goOn();
                             // Those who wait stay in the list. The next `loadConfigs` starts at
                             // the missing sheet, keeps those already read, and answers the
                             // earlier askers too.
                             isUnderWay = false;
                             Log::error(nullptr,
                                        std::string("no cards can be shown without ") + sheet.name);
                           });
  }
};

}  // namespace

void CardHeroManager::loadConfigs(Scope& asker, std::function<void()> oncomplete) {
  static Reading reading;
  if (oncomplete) {
    reading.waiting.push_back(std::make_shared<Callback<>>(std::move(oncomplete)));
    // Shared with the asker's scope, which gives the callback an owner besides the waiting list.
    asker.add(reading.waiting.back());
  }
  // Comes after the callback is listed, because with all sheets there `goOn` answers at once.
  // During a reading the newcomer simply waits with the others.
  if (!reading.isUnderWay) reading.goOn();
}
