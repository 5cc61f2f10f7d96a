#include "platform/data/Numbers.h"

#include <charconv>
#include <limits>

#include "platform/data/Text.h"

std::string textOf(std::int64_t number) { return std::to_string(number); }

std::string textOf(double number) {
  if (std::isnan(number)) return "NaN";
  if (std::isinf(number)) return number > 0 ? "Infinity" : "-Infinity";
  if (number == 0) return "0";
  const double size = std::abs(number);
  const auto format =
      size < 1e21 && size >= 1e-6 ? std::chars_format::fixed : std::chars_format::scientific;
  char text[400];
  std::string result(text, std::to_chars(text, text + sizeof text, number, format).ptr);
  // The exponent has no leading zero.
  if (const std::size_t mark = result.find('e'); mark != result.npos && result[mark + 2] == '0') {
    result.erase(mark + 2, 1);
  }
  return result;
}

double realOf(std::string_view text) {
  text = trimmed(text);
  if (text.empty()) return 0;
  const double none = std::numeric_limits<double>::quiet_NaN();
  if (text.starts_with("0x") || text.starts_with("0X")) {
    std::uint64_t value = 0;
    const auto [end, error] =
        std::from_chars(text.data() + 2, text.data() + text.size(), value, 16);
    return error == std::errc() && end == text.data() + text.size() ? static_cast<double>(value)
                                                                    : none;
  }
  const double sign = text[0] == '-' ? -1 : 1;
  if (text[0] == '-' || text[0] == '+') text.remove_prefix(1);
  if (text == "Infinity") return sign * std::numeric_limits<double>::infinity();
  if (text.empty() || !(text[0] == '.' || (text[0] >= '0' && text[0] <= '9'))) return none;
  double value = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
  return error == std::errc() && end == text.data() + text.size() ? sign * value : none;
}

int integerOf(double number) {
  if (!(std::abs(number) < 9e18)) return 0;
  return static_cast<int>(static_cast<std::int64_t>(number));
}

int integerOf(std::string_view text) { return integerOf(realOf(text)); }
