/*
 * Cuts one sheet into named textures. Entries come from a description or one by one through add,
 * which trims each to the sheet before it makes the texture. Looking one up needs the exact name,
 * while lists are picked by prefix and sorted by TextOrder.
 */
#include "platform/display/Atlas.h"

#include "platform/core/Report.h"
#include "platform/data/Numbers.h"
#include "platform/data/Text.h"
#include "platform/data/Xml.h"

bool TextOrder::operator()(const std::string& one, const std::string& other) const {
  const std::string a = lowerCase(one), b = lowerCase(other);
  // Names that differ only in case are still ordered, by their bytes: "A" comes before "a". So two
  // different names never count as equal.
  return a == b ? one < other : a < b;
}

bool Atlas::read(std::string_view xml, float scale) {
  const auto document = Xml::read(xml);
  if (!document) return false;
  for (const Xml* entry : document->all("SubTexture")) {
    const auto number = [&](const char* key) {
      return static_cast<float>(realOf(entry->attribute(key)));
    };
    Rect frame{number("frameX"), number("frameY"), number("frameWidth"), number("frameHeight")};
    add(entry->attribute("name"), {number("x"), number("y"), number("width"), number("height")},
        scale, frame, number("slice"));
  }
  return true;
}

void Atlas::add(const std::string& name, const Rect& pixels, float scale, const Rect& frame,
                float slice) {
  Rect area = pixels;
  // A width of 0 means there is no size to cut to, and the area is taken as given. On a sheet 100
  // wide, x 90 with width 20 keeps a width of 10.
  if (sheet_->width() > 0) {  // nothing outside of the sheet
    const Box whole(0, 0, static_cast<float>(sheet_->width()),
                    static_cast<float>(sheet_->height()));
    area = whole.cutTo(Box(pixels)).rect();
  }
  // An area wholly outside comes back from the cut with a negative size: x 120 on that sheet gives
  // 100 - 120 = -20.
  if (area.width <= 0 || area.height <= 0) return;
  const auto texture = std::make_shared<Texture>(sheet_, area, scale, frame);
  texture->id = name;
  texture->slice = slice;
  // When a name comes twice the first one stays.
  textures_.emplace(name, texture);
}

Ptr<const Texture> Atlas::texture(const std::string& name) const {
  const auto found = textures_.find(name);
  if (found != textures_.end()) return found->second;
  report(Severity::Warning, "Atlas", "no picture named " + name);
  return nullptr;
}

std::vector<std::string> Atlas::names(const std::string& prefix) const {
  std::vector<std::string> found;
  for (const auto& [name, texture] : textures_) {
    if (name.starts_with(prefix)) found.push_back(name);
  }
  // The map is sorted by bytes, with all capitals before small letters, so its order won't do.
  std::ranges::sort(found, TextOrder());
  return found;
}

std::vector<Ptr<const Texture>> Atlas::textures(const std::string& prefix) const {
  std::vector<Ptr<const Texture>> found;
  // Each name comes from the same map, so at() finds it.
  for (const std::string& name : names(prefix)) found.push_back(textures_.at(name));
  return found;
}
