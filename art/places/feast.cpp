// The hall in which heroes feast, with a table for each of the five who are shown.
#include "art.h"

namespace places {
namespace {

constexpr double WIDTH = 884, HEIGHT = 360, FLOOR = 118;

// A window onto the night, between two posts.
string window(double x, double width) {
  string o =
      shape(poly({{x, 26}, {x + width, 26}, {x + width, FLOOR}, {x, FLOOR}}), "url(#night)", 2);
  string bars;
  for (double at = x + 14; at < x + width; at += 14) bars += poly({{at, 84}, {at, FLOOR}}, false);
  return o + stroke(poly({{x, 84}, {x + width, 84}}, false) + bars, "#5c2a18", 3);
}

string post(double x) {
  return shape(poly({{x - 9, 0}, {x + 9, 0}, {x + 9, FLOOR + 10}, {x - 9, FLOOR + 10}}), "#a02b1e",
               1.6) +
         shape(poly({{x - 13, FLOOR + 6},
                     {x + 13, FLOOR + 6},
                     {x + 16, FLOOR + 18},
                     {x - 16, FLOOR + 18}}),
               "#8d8272", 1.6) +
         stroke(poly({{x - 4, 12}, {x - 4, FLOOR}}, false), "#e86a4a", 2, .5);
}

string dish(double x, double y, const string& food) {
  return "<ellipse cx=\"" + num(x) + "\" cy=\"" + num(y) +
         "\" rx=\"13\" ry=\"6\" fill=\"#e8dcc0\" stroke=\"" + ink::line +
         "\" stroke-width=\"1.4\"/>" +
         shape(discs({{x - 4, y - 3, 4.5}, {x + 4, y - 3, 4.5}, {x, y - 6, 4.5}}), food, 1.2);
}

string jar(double x, double y) {
  return shape(sized("M-.3 -1h.6l-.06 .3c.5 .2 .5 .9 .1 1h-.68c-.4 -.1 -.4 -.8 .1 -1Z", x, y, 18),
               "#7a3a22", 1.4) +
         shape(sized("M-.34 -1.12h.68v.2h-.68Z", x, y, 18), "#d8402a", 1.2);
}

// Low, with food on both sides of whoever sits behind it.
string table(double x, double y) {
  string o = glow(x, y + 40, 112, 18, "dark");
  o += shape(poly({{x - 92, y + 20}, {x - 84, y + 20}, {x - 84, y + 44}, {x - 92, y + 44}}) +
                 poly({{x + 84, y + 20}, {x + 92, y + 20}, {x + 92, y + 44}, {x + 84, y + 44}}),
             "#4c2414", 1.4);
  o += shape(poly({{x - 84, y - 14}, {x + 84, y - 14}, {x + 98, y + 14}, {x - 98, y + 14}}),
             "#9a5a2c", 1.8);
  o += shape(poly({{x - 98, y + 14}, {x + 98, y + 14}, {x + 98, y + 24}, {x - 98, y + 24}}),
             "#6b3a1c", 1.8);
  return o + jar(x - 76, y - 2) + dish(x - 58, y + 5, "#e0a030") + dish(x + 60, y + 4, "#c8452c") +
         dish(x + 78, y - 6, "#6f9a3a");
}

}  // namespace

string feast() {
  string o = "<defs>" + grad("night", {{0, "#14224a"}, {1, "#41527c"}}) +
             grad("boards", {{0, "#5a3018"}, {1, "#8a5228"}}) + "</defs>";
  o += shape(poly({{0, 0}, {WIDTH, 0}, {WIDTH, FLOOR}, {0, FLOOR}}), "#3c1a12");
  o += shape(poly({{0, FLOOR}, {WIDTH, FLOOR}, {WIDTH, HEIGHT}, {0, HEIGHT}}), "url(#boards)", 2);
  string joints;
  for (double x = -900; x < WIDTH + 900; x += 90)
    joints += poly({{WIDTH / 2 + (x - WIDTH / 2) * .55, FLOOR}, {x, HEIGHT}}, false);
  o += stroke(joints, "#3c2010", 1.6, .5);
  o += shape(poly({{372, FLOOR}, {512, FLOOR}, {604, HEIGHT}, {280, HEIGHT}}), "#a8321f", 1.6);
  o += stroke(
      poly({{384, FLOOR}, {298, HEIGHT}}, false) + poly({{500, FLOOR}, {586, HEIGHT}}, false),
      "#f0c45c", 4, .9);
  for (const double x : {24., 244., 460., 676.}) o += window(x, 184);
  o += glow(590, 52, 16, 16, "white", .8);  // the moon
  for (const double x : {12., 226., 442., 658., 872.}) o += post(x);
  string silk = "M0 0H884V20";
  for (double x = WIDTH; x > 0; x -= 110.5) silk += "q-55 34 -110.5 0";
  o += shape(silk + "Z", "#b8321f", 2) + stroke(poly({{0, 4}, {WIDTH, 4}}, false), "#f0c45c", 5);
  for (const double x : {119., 334., 550., 765.}) o += lantern(x, 52, 17);
  o += glow(WIDTH / 2, 230, 420, 130, "warm", .3);
  constexpr Pt SEATS[] = {{98, 156}, {442, 156}, {786, 156}, {266, 286}, {618, 286}};
  for (const Pt& seat : SEATS) o += table(seat.x, seat.y);
  return o;
}

}  // namespace places
