/*
 * Takes in chat lines, leaves out those that the black list covers, and keeps the rest in short
 * histories before sending them on as GC_CHAT_MSG. A line goes through addChatMessage, which reads
 * the extras and reduces a player's markup to known tags, then calls remember. Searches for
 * players run beside that: findPlayer queues a question in asked_, and answer pairs what comes
 * back by name and order. Changes to the black list are saved at once, as one string with commas
 * between the names.
 */
#include "game/common/model/ChatModelLocator.h"

#include <ctime>
#include <locale>
#include <nlohmann/json.hpp>

#include "framework/bus/NResponder.h"
#include "framework/managers/SystemManager.h"
#include "framework/model/Data.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/Patience.h"
#include "platform/core/Loop.h"
#include "platform/data/Text.h"
#include "platform/data/Utf8.h"

namespace {

std::string text(const std::string& key) { return localText("Chat." + key); }

std::string inCapitals(const std::string& text) {
  static const std::locale unicode("C.UTF-8");
  std::string capitals;
  for (std::size_t at = 0; at < text.size();) {
    const auto letter = static_cast<wchar_t>(nextCharacter(text, at));
    capitals += utf8(static_cast<char32_t>(std::toupper(letter, unicode)));
  }
  return capitals;
}

// "Thu Dec 4 18:25:53 GMT+0100 2026"
std::string localTime() {
  const std::time_t seconds = Loop::date() / 1000;
  std::tm time{};
  localtime_r(&seconds, &time);
  // The example above takes 32 characters and a two-digit day 33, so 40 leaves room for the
  // closing zero; strftime's result is the length, or 0 if it didn't fit.
  char text[40];
  return {text, std::strftime(text, sizeof text, "%a %b %-d %H:%M:%S GMT%z %Y", &time)};
}

}  // namespace

ChatModelLocator::ChatModelLocator() : ModelStoreable("chatconfig") {
  NResponder::add(ApplicationCMD::GC_CHAT_PLAYER_INFO_RESULT, life_,
                  [this](const Long& id, const std::string& name) { answer(id, name); });
  NResponder::add(ApplicationCMD::ON_DISCONNECT, life_, [this] { asked_.clear(); });
  NResponder::add(ApplicationCMD::ON_GAME_ENTER, life_, [this] {
    lines.clear();
    worldLines.clear();
    privateLines.clear();
  });
}

void ChatModelLocator::findPlayer(Scope& asker, const std::string& name, Found found) {
  if (!ChatCGMessage::CG_REQUEST_CHAT_PLAYER_INFO(name)) return;
  const auto one = std::make_shared<Callback<const Long&, const std::string&>>(std::move(found));
  asker.add(one);
  asked_.push_back({name, one});
  // Time running out only marks the callback; the entry stays in asked_, so a late answer uses up
  // its own place and not that of the next question.
  Loop::clock().after(asker, LONGEST_ANSWER, [one] { one->over = true; });
}

// Those before the one with this name were never answered.
void ChatModelLocator::answer(const Long& id, const std::string& name) {
  // With A, B and C asked, an answer for B drops A and serves B, leaving C. A name that nobody
  // asked for counts as the answer to the oldest question.
  const auto same = std::ranges::find(asked_, name, &Search::name);
  if (same != asked_.end()) asked_.erase(asked_.begin(), same);
  if (asked_.empty()) return;
  const auto found = asked_.front().found;
  asked_.pop_front();
  if (!found->over) found->call(id, name);
}

bool ChatModelLocator::isInBlackList(const std::string& name) const {
  return std::ranges::count(blackList, name) > 0;
}

void ChatModelLocator::addBlackList(const Names& names) {
  auto all = blackList;
  for (const auto& name : names) {
    const bool isOwn = name == PlayerModelLocator::instance().name;
    if (!name.empty() && !isOwn && std::ranges::count(all, name) == 0) all.push_back(name);
  }
  if (all == blackList) return;
  setProperty(&ChatModelLocator::blackList, std::move(all));
  SystemManager::saveModel(*this);
}

