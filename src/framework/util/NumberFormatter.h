// Amounts and durations, short enough for a label, in the units of the player's language.
#pragma once

#include <cstdint>
#include <string>

class NumberFormatter {
 public:
  static inline std::string locale = "zh_CN";

  static std::string formatRound(double number);
  static std::string formatRound(const std::string& number);

  enum class Seconds { Shown, Dropped };
  enum class Hours { IfAny, Always };
  static std::string formatTime(std::int64_t milliseconds, Seconds seconds = Seconds::Shown,
                                Hours hours = Hours::IfAny);
};
