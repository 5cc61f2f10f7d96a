// A table of what comes by itself and of what the player is doing meanwhile: each meets each, and
// takes nothing away from him. Its cells are lines of a script.
//
//   doing a battle  | server battle 8 now; until screen 5 | screen 5    | server win; …
//   news  midnight  | server pass 43200                   | until ui btn_gift
//   meet
#pragma once

#include <functional>
#include <string>
#include <vector>

class Meetings {
 public:
  using Run = std::function<bool(const std::string& line)>;

  void addDoing(const std::string& cells);  // name | how it begins | what stays | how it ends
  void addNews(const std::string& cells);   // name | how it comes | what follows once he is free
  bool play(const Run& run) const;

 private:
  using Row = std::vector<std::string>;
  std::vector<Row> doings_, news_;
};
