// What controls look like: each is dressed as it is made, by its exact class, and by the first of
// its style names that is known for that.
#pragma once

#include <typeindex>

#include "platform/control/ProgressBar.h"
#include "platform/display/SlicedPicture.h"
#include "platform/text/Typesetter.h"

class Button;

class StyleWather {
 public:
  static void initialize();  // starts watching

  template <typename Kind>
  static void setStyle(std::function<void(Kind&)> dress, const std::string& styleName = {}) {
    setStyle(typeid(Kind), styleName,
             [dress = std::move(dress)](Control& control) { dress(static_cast<Kind&>(control)); });
  }

  // A size of 0 is the texture's own. A picture with a grid, or with borders of its own, keeps them
  // when it is stretched. None without a texture.
  static Ptr<Picture> createImage(const Ptr<const Texture>& texture, Point size = {},
                                  const Rect& grid = {});

  // Takes the textures that are called like this, with "_up", "_down", "_selected", "_disabled",
  // "_back", "_fill" behind it.
  using Find = std::function<Ptr<const Texture>(const std::string& name)>;
  static void styleButton(Button& button, const Find& find, const std::string& name,
                          Point size = {}, const Rect& grid = {});
  static void styleProgressBar(ProgressBar& bar, const Find& find, const std::string& name,
                               const Rect& grid, Point size = {});

  static void setTextStyle(const std::string& name, TextFormat format);
  static const TextFormat* getTextStyle(const std::string& name);

 private:
  using Dress = std::function<void(Control&)>;
  static void setStyle(std::type_index kind, const std::string& styleName, Dress dress);
  static bool dress(Control& control, const std::string& styleName);
};
