#include "platform/data/Utf8.h"

#include <algorithm>
#include <utility>

namespace {

constexpr char32_t REPLACEMENT = 0xfffd;

constexpr std::u32string_view LINE_ENDS = U"\n\v\f\r\u0085\u2028\u2029";

// What joins letters or turns the way of writing leaves a trace, and stays.
constexpr std::pair<char32_t, char32_t> UNSEEN[] = {
    {0x01, 0x08},     {0x0e, 0x1f},     {0x7f, 0x9f},     {0xad, 0xad},     {0x180e, 0x180e},
    {0x200b, 0x200b}, {0x2060, 0x2064}, {0xfeff, 0xfeff}, {0xfff9, 0xfffb}, {0xe0000, 0xe007f}};

bool continues(char byte) { return (byte & 0xc0) == 0x80; }

bool endsLine(char32_t character) { return LINE_ENDS.find(character) != LINE_ENDS.npos; }

bool isUnseen(char32_t character) {
  return std::ranges::any_of(UNSEEN, [character](const auto& range) {
    return character >= range.first && character <= range.second;
  });
}

}  // namespace

char32_t nextCharacter(std::string_view text, std::size_t& at) {
  const auto first = static_cast<unsigned char>(text[at++]);
  if (first < 0x80) return first;
  const int more = first >= 0xf0 && first < 0xf5 ? 3 : first >= 0xe0 ? 2 : first >= 0xc2 ? 1 : 0;
  if (more == 0 || first >= 0xf5 || at + more > text.size()) return REPLACEMENT;
  char32_t character = first & (0x3f >> more);
  for (int i = 0; i < more; ++i) {
    if (!continues(text[at + i])) return REPLACEMENT;
    character = character << 6 | (text[at + i] & 0x3f);
  }
  constexpr char32_t SMALLEST[] = {0, 0x80, 0x800, 0x10000};
  const bool surrogate = character >= 0xd800 && character < 0xe000;
  if (character < SMALLEST[more] || surrogate || character > 0x10ffff) return REPLACEMENT;
  at += more;
  return character;
}

std::string utf8(char32_t character) {
  const auto byte = [](char32_t value) { return static_cast<char>(value); };
  const auto tail = [&](int shift) { return byte(0x80 | (character >> shift & 0x3f)); };
  if (character < 0x80) return {byte(character)};
  if (character < 0x800) return {byte(0xc0 | character >> 6), tail(0)};
  if (character < 0x10000) return {byte(0xe0 | character >> 12), tail(6), tail(0)};
  return {byte(0xf0 | character >> 18), tail(12), tail(6), tail(0)};
}

std::string validUtf8(std::string_view text) {
  std::string valid;
  std::size_t copied = 0;
  for (std::size_t at = 0; at < text.size();) {
    const std::size_t begin = at;
    const char32_t character = nextCharacter(text, at);
    if (character != 0 && character != REPLACEMENT) continue;
    valid += text.substr(copied, begin - copied);
    valid += utf8(REPLACEMENT);
    copied = at;
  }
  return copied == 0 ? std::string(text) : valid.append(text.substr(copied));
}

std::string plainText(std::string_view text) {
  std::string result;
  result.reserve(text.size());
  for (std::size_t at = 0; at < text.size();) {
    const std::size_t begin = at;
    const char32_t character = nextCharacter(text, at);
    if (character == '\r' && at < text.size() && text[at] == '\n') continue;
    if (endsLine(character)) {
      result += '\n';
    } else if (character == 0 || character == REPLACEMENT) {
      result += utf8(REPLACEMENT);
    } else if (!isUnseen(character)) {
      result += text.substr(begin, at - begin);
    }
  }
  return result;
}

std::size_t previousCharacter(std::string_view text, std::size_t at) {
  if (at > 0) --at;
  while (at > 0 && continues(text[at])) --at;
  return at;
}

std::size_t utf16Length(std::string_view text) {
  std::size_t units = 0;
  for (std::size_t at = 0; at < text.size();) units += nextCharacter(text, at) > 0xffff ? 2 : 1;
  return units;
}

std::string_view cutToUtf16(std::string_view text, std::size_t units) {
  std::size_t at = 0;
  while (at < text.size()) {
    std::size_t next = at;
    const std::size_t size = nextCharacter(text, next) > 0xffff ? 2 : 1;
    if (size > units) break;
    units -= size;
    at = next;
  }
  return text.substr(0, at);
}

std::string inOneLine(std::string_view text) {
  std::string line;
  for (std::size_t at = 0, next = 0; at < text.size(); at = next) {
    line += endsLine(nextCharacter(text, next)) ? " " : text.substr(at, next - at);
  }
  return line;
}
