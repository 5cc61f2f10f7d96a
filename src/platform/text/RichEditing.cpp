#include "platform/text/RichEditing.h"

#include <algorithm>
#include <cstdio>

namespace {

const TextSpan* pictureAt(const RichText& rich, std::size_t at) {
  const auto found = std::ranges::find_if(
      rich.spans, [&](const TextSpan& span) { return span.room && span.begin == at; });
  return found == rich.spans.end() ? nullptr : &*found;
}

std::string attribute(const std::string& name, const std::string& value) {
  const char quote = value.find('"') == value.npos ? '"' : '\'';
  return " " + name + "=" + quote + value + quote;
}

std::string colorCode(Color color) {
  char code[8];
  std::snprintf(code, sizeof code, "#%02x%02x%02x", color.red, color.green, color.blue);
  return code;
}

// The tag that a span came from has one name; without any effect it has none.
std::string tagName(const TextSpan& span) {
  if (span.room) return {};
  if (span.bold) return "b";
  if (span.underline) return "u";
  if (!span.link.empty()) return "a";
  return span.color || span.size || !span.font.empty() ? "font" : "";
}

std::string openingTag(const TextSpan& span) {
  std::string tag = "<" + tagName(span);
  if (!span.link.empty()) tag += attribute("href", span.link);
  if (span.color) tag += attribute("color", colorCode(*span.color));
  if (span.size) tag += attribute("size", std::to_string(static_cast<int>(*span.size)));
  if (!span.font.empty()) tag += attribute("face", span.font);
  return tag + ">";
}

}  // namespace

void replaceText(RichText& rich, std::size_t at, std::size_t length, const std::string& with) {
  rich.text.replace(at, length, with);
  const std::size_t end = at + length;
  const auto moved = [&](std::size_t place) { return std::max(place, end) - length + with.size(); };
  std::vector<TextSpan> spans;
  for (const TextSpan& span : rich.spans) {
    TextSpan before = span, after = span;
    before.end = std::min(span.end, at);
    after.begin = moved(span.begin);
    after.end = moved(span.end);
    if (before.begin < before.end && before.end == after.begin) {
      before.end = after.end;
      after.begin = after.end;
    }
    if (before.begin < before.end) spans.push_back(before);
    if (after.begin < after.end) spans.push_back(after);
  }
  rich.spans = std::move(spans);
}

std::string withCodes(const RichText& rich, std::size_t from, std::size_t to) {
  std::string text;
  for (std::size_t at = from; at < to;) {
    const TextSpan* picture = pictureAt(rich, at);
    text += picture ? picture->link : rich.text.substr(at, 1);
    at = picture ? picture->end : at + 1;
  }
  return text;
}

std::string writeMarkup(const RichText& rich) {
  std::string markup;
  std::vector<const TextSpan*> open;
  for (std::size_t at = 0; at <= rich.text.size();) {
    for (; !open.empty() && open.back()->end <= at; open.pop_back()) {
      markup += "</" + tagName(*open.back()) + ">";
    }
    if (at == rich.text.size()) break;
    for (const TextSpan& span : rich.spans) {
      if (span.begin != at || span.end <= at || tagName(span).empty()) continue;
      markup += openingTag(span);
      open.push_back(&span);
    }
    const TextSpan* picture = pictureAt(rich, at);
    const std::size_t next = picture ? picture->end : at + 1;
    markup += escapeMarkup(withCodes(rich, at, next));
    at = next;
  }
  return markup;
}
