#include "platform/text/Markup.h"

#include <algorithm>
#include <charconv>
#include <iterator>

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

struct Tag {
  std::string_view name, inside;
  std::size_t begin, spans;  // how many spans there were before it
};

std::string_view value(const Tag& tag, std::string_view name) {
  const std::size_t found = tag.inside.find(name);
  if (found == tag.inside.npos) return {};
  const std::string_view quoted = tag.inside.substr(found + name.size());
  return quoted.empty() ? quoted : quoted.substr(1, quoted.find(quoted[0], 1) - 1);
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
    const std::size_t end = source.find_first_of("<>", 1);
    if (source[0] == '<' && end != source.npos && source[end] == '>' && source[1] != ' ') {
      tag(source.substr(1, end - 1));
      return end + 1;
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

  void tag(std::string_view inside) {
    const bool closes = inside.starts_with('/');
    if (closes) inside.remove_prefix(1);
    const std::string_view name = inside.substr(0, inside.find_first_of(" /"));
    const auto isName = [&](const Tag& known) { return known.name == name; };
    if (name == "br") {
      rich_.text += '\n';
    } else if (!closes) {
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
    span.bold = tag.name == "b";
    span.underline = tag.name == "u";
    if (tag.name == "a") span.link = value(tag, " href=");
    if (tag.name == "font") {
      const std::string_view color = value(tag, " color=");
      if (color.starts_with('#')) span.color = rgb(number(color.substr(1), 16));
      const int size = number(value(tag, " size="), 10);
      if (size > 0) span.size = std::clamp(size, 8, 80);
      span.font = value(tag, " face=");
    }
    rich_.spans.insert(rich_.spans.begin() + static_cast<std::ptrdiff_t>(tag.spans), span);
  }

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
