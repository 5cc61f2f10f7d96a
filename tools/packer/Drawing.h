// A picture of the edition before it has pixels.
#pragma once

#include <functional>
#include <string>
#include <vector>

struct Drawing {
  std::string name;
  double width = 0, height = 0;  // layout units
  std::string svg;               // a whole document
  double slice = 0;              // the corners that keep their size when it stretches
  double grain = 0;              // of paper
};

// One line of an album: the names of its pictures, how they are drawn, and with what.
//
//   button_yellow   button yellow 152 49
//   btn_email       menu mail 78 "邮件|Mail"
class Entry {
 public:
  explicit Entry(const std::string& line, bool chinese);

  const std::string& name() const { return words_.at(0); }
  const std::string& kind() const { return words_.at(1); }
  double number(std::size_t index, double otherwise) const;
  std::string text(std::size_t index, const std::string& otherwise = {}) const;

 private:
  std::vector<std::string> words_;
};

std::vector<Drawing> draw(const Entry& entry);  // throws where the kind is unknown
