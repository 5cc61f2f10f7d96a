/*
 * Keeps two registries, one of functions that dress controls and one of text formats, and builds
 * skins from textures found by name. Once initialize has handed dress to Control, a control is
 * looked up by its class and style name. Styles must be registered before the controls that use
 * them are made. A later registration under the same key replaces the earlier one.
 */
#include "game/component/core/StyleWather.h"

#include "framework/logger/Log.h"
#include "platform/control/Button.h"

namespace {

struct Styles {
  std::map<std::pair<std::type_index, std::string>, std::function<void(Control&)>> dresses;
  std::map<std::string, TextFormat> texts;
};

// Made at first use, so the order in which static objects start doesn't matter, and never
// destroyed, so it can still be used while the program ends.
Styles& styles() {
  static auto& styles = *new Styles;
  return styles;
}

}  // namespace

void StyleWather::initialize() { Control::setDresser(&StyleWather::dress); }

void StyleWather::setStyle(std::type_index kind, const std::string& styleName, Dress dress) {
  styles().dresses.insert_or_assign({kind, styleName}, std::move(dress));
}

bool StyleWather::dress(Control& control, const std::string& styleName) {
  // typeid gives the object's real class: a style set for a base class isn't found for a class
  // derived from it. False tells the caller that nothing was applied.
  const auto found = styles().dresses.find({typeid(control), styleName});
  if (found == styles().dresses.end()) return false;
  found->second(control);
  return true;
}

Ptr<Picture> StyleWather::createImage(const Ptr<const Texture>& texture, Point size,
                                      const Rect& grid) {
  if (!texture) return nullptr;
  const float scale = texture->scale();
  // The grid is given in display units, the slices in the texture's own: at scale 2, {20, 20, 160,
  // 160} becomes {40, 40, 320, 320}.
  const Rect centre{grid.x * scale, grid.y * scale, grid.width * scale, grid.height * scale};
  const bool hasBorders = grid.width > 0 || texture->slice > 0;
  const Ptr<Picture> image =
      hasBorders ? make<SlicedPicture>(texture, centre) : make<Picture>(texture);
  // Each side is judged alone, so a width can be set while the height stays the texture's.
  if (size.x > 0) image->setWidth(size.x);
  if (size.y > 0) image->setHeight(size.y);
  return image;
}

void StyleWather::styleButton(Button& button, const Find& find, const std::string& name, Point size,
                              const Rect& grid) {
  // Prefers the name with "_up" and falls back to the bare name, so a single texture is enough for
  // a button.
  const auto up = find(name + "_up"), plain = up ? up : find(name);
  if (!plain) Log::fatal(nullptr, "styleButton not found resource:" + name);
  using State = Button::State;
  button.setSkin(State::Up, createImage(plain, size, grid));
  // Without a given size the other states take that of the up picture, so the button keeps its
  // size when its state changes.
  if (size == Point{} && plain) size = {plain->width(), plain->height()};
  button.setSkin(State::Down, createImage(find(name + "_down"), size, grid));
  button.setSkin(State::Up, createImage(find(name + "_selected"), size, grid),
                 Button::Form::Selected);
  button.setSkin(State::Disabled, createImage(find(name + "_disabled"), size, grid));
}

void StyleWather::styleProgressBar(ProgressBar& bar, const Find& find, const std::string& name,
                                   const Rect& grid, Point size) {
  bar.setBack(createImage(find(name + "_back"), size, grid));
  const auto fill = createImage(find(name + "_fill"), size, grid);
  // Starts as wide as its two borders, with no middle: a grid with x 8 gives 16. This replaces the
  // width from size.
  if (fill) fill->setWidth(grid.x * 2);
  bar.setFill(fill);
}

void StyleWather::setTextStyle(const std::string& name, TextFormat format) {
  styles().texts.insert_or_assign(name, std::move(format));
}

// The pointer stays valid when other styles are added, as a map doesn't move its entries. Setting
// the same name again changes the format behind it.
const TextFormat* StyleWather::getTextStyle(const std::string& name) {
  const auto found = styles().texts.find(name);
  return found == styles().texts.end() ? nullptr : &found->second;
}
