#include "game/common/managers/StyleManager.h"

#include <stdexcept>

#include "framework/logger/Log.h"
#include "game/common/GameConfig.h"
#include "game/common/managers/FontManager.h"
#include "game/common/resource/ResourceManager.h"
#include "game/component/GProgressBar.h"
#include "game/component/core/StyleWather.h"
#include "game/component/window/TextureWindow.h"
#include "platform/control/CheckBox.h"
#include "platform/control/Picker.h"
#include "platform/control/TabBar.h"
#include "platform/text/Language.h"

namespace {

constexpr const char* PACKS_THAT_STAY[] = {"global", "4"};

struct TextStyle {
  const char *name, *font;  // no font: the device's
  float size;
  std::uint32_t color;
};

constexpr TextStyle TEXT_STYLES[] = {{"artNumber-60", "ArtNumber", 60, 0xffffff},
                                     {"blackgrow-16", "black30_glow", 16, 0xffffff},
                                     {"blackgrow-24", "black30_glow", 24, 0xf0e1b6},
                                     {"blackgrow-30", "black30_glow", 30, 0xffffff},
                                     {"lishugrow-16", "lishu30_glow", 16, 0xffffff},
                                     {"lishugrow-24", "lishu30_glow", 24, 0xf0e1b6},
                                     {"lishugrow-30", "lishu30_glow", 30, 0xffffff},
                                     {"black-16", nullptr, 16, 0xffffff},
                                     {"black-20", nullptr, 20, 0xf0e1b6},
                                     {"black-22", nullptr, 22, 0xf0e1b6},
                                     {"black-24", nullptr, 24, 0xf0e1b6},
                                     {"black-30", nullptr, 30, 0xffbc01},
                                     {"black-bf-16", "black30", 16, 0xffffff},
                                     {"black-bf-20", "black30", 20, 0xf0e1b6},
                                     {"black-bf-22", "black30", 22, 0xf0e1b6},
                                     {"black-bf-24", "black30", 24, 0xf0e1b6},
                                     {"black-bf-30", "black30", 30, 0xffbc01}};

const Letters& letters() { return Language::of(GameConfig::language).letters; }

void dressColoured(GButton& button, const char* texture) {
  constexpr Rect GRID{3, 3, 146, 43};
  StyleWather::styleButton(button, &StyleManager::findTexture, texture, {}, GRID);
  button.setTextFormat({.font = "lishu30_glow",
                        .size = letters().onButtons,
                        .bold = letters().isBold,
                        .letterSpacing = letters().spacing});
  button.setLabelOffset({0, -3});
}

void dressCheck(Button& box) {
  box.setIcon(image("check_up"));
  box.setIcon(image("check_selected"), Button::Form::Selected);
  box.setLabelOffset({10, 0});
  box.setTextFormat(StyleManager::getTextStyle("black-22"));
}

void dressPlain(Button& button) {
  StyleWather::styleButton(button, &StyleManager::findTexture, "dfbutton", {80, 30});
}

void dressPicker(PickerButton& button) {
  button.setSkin(Button::State::Up, image("itemBox", {245, 48}, {3, 3, 72, 72}));
  button.setIcon(image("picker_up"));
  button.setIcon(image("picker_selected"), Button::Form::Selected);
  button.setIconPlace(Button::Side::Left, {190, 0});
  button.setLabelOffset({-22, 0});
}

void dressThumb(ScrollThumb& thumb) {
  thumb.setSkin(Button::State::Up,
                SlicedPicture::upright(StyleManager::texture("scrollBar"), 3, 3));
}

}  // namespace

