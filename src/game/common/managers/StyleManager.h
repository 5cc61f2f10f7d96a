// What windows are made of, dressed for this edition. Nearly every line of a window's contents is
// one of these:
//
//   add(image("itemBox", {400, 300}), {20, 60});
//   title_ = add(label("black-22", text, {.align = Align::Center, .maxWidth = 200}), {0, 13});
//   go_ = add(button(StyleManager::STYLE_BUTTON_GREEN, "出征"), {300, 400});
//   go_->on(TRIGGERED, this, &March::start);
#pragma once

#include "game/component/GButton.h"
#include "game/component/GLabel.h"
#include "platform/display/Picture.h"

class TabBar;
class TextureResource;

struct LabelLook {
  std::optional<Color> color = {};  // else the style's
  Align align = Align::Left;
  float maxWidth = 0;  // of the box in which it is aligned
  bool bold = false;
  float size = 0;  // else the style's
};

class StyleManager {
 public:
  static constexpr const char *STYLE_BUTTON_YELLOW = "style_button_yellow",
                              *STYLE_BUTTON_GREEN = "style_button_green",
                              *STYLE_PROGRESSBAR_NORMAL = "style_progressBar_normal",
                              *STYLE_PROGRESSBAR_EXP = "style_progressBar_exp";

  static void initialize();  // once the pack "global" is there

  // The style's name tells its font and size, such as "black-22", or "black-bf-22" and
  // "artNumber-60" for bitmap fonts. An unknown one throws.
  static const TextFormat& getTextStyle(const std::string& styleName);
  static TextFormat textFormat(const std::string& styleName, const LabelLook& look);
  static Ptr<GLabel> createLabelByStyle(const std::string& styleName, const std::string& text = {},
                                        const LabelLook& look = {});
  static Ptr<NumberText> createNumberText(LabelLook look = {.align = Align::Center});

  static Ptr<GButton> createButtonByStyle(const std::string& styleName,
                                          const std::string& text = {});
  template <typename Kind>
  static Ptr<Kind> createComponentByStyle(const std::string& styleName = {}, Point size = {}) {
    const auto made = make<Kind>();
    if (!styleName.empty()) made->addStyleName(styleName);
    if (size.x > 0) made->setWidth(size.x);
    if (size.y > 0) made->setHeight(size.y);
    return made;
  }

  // By a texture's name, from the packs that always stay ("global" and the city's) or from those of
  // the views that are open; "4/zy_xian" is looked for in pack 4 alone. A log line names what they
  // lack. A size of 0 is the texture's own.
  static Ptr<Picture> createImage(const std::string& textureName, Point size = {},
                                  const Rect& grid = {});
  static Ptr<GButton> createButton(const std::string& textureName);
  static Ptr<const Texture> texture(const std::string& textureName);
  static Ptr<const Texture> findTexture(const std::string& textureName);  // it may be missing
  static std::vector<Ptr<const Texture>> textures(const std::string& prefix);  // of a movie
};

inline Ptr<Picture> image(const std::string& textureName, Point size = {}, const Rect& grid = {}) {
  const auto made = StyleManager::createImage(textureName, size, grid);
  return made ? made : make<Picture>();
}
inline Ptr<GLabel> label(const std::string& styleName, const std::string& text = {},
                         const LabelLook& look = {}) {
  return StyleManager::createLabelByStyle(styleName, text, look);
}
inline Ptr<GButton> button(const std::string& styleName, const std::string& text) {
  return StyleManager::createButtonByStyle(styleName, text);
}

// One picture for each tab, such as "bang1" for "bang1_up" and "bang1_selected".
//
//   leagues_ = add(tabs({"bang1", "bang2"}), {24, 6});
//   leagues_->on(CHANGED, this, &TopMemberWindow::ask);
Ptr<TabBar> tabs(std::vector<std::string> pictures);
