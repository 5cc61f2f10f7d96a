// Reads XML from outside: comments and empty texts are dropped, other texts trimmed. Nothing in it
// can load anything, and what is nested without end counts as broken.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

struct Xml {
  std::string name;  // empty for a text
  std::string text;  // of a text, or all texts of an element
  std::vector<std::pair<std::string, std::string>> attributes;
  std::vector<Xml> children;

  static std::optional<Xml> read(std::string_view markup);
  std::string markup() const;  // without a declaration

  bool isText() const { return name.empty(); }
  const Xml* child(std::string_view wanted) const;  // the first of that name
  std::vector<const Xml*> all(std::string_view wanted) const;
  const std::string* find(std::string_view attribute) const;
  std::string attribute(std::string_view wanted, const std::string& otherwise = {}) const;
  std::string childText(std::string_view wanted) const;
};
