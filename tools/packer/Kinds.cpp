/*
 * Turns one line of an album into drawings. The Entry constructor splits the line into words and
 * settles the language of its captions, and draw() looks up the second word among the kinds of all
 * tables and runs what it finds. The kinds then read the other words through number(), text(),
 * paint() and colour(), each by its position.
 */
#include "Kinds.h"

Drawing drawing(const std::string& name, const skin::Picture& picture) {
  return {name, picture.width, picture.height, skin::svg(picture), picture.slice};
}

skin::Paint paint(const Entry& e, std::size_t index) {
  // The names are sorted, so a line that leaves its paint out, or writes a dash for it, gets blue.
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

std::vector<Drawing> draw(const Entry& entry) {
  // Built at the first call and then kept. merge() does not replace what is there: if two tables
  // know the same word, the one listed earlier wins.
  static const Kinds KINDS = [] {
    Kinds all;
    for (auto some : {frameKinds, signKinds, screenKinds, movieKinds, peopleKinds, placeKinds,
                      festiveKinds})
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
    // A quote that is not closed, like a last word, runs to the line's end.
    end = std::min(end, line.size());
    std::string word = line.substr(start, end - start);
    // Only quoted words are split by language: "邮件|Mail" gives 邮件 or Mail, while a bar outside
    // quotes stays in the word.
    if (const auto bar = word.find('|'); quoted && bar != std::string::npos) {
      word = chinese ? word.substr(0, bar) : word.substr(bar + 1);
    }
    words_.push_back(word);
    // Steps over the closing quote too, which would otherwise open a new word.
    at = std::min(end + quoted, line.size());
  }
  if (words_.size() < 2) throw std::runtime_error("a line without a kind");
}

double Entry::number(std::size_t index, double otherwise) const {
  // A dash is no gap here, as it is in text(): std::stod throws on it.
  return index < words_.size() ? std::stod(words_[index]) : otherwise;
}

std::string Entry::text(std::size_t index, const std::string& otherwise) const {
  // A dash holds the place of a word left out, so that a later one can still be given.
  return index < words_.size() && words_[index] != "-" ? words_[index] : otherwise;
}
