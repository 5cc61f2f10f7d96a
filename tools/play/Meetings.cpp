/*
 * Keeps the table as trimmed cells and plays each doing with each of the news: begin, let the news
 * come, wait, check what stays, end, check what follows. The first line that fails ends the play.
 */
#include "Meetings.h"

#include <cstdio>
#include <stdexcept>

#include "platform/data/Text.h"

namespace {

std::string trimmed(const std::string& text) {
  const auto from = text.find_first_not_of(' ');
  return from == std::string::npos ? "" : text.substr(from, text.find_last_not_of(' ') + 1 - from);
}

std::vector<std::string> row(const std::string& cells, std::size_t count) {
  std::vector<std::string> row;
  // "a | b" gives cells at 0 and 4, then from is 8 and the loop ends. The <= lets a row that ends
  // in a separator have an empty last cell.
  for (std::size_t from = 0; from <= cells.size();) {
    const std::size_t to = std::min(cells.find(" | ", from), cells.size());
    row.push_back(trimmed(cells.substr(from, to - from)));
    from = to + 3;
  }
  // Player::run catches this type, so a row with too few or too many cells is a failed line.
  if (row.size() != count) throw std::out_of_range("a cell lacks");
  return row;
}

bool runAll(const Meetings::Run& run, const std::string& cell, const std::string& command = "") {
  for (const std::string& line : split(cell, ';')) {
    if (run(command + trimmed(line))) continue;
    std::fprintf(stderr, "can't do: %s%s\n", command.c_str(), trimmed(line).c_str());
    return false;
  }
  return true;
}

}  // namespace

void Meetings::addDoing(const std::string& cells) { doings_.push_back(row(cells, 4)); }
void Meetings::addNews(const std::string& cells) { news_.push_back(row(cells, 3)); }

bool Meetings::play(const Run& run) const {
  for (const Row& doing : doings_) {
    for (const Row& news : news_) {
      const bool isLeftAlone = runAll(run, doing[1]) && runAll(run, news[1]) && run("wait 3s") &&
                               runAll(run, doing[2], "still ");
      if (isLeftAlone && runAll(run, doing[3]) && runAll(run, news[2])) continue;
      std::fprintf(stderr, "%s meets %s\n", news[0].c_str(), doing[0].c_str());
      return false;
    }
  }
  return true;
}
