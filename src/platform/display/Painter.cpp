#include "platform/display/Painter.h"

#include <GLES3/gl3.h>
#include <GLES2/gl2ext.h>
#include <SDL_video.h>

#include <bit>
#include <cstddef>
#include <cstring>
#include <limits>

#include "platform/core/Report.h"
#include "platform/display/Gpu.h"
#include "platform/display/Node.h"
#include "platform/text/GlyphAtlas.h"

namespace {

constexpr std::uint32_t TEXTURE_NUMBER = 0xffffff;

const void* offset(std::size_t bytes) { return reinterpret_cast<const void*>(bytes); }

constexpr const char* VERTEX_SHADER = R"(
  layout(location = 0) in vec2 at;
  layout(location = 1) in vec2 eighths;
  layout(location = 2) in vec4 tint;
  layout(location = 3) in uint textureAndEffect;
  uniform vec2 stage;
  uniform float upward;  // 1 or -1
  uniform uint numbers[UNITS];  // the first match counts: what follows may be left over
  uniform vec2 sizes[UNITS];
  out vec2 uv;
  out vec4 colour;
  flat out int unit;
  flat out int effect;
  void main() {
    gl_Position = vec4((at / stage * 2. - 1.) * vec2(1, upward), 0, 1);
    colour = tint;
    effect = int(textureAndEffect >> 24);
    for (int i = UNITS - 1; i >= 0; --i) if (numbers[i] == (textureAndEffect & 0xffffffu)) unit = i;
    uv = eighths / 8. / sizes[unit];
  })";

constexpr const char* FRAGMENT_SHADER = R"(
  precision mediump float;
  uniform sampler2D pictures[UNITS];
  in highp vec2 uv;
  in vec4 colour;
  flat in int unit;
  flat in int effect;
  out vec4 pixel;
  void main() {
    vec4 texel = TEXEL;
    pixel = colour * texel;
    if (effect == 1) pixel.rgb = vec3(0.3 * pixel.r + 0.6 * pixel.g);
    if (effect == 2) pixel.rgb = vec3(dot(pixel.rgb, vec3(0.299, 0.587, 0.114)));
    if (effect == 3) pixel = colour * texel.a;
  })";

void attach(GLuint program, GLenum kind, const std::string& head, const char* body) {
  const char* const text[] = {head.c_str(), body};
  const GLuint shader = glCreateShader(kind);
  glShaderSource(shader, 2, text, nullptr);
  glCompileShader(shader);
  GLint isGood = GL_FALSE;
  glGetShaderiv(shader, GL_COMPILE_STATUS, &isGood);
  char complaint[1000] = "";
  if (!isGood) glGetShaderInfoLog(shader, sizeof complaint, nullptr, complaint);
  if (!isGood) report(Severity::Fatal, "Painter", complaint);
  glAttachShader(program, shader);
  glDeleteShader(shader);
}

}  // namespace

Painter::Painter(int width, int height) : width_(width), height_(height) {
  glGenVertexArrays(1, &layout_);
  glBindVertexArray(layout_);
  glGenBuffers(1, &allIndices_);
  glGenBuffers(1, &touchedIndices_);
  glGenBuffers(1, &vertices_);
  glBindBuffer(GL_ARRAY_BUFFER, vertices_);
  constexpr GLsizei size = sizeof(Vertex);
  glVertexAttribPointer(0, 2, GL_FLOAT, false, size, offset(offsetof(Vertex, at)));
  glVertexAttribPointer(1, 2, GL_UNSIGNED_SHORT, false, size, offset(offsetof(Vertex, u)));
  glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, true, size, offset(offsetof(Vertex, colour)));
  glVertexAttribIPointer(3, 1, GL_UNSIGNED_INT, size, offset(offsetof(Vertex, texture)));
  for (GLuint field = 0; field < 4; ++field) glEnableVertexAttribArray(field);
}

// In the format of the window's own memory, and upside down like that, the picture is copied there
// five times as fast.
void Painter::makeKept() {
  const bool isNative = SDL_GL_ExtensionSupported("GL_EXT_texture_format_BGRA8888");
  const GLenum format = isNative ? GL_BGRA_EXT : GL_RGBA;
  glGenTextures(1, &picture_);
  glActiveTexture(GL_TEXTURE0);
  glBindTexture(GL_TEXTURE_2D, picture_);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
  glTexImage2D(GL_TEXTURE_2D, 0, static_cast<GLint>(format), width_, height_, 0, format,
               GL_UNSIGNED_BYTE, nullptr);
  glGenFramebuffers(1, &kept_);
  glBindFramebuffer(GL_FRAMEBUFFER, kept_);
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, picture_, 0);
}

