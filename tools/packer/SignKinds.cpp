#include <algorithm>

#include "Kinds.h"
#include "art/people/art.h"

using skin::Picture;

Kinds signKinds() {
  return {
      // Signs
      {"badge", one([](auto& e) { return skin::badge(e.text(2), e.number(3, 26)); })},
      {"ribbon",
       one([](auto& e) { return skin::ribbon(e.text(2), colour(e, 3), e.number(4, 52)); })},
      {"star", one([](auto& e) { return skin::starSign(e.number(2, 1) > 0, e.number(3, 24)); })},
      {"emblem", one([](auto& e) {
         return skin::emblem(static_cast<int>(e.number(2, 0)), e.number(3, 72));
       })},
      {"medal",
       one([](auto& e) { return skin::medal(static_cast<int>(e.number(2, 1)), e.number(3, 64)); })},
      {"rank",
       one([](auto& e) { return skin::rank(static_cast<int>(e.number(2, 1)), e.number(3, 56)); })},
      {"stamp", one([](auto& e) { return skin::stamp(e.text(2), paint(e, 3), e.number(4, 48)); })},
      {"rays", one([](auto& e) { return skin::rays(e.number(2, 200)); })},
      {"egg", one([](auto& e) {
         return skin::egg(e.text(2) == "gold", e.text(3) == "broken", e.number(4, 240));
       })},
      {"eggstand", one([](auto& e) { return skin::eggStand(e.number(2, 220)); })},
      {"digit", one([](auto& e) { return skin::digit(e.text(2), paint(e, 3), e.number(4, 40)); })},
      {"cell", one([](auto& e) {
         return skin::cell(static_cast<int>(e.number(2, 0)), e.number(3, 72), e.text(4), e.text(5));
       })},
      {"suitcell", one([](auto& e) {  // a suit on its stand
         const double size = e.number(3, 72);
         skin::Picture cell = skin::cell(static_cast<int>(e.number(2, 0)), size);
         const std::string suit = people::suitPicture(static_cast<int>(e.number(4, 0)));
         cell.body += skin::join("<svg y='", size * .08, "' width='", size, "' height='",
                                 size * .84, "' viewBox='17 0 121 184'>", suit, "</svg>");
         return cell;
       })},
      {"ring", one([](auto& e) {  // to lie around a thing, with a small sign at its edge
         const double w = e.number(3, 60), h = e.number(4, 56), r = h * .17;
         const auto oval = [&](skin::Paint paint, double width) {
           return skin::join("<ellipse cx='", w / 2, "' cy='", h / 2, "' rx='", w / 2 - 4, "' ry='",
                             h / 2 - 4, "' fill='none' stroke='", paint, "' stroke-width='", width,
                             "'/>");
         };
         return Picture{
             w, h,
             oval("#1a0c06", 5.6) + oval(paint(e, 2), 3) +
                 (e.text(5).empty() ? ""
                                    : skin::inked(skin::disc(w - r, h - r, r), "#2c140c", 1) +
                                          skin::icon(e.text(5), w - r, h - r, r * 1.7))};
       })},
      {"pointer", one([](auto& e) {  // an arrow without a button: up, right, down or left
         const double size = e.number(3, 26);
         constexpr std::pair<const char*, int> TURNS[] = {
             {"down", 0}, {"left", 90}, {"up", 180}, {"right", 270}};
         int turn = 0;
         for (const auto& [way, angle] : TURNS) turn = e.text(2) == way ? angle : turn;
         return Picture{
             size, size,
             skin::join("<g transform='rotate(", turn, " ", size / 2, " ", size / 2, ")'>",
                        skin::icon("plain-arrow", size / 2, size / 2, size * .92, paint(e, 4)),
                        "</g>")};
       })},
      {"strip", one([](auto& e) {  // an arrow whose shaft may be stretched
         const double w = e.number(2, 120), h = e.number(3, 20), neck = w - h * 1.3;
         const std::string shaft = skin::join("M0 ", h * .38, "H", neck, "V0L", w - 1, " ", h / 2,
                                              "L", neck, " ", h, "V", h * .62, "H0Z");
         return Picture{w, h, skin::inked(shaft, "#ffd25c", 2)};
       })},
      {"column", one([](auto& e) {
         const double w = e.number(3, 34), h = e.number(4, 240);
         return Picture{w, h,
                        skin::inked(skin::box(1, 1, w - 2, h - 2, 4), paint(e, 2), 1) +
                            skin::fill(skin::box(4, 4, w * .25, h - 8, 2), "#ffffff", .25),
                        8};
       })},
      {"elbow", one([](auto& e) {  // a line that leads right and then down
         const double w = e.number(3, 24), h = e.number(4, 34), thick = e.number(5, 5);
         static thread_local std::string held;
         held = e.text(2, "#ffffff");
         const std::string way = skin::join("M0 ", thick / 2, "H", w - thick / 2, "V", h);
         return Picture{w, h, skin::line(way, held, thick)};
       })},
      {"slot", one([](auto& e) {  // an empty place for gear, with its faint sign
         const double size = e.number(3, 78);
         skin::Picture slot = skin::cell(0, size);
         slot.body +=
             skin::faded(.35, skin::icon(e.text(2), size / 2, size / 2, size * .6, skin::GREY));
         return slot;
       })},
      {"resource", one([](auto& e) {
         return skin::resource(static_cast<int>(e.number(2, 0)), e.number(3, 40));
       })},
      {"heap", one([](auto& e) {  // gold, from one ingot to five
         constexpr std::pair<double, double> PLACES[] = {
             {.5, .74}, {.28, .74}, {.72, .74}, {.39, .5}, {.61, .5}};
         constexpr int ORDERS[][5] = {{0}, {1, 2}, {4, 3, 0}, {3, 1, 2, 0}, {3, 4, 1, 2, 0}};
         const int count = std::clamp(static_cast<int>(e.number(2, 1)), 1, 5);
         const double size = e.number(3, 76);
         std::string heap;
         for (int i = 0; i < count; ++i) {
           const auto [x, low] = PLACES[ORDERS[count - 1][i]];
           const double y = count < 3 ? .56 : low;
           heap +=
               skin::icon("gold", x * size, y * size, size * (count == 1 ? .9 : .56), skin::GOLD);
         }
         return Picture{size, size, heap};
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
         const double raised = skin::isLatin(e.text(2)) ? size * .1 : 0;  // for the foot of a g
         const double middle = e.number(6, w / 2);
         return Picture{w, h, skin::brush(e.text(2), middle, h / 2 - raised, size, paint(e, 4), w)};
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
             skin::fill(skin::box(0, 0, w, h, 0),
                        "url(#h-00000000-000000c0-000000c0-000000c0-000000c0-00000000)")};
       })},
  };
}
