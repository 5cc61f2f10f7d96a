#include "platform/display/Gpu.h"

#include <GLES3/gl3.h>

#include <string_view>
#include <unordered_map>

namespace {

struct Textures {
  std::unordered_map<std::uint32_t, Gpu::Texture> known;
  std::uint32_t last = 0;
};

Textures& textures() {
  static Textures textures;
  return textures;
}

std::uint32_t make(int width, int height, GLint inside, GLenum format, const void* pixels) {
  Gpu::Texture texture{0, width, height};
  glGenTextures(1, &texture.name);
  glActiveTexture(GL_TEXTURE0);
  glBindTexture(GL_TEXTURE_2D, texture.name);
  glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
  // First, so that the driver keeps no room for smaller copies.
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
  glTexImage2D(GL_TEXTURE_2D, 0, inside, width, height, 0, format, GL_UNSIGNED_BYTE, pixels);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
  textures().known[++textures().last] = texture;
  return textures().last;
}

}  // namespace

std::uint32_t Gpu::add(const Bitmap& bitmap) {
  if (!bitmap) return NOTHING;
  // What has a size, but not all pixels, stays empty.
  const bool isWhole = bitmap.pixels.size() >= std::size_t(bitmap.width) * bitmap.height;
  return make(bitmap.width, bitmap.height, GL_RGBA8, GL_RGBA,
              isWhole ? bitmap.pixels.data() : nullptr);
}

std::uint32_t Gpu::addGlyphs(int width, int height) {
  const std::uint32_t texture = make(width, height, GL_R8, GL_RED, nullptr);
  // Read as premultiplied white: text needs no shader of its own.
  for (const GLenum channel :
       {GL_TEXTURE_SWIZZLE_R, GL_TEXTURE_SWIZZLE_G, GL_TEXTURE_SWIZZLE_B, GL_TEXTURE_SWIZZLE_A}) {
    glTexParameteri(GL_TEXTURE_2D, channel, GL_RED);
  }
  return texture;
}

void Gpu::heighten(std::uint32_t glyphs, int height) {
  const auto found = textures().known.find(glyphs);
  if (found == textures().known.end()) return;
  found->second.height = height;
  glActiveTexture(GL_TEXTURE0);
  glBindTexture(GL_TEXTURE_2D, found->second.name);
  glTexImage2D(GL_TEXTURE_2D, 0, GL_R8, found->second.width, height, 0, GL_RED, GL_UNSIGNED_BYTE,
               nullptr);
}

void Gpu::write(std::uint32_t texture, int top, int height, const std::uint8_t* glyphs) {
  const Texture found = find(texture);
  if (!found.name) return;
  glActiveTexture(GL_TEXTURE0);
  glBindTexture(GL_TEXTURE_2D, found.name);
  glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
  glTexSubImage2D(GL_TEXTURE_2D, 0, 0, top, found.width, height, GL_RED, GL_UNSIGNED_BYTE, glyphs);
}

void Gpu::remove(std::uint32_t texture) {
  const auto found = textures().known.find(texture);
  if (found == textures().known.end()) return;
  glDeleteTextures(1, &found->second.name);
  textures().known.erase(found);
}

Gpu::Texture Gpu::find(std::uint32_t texture) {
  const auto found = textures().known.find(texture);
  return found == textures().known.end() ? Texture{} : found->second;
}

bool Gpu::isProcessor() {
  static const bool isOne = [] {
    const auto* const name = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    const std::string_view renderer = name ? name : "";
    const auto isIn = [&](std::string_view word) { return renderer.find(word) != renderer.npos; };
    return isIn("llvmpipe") || isIn("softpipe") || isIn("SwiftShader");
  }();
  return isOne;
}

std::size_t Gpu::memory() {
  std::size_t pixels = 0;
  for (const auto& [number, texture] : textures().known) {
    pixels += static_cast<std::size_t>(texture.width) * static_cast<std::size_t>(texture.height);
  }
  return pixels * 4;
}

void Gpu::lose() {
  for (const auto& [number, texture] : textures().known) glDeleteTextures(1, &texture.name);
  textures().known.clear();
  oldest_ = textures().last + 1;
}

std::uint32_t Gpu::white() {
  static std::uint32_t texture = NOTHING;
  if (isLost(texture)) texture = add({3, 3, std::vector<std::uint32_t>(9, ~0u)});
  return texture;
}
