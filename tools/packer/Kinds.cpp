<<<<<<< HEAD
#include "Kinds.h"
=======
// What the kinds of an album's lines draw.
#include <algorithm>
#include <map>
#include <stdexcept>
#include <utility>
>>>>>>> 0bd8010 (The main screen, quests, tutorial and aims (in progress))

Drawing drawing(const std::string& name, const skin::Picture& picture) {
  return {name, picture.width, picture.height, skin::svg(picture), picture.slice};
}

<<<<<<< HEAD
=======
Drawing place(const std::string& name, double w, double h, const std::string& body,
              double grain = .1, double x = 0, double y = 0) {
  return {name, w, h, places::svg(w, h, body, x, y), 0, grain};
}

// The player's city with its buildings, the farthest first.
std::string city() {
  using namespace places;
  std::vector<Building> order;
  for (int i = 0; i < buildings; ++i) order.push_back(static_cast<Building>(i));
  std::ranges::sort(order, {}, [](Building building) {
    const auto at = cityPlace(building);
    return std::pair(at.near, at.y);
  });
  std::string all = cityGround(), front = cityFront();
  for (const Building building : order) {
    const auto at = cityPlace(building);
    const auto size = buildingSize(building);
    if (at.near) all += std::exchange(front, {});
    const int level = building == Building::palace ? 3 : 2;
    all += group(places::building(building, level), at.x - size.w / 2 * at.scale,
                 at.y - size.h * .68 * at.scale, at.scale);
  }
  return all + front;
}

// A picture for each state that a button can be in.
template <typename Make>
Drawings states(const Entry& e, Make make) {
  constexpr std::pair<const char*, skin::State> ALL[] = {{"_up", skin::State::Up},
                                                         {"_down", skin::State::Down},
                                                         {"_selected", skin::State::Selected},
                                                         {"_disabled", skin::State::Disabled}};
  Drawings all;
  for (const auto& [suffix, state] : ALL) all.push_back(drawing(e.name() + suffix, make(state)));
  return all;
}

template <typename T>
T chosen(const Entry& e, std::size_t index, const std::map<std::string, T>& names) {
  const auto found = names.find(e.text(index, names.begin()->first));
  if (found == names.end()) throw std::runtime_error("no such choice: " + e.text(index));
  return found->second;
}

>>>>>>> 0bd8010 (The main screen, quests, tutorial and aims (in progress))
skin::Paint paint(const Entry& e, std::size_t index) {
  static const std::map<std::string, skin::Paint> PAINTS{
      {"gold", skin::GOLD},         {"silver", skin::SILVER},
      {"copper", skin::COPPER},     {"jade", skin::JADE},
      {"red", skin::RED},           {"blue", skin::BLUE},
      {"grey", skin::GREY},         {"ink", skin::INK},
      {"brown", skin::BROWN},       {"cream", skin::CREAM},
      {"cinnabar", skin::CINNABAR}, {"violet", "url(#v-e8b8ff-9a50c8-542478)"}};
  return chosen(e, index, PAINTS);
}

skin::Colour colour(const Entry& e, std::size_t index) {
  return chosen<skin::Colour>(e, index,
                              {{"green", skin::Colour::Green},
                               {"yellow", skin::Colour::Yellow},
                               {"red", skin::Colour::Red}});
}

<<<<<<< HEAD
=======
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

Drawings frames(const Entry& e, int count, const std::function<Picture(int)>& make) {
  Drawings all;
  for (int i = 0; i < count; ++i) {
    const std::string number = std::to_string(i);
    all.push_back(drawing(e.name() + (number.size() < 2 ? "0" : "") + number, make(i)));
  }
  return all;
}

// The game's name over crossed blades. `shown` is how much of it the brush has written.
Picture logo(const std::string& name, const std::string& under, double w, double h, double shown) {
  using namespace skin;
  const double m = w / 2, y = h * .46;
  const Shape sweep = join("M0 0H", w * shown, "L", w * (shown - .08), " ", h, "H0z");
  const std::string blades =
      turned(0, "") + at(m - h * .42, y - h * .42, icon("battle", 32, 32, 64), h * .84 / 64);
  const std::string letters = blurred(7, brush(name, m, y, h * .5, "#c8341c", w * .96, false)) +
                              brush(name, m, y, h * .5, GOLD, w * .94);
  return {w, h,
          faded(std::min(1., shown * 1.4), blades) + clipped(sweep, letters) +
              (shown >= 1 ? brush(under, m, h * .87, h * .17, CREAM, w * .8) : "")};
}

