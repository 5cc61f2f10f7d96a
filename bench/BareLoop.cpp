#include "BareLoop.h"

#include <SDL.h>
#include <GLES3/gl3.h>

BareLoop::BareLoop(int count, float size)
    : corners_(static_cast<std::size_t>(count) * 4), size_(size), program_(glCreateProgram()) {
  const auto attach = [&](GLenum kind, const char* text) {
    const GLuint shader = glCreateShader(kind);
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    glAttachShader(program_, shader);
  };
  attach(GL_VERTEX_SHADER, R"(#version 300 es
    layout(location = 0) in vec2 at;
    layout(location = 1) in vec2 texturePoint;
    layout(location = 2) in vec4 tint;
    out vec2 uv;
    out vec4 colour;
    void main() {
      gl_Position = vec4(at.x / 480. - 1., 1. - at.y / 320., 0, 1);
      uv = texturePoint;
      colour = tint;
    })");
  attach(GL_FRAGMENT_SHADER, R"(#version 300 es
    precision mediump float;
    uniform sampler2D picture;
    in highp vec2 uv;
    in vec4 colour;
    out vec4 pixel;
    void main() { pixel = colour * texture(picture, uv); })");
  glLinkProgram(program_);

  const std::vector<std::uint32_t> pixels(32 * 32, 0x80604020);
  glGenTextures(1, &texture_);
  glBindTexture(GL_TEXTURE_2D, texture_);
  glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, 32, 32, 0, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);

  std::vector<GLuint> indices;
  for (GLuint i = 0; i < corners_.size(); i += 4) {
    indices.insert(indices.end(), {i, i + 1, i + 2, i, i + 2, i + 3});
  }
  glGenVertexArrays(1, &layout_);
  glBindVertexArray(layout_);
  glGenBuffers(2, buffers_);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffers_[0]);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(indices.size() * sizeof(GLuint)),
               indices.data(), GL_STATIC_DRAW);
  glBindBuffer(GL_ARRAY_BUFFER, buffers_[1]);
  const auto offset = [](std::size_t bytes) { return reinterpret_cast<const void*>(bytes); };
  glVertexAttribPointer(0, 2, GL_FLOAT, false, sizeof(Corner), nullptr);
  glVertexAttribPointer(1, 2, GL_UNSIGNED_SHORT, true, sizeof(Corner), offset(8));
  glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, true, sizeof(Corner), offset(12));
  for (GLuint field = 0; field < 3; ++field) glEnableVertexAttribArray(field);
  fill(0);
}

void BareLoop::fill(int frame) {
  for (std::size_t i = 0; i < corners_.size(); i += 4) {
    const int index = static_cast<int>(i / 4);
    const auto [x, y] = spot(index, frame);
    const auto left = static_cast<std::uint16_t>(index % 8 * 8191);
    const auto top = static_cast<std::uint16_t>(index / 8 % 8 * 8191);
    const auto right = static_cast<std::uint16_t>(left + 8191);
    const auto bottom = static_cast<std::uint16_t>(top + 8191);
    corners_[i] = {x, y, left, top, ~0u};
    corners_[i + 1] = {x + size_, y, right, top, ~0u};
    corners_[i + 2] = {x + size_, y + size_, right, bottom, ~0u};
    corners_[i + 3] = {x, y + size_, left, bottom, ~0u};
  }
  glBindBuffer(GL_ARRAY_BUFFER, buffers_[1]);
  glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(corners_.size() * sizeof(Corner)),
               corners_.data(), GL_STREAM_DRAW);
}

void BareLoop::draw() {
  glBindFramebuffer(GL_FRAMEBUFFER, 0);
  glViewport(0, 0, WIDTH, HEIGHT);
  glDisable(GL_SCISSOR_TEST);
  glEnable(GL_BLEND);
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  glActiveTexture(GL_TEXTURE0);
  glBindTexture(GL_TEXTURE_2D, texture_);
  glBindVertexArray(layout_);
  glUseProgram(program_);
  glClear(GL_COLOR_BUFFER_BIT);
  glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(corners_.size() / 4 * 6), GL_UNSIGNED_INT,
                 nullptr);
  SDL_GL_SwapWindow(SDL_GL_GetCurrentWindow());
  glFinish();  // the offscreen driver doesn't wait for the drawing
}
