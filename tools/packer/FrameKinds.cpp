/*
 * Gives the table that leads from a kind's word to the function that draws it, for frames, buttons
 * and controls. Each function reads its parameters from the Entry by position, from index 2 on,
 * since the name and the kind come first, and brings its own fallback for words that a line leaves
 * out. The skin returns a Picture, which drawing() turns into a Drawing with its SVG. Kinds made
 * with one() keep the entry's name, while those for several states add a suffix such as "_up" to
 * it.
 */
#include "Kinds.h"

using skin::Picture;

Kinds frameKinds() {
  return {
      // Frames
      {"window", one([](auto& e) {
         // Words can only be left out from the end: "box window 800" is 800 wide and takes 600 and
         // 78 for the rest.
         return skin::window(e.number(2, 960), e.number(3, 600), e.number(4, 78));
       })},
      {"panel", one([](auto& e) {
         // Without a word, chosen() takes the first name in alphabetical order, here "dialog". A
         // new name that sorts before it would change the panels whose line names none.
         return skin::panel(chosen<skin::Panel>(e, 2,
                                                {{"dialog", skin::Panel::Dialog},
                                                 {"tip", skin::Panel::Tip},
                                                 {"paper", skin::Panel::Paper},
                                                 {"inset", skin::Panel::Inset},
                                                 {"plain", skin::Panel::Plain},
                                                 {"glow", skin::Panel::Glow}}),
                            e.number(3, 128), e.number(4, 0));
       })},
      {"title",
       one([](auto& e) { return skin::title(e.text(2), e.number(3, 320), e.number(4, 64)); })},
      {"heading", one([](auto& e) { return skin::heading(e.number(2, 200), e.number(3, 54)); })},
      {"inktitle",
       one([](auto& e) { return skin::inkTitle(e.text(2), e.number(3, 320), e.number(4, 80)); })},
      {"divider", one([](auto& e) { return skin::divider(e.number(2, 300)); })},
      {"menubar", one([](auto& e) { return skin::menuBar(e.number(2, 960), e.number(3, 64)); })},
      {"tab",
       [](const Entry& e) {
         // Both pictures share caption and size and differ only in the flag, so one can take the
         // other's place.
         const auto tab = [&](bool selected) {
           return skin::tab(e.text(2), selected, e.number(3, 116), e.number(4, 56));
         };
         return Drawings{drawing(e.name() + "_up", tab(false)),
                         drawing(e.name() + "_selected", tab(true))};
       }},
      // Buttons
      {"button",
       [](const Entry& e) {
         // "button_yellow button yellow 152 49" gives four pictures of 152 by 49 without a
         // caption, from button_yellow_up to button_yellow_disabled. The colour falls back to
         // green.
         return states(e, [&](skin::State state) {
           return skin::button(colour(e, 2), state, e.number(3, 150), e.number(4, 50), e.text(5));
         });
       }},
      {"round",
       [](const Entry& e) {
         return states(e, [&](skin::State state) {
           // The room is added to the finished picture's height, below the button, so it leaves
           // the button's own size alone. Without the sixth word it is 0.
           return raised(skin::roundButton(colour(e, 2), state, e.number(3, 58), e.text(4)),
                         e.number(5, 0));
         });
       }},
      {"menu",
       [](const Entry& e) {
         // Only two states are drawn here; "switch" takes the same words and draws all four.
         const auto menu = [&](skin::State state) {
           return skin::menuButton(e.text(2), state, e.number(3, 68), e.text(4));
         };
         return Drawings{drawing(e.name() + "_up", menu(skin::State::Up)),
                         drawing(e.name() + "_down", menu(skin::State::Down))};
       }},
      {"captioned", one([](auto& e) {  // the same, not to be pressed
         // Has no suffix, so the picture is found under the entry's plain name.
         return skin::menuButton(e.text(2), skin::State::Up, e.number(3, 68), e.text(4));
       })},
      {"switch",
       [](const Entry& e) {
         return states(e, [&](skin::State state) {
           return skin::menuButton(e.text(2), state, e.number(3, 68), e.text(4));
         });
       }},
      {"close",
       [](const Entry& e) {
         // The size stands at index 2, as there is no colour or caption before it; the same holds
         // for "help".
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
         // Read once, before any state is drawn. Without a word the arrow points down, as "down"
         // sorts first among the names.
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
         // The fallback is "paper", though silk is listed first: the map sorts its names.
         const auto ground = chosen<skin::Ground>(
             e, 4, {{"silk", skin::Ground::Silk}, {"paper", skin::Ground::Paper}});
         // The first flag belongs to "_down" and the second to "_selected"; no picture has both,
         // and there is no disabled one.
         return Drawings{drawing(e.name() + "_up", skin::row(false, false, w, h, ground)),
                         drawing(e.name() + "_down", skin::row(true, false, w, h, ground)),
                         drawing(e.name() + "_selected", skin::row(false, true, w, h, ground))};
       }},
      {"rowhead", one([](auto& e) { return skin::rowHead(e.number(2, 300), e.number(3, 34)); })},
      // Controls
      {"check",
       one([](auto& e) { return skin::checkBox(e.number(2, 0) > 0, true, e.number(3, 32)); })},
      {"thumb", one([](auto& e) { return skin::scrollThumb(e.number(2, 12), e.number(3, 50)); })},
      {"barback", one([](auto& e) { return skin::barBack(e.number(2, 188), e.number(3, 30)); })},
      {"barfill",
       one([](auto& e) { return skin::barFill(paint(e, 2), e.number(3, 188), e.number(4, 30)); })},
  };
}