Painter::~Painter() {
  for (const Program& program : programs_) glDeleteProgram(program.name);
  glDeleteBuffers(1, &allIndices_);
  glDeleteBuffers(1, &touchedIndices_);
  glDeleteBuffers(1, &vertices_);
  glDeleteVertexArrays(1, &layout_);
  glDeleteFramebuffers(1, &kept_);
  glDeleteTextures(1, &picture_);
}

bool Painter::update(const Node& root) {
  std::swap(before_, now_);
  now_.quads.clear();
  const Lens lens{stage()};
  root.draw({{}, 1, &lens}, now_);
  GlyphAtlas::instance().upload();
  const std::vector<Box> damage = difference();
  if (!damage.empty()) show(damage);
  GlyphAtlas::instance().endFrame();
  return !damage.empty();
}

// While everything changes, as when a map is dragged, the window gets it without a detour, and the
// first frame comes sooner.
void Painter::show(std::span<const Box> damage) {
  const bool isWhole = damage.front() == stage();
  wholeFrames_ = isWhole ? wholeFrames_ + 1 : 0;
  if (isWhole && (wholeFrames_ > 1 || !picture_)) {
    isKept_ = false;
    return redraw(damage, 0);
  }
  if (isKept_ || isWhole) redraw(damage, kept_), isKept_ = true;
  copyToWindow();
}

void Painter::keep() {
  if (std::exchange(isKept_, true)) return;
  if (!picture_) makeKept();
  redraw(std::array{stage()}, kept_);
}

// Keeps up to four boxes, so that small changes in opposite corners stay small.
void Painter::addDamage(std::vector<Box>& damage, const Quad& quad) {
  const Box box = bounds(quad);
  if (std::ranges::any_of(damage, [&](const Box& known) { return known.contains(box); })) return;
  const Box whole{std::floor(box.left), std::floor(box.top), std::ceil(box.right),
                  std::ceil(box.bottom)};
  const auto growth = [&](const Box& known) {
    return known.joinedWith(whole).area() - known.area();
  };
  const auto nearest = std::ranges::min_element(damage, {}, growth);
  if (nearest != damage.end() && (damage.size() == BOXES || growth(*nearest) <= whole.area())) {
    *nearest = nearest->joinedWith(whole);
  } else {
    damage.push_back(whole);
  }
}

static bool isSame(std::span<const Quad> before, std::span<const Quad> now) {
  return before.size() == now.size() &&
         std::memcmp(before.data(), now.data(), now.size_bytes()) == 0;
}

// Goes through both lists side by side and pairs off equal quads. Pairs keep their order, so the
// picture can only change where other quads lie: a poor match draws too much, never too little.
std::vector<Box> Painter::difference() const {
  const std::vector<Quad>&before = before_.quads, &now = now_.quads;
  const auto same = [&](std::size_t i, std::size_t j) {
    return !std::memcmp(&before[i], &now[j], sizeof(Quad));
  };
  std::vector<Box> damage;
  if (before.empty() && !now.empty()) return {stage()};
  // A graphics chip draws all sooner than it copies what stays; a processor doesn't.
  const float largest = stage().area() / (Gpu::isProcessor() ? 2 : 8);
  // What has changed altogether for a while will do so again: every eighth frame finds out.
  const bool isMoving = wholeFrames_ > 8 && wholeFrames_ % 8 != 0;
  if (isMoving && !isSame(before, now)) return {stage()};
  for (std::size_t i = 0, j = 0; i < before.size() || j < now.size();) {
    const std::size_t old = before.size() - i, fresh = now.size() - j;
    if (old && fresh && same(i, j)) {
      ++i, ++j;
      continue;
    }
    // The surplus of the longer list came in, or went, here if what follows it matches.
    if (fresh > old && (!old || same(i, j + fresh - old))) {
      for (std::size_t added = fresh - old; added > 0; --added) addDamage(damage, now[j++]);
    } else if (old > fresh && (!fresh || same(i + old - fresh, j))) {
      for (std::size_t removed = old - fresh; removed > 0; --removed)
        addDamage(damage, before[i++]);
    } else {
      addDamage(damage, before[i++]), addDamage(damage, now[j++]);
    }
    float area = 0;
    for (const Box& box : damage) area += box.area();
    if (area > largest) return {stage()};
  }
  return damage;
}

