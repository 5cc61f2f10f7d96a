/*
 * Adds the font folders, sets the typesetter's language and defines three named fonts from the
 * language's own. GameConfig::language must be set before, since the choice of fonts rests on it.
 */
#include "game/common/managers/FontManager.h"

#include "game/common/GameConfig.h"
#include "platform/files/Files.h"
#include "platform/text/Fonts.h"
#include "platform/text/Language.h"
#include "platform/text/Typesetter.h"

void FontManager::initialize() {
  Fonts::addFolder("/usr/share/fonts");
  Fonts::addFolder(Files::in(Folder::App, "media/fonts"));
  Typesetter::setLanguage(GameConfig::language);
  // Comes after both folders are added, so that fonts from either can be found.
  const std::string plain = Fonts::find(FONT_NAME_BLACK30()).families;
  const std::string brush(Language::of(GameConfig::language).letters.brush);
  const TextEdge edge{Coat::Outline, 2.2f, rgb(0x2a1206)};
  Fonts::add(FONT_NAME_BLACK30_BF, {plain, {}, nullptr});
  Fonts::add(FONT_NAME_BLACK30_GLOW, {plain, edge, nullptr});
  // The brush families stand before the plain ones, which follow as the fallback.
  Fonts::add(FONT_NAME_LISHU30_GLOW, {brush + ", " + plain, edge, nullptr});
}

std::string FontManager::FONT_NAME_BLACK30() { return Language::of(GameConfig::language).font; }

bool FontManager::isBitmapFont(const std::string& name) { return Fonts::isBitmap(name); }