void ChatModelLocator::removeBlackList(const Names& names) {
  auto all = blackList;
  std::erase_if(all, [&](const auto& name) { return std::ranges::count(names, name) > 0; });
  if (all == blackList) return;
  setProperty(&ChatModelLocator::blackList, std::move(all));
  SystemManager::saveModel(*this);
}

void ChatModelLocator::addChatSendMessage(const std::string& content) {
  chatSendList.push_back({.time = localTime(), .content = content});
}

std::string ChatModelLocator::getChatSendMessage(int index) const {
  const int count = static_cast<int>(chatSendList.size());
  if (index >= 0 || count == 0) return {};
  // With three lines, -1 gives place 2, -3 gives 0 and -4 gives 2 again: the remainder here is
  // negative or zero, so the place stays within 0 to count - 1.
  return chatSendList[static_cast<std::size_t>(count - 1 + (index + 1) % count)].content;
}

bool ChatModelLocator::checkInvalid(const std::string& content) {
  // Only the content is put in capitals, so a word in maskValue has to be in capitals itself to
  // match.
  const std::string loud = inCapitals(content);
  return std::ranges::any_of(split(text("maskValue"), ':'), [&](const auto& word) {
    return !word.empty() && loud.find(word) != std::string::npos;
  });
}

void ChatModelLocator::remember(const ChatLine& line) {
  const auto keep = [&](auto& list) {
    list.push_back(line);
    if (list.size() > MAX_CHATLINE) list.pop_front();
  };
  keep(lines);
  if (line.scope == ChatScope::WORLD || line.showForce) keep(worldLines);
  if (line.scope == ChatScope::PRIVATE) keep(privateLines);
}

void ChatModelLocator::addChatMessage(ChatLine line, const std::string& extraInfo) {
  const Data extras = Data::parse(extraInfo);
  line.countryId = extras.integer("country", line.countryId);
  line.showForce = extras.integer("worldScope") == 1;
  line.title = extras.text("title", line.title);
  line.king = extras.integer("king", line.king);
  const bool isServer = line.fromRoleUUID == Long();
  // The black list has no say over forced, world, system or server lines. For the others either
  // name is enough, so a line to someone on it is hidden too.
  const bool isHeard = line.showForce || line.scope == ChatScope::WORLD ||
                       line.scope == ChatScope::SYSTEM || isServer ||
                       (!isInBlackList(line.fromRoleName) && !isInBlackList(line.toRoleName));
  const bool isSystem =
      line.scope == ChatScope::SYSTEM || (isServer && line.fromRoleName == text("system"));
  const bool warns = !isSystem && checkInvalid(line.content);
  if (isHeard) {
    const std::string& who = line.fromRoleName;
    if (!isServer && !who.empty() && who != PlayerModelLocator::instance().name &&
        std::ranges::count(chatPlayerList, who) == 0) {
      chatPlayerList.push_back(who);
      updateProperty(&ChatModelLocator::chatPlayerList);
    }
    if (!isServer) line.content = ChatUtils::withKnownTags(line.content);
    remember(line);
    NResponder::dispatch(ApplicationCMD::GC_CHAT_MSG, line);
  }
  // The alert has the scope SYSTEM, so it isn't checked itself and the recursion ends after one
  // step.
  if (warns) addChatMessage({.content = text("maskAlert"), .scope = ChatScope::SYSTEM});
}

// Names may have the signs that the store parts and escapes by.
void ChatModelLocator::load(const nlohmann::json& data) {
  Names names;
  for (const auto& name : split(data.value("chatblacklist", ""), ',')) {
    // %25 is turned back last: a name %2C is stored as %252C, and the other order would read that
    // as a comma.
    if (!name.empty()) names.push_back(replaced(replaced(name, "%2C", ","), "%25", "%"));
  }
  setProperty(&ChatModelLocator::blackList, std::move(names));
}

void ChatModelLocator::save(nlohmann::json& data) const {
  std::string all;
  for (std::string name : blackList) {
    // The percent sign goes first, or the one in %2C would be escaped again; A,5% becomes
    // A%2C5%25.
    name = replaced(replaced(name, "%", "%25"), ",", "%2C");
    all += (all.empty() ? "" : ",") + name;
  }
  data["chatblacklist"] = all;
}