void StyleManager::initialize() {
  StyleWather::initialize();
  for (const auto& [name, font, size, color] : TEXT_STYLES) {
    const bool isBitmap = font && FontManager::isBitmapFont(font);
    StyleWather::setTextStyle(name, {.font = font ? font : FontManager::FONT_NAME_BLACK30(),
                                     .size = size + letters().larger,
                                     .color = rgb(color),
                                     .leading = font ? 0.f : 5.f,
                                     .letterSpacing = isBitmap ? -1.f : 0.f});
  }
  StyleWather::setStyle<Button>(&dressPlain);
  StyleWather::setStyle<CheckBox>(&dressCheck);
  StyleWather::setStyle<RadioButton>(&dressCheck);
  StyleWather::setStyle<GButton>([](GButton& button) { dressColoured(button, "button_yellow"); },
                                 STYLE_BUTTON_YELLOW);
  StyleWather::setStyle<GButton>([](GButton& button) { dressColoured(button, "button_green"); },
                                 STYLE_BUTTON_GREEN);
  StyleWather::setStyle<Tab>([](Tab& tab) { StyleWather::styleButton(tab, &findTexture, "tab"); });
  StyleWather::setStyle<ScrollThumb>(&dressThumb);
  StyleWather::setStyle<PickerButton>(&dressPicker);
  StyleWather::setStyle<GProgressBar>(
      [](GProgressBar& bar) {
        StyleWather::styleProgressBar(bar, &findTexture, "progress1", {19, 4, 175, 8});
      },
      STYLE_PROGRESSBAR_EXP);
  StyleWather::setStyle<GProgressBar>(
      [](GProgressBar& bar) {
        StyleWather::styleProgressBar(bar, &findTexture, "progress2", {6, 6, 176, 18});
        bar.setStateTextFormat({.font = "black30_glow", .size = 16});
      },
      STYLE_PROGRESSBAR_NORMAL);
}

const TextFormat& StyleManager::getTextStyle(const std::string& styleName) {
  if (const auto* format = StyleWather::getTextStyle(styleName)) return *format;
  throw std::invalid_argument("createLabelByStyle未找到对应的样式: " + styleName);
}

TextFormat StyleManager::textFormat(const std::string& styleName, const LabelLook& look) {
  TextFormat format = getTextStyle(styleName);
  if (look.color) format.color = *look.color;
  if (look.size > 0) format.size = look.size;
  format.bold = look.bold;
  format.align = look.align;
  return format;
}

Ptr<GLabel> StyleManager::createLabelByStyle(const std::string& styleName, const std::string& text,
                                             const LabelLook& look) {
  const auto made = make<GLabel>(textFormat(styleName, look));
  made->setMaxWidth(look.maxWidth);
  made->setText(text);
  return made;
}

Ptr<NumberText> StyleManager::createNumberText(LabelLook look) {
  if (look.size <= 0) look.size = 20;
  const auto made = make<NumberText>(textFormat("blackgrow-30", look));
  made->setMaxWidth(look.maxWidth);
  return made;
}

Ptr<GButton> StyleManager::createButtonByStyle(const std::string& styleName,
                                               const std::string& text) {
  const auto made = createComponentByStyle<GButton>(styleName);
  made->setText(text);
  return made;
}

Ptr<const Texture> StyleManager::findTexture(const std::string& textureName) {
  const auto find = [](const std::string& id, const std::string& name) {
    const auto pack = ResourceManager::getTextureResource(id);
    return pack ? pack->getTexture(name) : nullptr;
  };
  const auto slash = textureName.find('/');
  if (slash != std::string::npos) {
    return find(textureName.substr(0, slash), textureName.substr(slash + 1));
  }
  for (const char* id : PACKS_THAT_STAY) {
    if (const auto found = find(id, textureName)) return found;
  }
  const auto single = ResourceManager::getSingleTexture(textureName);
  return single ? single : TextureWindow::findInOpenViews(textureName);
}

Ptr<const Texture> StyleManager::texture(const std::string& textureName) {
  if (const auto found = findTexture(textureName)) return found;
  const auto other = ResourceManager::getTexture(textureName);
  Log::error(nullptr,
             (other ? "only a closed view's pack has " : "createImage not found resource :  ") +
                 textureName);
  return other;
}

std::vector<Ptr<const Texture>> StyleManager::textures(const std::string& prefix) {
  for (const char* id : PACKS_THAT_STAY) {
    const auto pack = ResourceManager::getTextureResource(id);
    if (!pack) continue;
    if (auto found = pack->getTextures(prefix); !found.empty()) return found;
  }
  return {};
}

Ptr<Picture> StyleManager::createImage(const std::string& textureName, Point size,
                                       const Rect& grid) {
  return StyleWather::createImage(texture(textureName), size, grid);
}

Ptr<TabBar> tabs(std::vector<std::string> pictures) {
  const auto made = make<TabBar>();
  made->setGap(5);
  made->setDress([pictures](Tab& tab, int index) {
    StyleWather::styleButton(tab, &StyleManager::findTexture,
                             pictures.at(static_cast<std::size_t>(index)));
  });
  made->setTabs(make<Collection<std::string>>(std::move(pictures)));
  return made;
}

Ptr<GButton> StyleManager::createButton(const std::string& textureName) {
  const auto made = make<GButton>();
  StyleWather::styleButton(*made, &findTexture, textureName);
  return made;
}
