#include "art/people/art.h"

#include "Kinds.h"

namespace {

people::Hero hero(const Entry& e) {  // country kind quality, and a seed from the name
  unsigned seed = 7;
  for (const char c : e.name()) seed = seed * 31 + static_cast<unsigned char>(c);
  people::Hero h;
  h.seed = static_cast<unsigned>(e.number(5, seed % 10000));
  h.country = static_cast<people::Country>(e.number(2, 0));
  h.kind = static_cast<people::Kind>(e.number(3, 0));
  h.quality = static_cast<int>(e.number(4, 3));
  return h;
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
      if (troop == ON_FOOT.end()) {
        all.push_back({name, 80, 80,
                       people::marchPicture(people::Free, isStanding ? 0 : (9 - way) % 8,
                                            isStanding ? 0 : i)});
      } else {
        all.push_back({name, 80, 80,
                       people::troopPicture(troop->second, people::Free,
                                            isStanding ? people::Idle : people::Run, i, toLeft)});
      }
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
      // People: country, kind, quality, seed
      {"head",
       [](const Entry& e) {
         return Drawings{{e.name(), 110, 110, people::headPicture(hero(e))}};
       }},
      {"card",
       [](const Entry& e) {
         return Drawings{{e.name(), 300, 420, people::cardPicture(hero(e))}};
       }},
      {"half",
       [](const Entry& e) {
         return Drawings{{e.name(), 400, 560, people::largePicture(hero(e))}};
       }},
      {"fighter",
       [](const Entry& e) {
         return Drawings{{e.name(), 96, 72, people::battlePicture(hero(e))}};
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
       [](const Entry& e) {  // a player's adviser with a word of advice
         const std::string adviser = people::playerPicture(static_cast<int>(e.number(2, 0)));
         const double w = std::max(360., skin::breadth(e.text(3)) * 20 + 190), h = 150;
         skin::Picture note = skin::panel(skin::Panel::Paper, w - 90, 84);
         note.body +=
             skin::words(e.text(3), (w - 40) / 2 - 2, 42, 20, skin::BROWN, "middle", false);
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
