#include "game/common/model/ChatModelLocator.h"

#include "framework/bus/NResponder.h"
#include "framework/model/Data.h"
#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/constant/BattleType.h"
#include "platform/data/Text.h"
#include "platform/text/Markup.h"

namespace {

constexpr const char *PRIVATE = "#00ff00", *COUNTRY = "#f0e1b6", *WORLD = "#00f0ff",
                     *SYSTEM = "#ffc000";

std::string text(const std::string& key) { return localText("Chat." + key); }

std::string nameLink(const std::string& name, const std::string& shown) {
  if (name == PlayerModelLocator::instance().name || name == text("system")) return shown;
  return "<a href=\"event:" + escapedAddress("privatechat|" + name) + "\"><u>" + shown + "</u></a>";
}
std::string nameLink(const std::string& name) { return nameLink(name, escapeMarkup(name)); }

std::string countryLine(const ChatLine& line) {
  using ColorUtil::addHtmlColor;
  const std::string prefix = addHtmlColor(COUNTRY, text("countryTalkPrefix"));
  if (line.fromRoleName == text("system") && line.fromRoleUUID == Long()) {
    return prefix + addHtmlColor(SYSTEM, line.fromRoleName + ": " + line.content);
  }
  const std::string title = line.title.empty() ? "" : addHtmlColor(SYSTEM, line.title);
  const std::string name =
      nameLink(line.fromRoleName, addHtmlColor(SYSTEM, escapeMarkup(line.fromRoleName)));
  return prefix + title + name + addHtmlColor(SYSTEM, ": ") + addHtmlColor(COUNTRY, line.content);
}

}  // namespace

void ChatModelLocator::addChatMessage(ChatLine line, const std::string& extraInfo) {
  const Data extras = Data::parse(extraInfo);
  line.countryId = extras.integer("country", line.countryId);
  line.showForce = extras.integer("worldScope") == 1;
  line.title = extras.text("title", line.title);
  line.king = extras.integer("king", line.king);
  NResponder::dispatch(ApplicationCMD::GC_CHAT_MSG, line);
}

std::string ChatUtils::formatMessage(const ChatLine& line) {
  const Long& own = PlayerModelLocator::instance().roleUUID;
  const std::string sender = line.title + nameLink(line.fromRoleName);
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
      return ColorUtil::addHtmlColor(
          WORLD, line.countryId == 0
                     ? StringUtil::substitute(text("worldTalk2"), sender, line.content)
                     : StringUtil::substitute(text("worldTalk"),
                                              BattleType::getCountryName(line.countryId), sender,
                                              line.content));
    case ChatScope::SYSTEM:
      return ColorUtil::addHtmlColor(SYSTEM,
                                     StringUtil::substitute(text("systemTalk"), line.content));
  }
  return {};
}
