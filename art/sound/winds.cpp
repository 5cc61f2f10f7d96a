// Bamboo flutes and moving air.
#include <algorithm>
#include <array>

#include "instruments.h"

namespace sound {

namespace {

struct Pipe {
  std::array<double, 7> overtones;
  double breath, attack, depth;  // depth of the vibrato in half tones
};

Wave blow(const Note& note, const Pipe& pipe) {
  constexpr double letGo = 0.09;
  Noise noise(note.seed);
  double base = frequency(note.pitch);
  Filter air(Filter::band, base, 7), airAbove(Filter::band, base * 2, 9),
      hiss(Filter::band, 2800, 0.9);
  size_t count = size_t((note.seconds + letGo) * rate);
  Wave out(count);
  double phase = 0, hertz = base, speed = 4.9 + 0.3 * noise();
  for (size_t i = 0; i < count; ++i) {
    double t = double(i) / rate, grown = std::clamp((t - 0.3) / 0.5, 0.0, 1.0),
           wave = std::sin(2 * pi * speed * t) * grown;
    if (i % 32 == 0) {
      double pitch = note.pitch + pipe.depth * wave - 0.25 * std::exp(-t / 0.02);
      if (note.from > 0 && t < note.slide)
        pitch += (note.from - note.pitch) * (0.5 + 0.5 * std::cos(pi * t / note.slide));
      hertz = frequency(pitch);
    }
    phase += hertz / rate;
    phase -= std::floor(phase);
    double swell = 0.82 + 0.18 * std::sin(pi * std::min(1.0, t / note.seconds));
    double breath = std::min({1.0, t / pipe.attack, (note.seconds + letGo - t) / letGo});
    breath = breath * breath * (3 - 2 * breath) * swell * (1 + 0.1 * wave);
    // sin(kx) from the two before it
    double x = 2 * pi * phase, turn = 2 * std::cos(x), before = 0, now = std::sin(x), sum = 0;
    double colour = 1, brighter = std::min(1.0, 0.45 + 0.6 * note.force * breath);
    for (double level : pipe.overtones) {
      sum += level * colour * now;
      double next = turn * now - before;
      before = now, now = next, colour *= brighter;
    }
    double white = noise(), start = std::exp(-t / 0.035);
    double wind = pipe.breath *
                  (1.6 * air(white) + 0.8 * airAbove(white) + (0.1 + 0.5 * start) * hiss(white));
    out[i] = float((sum + wind) * breath * note.force * 0.62);
  }
  return out;
}

}  // namespace

Wave flute(const Note& note) {
  return blow(note, {{1, 0.62, 0.5, 0.3, 0.26, 0.14, 0.08}, 0.3, 0.028, 0.2});
}
Wave deepFlute(const Note& note) {
  return blow(note, {{1, 0.3, 0.26, 0.08, 0.05, 0.02, 0.01}, 0.5, 0.06, 0.26});
}

Wave rush(double seconds, double fromHertz, double toHertz, double peak, double q, unsigned seed) {
  Noise noise(seed);
  Filter colour(Filter::band, fromHertz, q), dark(Filter::low, 7000, 0.6);
  Wave out(size_t(seconds * rate));
  for (size_t i = 0; i < out.size(); ++i) {
    double share = double(i) / double(out.size());
    if (i % 32 == 0) colour.tune(Filter::band, fromHertz * std::pow(toHertz / fromHertz, share), q);
    double loud = share < peak ? share / peak : (1 - share) / (1 - peak);
    out[i] = float(dark(colour(noise())) * loud * loud * std::sqrt(q) * 2);
  }
  return out;
}

}  // namespace sound
