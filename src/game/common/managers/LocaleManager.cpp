#include "game/common/managers/LocaleManager.h"

#include <stdexcept>
#include <unordered_map>

#include "framework/logger/Log.h"
#include "game/common/GameConfig.h"
#include "platform/data/Xml.h"
#include "platform/files/Files.h"
#include "platform/text/Fonts.h"
#include "platform/text/Typesetter.h"

namespace {

std::unordered_map<std::string, std::string>& texts() {
  static auto& texts = *new std::unordered_map<std::string, std::string>;
  return texts;
}

void take(const Xml& element, const std::string& key) {
  for (const auto& [name, text] : element.attributes) texts()[key + ".@" + name] = text;
}

}  // namespace

void LocaleManager::setLang(const Xml& lang) {
  texts().clear();
  for (const Xml& group : lang.children) {
    if (group.isText()) continue;
    take(group, group.name);
    for (const Xml& item : group.children) {
      if (!item.isText()) take(item, group.name + "." + item.name);
    }
  }
}

std::string LocaleManager::getString(const std::string& key, Missing missing) {
  const auto found = texts().find(key);
  if (found != texts().end()) return found->second;
  if (missing == Missing::IsEmpty) {
    Log::error("LocaleManager", "no text named " + key);
    return {};
  }
  if (texts().empty()) throw std::runtime_error("Locale hasn't been initialized!");
  throw std::runtime_error("unknow locale definition for key:: " + key);
}

void FontManager::initialize() {
  embedFont = GameConfig::language == "th_TH" || GameConfig::language == "ko_KR";
  Fonts::addFolder("/usr/share/fonts");
  Fonts::addFolder(Files::in(Folder::App, "media/fonts"));
  Typesetter::setLanguage(GameConfig::language);
  const std::string plain = Fonts::find(FONT_NAME_BLACK30()).families;
  // The brush has Latin letters too, but nobody can read them at this size.
  const bool isLatin = GameConfig::language == "en_US" || GameConfig::language == "vi_VN";
  const std::string brush = (isLatin ? "" : "Ma Shan Zheng, ") + ("LXGW WenKai, " + plain);
  const TextEdge edge{Coat::Outline, 2.2f, rgb(0x2a1206)};
  Fonts::add(FONT_NAME_BLACK30_BF, {plain, {}, nullptr});
  Fonts::add(FONT_NAME_BLACK30_GLOW, {plain, edge, nullptr});
  Fonts::add(FONT_NAME_LISHU30_GLOW, {brush, edge, nullptr});
}

std::string FontManager::FONT_NAME_BLACK30() {
  const std::string& language = GameConfig::language;
  if (language == "en_US" || language == "vi_VN") return "Arial";
  return language == "ko_KR" || language == "th_TH" ? "Font_" + language : "SimHei";
}

bool FontManager::isBitmapFont(const std::string& name) { return Fonts::isBitmap(name); }
