#include "platform/text/Markup.h"

#include <algorithm>
#include <charconv>
#include <iterator>

#include "platform/data/Utf8.h"

namespace {

struct Sign {
  std::string_view code;
  char letter;
};
constexpr Sign SIGNS[] = {
    {"&lt;", '<'}, {"&gt;", '>'}, {"&amp;", '&'}, {"&quot;", '"'}, {"&apos;", '\''}};

int number(std::string_view text, int base) {
  int result = 0;
  std::from_chars(text.data(), text.data() + text.size(), result, base);
  return result;
}

bool isLetter(char letter) { return (letter | 0x20) >= 'a' && (letter | 0x20) <= 'z'; }

struct Tag {
  std::string_view name, inside;
  std::size_t begin, spans;  // how many spans there were before it
};

// The value of `name="..."` or `name='...'`.
std::string_view value(const Tag& tag, std::string_view name) {
  for (std::size_t at = 0; (at = tag.inside.find(name, at)) != tag.inside.npos; ++at) {
    std::string_view rest = tag.inside.substr(at + name.size());
    rest.remove_prefix(std::min(rest.find_first_not_of(' '), rest.size()));
    const bool whole = at > 0 && tag.inside[at - 1] == ' ' && rest.starts_with('=');
    if (!whole) continue;
    rest.remove_prefix(std::min(rest.find_first_of("'\""), rest.size()));
    if (!rest.empty()) return rest.substr(1, rest.find(rest[0], 1) - 1);
  }
  return {};
}

class Reader {
 public:
  RichText read(std::string_view source) {
    while (!source.empty()) source.remove_prefix(take(source));
    while (!open_.empty()) close();
    return std::move(rich_);
  }

 private:
  // Reads one tag, sign or stretch of plain text and returns its length.
  std::size_t take(std::string_view source) {
    const std::size_t end = source[0] == '<' ? source.find_first_of("<>", 1) : source.npos;
    const bool opensTag = end != source.npos && source[end] == '>' &&
                          (isLetter(source[1]) || source[1] == '/');
    if (opensTag) {
      tag(source.substr(1, end - 1));
      return end + 1;
    }
    if (source.starts_with("&#")) {
      if (const std::size_t length = takeNumber(source)) return length;
    }
    for (const auto& [code, letter] : SIGNS) {
      if (!source.starts_with(code)) continue;
      rich_.text += letter;
      return code.size();
    }
    const std::string_view plain = source.substr(0, source.find_first_of("<&", 1));
    rich_.text += plain;
    return plain.size();
  }

  // Such as "&#39;" or "&#x27;".
  std::size_t takeNumber(std::string_view source) {
    const std::size_t end = source.substr(0, 10).find(';');
    if (end == source.npos) return 0;
    const bool hex = source[2] == 'x';
    const std::string_view digits = source.substr(hex ? 3 : 2, end - (hex ? 3 : 2));
    const int character = number(digits, hex ? 16 : 10);
    if (character <= 0) return 0;
    rich_.text += plainText(utf8(static_cast<char32_t>(character)));
    return end + 1;
  }

  void tag(std::string_view inside) {
    const bool closes = inside.starts_with('/');
    if (closes) inside.remove_prefix(1);
    const std::string_view name = inside.substr(0, inside.find_first_of(" /"));
    const auto isName = [&](const Tag& known) { return known.name == name; };
    if (name == "br") {
      rich_.text += '\n';
    } else if (!closes) {
      if (open_.size() == DEEPEST) return;
      open_.push_back({name, inside, rich_.text.size(), rich_.spans.size()});
    } else if (std::ranges::any_of(open_, isName)) {
      while (!isName(open_.back())) close();
      close();
    }
  }

  void close() {
    const Tag tag = open_.back();
    open_.pop_back();
    TextSpan span;
    span.begin = tag.begin;
    span.end = rich_.text.size();
    if (span.begin == span.end) return;
    span.bold = tag.name == "b";
    span.underline = tag.name == "u";
    if (tag.name == "a") span.link = value(tag, "href");
    if (tag.name == "font") {
      const std::string_view color = value(tag, "color");
      if (color.starts_with('#')) span.color = rgb(number(color.substr(1), 16));
      const int size = number(value(tag, "size"), 10);
      if (size > 0) span.size = std::clamp(size, 8, 80);
      span.font = value(tag, "face");
      if (span.font.empty()) span.font = value(tag, "font");
    }
    rich_.spans.insert(rich_.spans.begin() + static_cast<std::ptrdiff_t>(tag.spans), span);
  }

  static constexpr std::size_t DEEPEST = 64;

  RichText rich_;
  std::vector<Tag> open_;
};

}  // namespace

RichText readMarkup(std::string_view source) { return Reader().read(source); }

std::string escapeMarkup(std::string_view text) {
  std::string result;
  for (const char letter : text) {
    const auto* sign = std::ranges::find(SIGNS, letter, &Sign::letter);
    if (sign == std::end(SIGNS)) {
      result += letter;
    } else {
      result += sign->code;
    }
  }
  return result;
}
