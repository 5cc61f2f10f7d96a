/*
 * Draws people: portraits, cards, fighters, heroes on the world map, soldiers and the strikes of
 * skills. For portraits, person() rolls a look from a name and lays the entry's traits over it
 * with addTrait(), which finds words through the tables at the top. The functions in people then
 * turn the look into markup, which some kinds cut or add to as text. Walkers, soldiers and strikes
 * need no look and give a series of drawings whose names end in a frame number.
 */
#include <sstream>

#include "art/people/art.h"

#include "Kinds.h"

namespace {

using people::Look;

// The words for each part of a person, in the order of its enumeration in art.h.
constexpr std::pair<int Look::*, const char*> PARTS[] = {
    {&Look::gear,
     "plume flames feathers horns crescent crown hood "
     "silk-cap winged-hat small-crown wrap "
     "loops side-bun war-crown combs ribbon "
     "horned-fur fox-cap bone-cord shaved-sides "
     "coronet headband knot flame-band "
     "wooden-pin lotus straw-hat bald "
     "turban lion kerchief beads"},
    {&Look::beard, "shaven moustache tuft pointed bristling long-beard stubble short-beard"},
    {&Look::brow, "straight raised arched worried frowning"},
    {&Look::mouth, "level smiling stern laughing roaring"},
    {&Look::mark, "unmarked scar war-paint pale-eyes eye-patch tired scars bandage"},
    {&Look::old, "grown old"},
    {&Look::dress, "armour robe furs light-armour bare"},
    {&Look::chest, "mirror tiger folded cloud"},
    {&Look::weapon,
     "spear glaive halberd sword sabre bow fan axe hammer staff flute "
     "serpent short-halberd rod fork knives torch tablet gourd"},
    {&Look::pose, "upright ready"},
    {&Look::rest, "at-rest own twin child book masters-fan offering"},
    {&Look::back, "no-burden quiver zither flags sash"},
    {&Look::hanging, "no-token sandals bells bottle chain"},
    {&Look::halo, "asleep halo"}};
// These take a value, as in cloth=#803020; the word may differ from the field, as "eyes" sets
// iris.
const std::map<std::string, std::string Look::*> COLOURS{
    {"skin", &Look::skin},     {"hair", &Look::hair},   {"brows", &Look::brows},
    {"eyes", &Look::iris},     {"cloth", &Look::cloth}, {"second", &Look::second},
    {"coat", &Look::coat},     {"metal", &Look::metal}, {"helm", &Look::helm},
    {"plumage", &Look::plume}, {"hat", &Look::hat}};
const std::map<std::string, double Look::*> SIZES{{"jaw", &Look::jaw},   {"eye", &Look::eye},
                                                  {"bulk", &Look::bulk}, {"stout", &Look::stout},
                                                  {"head", &Look::wide}, {"glance", &Look::glance},
                                                  {"ears", &Look::ears}};

struct Trait {
  int Look::*part;
  int value;
};

// Built from PARTS at the first call and kept. Words count from 0 within their part, so "spear" is
// weapon 0 and "halberd" weapon 2. A word listed under two parts would keep only the later
// meaning, so words must differ across the whole table.
const std::map<std::string, Trait>& knownTraits() {
  static const auto TRAITS = [] {
    std::map<std::string, Trait> all;
    for (const auto& [part, names] : PARTS) {
      std::istringstream words(names);
      int value = 0;
      for (std::string word; words >> word; ++value) all[word] = {part, value};
    }
    return all;
  }();
  return TRAITS;
}

// Tries the whole word as a trait, then the name before '=' as a colour and as a size. A colour
// must begin with '#', so cloth=red matches nothing and throws; a size that isn't a number makes
// std::stod throw.
void addTrait(const std::string& word, Look& look) {
  const auto at = word.find('=');
  const std::string name = word.substr(0, at), value = at == word.npos ? "" : word.substr(at + 1);
  if (const auto trait = knownTraits().find(word); trait != knownTraits().end()) {
    look.*trait->second.part = trait->second.value;
  } else if (const auto colour = COLOURS.find(name); colour != COLOURS.end() && value[0] == '#') {
    look.*colour->second = value;
  } else if (const auto size = SIZES.find(name); size != SIZES.end() && !value.empty()) {
    look.*size->second = std::stod(value);
  } else {
    throw std::runtime_error("no such trait: " + word);
  }
}

// Country, kind, quality, and traits. What isn't named is rolled, always the same for a name: the
// line's, or that of the hero whom it shows.
Look person(const Entry& e, std::size_t first = 2) {
  static const std::map<std::string, people::Country> COUNTRIES{
      {"wei", people::Wei}, {"shu", people::Shu}, {"wu", people::Wu}, {"free", people::Free}};
  static const std::map<std::string, people::Kind> KINDS{
      {"general", people::General}, {"strategist", people::Strategist},
      {"lady", people::Lady},       {"barbarian", people::Barbarian},
      {"master", people::Master},   {"young", people::Young}};
  std::vector<std::string> traits;
  // Country, kind and quality take three places from `first`, so with 2 the traits begin at 5.
  // They end at the first empty text.
  for (std::size_t i = first + 3; !e.text(i).empty(); ++i) traits.push_back(e.text(i));
  std::string name = e.name();
  // Only the last trait may name a hero with '@'. It is taken out here because addTrait() would
  // refuse it.
  if (!traits.empty() && traits.back()[0] == '@') {
    name = traits.back().substr(1);
    traits.pop_back();
  }
  unsigned seed = 7;
  // Unsigned arithmetic wraps, so a name may have any length: "a" gives 7 * 31 + 97 = 314. The
  // remainder below leaves 10000 seeds, so two names can share one.
  for (const char c : name) seed = seed * 31 + static_cast<unsigned char>(c);
  Look look = people::look({seed % 10000, chosen(e, first, COUNTRIES), chosen(e, first + 1, KINDS),
                            static_cast<int>(e.number(first + 2, 3))});
  // Traits go over the rolled look in the order of the line, so a later one wins; shade() comes
  // last and gets the finished choice.
  for (const auto& trait : traits) addTrait(trait, look);
  people::shade(look);
  return look;
}

// Found at a glance before roofs and woods: with a rim of light.
std::string rimmed(std::string picture) {
  // Opens a group just inside the first tag, which must be the svg's own. The filter widens the
  // shape by 1.7, colours it pale yellow and turns alpha a into 3a - 2, so .8 becomes .4 and
  // anything below two thirds vanishes. The picture itself is merged on top.
  picture.insert(picture.find('>') + 1,
                 "<filter id='rim'><feMorphology in='SourceAlpha' operator='dilate' radius='1.7'/>"
                 "<feColorMatrix values='0 0 0 0 1  0 0 0 0 .95  0 0 0 0 .72  0 0 0 3 -2'/>"
                 "<feMerge><feMergeNode/><feMergeNode in='SourceGraphic'/></feMerge></filter>"
                 "<g filter='url(#rim)'>");
  // Searched from the back, to pass over svg elements nested in the picture, and only after the
  // insertion above has moved the end.
  return picture.insert(picture.rfind("</svg>"), "</g>");
}

// A hero on the world map: "d0" stands, "d1" walks down, "d2" and on go round to the right. Riders
// are drawn from eight sides, the others from two.
Drawings walker(const Entry& e) {
  static const std::map<std::string, people::Troop> ON_FOOT{
      {"foot", people::Infantry}, {"shoot", people::Archer}, {"instrument", people::Siege}};
  Drawings all;
  // A word that isn't in the table gives a rider.
  const auto troop = ON_FOOT.find(e.text(2));
  // One standing picture and four steps for each of eight ways make 33 drawings.
  for (int way = 0; way <= 8; ++way) {
    const bool isStanding = way == 0, toLeft = way >= 6;
    for (int i = 0; i < (isStanding ? 1 : 4); ++i) {
      const std::string name = e.name() + "d" + std::to_string(way) + std::to_string(i);
      // Riders' sides run against the ways: way 1 is side 0, way 2 side 7 and way 8 side 1;
      // standing shares side 0. Those on foot turn left from way 6 on.
      const std::string picture =
          troop == ON_FOOT.end()
              ? people::marchPicture(isStanding ? 0 : (9 - way) % 8, i)
              : people::troopPicture(troop->second, people::Wu,
                                     isStanding ? people::Idle : people::Run, i, toLeft);
      all.push_back({name, 80, 80, rimmed(picture)});
    }
  }
  return all;
}

// A soldier in all his movements, to both sides: what he is, the country whose colour he wears, and
// his size.
Drawings soldiers(const Entry& e) {
  constexpr std::pair<const char*, people::Move> MOVES[] = {{"Idle", people::Idle},
                                                            {"Run", people::Run},
                                                            {"Attack", people::Attack},
                                                            {"Hurt", people::Hurt},
                                                            {"Win", people::Win}};
  static const std::map<std::string, people::Troop> TROOPS{{"foot", people::Shield},
                                                           {"archer", people::Archer},
                                                           {"rider", people::Cavalry},
                                                           {"engine", people::Siege},
                                                           {"leader", people::Leader}};
  const auto troop = chosen(e, 2, TROOPS);
  const int country = static_cast<int>(e.number(3, 0));
  const double size = e.number(4, 90);
  Drawings all;
  // The names leave out the entry's own, so two such entries give the same ones. The last argument
  // below is the one that army() in ScreenKinds.cpp fills with toLeft: "L_" is the side he stands
  // on, and he looks right.
  for (const bool left : {true, false}) {
    for (const auto& [name, move] : MOVES) {
      for (int i = 0; i < people::moveFrames[move]; ++i) {
        all.push_back({std::string(left ? "L_" : "R_") + name + std::to_string(i), size, size,
                       people::soldierPicture(troop, country, move, i, !left)});
      }
    }
  }
  return all;
}

// A skill's movie: in flight, or where it "hits".
Drawings strike(const Entry& e) {
  static const std::map<std::string, people::Strike> STRIKES{
      {"blades", people::Blades}, {"arrows", people::Arrows}, {"fire", people::Fire},
      {"water", people::Water},   {"rocks", people::Rocks},   {"riders", people::Riders}};
  const auto kind = chosen(e, 2, STRIKES);
  const bool hits = e.text(3) == "hits";
  const double size = e.number(4, 200);
  // With ten frames at most, one digit after the "0" is enough, and the names have the form that
  // frames() gives.
  const int count = hits ? 10 : 6;
  Drawings all;
  for (int i = 0; i < count; ++i) {
    all.push_back({e.name() + "0" + std::to_string(i), size, size,
                   people::strikePicture(kind, hits, (i + .5) / count)});
  }
  return all;
}

}  // namespace

