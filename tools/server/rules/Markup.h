#pragma once

#include <nlohmann/json.hpp>
#include <string>

// An amount as the game writes it: "12000" or "12k".
inline std::string amountText(int amount) {
  const std::string whole = std::to_string(amount);
  if (amount < 1000) return whole;
  const std::string thousands = amount % 1000 == 0 ? std::to_string(amount / 1000)
                                                   : nlohmann::json(amount / 10 / 100.).dump();
  return "[" + whole + "|" + thousands + "k]";
}

// A player's name in a text that is markup.
inline std::string inMarkup(const std::string& name) {
  std::string text;
  for (const char letter : name) text += letter == '&' ? "&amp;" : std::string(1, letter);
  return "<font color='#ffb400'>" + text + "</font>";
}
