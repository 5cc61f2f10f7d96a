// Drums, bells and other things that are struck.
#include <algorithm>
#include <stdexcept>
#include <string>

#include "instruments.h"

namespace sound {

namespace {

Wave& operator+=(Wave& to, const Wave& wave) {
  if (to.size() < wave.size()) to.resize(wave.size());
  for (size_t i = 0; i < wave.size(); ++i) to[i] += wave[i];
  return to;
}

Wave operator*(Wave wave, double gain) {
  for (float& x : wave) x *= float(gain);
  return wave;
}

// The short noise of the stick
Wave tap(double hertz, double q, double seconds, double level, unsigned seed) {
  Noise noise(seed);
  Filter colour(Filter::band, hertz, q);
  Wave out(size_t(seconds * rate));
  double loud = level, fade = fadePerSample(seconds);
  for (size_t i = 0; i < out.size(); ++i, loud *= fade)
    out[i] = float(colour(noise()) * loud * std::min(1.0, double(i) / 30));
  return out;
}

}  // namespace

Wave strike(double hertz, std::span<const Partial> partials, double bloomSeconds,
            double pitchDrop) {
  double longest = 0;
  for (const Partial& partial : partials) longest = std::max(longest, partial.seconds);
  Wave out(size_t(longest * rate));
  for (const Partial& partial : partials) {
    if (hertz * partial.ratio > 9000) continue;
    double w = 2 * pi * hertz * partial.ratio / rate, level = partial.level,
           fade = fadePerSample(partial.seconds);
    double rise = 1, rising = std::exp(-1 / (bloomSeconds * std::sqrt(partial.ratio) * rate)),
           phase = 0;
    double bend = pitchDrop, straighten = std::exp(-1 / (0.045 * rate));
    double real = 1, turned = 0, c = std::cos(w), s = std::sin(w);
    size_t count = std::min(out.size(), size_t(partial.seconds * rate));
    for (size_t i = 0; i < count; ++i, level *= fade, rise *= rising) {
      if (pitchDrop != 0) {  // starts off its pitch and settles
        phase += w * (1 + bend), bend *= straighten;
        turned = std::sin(phase);
      } else {
        double next = real * c - turned * s;
        turned = real * s + turned * c, real = next;
      }
      out[i] += float(turned * level * (1 - rise));
    }
  }
  return out;
}

Wave plate(double hertz, int partials, double spread, double seconds, double bloom, double drop,
           unsigned seed) {
  Noise noise(seed);
  std::vector<Partial> all;
  for (int k = 0; k < partials; ++k) {
    double ratio = 1 + (spread - 1) * std::pow((k + 0.35 * noise()) / partials, 1.5);
    if (!k) ratio = 1;
    all.push_back(
        {ratio, (0.7 + 0.3 * noise()) / std::pow(ratio, 0.75), seconds / std::pow(ratio, 0.55)});
  }
  return strike(hertz, all, bloom, drop);
}

Wave bell(const Note& note) {  // cast bronze, two near partials beat slowly
  static constexpr Partial partials[] = {{0.5, 0.25, 3.5}, {1, 1, 3},         {1.003, 0.4, 2.8},
                                         {2.01, 0.5, 1.7}, {2.42, 0.22, 1.2}, {3.02, 0.25, 0.9},
                                         {4.1, 0.14, 0.6}, {5.4, 0.1, 0.35}};
  return strike(frequency(note.pitch), partials, 0.001) * (0.5 * note.force);
}

Wave chime(const Note& note) {
  static constexpr Partial partials[] = {
      {1, 1, 1.5}, {1.002, 0.4, 1.4}, {2.76, 0.3, 0.6}, {5.4, 0.12, 0.25}};
  return strike(frequency(note.pitch), partials, 0.0008) * (0.5 * note.force);
}

Wave gong(const Note& note) {  // a deep, plain tone under a shimmer that comes a little later
  Wave out = plate(390, 26, 9, 3.2, 0.09, 0, 5) * (0.2 * note.force);
  static constexpr Partial low[] = {{1, 0.8, 4.5},    {1.004, 0.4, 4.5}, {1.51, 0.6, 4},
                                    {2.02, 0.6, 3.5}, {2.71, 0.45, 3},   {3.37, 0.3, 2.5}};
  return out += strike(98, low, 0.008) * (0.36 * note.force);
}

Wave smallGong(const Note& note) {  // its pitch rises after the stroke
  return plate(560, 14, 7, 1.1, 0.002, -0.09, 8) * (0.22 * note.force);
}

Wave cymbal(const Note& note) {
  Wave out = plate(620, 40, 13, 1.3, 0.003, 0, note.seed % 4 + 20) * (0.07 * note.force);
  return out += tap(5200, 0.8, 0.5, 0.5 * note.force, note.seed);
}

Wave bigDrum(const Note& note) {  // its middle partials carry it on small speakers
  static constexpr Partial skin[] = {{1, 0.8, 0.9},     {1.59, 0.65, 0.6}, {2.14, 0.5, 0.45},
                                     {2.65, 0.4, 0.35}, {3.5, 0.25, 0.25}, {4.6, 0.15, 0.15}};
  Wave out = strike(82, skin, 0.0012, 0.5) * (0.6 * note.force);
  out += tap(420, 0.7, 0.16, 1.6 * note.force, note.seed);
  return out += tap(1900, 0.8, 0.05, 1.2 * note.force * note.force, note.seed + 1);
}

Wave drum(const Note& note) {
  static constexpr Partial skin[] = {
      {1, 1, 0.42}, {1.59, 0.5, 0.26}, {2.3, 0.3, 0.18}, {2.92, 0.18, 0.12}};
  Wave out = strike(158, skin, 0.0008, 0.3) * (0.6 * note.force);
  return out += tap(1300, 0.8, 0.06, 1.2 * note.force, note.seed);
}

Wave rim(const Note& note) {
  static constexpr Partial wood[] = {{1, 1, 0.09}, {1.73, 0.7, 0.06}, {2.9, 0.4, 0.04}};
  Wave out = strike(640, wood, 0.0004) * (0.5 * note.force);
  return out += tap(2600, 1, 0.03, 0.9 * note.force, note.seed);
}

Wave woodblock(const Note& note) {
  static constexpr Partial wood[] = {{1, 1, 0.16}, {1.47, 0.35, 0.09}, {2.71, 0.2, 0.05}};
  return strike(880, wood, 0.0005, 0.04) * (0.6 * note.force);
}

Wave shaker(const Note& note) { return tap(5200, 1.2, 0.09, 0.9 * note.force, note.seed); }

const Instrument& instrument(std::string_view name) {
  static constexpr Instrument all[] = {
      {"zither", zither, 0.6, -0.35, 0.36},
      {"lute", lute, 0.6, 0.42, 0.28},
      {"bass", bass, 0.4, 0, 0.05},
      {"flute", flute, 0.46, 0.15, 0.5, false, false, 0.03},
      {"deep flute", deepFlute, 0.6, 0.15, 0.55, false, false, 0.045},
      {"fiddle", fiddle, 0.5, -0.2, 0.5, false, false, 0.07},
      {"pad", pad, 0.2, 0, 0.5, false, true},
      {"horn", horn, 0.5, -0.2, 0.5},
      {"bell", bell, 0.6, 0.35, 0.5},
      {"chime", chime, 0.5, 0.45, 0.5},
      {"gong", gong, 0.8, 0.1, 0.4, true},
      {"small gong", smallGong, 0.9, 0.3, 0.35, true},
      {"cymbal", cymbal, 1.3, -0.3, 0.35, true},
      {"big drum", bigDrum, 1.15, 0, 0.25, true},
      {"drum", drum, 1.2, -0.2, 0.25, true},
      {"rim", rim, 1.2, 0.25, 0.2, true},
      {"woodblock", woodblock, 1, 0.35, 0.3, true},
      {"shaker", shaker, 1.1, -0.4, 0.15, true},
  };
  for (const Instrument& one : all)
    if (one.name == name) return one;
  throw std::invalid_argument("no instrument " + std::string(name));
}

}  // namespace sound
