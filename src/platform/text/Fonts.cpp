#include "platform/text/Fonts.h"

#include <filesystem>
#include <pugixml.hpp>

#include "platform/core/Report.h"
#include "platform/display/Texture.h"

namespace {

constexpr const char* EVERYTHING =
    "LXGW WenKai, Liberation Sans, NanumGothic, Loma, DejaVu Sans, Symbola";

struct Registry {
  std::vector<std::string> folders;
  std::unordered_map<std::string, Font> fonts{
      {"Arial", {std::string("Cabin, PT Sans, Liberation Sans, ") + EVERYTHING, {}, {}}},
      {"SimHei", {std::string("WenQuanYi Micro Hei, ") + EVERYTHING, {}, {}}},
      {"Font_ko_KR", {std::string("NanumGothic, ") + EVERYTHING, {}, {}}},
      {"Font_th_TH", {std::string("Loma, ") + EVERYTHING, {}, {}}},
  };
  std::unordered_map<std::string, Font> families;
  Callbacks<std::string, char32_t> missing;
};

Registry& registry() {
  static Registry& registry = *new Registry;
  return registry;
}

}  // namespace

void Fonts::addFolder(const std::string& folder) {
  // What is known of a folder's fonts is kept under its name: one that links lead to has one.
  std::error_code ignored;
  registry().folders.push_back(std::filesystem::weakly_canonical(folder, ignored));
}
const std::vector<std::string>& Fonts::folders() { return registry().folders; }
Callbacks<std::string, char32_t>& Fonts::missing() { return registry().missing; }

void Fonts::add(const std::string& name, Font font) {
  registry().fonts.insert_or_assign(name, std::move(font));
}

const Font& Fonts::find(const std::string& name) {
  const auto found = registry().fonts.find(name);
  if (found != registry().fonts.end()) return found->second;
  Font& family = registry().families[name];
  if (family.families.empty()) family.families = name + ", " + EVERYTHING;
  return family;
}

bool Fonts::isBitmap(const std::string& name) {
  const auto found = registry().fonts.find(name);
  return found != registry().fonts.end() && (found->second.bitmap || found->second.edge);
}

bool Fonts::addBitmap(std::string_view xml, Ptr<const Texture> texture, std::string name) {
  pugi::xml_document document;
  if (!texture || !document.load_buffer(xml.data(), xml.size())) {
    report(Severity::Error, "Fonts", "a bitmap font can't be read");
    return false;
  }
  const pugi::xml_node root = document.document_element();
  const auto font = std::make_shared<BitmapFont>();
  const Rect whole = texture->pixels();
  font->texture = texture;
  font->size = std::abs(root.child("info").attribute("size").as_float(30));
  font->lineHeight = root.child("common").attribute("lineHeight").as_float(font->size);
  font->base = root.child("common").attribute("base").as_float(font->size);
  for (const pugi::xml_node character : root.child("chars").children("char")) {
    const auto number = [&](const char* key) { return character.attribute(key).as_float(); };
    const Rect pixels{number("x"), number("y"), number("width"), number("height")};
    if (pixels.x < 0 || pixels.y < 0 || pixels.right() > whole.width ||
        pixels.bottom() > whole.height)
      continue;
    font->characters[character.attribute("id").as_uint()] = {
        pixels, {number("xoffset"), number("yoffset")}, number("xadvance")};
  }
  for (const pugi::xml_node pair : root.child("kernings").children("kerning")) {
    const std::uint64_t first = pair.attribute("first").as_uint();
    font->kerning[first << 32 | pair.attribute("second").as_uint()] =
        pair.attribute("amount").as_float();
  }
  if (name.empty()) name = root.child("info").attribute("face").as_string();
  if (name == "SimHei") {  // which draws what a bitmap font lacks
    report(Severity::Error, "Fonts", "no bitmap font may be called " + name);
    return false;
  }
  add(name, {find(name).families, {}, font});
  return true;
}
