#include "game/common/managers/FontManager.h"

#include "game/common/GameConfig.h"
#include "platform/files/Files.h"
#include "platform/text/Fonts.h"
#include "platform/text/Typesetter.h"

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