void Painter::redraw(std::span<const Box> damage, unsigned target) {
  prepare(target);
  const bool isWhole = damage.front() == stage();
  if (!isWhole) findTouched(damage);
  std::size_t start = 0;
  glEnable(GL_SCISSOR_TEST);
  glClearColor(0, 0, 0, 1);
  for (std::size_t i = 0; i < damage.size(); ++i) {
    const Box& box = damage[i];
    glScissor(static_cast<GLint>(box.left), static_cast<GLint>(box.top),
              static_cast<GLsizei>(box.right - box.left),
              static_cast<GLsizei>(box.bottom - box.top));
    glClear(GL_COLOR_BUFFER_BIT);
    if (isWhole) return drawAll();
    draw(touched_[i], start);
    start += touched_[i].size();
  }
}

// One list after the other, into the same memory as before unless that is too small.
template <typename T>
static void upload(GLenum target, std::span<const std::vector<T>> lists) {
  std::size_t size = 0;
  for (const auto& list : lists) size += list.size() * sizeof(T);
  if (size == 0) return;
  GLint room = 0;
  glGetBufferParameteriv(target, GL_BUFFER_SIZE, &room);
  if (size > static_cast<std::size_t>(room)) {
    glBufferData(target, static_cast<GLsizeiptr>(std::bit_ceil(size)), nullptr, GL_STREAM_DRAW);
  }
  auto* memory = static_cast<T*>(glMapBufferRange(target, 0, static_cast<GLsizeiptr>(size),
                                                  GL_MAP_WRITE_BIT | GL_MAP_INVALIDATE_BUFFER_BIT));
  if (!memory) return;
  for (const auto& list : lists) memory = std::ranges::copy(list, memory).out;
  glUnmapBuffer(target);
}

void Painter::prepare(unsigned target) {
  upward_ = target == 0 ? -1 : 1;
  glBindFramebuffer(GL_FRAMEBUFFER, target);
  glViewport(0, 0, width_, height_);
  glEnable(GL_BLEND);
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  glBindVertexArray(layout_);
  glBindBuffer(GL_ARRAY_BUFFER, vertices_);
  upload<Quad>(GL_ARRAY_BUFFER, {&now_.quads, 1});
}

static std::array<GLuint, 6> trianglesOf(std::size_t quad) {
  const auto i = static_cast<GLuint>(quad * 4);
  return {i, i + 1, i + 2, i, i + 2, i + 3};
}

void Painter::drawAll() {
  const std::size_t count = now_.quads.size();
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, allIndices_);
  if (count > all_.size()) {
    all_.resize(std::bit_ceil(count));
    for (std::size_t quad = 0; quad < all_.size(); ++quad) all_[quad] = trianglesOf(quad);
    upload<Triangles>(GL_ELEMENT_ARRAY_BUFFER, {&all_, 1});
  }
  draw({all_.data(), count}, 0);
}

// Looks at all boxes at once: most quads lie in none.
void Painter::findTouched(std::span<const Box> boxes) {
  std::array<float, BOXES> left, top{}, right{}, bottom{};
  left.fill(std::numeric_limits<float>::infinity());
  for (std::size_t i = 0; i < boxes.size(); ++i) {
    left[i] = boxes[i].left, top[i] = boxes[i].top;
    right[i] = boxes[i].right, bottom[i] = boxes[i].bottom;
  }
  for (auto& touched : touched_) touched.clear();
  for (std::size_t quad = 0; quad < now_.quads.size(); ++quad) {
    const Box area = bounds(now_.quads[quad]);
    unsigned hits = 0;
    for (std::size_t i = 0; i < BOXES; ++i) {
      const float across = std::min(area.right - left[i], right[i] - area.left);
      const float down = std::min(area.bottom - top[i], bottom[i] - area.top);
      hits |= static_cast<unsigned>(std::min(across, down) > 0) << i;
    }
    for (; hits; hits &= hits - 1) {
      touched_[static_cast<std::size_t>(std::countr_zero(hits))].push_back(trianglesOf(quad));
    }
  }
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, touchedIndices_);
  upload<Triangles>(GL_ELEMENT_ARRAY_BUFFER, touched_);
}

