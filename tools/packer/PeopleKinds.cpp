#include "art/people/art.h"

#include "Kinds.h"

namespace {

using people::Look;

// What a word says of a person.
struct Trait {
  int Look::*part;
  int value;
};
const std::map<std::string, Trait> TRAITS{{"plume", {&Look::gear, people::Plume}},
                                          {"flames", {&Look::gear, people::Flames}},
                                          {"feathers", {&Look::gear, people::Feathers}},
                                          {"horns", {&Look::gear, people::Horns}},
                                          {"crescent", {&Look::gear, people::Crescent}},
                                          {"crown", {&Look::gear, people::Crown}},
                                          {"hood", {&Look::gear, people::Hood}},
                                          {"silk-cap", {&Look::gear, people::SilkCap}},
                                          {"winged-hat", {&Look::gear, people::WingedHat}},
                                          {"small-crown", {&Look::gear, people::SmallCrown}},
                                          {"wrap", {&Look::gear, people::Wrap}},
                                          {"loops", {&Look::gear, people::Loops}},
                                          {"side-bun", {&Look::gear, people::SideBun}},
                                          {"war-crown", {&Look::gear, people::WarCrown}},
                                          {"combs", {&Look::gear, people::Combs}},
                                          {"ribbon", {&Look::gear, people::Ribbon}},
                                          {"horned-fur", {&Look::gear, people::HornedFur}},
                                          {"fox-cap", {&Look::gear, people::FoxCap}},
                                          {"bone-cord", {&Look::gear, people::BoneCord}},
                                          {"shaved-sides", {&Look::gear, people::ShavedSides}},
                                          {"coronet", {&Look::gear, people::Coronet}},
                                          {"headband", {&Look::gear, people::Headband}},
                                          {"knot", {&Look::gear, people::Knot}},
                                          {"flame-band", {&Look::gear, people::FlameBand}},
                                          {"wooden-pin", {&Look::gear, people::WoodenPin}},
                                          {"lotus", {&Look::gear, people::Lotus}},
                                          {"straw-hat", {&Look::gear, people::StrawHat}},
                                          {"bald", {&Look::gear, people::Bald}},
                                          {"turban", {&Look::gear, people::Turban}},
                                          {"lion", {&Look::gear, people::Lion}},
                                          {"kerchief", {&Look::gear, people::Kerchief}},
                                          {"beads", {&Look::gear, people::Beads}},

                                          {"shaven", {&Look::beard, people::Shaven}},
                                          {"moustache", {&Look::beard, people::Moustache}},
                                          {"tuft", {&Look::beard, people::Tuft}},
                                          {"pointed", {&Look::beard, people::Pointed}},
                                          {"bristling", {&Look::beard, people::Bristling}},
                                          {"long-beard", {&Look::beard, people::Long}},
                                          {"stubble", {&Look::beard, people::Stubble}},
                                          {"short-beard", {&Look::beard, people::Short}},
                                          {"straight", {&Look::brow, people::Straight}},
                                          {"arched", {&Look::brow, people::Arched}},
                                          {"worried", {&Look::brow, people::Worried}},
                                          {"frowning", {&Look::brow, people::Frowning}},
                                          {"smiling", {&Look::mouth, people::Smiling}},
                                          {"roaring", {&Look::mouth, people::Roaring}},
                                          {"unmarked", {&Look::mark, people::NoMark}},
                                          {"scar", {&Look::mark, people::Scar}},
                                          {"scars", {&Look::mark, people::Scars}},
                                          {"war-paint", {&Look::mark, people::WarPaint}},
                                          {"eye-patch", {&Look::mark, people::EyePatch}},
                                          {"tired", {&Look::mark, people::Tired}},
                                          {"bandage", {&Look::mark, people::Bandage}},

                                          {"armour", {&Look::dress, people::Armour}},
                                          {"robe", {&Look::dress, people::Robe}},
                                          {"furs", {&Look::dress, people::Furs}},
                                          {"light-armour", {&Look::dress, people::LightArmour}},
                                          {"bare", {&Look::dress, people::Bare}},
                                          {"mirror", {&Look::chest, 0}},
                                          {"tiger", {&Look::chest, 1}},
                                          {"folded", {&Look::chest, 2}},
                                          {"cloud", {&Look::chest, 3}},

                                          {"spear", {&Look::weapon, people::Spear}},
                                          {"glaive", {&Look::weapon, people::Glaive}},
                                          {"halberd", {&Look::weapon, people::Halberd}},
                                          {"sword", {&Look::weapon, people::Sword}},
                                          {"sabre", {&Look::weapon, people::Sabre}},
                                          {"bow", {&Look::weapon, people::Bow}},
                                          {"fan", {&Look::weapon, people::Fan}},
                                          {"axe", {&Look::weapon, people::Axe}},
                                          {"hammer", {&Look::weapon, people::Hammer}},
                                          {"staff", {&Look::weapon, people::Staff}},
                                          {"flute", {&Look::weapon, people::Flute}},
                                          {"serpent", {&Look::weapon, people::Serpent}},
                                          {"short-halberd", {&Look::weapon, people::ShortHalberd}},
                                          {"rod", {&Look::weapon, people::Rod}},
                                          {"fork", {&Look::weapon, people::Fork}},
                                          {"knives", {&Look::weapon, people::Knives}},
                                          {"torch", {&Look::weapon, people::Torch}},
                                          {"tablet", {&Look::weapon, people::Tablet}},
                                          {"gourd", {&Look::weapon, people::Gourd}},
                                          {"upright", {&Look::pose, 0}},
                                          {"ready", {&Look::pose, 1}},

                                          {"at-rest", {&Look::rest, people::Hip}},
                                          {"own", {&Look::rest, people::Own}},
                                          {"twin", {&Look::rest, people::Twin}},
                                          {"child", {&Look::rest, people::Child}},
                                          {"book", {&Look::rest, people::Book}},
                                          {"masters-fan", {&Look::rest, people::MastersFan}},
                                          {"quiver", {&Look::back, people::Quiver}},
                                          {"zither", {&Look::back, people::Zither}},
                                          {"flags", {&Look::back, people::Flags}},
                                          {"halo", {&Look::halo, 1}},
                                          {"sandals", {&Look::hanging, people::Sandals}},
                                          {"bells", {&Look::hanging, people::Bells}},
                                          {"bottle", {&Look::hanging, people::Bottle}},
                                          {"chain", {&Look::hanging, people::Chain}}};
const std::map<std::string, std::string Look::*> COLOURS{
    {"skin", &Look::skin},     {"hair", &Look::hair},   {"brows", &Look::brows},
    {"eyes", &Look::iris},     {"cloth", &Look::cloth}, {"second", &Look::second},
    {"coat", &Look::coat},     {"metal", &Look::metal}, {"helm", &Look::helm},
    {"plumage", &Look::plume}, {"hat", &Look::hat}};
const std::map<std::string, double Look::*> SIZES{{"jaw", &Look::jaw},   {"eye", &Look::eye},
                                                  {"bulk", &Look::bulk}, {"stout", &Look::stout},
                                                  {"head", &Look::wide}, {"glance", &Look::glance},
                                                  {"ears", &Look::ears}};

void addTrait(const std::string& word, Look& look) {
  const auto at = word.find('=');
  const std::string name = word.substr(0, at), value = at == word.npos ? "" : word.substr(at + 1);
  if (const auto trait = TRAITS.find(name); trait != TRAITS.end() && value.empty()) {
    look.*trait->second.part = trait->second.value;
  } else if (const auto colour = COLOURS.find(name); colour != COLOURS.end() && value[0] == '#') {
    look.*colour->second = value;
  } else if (const auto size = SIZES.find(name); size != SIZES.end()) {
    look.*size->second = std::stod(value);
  } else if (name == "old") {
    look.old = true;
  } else {
    throw std::runtime_error("no such trait: " + word);
  }
}

// Country, kind, quality, and traits; what isn't named is rolled, always the same for a name.
Look person(const Entry& e, std::size_t first = 2) {
  static const std::map<std::string, people::Country> COUNTRIES{
      {"wei", people::Wei}, {"shu", people::Shu}, {"wu", people::Wu}, {"free", people::Free}};
  static const std::map<std::string, people::Kind> KINDS{
      {"general", people::General}, {"strategist", people::Strategist},
      {"lady", people::Lady},       {"barbarian", people::Barbarian},
      {"master", people::Master},   {"young", people::Young}};
  unsigned seed = 7;
  for (const char c : e.name()) seed = seed * 31 + static_cast<unsigned char>(c);
  Look look = people::look({seed % 10000, chosen(e, first, COUNTRIES), chosen(e, first + 1, KINDS),
                            static_cast<int>(e.number(first + 2, 3))});
  for (std::size_t i = first + 3; !e.text(i).empty(); ++i) addTrait(e.text(i), look);
  people::shade(look);
  return look;
}

// Found at a glance before roofs and woods: with a rim of light.
std::string rimmed(std::string picture) {
  picture.insert(picture.find('>') + 1,
                 "<filter id='rim'><feMorphology in='SourceAlpha' operator='dilate' radius='1.7'/>"
                 "<feColorMatrix values='0 0 0 0 1  0 0 0 0 .95  0 0 0 0 .72  0 0 0 3 -2'/>"
                 "<feMerge><feMergeNode/><feMergeNode in='SourceGraphic'/></feMerge></filter>"
                 "<g filter='url(#rim)'>");
  return picture.insert(picture.rfind("</svg>"), "</g>");
}

// A hero on the world map: "d0" stands, "d1" walks down, "d2" and on go round to the right. Riders
// are drawn from eight sides, the others from two.
Drawings walker(const Entry& e) {
  static const std::map<std::string, people::Troop> ON_FOOT{
      {"foot", people::Infantry}, {"shoot", people::Archer}, {"instrument", people::Siege}};
  Drawings all;
  const auto troop = ON_FOOT.find(e.text(2));
  for (int way = 0; way <= 8; ++way) {
    const bool isStanding = way == 0, toLeft = way >= 6;
    for (int i = 0; i < (isStanding ? 1 : 4); ++i) {
      const std::string name = e.name() + "d" + std::to_string(way) + std::to_string(i);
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
         const auto at = picture.find("viewBox='");
         const auto end = picture.find('\'', at + 9);
         double x = 0, y = 0, w = 0, h = 0;
         std::sscanf(picture.c_str() + at + 9, "%lf %lf %lf %lf", &x, &y, &w, &h);
         const double side = w * .52;
         picture.replace(at + 9, end - at - 9,
                         skin::join(x + (w - side) / 2, " ", y + h * .02, " ", side, " ", side));
         const auto size = picture.find("height='");
         picture.replace(size + 8, picture.find('\'', size + 8) - size - 8, "300");
         return Drawings{{e.name(), e.number(3, 110), e.number(3, 110), picture}};
       }},
      {"hint",
       [](const Entry& e) {  // a word of advice, and who gives it
         const std::string adviser = people::largePicture(person(e, 3));
         const double w = std::max(360., skin::breadth(e.text(2)) * 20 + 190), h = 150;
         skin::Picture note = skin::panel(skin::Panel::Paper, w - 90, 84);
         note.body +=
             skin::words(e.text(2), (w - 40) / 2 - 2, 42, 20, skin::BROWN, "middle", false);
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
