#include "framework/resource/TexturePacket.h"

#include "framework/logger/Log.h"
#include "framework/resource/BytePacket.h"
#include "framework/util/LoaderUtil.h"
#include "platform/core/Loop.h"
#include "platform/device/Device.h"
#include "platform/files/Files.h"
#include "platform/text/Fonts.h"

namespace {

Ptr<TexturePacket> packetFor(const std::optional<Xml>& config) {
  if (config && config->child("AnimationQuene")) return make<AnimationPacket>(*config);
  return make<TexturePacket>();
}

// The pixels of a layout unit. A pack may come with an update, and what is tiny would be drawn in
// millions of tiles.
float scaleOf(const Xml& root) {
  constexpr float MOST = 16;
  const auto factor = static_cast<float>(realOf(root.attribute("scaleFactor", "1")));
  if (factor >= 1 / MOST && factor <= MOST) return factor;
  Log::error("TexturePacket", "scaleFactor=" + root.attribute("scaleFactor"));
  return 1;
}

}  // namespace

void TexturePacket::unCompressByURL(Scope& scope, const std::string& url, Complete onComplete,
                                    std::function<void(double)> onProgress) {
  LoaderUtil::loadBinary(
      scope, url,
      [&scope, url, onComplete = std::move(onComplete)](const std::optional<std::string>& bytes) {
        if (!bytes) return Device::whenActive(scope, [=] { onComplete(make<TexturePacket>()); });
        Log::log("TexturePacket", "unCompressByURL:" + url);
        unCompress(scope, *bytes, url, onComplete);
      },
      std::move(onProgress));
}

Ptr<TexturePacket::Contents> TexturePacket::read(std::string_view file) {
  const auto contents = std::make_shared<Contents>();
  if (const auto packet = BytePacket::unCompressBytes(file)) {
    *contents = {packet->picture(), Xml::read(packet->config)};
  }
  return contents;
}

void TexturePacket::unCompress(Scope& scope, std::string bytes, const std::string& url,
                               Complete onComplete) {
  Log::log("TexturePacket", "unCompress start");
  const auto file = std::make_shared<const std::string>(std::move(bytes));
  Loop::work(
      scope, [file] { return read(*file); },
      [&scope, file, url, onComplete = std::move(onComplete)](const Ptr<Contents>& contents) {
        Device::whenActive(scope, [=] {
          const auto packet = packetFor(contents->config);
          packet->url = url;
          const bool local = !url.empty() && Files::isLocal(url);
          const Sheet::Source source = [path = Files::pathOf(url), kept = local ? nullptr : file] {
            return std::move((kept ? read(*kept) : read(Files::read(path).value_or("")))->picture);
          };
          packet->build(*contents, source);
          onComplete(packet);
        });
      });
}

void TexturePacket::build(const Contents& contents, Sheet::Source source) {
  if (!contents.picture || !contents.config) {
    return Log::error(this, "包解析错误!", url);
  }
  const Xml& root = *contents.config;
  id = root.attribute("imagePath");
  const float scale = scaleOf(root);
  Log::log(this, "[" + id + "]uploadTexture  start");
  const auto sheet = make<Sheet>(std::move(source), contents.picture);
  texture = std::make_shared<Texture>(sheet, scale);
  if (root.name == "TextureAtlas") return addAtlas(root, sheet, scale);
  if (root.name == "Font") {
    isFont = true;
    Fonts::addBitmap(root.markup(), texture);
  } else if (root.name == "Fonts") {
    isFont = true;
    addFonts(root);
  } else if (root.name == "SheetPacket" || root.name == "SheetData") {
    const Xml* atlas = root.child("TextureAtlas");
    isFont = !atlas;
    if (atlas) addAtlas(*atlas, sheet, scale);
    if (const Xml* fonts = root.child("Fonts")) addFonts(*fonts);
    addFonts(root);
  }
}

void TexturePacket::addAtlas(const Xml& atlas, const Ptr<Sheet>& sheet, float scale) {
  textureAtlas = make<Atlas>(sheet);
  textureAtlas->read(atlas.markup(), scale);
  const auto names = textureAtlas->names();
  if (names.size() == 1) texture = textureAtlas->texture(names.front());
}

void TexturePacket::addFonts(const Xml& parent) {
  for (const Xml* font : parent.all("Font")) Fonts::addBitmap(font->markup(), texture);
}

AnimationPacket::AnimationPacket(const Xml& root) : animationXML(*root.child("AnimationQuene")) {
  if (!animationXML.find("id")) {
    animationXML.attributes.push_back({"id", root.attribute("imagePath")});
  }
  partMode = integerOf(animationXML.attribute("partMode")) == 1;
}
