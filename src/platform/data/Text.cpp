#include "platform/data/Text.h"

#define PCRE2_CODE_UNIT_WIDTH 8
#include <gcrypt.h>
#include <pcre2.h>
#include <unistd.h>

#include <algorithm>
#include <memory>
#include <random>
#include <stdexcept>

#include "platform/core/Report.h"

namespace {

constexpr std::string_view BLANKS = " \t\r\n\f\v";
constexpr std::string_view UNRESERVED = "-_.!~*'()";
constexpr std::string_view SEPARATORS = ";,/?:@&=+$#";
constexpr char DIGITS[] = "0123456789ABCDEF";
constexpr std::string_view BASE64 =
    "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

bool isWordLetter(char letter) {
  const char lower = static_cast<char>(letter | 0x20);
  return (lower >= 'a' && lower <= 'z') || (letter >= '0' && letter <= '9');
}

std::string escaped(std::string_view text, std::string_view kept) {
  std::string result;
  for (const char letter : text) {
    if (isWordLetter(letter) || kept.find(letter) != kept.npos) {
      result += letter;
    } else {
      const auto byte = static_cast<unsigned char>(letter);
      result += {'%', DIGITS[byte >> 4], DIGITS[byte & 15]};
    }
  }
  return result;
}

std::mt19937_64& luck() {
  static std::mt19937_64 engine{std::random_device()()};
  return engine;
}

int digit(char letter) {
  if (letter >= '0' && letter <= '9') return letter - '0';
  const char lower = static_cast<char>(letter | 0x20);
  return lower >= 'a' && lower <= 'f' ? lower - 'a' + 10 : -1;
}

std::string unescaped(std::string_view text, std::string_view left) {
  std::string result;
  for (std::size_t i = 0; i < text.size(); ++i) {
    const int high = text[i] == '%' && i + 2 < text.size() ? digit(text[i + 1]) : -1;
    const int low = high >= 0 ? digit(text[i + 2]) : -1;
    const char letter = low >= 0 ? static_cast<char>(high * 16 + low) : text[i];
    if (low < 0 || left.find(letter) != left.npos) {
      result += text[i];
      continue;
    }
    result += letter;
    i += 2;
  }
  return result;
}

}  // namespace

std::string_view trimmed(std::string_view text) {
  const std::size_t begin = text.find_first_not_of(BLANKS);
  if (begin == text.npos) return {};
  return text.substr(begin, text.find_last_not_of(BLANKS) - begin + 1);
}

std::string lowerCase(std::string_view text) {
  std::string lower(text);
  for (char& letter : lower) {
    if (letter >= 'A' && letter <= 'Z') letter = static_cast<char>(letter | 0x20);
  }
  return lower;
}

std::vector<std::string> split(std::string_view text, char separator) {
  std::vector<std::string> parts;
  for (std::size_t begin = 0; begin <= text.size();) {
    const std::size_t end = std::min(text.find(separator, begin), text.size());
    parts.emplace_back(text.substr(begin, end - begin));
    begin = end + 1;
  }
  return parts;
}

std::string replaced(std::string text, std::string_view what, std::string_view with) {
  for (std::size_t at = 0; !what.empty() && (at = text.find(what, at)) != text.npos;
       at += with.size()) {
    text.replace(at, what.size(), with);
  }
  return text;
}

bool isPlainName(std::string_view text) {
  const auto isPlain = [](char letter) {
    return isWordLetter(letter) || letter == '_' || letter == '-';
  };
  return !text.empty() && std::ranges::all_of(text, isPlain);
}

bool matches(const std::string& pattern, const std::string& text) {
  constexpr std::size_t LONGEST = 1000;
  if (text.size() > LONGEST) return false;
  int error = 0;
  PCRE2_SIZE place = 0;
  const std::unique_ptr<pcre2_code, decltype(&pcre2_code_free)> code(
      pcre2_compile(reinterpret_cast<PCRE2_SPTR>(pattern.data()), pattern.size(),
                    PCRE2_UTF | PCRE2_ALT_BSUX | PCRE2_DOLLAR_ENDONLY, &error, &place, nullptr),
      pcre2_code_free);
  if (!code) {
    report(Severity::Error, "Text", "a broken pattern: " + pattern);
    return false;
  }
  const std::unique_ptr<pcre2_match_context, decltype(&pcre2_match_context_free)> limits(
      pcre2_match_context_create(nullptr), pcre2_match_context_free);
  pcre2_set_match_limit(limits.get(), 100000);
  pcre2_set_heap_limit(limits.get(), 16384);  // KB; else 20 GB
  const std::unique_ptr<pcre2_match_data, decltype(&pcre2_match_data_free)> found(
      pcre2_match_data_create_from_pattern(code.get(), nullptr), pcre2_match_data_free);
  return pcre2_match(code.get(), reinterpret_cast<PCRE2_SPTR>(text.data()), text.size(), 0, 0,
                     found.get(), limits.get()) >= 0;
}

std::string escapedAddress(std::string_view address) {
  return escaped(address, std::string(SEPARATORS) + std::string(UNRESERVED));
}
std::string escapedValue(std::string_view value) { return escaped(value, UNRESERVED); }
std::string unescaped(std::string_view value) { return unescaped(value, {}); }
std::string unescapedAddress(std::string_view address) { return unescaped(address, SEPARATORS); }

std::string md5(std::string_view bytes) {
  gcry_check_version(nullptr);  // makes it ready
  std::array<unsigned char, 16> digest;
  gcry_md_hash_buffer(GCRY_MD_MD5, digest.data(), bytes.data(), bytes.size());
  std::string text;
  for (const unsigned byte : digest) text += {DIGITS[byte >> 4], DIGITS[byte & 15]};
  return lowerCase(text);
}

std::string base64(std::string_view bytes) {
  std::string text;
  for (std::size_t i = 0; i < bytes.size(); i += 3) {
    std::uint32_t group = 0;
    for (std::size_t byte = i; byte < i + 3; ++byte)
      group = group << 8 | (byte < bytes.size() ? static_cast<std::uint8_t>(bytes[byte]) : 0);
    for (const int shift : {18, 12, 6, 0}) text += BASE64[group >> shift & 63];
  }
  const std::size_t filling = (3 - bytes.size() % 3) % 3;
  return text.replace(text.size() - filling, filling, filling, '=');
}

std::string fromBase64(std::string_view text) {
  if (text.size() % 4 != 0) return {};
  const std::size_t filling = text.ends_with("==") ? 2 : text.ends_with('=') ? 1 : 0;
  std::string bytes;
  std::size_t group = 0;
  for (std::size_t i = 0; i < text.size(); ++i) {
    const std::size_t value = i < text.size() - filling ? BASE64.find(text[i]) : 0;
    if (value == BASE64.npos) return {};
    group = group << 6 | value;
    if (i % 4 != 3) continue;
    for (const int shift : {16, 8, 0}) bytes += static_cast<char>(group >> shift);
  }
  return bytes.substr(0, bytes.size() - filling);
}

int secureNumber(int below) {
  const unsigned range = static_cast<unsigned>(below), fair = ~0u - ~0u % range;
  unsigned drawn = 0;
  do {
    if (getentropy(&drawn, sizeof drawn) != 0)
      throw std::runtime_error("no random numbers");
  } while (drawn >= fair);
  return static_cast<int>(drawn % range);
}

double randomPart() { return std::uniform_real_distribution<>(0, 1)(luck()); }

void seedRandom(std::uint64_t seed) { luck().seed(seed); }
