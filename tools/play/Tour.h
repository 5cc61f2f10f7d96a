// Opens screens and windows one after the other, leaves a picture of each, and notes what went
// wrong meanwhile: an exception, a missing picture or text, a request that the server can't answer,
// a window that Escape doesn't close.
// What opens only with something that a player has chosen is seen in the scripts.
#pragma once

#include <set>
#include <vector>

#include "Player.h"

class Tour {
 public:
  Tour(const Player& player, int firstID, int lastID);

  bool hasTroubles() const { return !troubles_.empty(); }

  // It tells whether the server had to say something first.
  static bool openWindow(const Player& player, int windowID);
  static void closeWindow(int windowID);

 private:
  void visitScreen(int screenID);
  void visitWindow(int windowID);
  void escape(int windowID);
  void visit(int id, const std::function<bool()>& isOpen);
  void askForUnanswered();
  void report(int id);

  const Player& player_;
  Scope listening_;
  std::vector<std::string> troubles_;
  std::set<std::string> wordless_;  // pictures of buttons, each is told of once
  std::size_t reported_ = 0;
  bool lacksChoice_ = false;
};