using Kind = std::function<Drawings(const Entry&)>;

const std::map<std::string, Kind>& kinds() {
  static const auto one = [](auto make) {
    return Kind([make](const Entry& e) { return Drawings{drawing(e.name(), make(e))}; });
  };
  static const std::map<std::string, Kind> KINDS{
      // Frames
      {"window", one([](auto& e) {
         return skin::window(e.number(2, 960), e.number(3, 600), e.number(4, 78));
       })},
      {"panel", one([](auto& e) {
         return skin::panel(chosen<skin::Panel>(e, 2,
                                                {{"dialog", skin::Panel::Dialog},
                                                 {"tip", skin::Panel::Tip},
                                                 {"paper", skin::Panel::Paper},
                                                 {"inset", skin::Panel::Inset},
                                                 {"plain", skin::Panel::Plain},
                                                 {"glow", skin::Panel::Glow}}),
                            e.number(3, 128));
       })},
      {"title",
       one([](auto& e) { return skin::title(e.text(2), e.number(3, 320), e.number(4, 64)); })},
      {"inktitle",
       one([](auto& e) { return skin::inkTitle(e.text(2), e.number(3, 320), e.number(4, 80)); })},
      {"divider", one([](auto& e) { return skin::divider(e.number(2, 300)); })},
      {"scroll", one([](auto& e) { return skin::scroll(e.number(2, 400), e.number(3, 200)); })},
      {"menubar", one([](auto& e) { return skin::menuBar(e.number(2, 960), e.number(3, 64)); })},
      {"tab",
       [](const Entry& e) {
         const auto tab = [&](bool selected) {
           return skin::tab(e.text(2), selected, e.number(3, 116), e.number(4, 46));
         };
         return Drawings{drawing(e.name() + "_up", tab(false)),
                         drawing(e.name() + "_selected", tab(true))};
       }},
      // Buttons
      {"button",
       [](const Entry& e) {
         return states(e, [&](skin::State state) {
           return skin::button(colour(e, 2), state, e.number(3, 150), e.number(4, 50), e.text(5));
         });
       }},
      {"round",
       [](const Entry& e) {
         return states(e, [&](skin::State state) {
           return skin::roundButton(colour(e, 2), state, e.number(3, 58), e.text(4));
         });
       }},
      {"menu",
       [](const Entry& e) {
         return states(e, [&](skin::State state) {
           return skin::menuButton(e.text(2), state, e.number(3, 68), e.text(4));
         });
       }},
      {"close",
       [](const Entry& e) {
         return states(
             e, [&](skin::State state) { return skin::closeButton(state, e.number(2, 48)); });
       }},
      {"help",
       [](const Entry& e) {
         return states(e,
                       [&](skin::State state) { return skin::helpButton(state, e.number(2, 40)); });
       }},
      {"arrow",
       [](const Entry& e) {
         const auto way = chosen<skin::Direction>(e, 2,
                                                  {{"left", skin::Direction::Left},
                                                   {"right", skin::Direction::Right},
                                                   {"up", skin::Direction::Up},
                                                   {"down", skin::Direction::Down}});
         return states(
             e, [&](skin::State state) { return skin::arrowButton(way, state, e.number(3, 48)); });
       }},
      {"row",
       [](const Entry& e) {
         const double w = e.number(2, 300), h = e.number(3, 44);
         const auto ground = chosen<skin::Ground>(
             e, 4, {{"silk", skin::Ground::Silk}, {"paper", skin::Ground::Paper}});
         return Drawings{drawing(e.name() + "_up", skin::row(false, false, w, h, ground)),
                         drawing(e.name() + "_down", skin::row(true, false, w, h, ground)),
                         drawing(e.name() + "_selected", skin::row(false, true, w, h, ground))};
       }},
      {"rowhead", one([](auto& e) { return skin::rowHead(e.number(2, 300), e.number(3, 34)); })},
      // Controls
      {"check",
       one([](auto& e) { return skin::checkBox(e.number(2, 0) > 0, true, e.number(3, 32)); })},
      {"radio",
       one([](auto& e) { return skin::radioButton(e.number(2, 0) > 0, true, e.number(3, 32)); })},
      {"thumb", one([](auto& e) { return skin::scrollThumb(e.number(2, 12), e.number(3, 50)); })},
      {"barback", one([](auto& e) { return skin::barBack(e.number(2, 188), e.number(3, 30)); })},
      {"barfill",
       one([](auto& e) { return skin::barFill(paint(e, 2), e.number(3, 188), e.number(4, 30)); })},
      // Signs
      {"badge", one([](auto& e) { return skin::badge(e.text(2), e.number(3, 26)); })},
      {"ribbon",
       one([](auto& e) { return skin::ribbon(e.text(2), colour(e, 3), e.number(4, 52)); })},
      {"star", one([](auto& e) { return skin::starSign(e.number(2, 1) > 0, e.number(3, 24)); })},
      {"emblem", one([](auto& e) {
         return skin::emblem(static_cast<skin::Country>(e.number(2, 0)), e.number(3, 72));
       })},
      {"medal",
       one([](auto& e) { return skin::medal(static_cast<int>(e.number(2, 1)), e.number(3, 64)); })},
      {"rank",
       one([](auto& e) { return skin::rank(static_cast<int>(e.number(2, 1)), e.number(3, 56)); })},
      {"stamp", one([](auto& e) { return skin::stamp(e.text(2), paint(e, 3), e.number(4, 48)); })},
      {"rays", one([](auto& e) { return skin::rays(e.number(2, 200)); })},
      {"digit", one([](auto& e) { return skin::digit(e.text(2), paint(e, 3), e.number(4, 40)); })},
      {"cell", one([](auto& e) {
         return skin::cell(static_cast<int>(e.number(2, 0)), e.number(3, 72), e.text(4));
       })},
      {"resource", one([](auto& e) {
         return skin::resource(static_cast<int>(e.number(2, 0)), e.number(3, 40));
       })},
      {"icon", one([](auto& e) {
         const double size = e.number(3, 40), w = e.number(5, size), h = e.number(6, size);
         return Picture{w, h, skin::icon(e.text(2), w / 2, h / 2, size * .92, paint(e, 4))};
       })},
      {"words", one([](auto& e) {
         const double size = e.number(3, 24);
         const double w = e.number(5, size * (skin::breadth(e.text(2)) + .4)), h = size * 1.4;
         return Picture{w, h, skin::words(e.text(2), w / 2, h / 2, size, paint(e, 4))};
       })},
      {"brush", one([](auto& e) {
         const double size = e.number(3, 30);
         const double w = e.number(5, size * (skin::breadth(e.text(2)) + .4)), h = size * 1.4;
         return Picture{w, h, skin::brush(e.text(2), w / 2, h / 2, size, paint(e, 4), w)};
       })},
      {"box", one([](auto& e) {
         const double w = e.number(3, 8), h = e.number(4, 8);
         static thread_local std::string held;
         held = e.text(2, "#000000");
         return Picture{w, h,
                        skin::fill(skin::box(0, 0, w, h, e.number(5, 0)), held, e.number(6, 1)),
                        e.number(5, 0) + 1};
       })},
      {"shade", one([](auto& e) {  // a strip that fades out to its sides
         const double w = e.number(2, 300), h = e.number(3, 60);
         return Picture{
             w, h,
             skin::fill(skin::box(0, 0, w, h, 0), "url(#h-00000000-000000c0-000000c0-00000000)")};
       })},
      // Movies
      {"loading",
       [](const Entry& e) {
         return frames(e, 8, [&](int i) { return skin::loading(i, e.number(2, 96)); });
       }},
      {"ripple",
       [](const Entry& e) {
         return frames(e, 8, [&](int i) { return skin::ripple(i, e.number(2, 44)); });
       }},
      {"shine",
       [](const Entry& e) {
         return frames(e, 12,
                       [&](int i) { return skin::shine(i, e.number(2, 152), e.number(3, 49)); });
       }},
      {"pointer",
       [](const Entry& e) {
         return frames(e, 6, [&](int i) { return skin::pointer(i, e.number(2, 72)); });
       }},
      {"glint",
       [](const Entry& e) {  // sparks that come and go on a round button
         const double s = e.number(2, 68);
         return frames(e, 12, [s](int i) {
           std::string body;
           skin::Chance chance{77};
           for (int k = 0; k < 9; ++k) {
             const double angle = chance(0, 6.283), far = chance(.2, .46) * s;
             const double age = std::fmod(i / 12. + k / 9., 1),
                          size = s * .1 * std::sin(age * 3.1416);
             body += skin::fill(skin::star(s / 2 + far * std::cos(angle),
                                           s / 2 + far * std::sin(angle), size + .1, 4, .22),
                                k % 2 ? "#fff6d0" : "#ffe08a");
           }
           return Picture{s, s, body};
         });
       }},
      // The opening
      {"logo", one([](auto& e) {
         return logo(e.text(2), e.text(3), e.number(4, 460), e.number(5, 200), 1);
       })},
      {"intro",
       [](const Entry& e) {
         return frames(e, 14, [&](int i) {
           return logo(e.text(2), e.text(3), e.number(4, 460), e.number(5, 200),
                       std::min(1., (i + 1) / 12.));
         });
       }},
      {"letter", one([](auto& e) {  // lines on a scroll, parted by slashes
         const double w = e.number(3, 560), h = e.number(4, 240);
         Picture letter = skin::scroll(w, h);
         const std::string text = e.text(2) + "/";
         const auto lines = std::ranges::count(text, '/');
         double y = h / 2 - static_cast<double>(lines - 1) * 19;
         for (std::size_t from = 0, to; (to = text.find('/', from)) != std::string::npos;
              from = to + 1) {
           letter.body += skin::words(text.substr(from, to - from), w / 2, y, 22, skin::BROWN,
                                      "middle", false);
           y += 38;
         }
         return letter;
       })},
      {"realm", one([](auto& e) {  // the map of the three countries, or one of them alone
         using namespace skin;
         constexpr std::pair<const char*, Paint> LANDS[] = {
             {"M150 70Q230 30 330 52Q420 30 520 66Q600 90 610 160Q590 220 520 236Q440 262 372 "
              "240Q300 262 236 236"
              "Q180 240 150 196Q116 130 150 70z",
              "url(#v-5c9cd4-2f5c8f-173458)"},
             {"M142 204Q180 244 236 242Q292 262 318 256Q330 320 300 372Q262 440 190 446Q100 440 78 "
              "366Q60 262 142 204z",
              "url(#v-6cc078-2f7d4f-14452a)"},
             {"M326 256Q372 246 440 264Q520 246 586 222Q640 270 630 350Q600 436 500 452Q390 470 "
              "312 432Q290 410 308 372"
              "Q338 320 326 256z",
              "url(#v-e87458-a33326-5c120e)"}};
         constexpr const char* NAMES[] = {"魏", "蜀", "吴"};
         constexpr double X[] = {376, 188, 474}, Y[] = {146, 336, 352};
         const int only = static_cast<int>(e.number(2, 0));
         Picture picture{700, 500, ""};
         if (!only) {
           picture.body = inked(tray(4, 4, 692, 492, 26), PAPER, 4) +
                          line(tray(14, 14, 672, 472, 24), "#8a5a2a", 2, .7) +
                          hills(20, 30, 660, 190, 5) + hills(20, 250, 660, 220, 12);
         }
         for (int i = 0; i < 3; ++i) {
           const auto& [land, cloth] = LANDS[i];
           if (only == 0) {
             picture.body += fill(land, cloth, .3) + line(land, "#4a2c14", 3, .8) +
                             brush(NAMES[i], X[i], Y[i], 86, "url(#v-8a5a2a-4a2c14)", 0, false);
           } else if (only == i + 1) {
             picture.body += blurred(9, line(land, "#ffd766", 14, .9)) + fill(land, cloth, .92) +
                             clipped(land, hills(60, 20, 600, 460, 31)) + line(land, "#fff2b8", 4) +
                             brush(NAMES[i], X[i], Y[i], 104);
           }
         }
         return picture;
       })},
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
      {"march",
       [](const Entry& e) {  // nine directions are eight and standing
         Drawings all;
         for (int way = 0; way < 8; ++way) {
           for (int i = 0; i < 4; ++i) {
             all.push_back({e.name() + std::to_string(way) + "_" + std::to_string(i), 64, 64,
                            people::marchPicture(static_cast<people::Country>(e.number(2, 0)), way,
                                                 i, e.number(3, 0) > 0)});
           }
         }
         return all;
       }},
      {"troop",
       [](const Entry& e) {
         Drawings all;
         constexpr std::pair<const char*, people::Move> MOVES[] = {{"Idle", people::Idle},
                                                                   {"Run", people::Run},
                                                                   {"Attack", people::Attack},
                                                                   {"Hurt", people::Hurt},
                                                                   {"Win", people::Win}};
         for (const bool left : {true, false}) {
           for (const auto& [name, move] : MOVES) {
             for (int i = 0; i < people::moveFrames[move]; ++i) {
               all.push_back({std::string(left ? "L_" : "R_") + name + std::to_string(i), 90, 90,
                              people::troopPicture(static_cast<people::Troop>(e.number(2, 0)),
                                                   static_cast<people::Country>(e.number(3, 0)),
                                                   move, i, !left)});
             }
           }
         }
         return all;
       }},
      // Places
      {"login",
       [](const Entry& e) { return Drawings{place(e.name(), 1280, 800, places::login())}; }},
      {"city", [](const Entry& e) { return Drawings{place(e.name(), 1280, 800, city())}; }},
      {"cityground",
       [](const Entry& e) { return Drawings{place(e.name(), 1280, 800, places::cityGround())}; }},
      {"cityfront",
       [](const Entry& e) { return Drawings{place(e.name(), 1280, 800, places::cityFront())}; }},
      {"area",
       [](const Entry& e) { return Drawings{place(e.name(), 1280, 800, places::areaGround())}; }},
      {"battleground",
       [](const Entry& e) {
         return Drawings{place(e.name(), 1280, 800,
                               places::battle(static_cast<places::Ground>(e.number(2, 0))))};
       }},
      {"building",
       [](const Entry& e) {
         const auto kind = static_cast<places::Building>(e.number(2, 0));
         const auto size = places::buildingSize(kind);
         return Drawings{place(e.name(), size.w, size.h,
                               places::building(kind, static_cast<int>(e.number(3, 1))))};
       }},
      {"citysign",
       [](const Entry& e) {
         return Drawings{place(e.name(), 300, 200,
                               places::cityIcon(static_cast<int>(e.number(2, 1)),
                                                static_cast<places::Country>(e.number(3, 0))))};
       }},
      {"chest",
       [](const Entry& e) {
         return Drawings{
             place(e.name(), 128, 128,
                   places::chest(static_cast<int>(e.number(2, 1)), e.number(3, 0) > 0))};
       }},
      {"worldblock",
       [](const Entry& e) {
         const double x = e.number(2, 0), y = e.number(3, 0);
         return Drawings{place(e.name(), 512, 512,
                               places::worldBlock(static_cast<int>(x), static_cast<int>(y)), .12,
                               x * 512, y * 512)};
       }},
      {"fog",
       [](const Entry& e) {
         return Drawings{
             place(e.name(), 384, 384, places::fog(static_cast<unsigned>(e.number(2, 0))), 0)};
       }},
  };
  return KINDS;
}

}  // namespace

