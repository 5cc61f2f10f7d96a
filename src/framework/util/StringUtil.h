// Texts for labels: placeholders, widths, small pieces of markup.
#pragma once

#include <string>
#include <utility>
#include <vector>

#include "platform/data/Numbers.h"

class StringUtil {
 public:
  // Fills "{0}", "{1}" and so on. What has no value stays.
  template <typename... Values>
  static std::string substitute(const std::string& text, const Values&... values) {
    return fill(text, {textOf(values)...});
  }
  static std::string fill(const std::string& text, const std::vector<std::string>& values);

  // Fills names such as "{lang}", whatever their case.
  using Names = std::vector<std::pair<std::string, std::string>>;
  static std::string fillNames(std::string text, const Names& values);

  // Width on the screen: 2 for each character above 255, else 1.
  static int getStringLen(const std::string& text);
  static std::string getCutString(const std::string& text, int width,
                                  const std::string& suffix = "...");
  static int getANSILength(const std::string& text);  // bytes in GB2312

  // Tabs and ends of lines become spaces, and of those only single ones between words stay.
  enum Blanks { Tabs = 1, Returns = 2, NewLines = 4, Spaces = 8, AllBlanks = 15 };
  static std::string stripWhitespace(std::string text, int blanks = AllBlanks);

  static std::string createHtmlText(const std::string& text, const std::string& color = "#ff6600",
                                    int size = 12, const std::string& font = "Arial");
  static std::string createTextLink(const std::string& text, const std::string& linkName);
};
