// Bodies of server messages with fields at their extremes: mostly a few of them at a time, or the
// first check would hide all others. The rest is what the server has said under the same names.
#pragma once

#include <map>
#include <nlohmann/json.hpp>
#include <random>
#include <string>
#include <vector>

#include "game/net/protocol/Wire.h"
#include "protocol/Book.h"

class Extremes {
 public:
  explicit Extremes(const Book& book) : book_(book) {}

  void learn(const std::vector<BookField>& fields, const nlohmann::json& said);
  std::string body(const BookMessage& message, unsigned seed);  // the same one each time

 private:
  void write(const std::vector<BookField>& fields);
  void write(const BookField& field);
  std::int64_t number(const BookField& field, int bits);
  std::string text(const BookField& field);
  const nlohmann::json* known(const BookField& field);

  int count(const std::vector<BookField>& fields) const;  // with those of their records
  bool isWild() { return draw(fields_) < wild_; }
  int draw(int below) { return static_cast<int>(chance_() % static_cast<unsigned>(below)); }
  template <typename Value>
  Value oneOf(std::initializer_list<Value> values) {
    return values.begin()[draw(static_cast<int>(values.size()))];
  }

  const Book& book_;
  std::map<std::string, std::vector<nlohmann::json>> said_;  // by the field's type and name
  std::mt19937 chance_;
  int wild_ = 1, fields_ = 1;  // so many of them
  Writer out_;
};
