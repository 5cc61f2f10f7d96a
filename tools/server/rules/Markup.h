#pragma once

#include <string>

// A player's name in a text that is markup.
inline std::string inMarkup(const std::string& name) {
  std::string text;
  for (const char letter : name) text += letter == '&' ? "&amp;" : std::string(1, letter);
  return "<font color='#ffb400'>" + text + "</font>";
}