// One draw call for as many quads as get by with the textures of one program. `start` is where they
// begin in the buffer of indices.
void Painter::draw(std::span<const Triangles> quads, std::size_t start) {
  // A processor samples all of them for each pixel.
  const std::size_t texturesAtOnce = Gpu::isProcessor() ? 2 : 8;
  std::vector<std::uint32_t> textures;
  std::uint32_t latest = Gpu::NOTHING;
  std::size_t first = 0;
  for (std::size_t i = 0; i < quads.size(); ++i) {
    const std::uint32_t texture = now_.quads[quads[i][0] / 4][0].texture & TEXTURE_NUMBER;
    if (texture == std::exchange(latest, texture)) continue;
    if (std::ranges::find(textures, texture) != textures.end()) continue;
    if (textures.size() == texturesAtOnce) {
      drawBatch(start + first, i - first, textures);
      first = i;
      textures.clear();
    }
    textures.push_back(texture);
  }
  if (!textures.empty()) drawBatch(start + first, quads.size() - first, textures);
}

void Painter::drawBatch(std::size_t first, std::size_t count,
                        std::span<const std::uint32_t> textures) {
  const Program& batch = program(std::bit_ceil(textures.size()));
  std::array<float, 16> sizes{};
  for (std::size_t unit = 0; unit < textures.size(); ++unit) {
    const Gpu::Texture texture = Gpu::find(textures[unit]);
    sizes[unit * 2] = static_cast<float>(texture.width);
    sizes[unit * 2 + 1] = static_cast<float>(texture.height);
    glActiveTexture(GL_TEXTURE0 + static_cast<GLenum>(unit));
    glBindTexture(GL_TEXTURE_2D, texture.name);
  }
  const auto units = static_cast<GLsizei>(textures.size());
  glUseProgram(batch.name);
  glUniform1f(batch.upward, upward_);
  glUniform1uiv(batch.numbers, units, textures.data());
  glUniform2fv(batch.sizes, units, sizes.data());
  glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(count * 6), GL_UNSIGNED_INT,
                 offset(first * 6 * sizeof(GLuint)));
}

// Made for 1, 2, 4 and 8 textures: a software renderer samples all that a program has.
const Painter::Program& Painter::program(std::size_t units) {
  if (programs_[units].name) return programs_[units];
  std::string texel = "texture(pictures[0], uv)";
  for (std::size_t unit = 1; unit < units; ++unit) {
    const std::string index = std::to_string(unit);
    texel = "unit == " + index + " ? texture(pictures[" + index + "], uv) : " + texel;
  }
  const std::string head = "#version 300 es\n#define UNITS " + std::to_string(units) +
                           "\n#define TEXEL (" + texel + ")\n";
  const GLuint program = glCreateProgram();
  attach(program, GL_VERTEX_SHADER, head, VERTEX_SHADER);
  attach(program, GL_FRAGMENT_SHADER, head, FRAGMENT_SHADER);
  glLinkProgram(program);
  glUseProgram(program);
  glUniform2f(glGetUniformLocation(program, "stage"), static_cast<float>(width_),
              static_cast<float>(height_));
  const GLint all[] = {0, 1, 2, 3, 4, 5, 6, 7};
  glUniform1iv(glGetUniformLocation(program, "pictures"), static_cast<GLsizei>(units), all);
  const auto place = [program](const char* name) { return glGetUniformLocation(program, name); };
  return programs_[units] = {program, place("upward"), place("numbers"), place("sizes")};
}

void Painter::copyToWindow() {
  keep();
  glBindFramebuffer(GL_READ_FRAMEBUFFER, kept_);
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
  glDisable(GL_SCISSOR_TEST);
  glBlitFramebuffer(0, 0, width_, height_, 0, height_, width_, 0, GL_COLOR_BUFFER_BIT, GL_NEAREST);
}

Bitmap Painter::picture() {
  keep();
  Bitmap bitmap{width_, height_, {}};
  bitmap.pixels.resize(static_cast<std::size_t>(width_) * height_);
  glBindFramebuffer(GL_FRAMEBUFFER, kept_);
  glReadPixels(0, 0, width_, height_, GL_RGBA, GL_UNSIGNED_BYTE, bitmap.pixels.data());
  return bitmap;
}

Bitmap Painter::snapshot(const Node& node, const Matrix& matrix, int width, int height) {
  Bitmap bitmap{width, height, {}};
  bitmap.pixels.resize(static_cast<std::size_t>(width) * height);
  Painter apart(width, height);
  const Box area(0, 0, static_cast<float>(width), static_cast<float>(height));
  const Lens lens{area};
  node.draw({matrix, 1, &lens}, apart.now_);
  GlyphAtlas::instance().upload();
  apart.makeKept();
  apart.prepare(apart.kept_);
  glDisable(GL_SCISSOR_TEST);
  glClearColor(0, 0, 0, 0);
  glClear(GL_COLOR_BUFFER_BIT);
  apart.drawAll();
  glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, bitmap.pixels.data());
  return bitmap;
}