Kinds peopleKinds() {
  return {
      // People: see person()
      {"head",
       [](const Entry& e) {
         return Drawings{{e.name(), 110, 110, people::headPicture(person(e))}};
       }},
      {"card",
       [](const Entry& e) {
         return Drawings{{e.name(), 300, 420, people::cardPicture(person(e))}};
       }},
      {"half",
       [](const Entry& e) {
         return Drawings{{e.name(), 400, 560, people::largePicture(person(e))}};
       }},
      {"merchant",
       [](const Entry& e) {  // with his goods on his hand
         Look look = person(e, 3);
         // Set after person(), so it wins over a trait of the entry. The goods below follow the
         // man in the markup and so lie over him.
         look.rest = people::Offering;
         const std::string goods = skin::icon(e.text(2), 209, 306, 150, skin::GOLD);
         return Drawings{drawing(e.name(), {400, 560, people::largePicture(look) + goods})};
       }},
      {"fighter",
       [](const Entry& e) {
         return Drawings{{e.name(), 96, 72, people::battlePicture(person(e))}};
       }},
      {"player",
       [](const Entry& e) {
         return Drawings{
             {e.name(), 300, 500, people::playerPicture(static_cast<int>(e.number(2, 0)))}};
       }},
      {"playerhead",
       [](const Entry& e) {  // the upper part of a player's picture
         std::string picture = people::playerPicture(static_cast<int>(e.number(2, 0)));
         // The head is cut out by rewriting the viewBox in the markup; 9 is the length of
         // "viewBox='". This counts on the attribute being there, in single quotes.
         const auto at = picture.find("viewBox='");
         const auto end = picture.find('\'', at + 9);
         double x = 0, y = 0, w = 0, h = 0;
         std::sscanf(picture.c_str() + at + 9, "%lf %lf %lf %lf", &x, &y, &w, &h);
         // A square of just over half the width, centred, a little below the top: a box of 0 0 300
         // 500 becomes 72 10 156 156.
         const double side = w * .52;
         picture.replace(at + 9, end - at - 9,
                         skin::join(x + (w - side) / 2, " ", y + h * .02, " ", side, " ", side));
         // Searched only now, since the replacement above can move it. "player" shows this picture
         // at 300 by 500, so a height of 300 makes it as square as its new box.
         const auto size = picture.find("height='");
         picture.replace(size + 8, picture.find('\'', size + 8) - size - 8, "300");
         return Drawings{{e.name(), e.number(3, 110), e.number(3, 110), picture}};
       }},
      {"hint",
       [](const Entry& e) {  // a word of advice, and who gives it
         const std::string adviser = people::largePicture(person(e, 3));
         // The words are 20 in size, and 190 is left for the adviser and margins: a breadth of 10
         // gives 390, a breadth of 5 the least width, 360.
         const double w = std::max(360., skin::breadth(e.text(2)) * 20 + 190), h = 150;
         skin::Picture note = skin::panel(skin::Panel::Paper, w - 90, 84);
         // Centred in what the bust leaves free: at 360 the panel is 270 wide, its first 42 are
         // covered, and the words stand around 158.
         note.body +=
             skin::words(e.text(2), (w - 40) / 2 - 2, 42, 20, skin::BROWN, "middle", false);
         // The adviser's opening tag is dropped for a smaller one whose box shows only the bust;
         // his closing tag then ends the new one.
         const auto body = adviser.find('>') + 1;
         const std::string bust =
             skin::join("<svg x='0' y='0' width='130' height='150' viewBox='-140 -150 290 335'>",
                        adviser.substr(body));
         return Drawings{drawing(e.name(), {w, h, skin::at(88, 52, note.body) + bust})};
       }},
      {"walker", walker},
      {"suit",
       [](const Entry& e) {
         return Drawings{
             {e.name(), 155, 234, people::suitPicture(static_cast<int>(e.number(2, 0)))}};
       }},
      {"troop", soldiers},
      {"strike", strike},
  };
}
