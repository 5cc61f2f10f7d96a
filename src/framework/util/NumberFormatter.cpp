/*
 * Shortens amounts and writes durations for labels. An amount goes by the scale that the language
 * of `locale` names: k, m and b, or units of ten thousand and a hundred million, else in full.
 * Durations use neither `locale` nor those scales.
 */
#include "framework/util/NumberFormatter.h"

#include <cstdio>

#include "platform/data/Numbers.h"
#include "platform/text/Language.h"

namespace {

std::string inThousands(double number) {
  constexpr std::pair<double, char> STEPS[] = {{1e9, 'b'}, {1e6, 'm'}, {1e3, 'k'}};
  for (const auto& [threshold, suffix] : STEPS) {
    if (!(number >= threshold)) continue;  // also when it is none
    char text[64];
    // Cut and not rounded, so 999999 reads 999.99k instead of 1000k, and 1234567 reads 1.23m.
    const double cut = std::floor(number / threshold / 0.01) * 0.01;
    std::snprintf(text, sizeof text, "%.2f", cut);
    std::string shown = text;
    if (shown.ends_with("00")) {
      shown.resize(shown.size() - 3);
    } else if (shown.ends_with('0')) {
      shown.pop_back();
    }
    return shown + suffix;
  }
  return textOf(number);
}

}  // namespace

std::string NumberFormatter::formatRound(double number) {
  const Language& language = Language::of(locale);
  if (language.amounts == Amounts::Thousands) return inThousands(number);
  if (language.amounts == Amounts::TenThousands) {
    if (number >= 1e8) return textOf(std::floor(number / 1e8)) + language.hundredMillion;
    // From 100000 on: 123456 gives 12 and the unit, while 99999 still stands in full.
    if (number >= 1e5) return textOf(std::floor(number / 1e4)) + language.tenThousand;
  }
  return textOf(number);
}

std::string NumberFormatter::formatRound(const std::string& number) {
  return formatRound(realOf(number));
}

std::string NumberFormatter::formatTime(std::int64_t milliseconds, Seconds seconds, Hours hours) {
  // Negative time counts as zero. 3725000 ms are 3725 s, so 01:02:05.
  const std::int64_t all = std::max<std::int64_t>(0, milliseconds) / 1000;
  const auto twoDigits = [](std::int64_t value) {
    return (value < 10 ? "0" : "") + std::to_string(value);
  };
  const bool hasHours = all >= 3600 || hours == Hours::Always;
  std::string text = hasHours ? twoDigits(all / 3600) + ":" : "";
  text += twoDigits(all % 3600 / 60);
  return seconds == Seconds::Shown ? text + ":" + twoDigits(all % 60) : text;
}
