// Draws SVG text with librsvg and lays a baked, seamless paper grain over it.
#include <cairo.h>
#include <librsvg/rsvg.h>
#include <algorithm>
#include <cstring>
#include <stdexcept>
#include "art.h"

namespace places {
constexpr int tile = 512;
// Periodic value noise, summed over a few octaves, once per run.
static const std::vector<float>& noise() {
  static const std::vector<float> n = [] {
    std::vector<float> out(tile * tile, 0.f);
    float weight = .34f;
    for (int cell : {64, 16, 4, 1}) {
      int k = tile / cell;
      Rng r(unsigned(cell) + 5);
      std::vector<float> g(size_t(k) * k);
      for (auto& v : g) v = float(r.next()) - .5f;
      for (int y = 0; y < tile; y++)
        for (int x = 0; x < tile; x++) {
          float fx = float(x % cell) / cell, fy = float(y % cell) / cell;
          fx = fx * fx * (3 - 2 * fx), fy = fy * fy * (3 - 2 * fy);
          int x0 = x / cell, y0 = y / cell, x1 = (x0 + 1) % k, y1 = (y0 + 1) % k;
          float a = g[y0 * k + x0] * (1 - fx) + g[y0 * k + x1] * fx,
                b = g[y1 * k + x0] * (1 - fx) + g[y1 * k + x1] * fx;
          out[y * tile + x] += weight * (a * (1 - fy) + b * fy);
        }
      weight *= .9f;
    }
    return out;
  }();
  return n;
}
Picture render(const string& text, int w, int h, double grain) {
  GError* error = nullptr;
  RsvgHandle* handle =
      rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(text.data()), text.size(), &error);
  if (!handle) throw std::runtime_error(error ? error->message : "svg");
  cairo_surface_t* s = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, w, h);
  cairo_t* c = cairo_create(s);
  RsvgRectangle area{0, 0, double(w), double(h)};
  if (!rsvg_handle_render_document(handle, c, &area, &error))
    throw std::runtime_error(error->message);
  cairo_destroy(c);
  g_object_unref(handle);
  cairo_surface_flush(s);
  Picture p{w, h, std::vector<unsigned>(size_t(w) * h)};
  int stride = cairo_image_surface_get_stride(s);
  for (int y = 0; y < h; y++)
    std::memcpy(&p.px[size_t(y) * w], cairo_image_surface_get_data(s) + size_t(y) * stride,
                size_t(w) * 4);
  cairo_surface_destroy(s);
  if (grain <= 0) return p;
  auto& n = noise();
  for (int y = 0; y < h; y++)
    for (int x = 0; x < w; x++) {
      unsigned &q = p.px[size_t(y) * w + x], a = q >> 24;
      if (!a) continue;
      int k = int(256 * (1 + grain * n[(y & 511) * tile + (x & 511)]));
      auto f = [&](int shift) {
        return std::min(a, (((q >> shift) & 255) * unsigned(k)) >> 8) << shift;
      };
      q = (a << 24) | f(16) | f(8) | f(0);
    }
  return p;
}
}  // namespace places
