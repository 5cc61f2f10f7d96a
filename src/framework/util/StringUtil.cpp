/*
 * Builds label texts in three ways: by filling placeholders, by measuring and cutting UTF-8 text
 * by character, and by wrapping text in small tags. Measuring and cutting share widthOf, so a text
 * cut to a width agrees with what getStringLen says of it. The methods keep no state and hand back
 * new strings.
 */
#include "framework/util/StringUtil.h"

#include "platform/data/Text.h"
#include "platform/data/Utf8.h"

namespace {

// Two for each wide unit of UTF-16, so an emoji is four.
int widthOf(char32_t character) { return character > 0xffff ? 4 : character > 255 ? 2 : 1; }

}  // namespace

// In one pass: a value may look like a placeholder itself.
std::string StringUtil::fill(const std::string& text, const std::vector<std::string>& values) {
  // `done` marks how much of the text is already copied. With the one value x, "a{0}b{2}" becomes
  // "axb{2}": the unfilled placeholder is copied along with the rest at the end.
  std::string filled;
  std::size_t done = 0;
  for (std::size_t at = 0; (at = text.find('{', at)) != text.npos; ++at) {
    const std::size_t end = std::min(text.find_first_not_of("0123456789", at + 1), text.size());
    const std::string index = text.substr(at + 1, end - at - 1);
    // Up to three digits and no leading zero, so "{01}" stays as it is.
    const bool isNumber = !index.empty() && index.size() < 4 && (index == "0" || index[0] != '0');
    if (!isNumber || end == text.size() || text[end] != '}') continue;
    const auto value = static_cast<std::size_t>(integerOf(index));
    if (value >= values.size()) continue;
    filled.append(text, done, at - done).append(values[value]);
    done = end + 1;
  }
  return filled.append(text, done);
}

// The search goes on behind the inserted value, so a value that holds its own placeholder can't
// loop forever. A later name in the list is still found inside earlier values.
std::string StringUtil::fillNames(std::string text, const Names& values) {
  for (const auto& [name, value] : values) {
    const std::string wanted = "{" + lowerCase(name) + "}";
    for (std::size_t at = 0; (at = lowerCase(text).find(wanted, at)) != text.npos;
         at += value.size()) {
      text.replace(at, wanted.size(), value);
    }
  }
  return text;
}

int StringUtil::getStringLen(const std::string& text) {
  int width = 0;
  for (std::size_t at = 0; at < text.size();) width += widthOf(nextCharacter(text, at));
  return width;
}

// Stops before the character that would pass `width`. The suffix comes on top of that width:
// widths 1, 1, 2, 2 cut to 5 keep the first three characters, then the suffix. A text that fits
// gets none.
std::string StringUtil::getCutString(const std::string& text, int width,
                                     const std::string& suffix) {
  std::size_t kept = 0;
  for (int used = 0; used < width && kept < text.size();) {
    std::size_t next = kept;
    used += widthOf(nextCharacter(text, next));
    if (used <= width) kept = next;
  }
  return kept == text.size() ? text : text.substr(0, kept) + suffix;
}

int StringUtil::getANSILength(const std::string& text) {
  int bytes = 0;
  for (std::size_t at = 0; at < text.size();) bytes += nextCharacter(text, at) > 127 ? 2 : 1;
  return bytes;
}

std::string StringUtil::stripWhitespace(std::string text, int blanks) {
  constexpr std::pair<char, Blanks> KINDS[] = {{'\t', Tabs}, {'\r', Returns}, {'\n', NewLines}};
  for (const auto& [blank, kind] : KINDS) {
    if (blanks & kind) std::ranges::replace(text, blank, ' ');
  }
  // Without Spaces the text keeps its length, as blanks were just swapped one for one.
  if (!(blanks & Spaces)) return text;
  std::string result;
  for (const char letter : text) {
    const bool isExtra = letter == ' ' && (result.empty() || result.back() == ' ');
    if (!isExtra) result += letter;
  }
  // Runs are already single here, so at most one space is left at the end.
  if (result.ends_with(' ')) result.pop_back();
  return result;
}

std::string StringUtil::createHtmlText(const std::string& text, const std::string& color, int size,
                                       const std::string& font) {
  // A colour such as "0xff6600" loses its first two characters and gets "#". The min keeps substr
  // from throwing on a shorter one.
  const std::string hex =
      color.starts_with('#') ? color : "#" + color.substr(std::min<std::size_t>(2, color.size()));
  return "<font color='" + hex + "' size='" + std::to_string(size) + "' font='" + font + "' >" +
         text + "</font>";
}

std::string StringUtil::createTextLink(const std::string& text, const std::string& linkName) {
  return "<a href='event:" + linkName + "'><u>" + text + "</u></a>";
}
