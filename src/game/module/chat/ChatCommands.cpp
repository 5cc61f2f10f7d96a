/*
 * Looks for developer commands anywhere in a chat line and switches logging, pinging or the font
 * check. Just the first one found is obeyed, in the order of the tests, and only !showlog keeps
 * the line from being said.
 */
#include "game/module/chat/ChatCommands.h"

#include "framework/bus/NResponder.h"
#include "framework/logger/Log.h"
#include "framework/util/StringUtil.h"
#include "game/common/GameConfig.h"
#include "game/constant/ApplicationCMD.h"
#include "platform/files/Files.h"

bool obeyChatCommand(std::string& text) {
  const auto has = [&](const char* word) { return text.find(word) != std::string::npos; };
  const std::string plain = StringUtil::stripWhitespace(text);
  // A last sign from 1 to 9 means on, so !savelog1 switches on, while !savelog0 and a bare
  // !savelog switch off.
  const bool isOn = !plain.empty() && plain.back() >= '1' && plain.back() <= '9';
  if (has("!showlog")) {
    GameConfig::setShowLog(isOn);
    return true;
  }
  if (has("!ping")) {
    // back() needs a text that isn't empty, which holds here because the word was found in it.
    NResponder::dispatch(text.back() == '1' ? ApplicationCMD::PING_START
                                            : ApplicationCMD::PING_STOP);
  } else if (has("!savelog")) {
    text = plain;
    GameConfig::savelog = isOn;
    Log::setMaxCount(isOn ? 1000 : 200);
    Log::log(nullptr, "savelog open:" + textOf(isOn), Files::in(Folder::Home, ""));
  } else if (has("!checkfont")) {
    GameConfig::checkMissingChar = true;
    Log::log(nullptr, "checkfont open:true", Files::in(Folder::Home, ""));
  }
  return false;
}
