// How lords are called whom nobody plays. Whose name a player bears is called otherwise.
//
//   const Names names(realm);
//   names.lord(7);  // "[赵伯谦|Zhao Bo]", whoever asks
#pragma once

#include <set>

#include "../Realm.h"

class Names {
 public:
  static constexpr int KNOWN = 300;  // so many lords stand on boards

  explicit Names(const Realm& realm);

  bool isTaken(const std::string& name) const;  // by a player, or by who speaks for the server

  std::string lord(int number) const;
  bool isLord(const std::string& name) const;  // one of those on the boards
  static int faceOf(int number);               // of this lord

  std::string proposal(bool isWoman, int chance) const;  // that nobody has taken yet

 private:
  struct Name {
    std::string chinese, english;
  };
  Name nameAt(bool isWoman, std::size_t place) const;
  std::string freeFrom(bool isWoman, std::size_t place, std::size_t first) const;

  const Json& parts_;
  std::set<std::string> taken_;
};