>>>>>>> 0bd8010 (The main screen, quests, tutorial and aims (in progress))
std::vector<Drawing> draw(const Entry& entry) {
  static const Kinds KINDS = [] {
    Kinds all;
    for (auto some : {frameKinds, signKinds, screenKinds, movieKinds, peopleKinds, placeKinds})
      all.merge(some());
    return all;
  }();
  const auto kind = KINDS.find(entry.kind());
  if (kind == KINDS.end()) throw std::runtime_error("no kind " + entry.kind());
  return kind->second(entry);
}

Entry::Entry(const std::string& line, bool chinese) {
  std::size_t at = 0;
  while ((at = line.find_first_not_of(" \t", at)) != std::string::npos) {
    const bool quoted = line[at] == '"';
    const std::size_t start = at + quoted;
    std::size_t end = quoted ? line.find('"', start) : line.find_first_of(" \t", start);
    end = std::min(end, line.size());
    std::string word = line.substr(start, end - start);
    if (const auto bar = word.find('|'); quoted && bar != std::string::npos) {
      word = chinese ? word.substr(0, bar) : word.substr(bar + 1);
    }
    words_.push_back(word);
    at = std::min(end + quoted, line.size());
  }
  if (words_.size() < 2) throw std::runtime_error("a line without a kind");
}

double Entry::number(std::size_t index, double otherwise) const {
  return index < words_.size() ? std::stod(words_[index]) : otherwise;
}

std::string Entry::text(std::size_t index, const std::string& otherwise) const {
  return index < words_.size() && words_[index] != "-" ? words_[index] : otherwise;
}
