/*
 * Builds the markup of a chat line and decides which tags players may write. withKnownTags lets a
 * few tags through and escapes everything else, while formatMessage wraps a line in the wording
 * and colour of its scope. The latter puts the content in as it stands, so that has to be markup
 * already; names and titles come raw and are escaped here by plain.
 */
#include <algorithm>
#include <optional>
#include <string_view>

#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/model/ChatModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/constant/BattleType.h"
#include "platform/data/Text.h"
#include "platform/data/Utf8.h"
#include "platform/text/Markup.h"

namespace {

constexpr const char *PRIVATE = "#00ff00", *COUNTRY = "#f0e1b6", *WORLD = "#00f0ff",
                     *SYSTEM = "#ffc000";

std::string text(const std::string& key) { return localText("Chat." + key); }

// The last range holds direction signs and no letters: left open in a name, they would turn around
// the text after it.
bool runsLeftwards(char32_t letter) {
  return (letter >= 0x590 && letter < 0x900) || (letter >= 0xfb1d && letter < 0xff00) ||
         (letter >= 0x202a && letter <= 0x202e);
}

// Words that run to the left would change places with what stands beside them.
std::string keptInPlace(const std::string& text) {
  for (std::size_t at = 0; at < text.size();) {
    // One such letter is enough: the whole text goes between the Unicode signs that begin and end
    // an isolate, which lets it run its own way without moving its neighbours.
    if (runsLeftwards(nextCharacter(text, at))) return "\u2068" + text + "\u2069";
  }
  return text;
}

// Names and titles.
std::string plain(const std::string& outside) {
  return keptInPlace(escapeMarkup(inOneLine(outside)));
}

std::string nameLink(const std::string& name, const std::string& shown) {
  if (name == PlayerModelLocator::instance().name || name == text("system")) return shown;
  return "<a href=\"event:" + escapedAddress("privatechat|" + name) + "\"><u>" + shown + "</u></a>";
}
std::string nameLink(const std::string& name) { return nameLink(name, plain(name)); }

std::string titled(const std::string& title, const std::string& name) {
  return title.empty() ? name : StringUtil::substitute(text("titledName"), title, name);
}

// What stands in quotation marks between the beginning and the end of a tag.
std::optional<std::string_view> valueIn(std::string_view tag, std::string_view begin) {
  // Three more characters are the least, two quotation marks and the closing bracket. For a colour
  // such as #ff0000 ten remain after the prefix, and the value is the seven from place 1.
  if (!tag.starts_with(begin) || tag.size() < begin.size() + 3) return {};
  tag.remove_prefix(begin.size());
  const char mark = tag[0];
  const std::string_view value = tag.substr(1, tag.size() - 3);
  const bool isQuoted = (mark == '"' || mark == '\'') && tag[tag.size() - 2] == mark;
  // A mark inside the value is refused, or a second attribute could ride along between the first
  // quotation mark and the last.
  return isQuoted && value.find(mark) == value.npos ? std::optional(value) : std::nullopt;
}

bool isColor(std::string_view value) {
  return value.size() == 7 && value[0] == '#' &&
         value.find_first_not_of("0123456789abcdefABCDEF", 1) == value.npos;
}

bool isKnownLink(std::string_view value) {
  constexpr std::string_view EVENT = "event:", KINDS[] = {"battle", "jump", "privatechat"};
  if (!value.starts_with(EVENT)) return false;
  // Unescaped before it is split, since nameLink escapes kind, bar and name together;
  // event:battle|12 gives battle.
  const std::string link = unescapedAddress(value.substr(EVENT.size()));
  return std::ranges::count(KINDS, split(link, '|').front()) > 0;
}

// The end of a tag that players may use, or nothing.
std::string_view endOf(std::string_view tag) {
  if (const auto color = valueIn(tag, "<font color="); color && isColor(*color)) return "</font>";
  if (const auto link = valueIn(tag, "<a href="); link && isKnownLink(*link)) return "</a>";
  return {};
}

std::string countryLine(const ChatLine& line) {
  using ColorUtil::addHtmlColor;
  const std::string prefix = addHtmlColor(COUNTRY, text("countryTalkPrefix"));
  // Both name and id are tested, so a player with the system's name still goes the way of players
  // below.
  if (line.fromRoleName == text("system") && line.fromRoleUUID == Long()) {
    return prefix + addHtmlColor(SYSTEM, line.fromRoleName + ": " + line.content);
  }
  const std::string title = line.title.empty() ? "" : addHtmlColor(SYSTEM, plain(line.title));
  const std::string name =
      nameLink(line.fromRoleName, addHtmlColor(SYSTEM, plain(line.fromRoleName)));
  return prefix + titled(title, name) + addHtmlColor(SYSTEM, ": ") +
         addHtmlColor(COUNTRY, line.content);
}

std::string worldLine(const ChatLine& line, const std::string& sender) {
  const std::string country = line.countryId == 0 ? "" : BattleType::getCountryName(line.countryId);
  return country.empty() ? StringUtil::substitute(text("worldTalk2"), sender, line.content)
                         : StringUtil::substitute(text("worldTalk"), country, sender, line.content);
}

}  // namespace

std::string ChatUtils::formatMessage(ChatLine line) {
  line.content = keptInPlace(line.content);
  const Long& own = PlayerModelLocator::instance().roleUUID;
  const std::string sender = titled(plain(line.title), nameLink(line.fromRoleName));
  switch (line.scope) {
    case ChatScope::PRIVATE:
      return ColorUtil::addHtmlColor(
          PRIVATE,
          StringUtil::substitute(
              text("privateTalk"), line.fromRoleUUID == own ? text("you") : sender,
              line.toRoleUUID == own ? text("you") : nameLink(line.toRoleName), line.content));
    case ChatScope::COUNTRY:
      return countryLine(line);
    case ChatScope::WORLD:
      return ColorUtil::addHtmlColor(WORLD, worldLine(line, sender));
    case ChatScope::SYSTEM:
      return ColorUtil::addHtmlColor(SYSTEM,
                                     StringUtil::substitute(text("systemTalk"), line.content));
  }
  return {};
}

std::string ChatUtils::withKnownTags(const std::string& said) {
  const std::string line = inOneLine(said);
  std::string shown;
  std::vector<std::string_view> open;  // the tags that end what was begun
  for (std::string_view rest = line; !rest.empty();) {
    // The search starts at 1 to pass over the sign that begins this piece, so each piece has at
    // most one tag, at its front.
    const std::string_view piece = rest.substr(0, rest.find('<', 1));
    // Without a closing bracket find gives npos, and npos + 1 is 0: the tag is empty and the piece
    // is escaped whole.
    const std::string_view tag = piece.substr(0, piece.find('>') + 1), end = endOf(tag);
    // Only the end of the innermost open tag counts, so crossed or stray ends become text.
    const bool ends = !open.empty() && tag == open.back();
    if (ends) open.pop_back();
    if (!end.empty()) open.push_back(end);
    const std::size_t kept = ends || !end.empty() ? tag.size() : 0;
    shown.append(piece.substr(0, kept)).append(escapeMarkup(piece.substr(kept)));
    rest.remove_prefix(piece.size());
  }
  // Tags left open are closed here, the innermost first, so that a colour can't spill over into
  // what follows the content.
  for (; !open.empty(); open.pop_back()) shown += open.back();
  return shown;
}
