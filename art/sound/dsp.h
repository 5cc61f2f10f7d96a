// Building blocks: waves, noise, filters, reverb, loudness, mastering.
#pragma once
#include <cmath>
#include <cstdint>
#include <numbers>
#include <vector>

namespace sound {

inline constexpr double rate = 44100, pi = std::numbers::pi;
using Wave = std::vector<float>;
struct Stereo {
  Wave left, right;
};

inline double frequency(double pitch) { return 440 * std::exp2((pitch - 69) / 12); }  // 69 is A4
inline double decibels(double db) { return std::pow(10, db / 20); }
inline double fadePerSample(double seconds) {
  return std::exp(-6.9 / (seconds * rate));
}  // by 60 dB

struct Noise {
  uint32_t state;
  explicit Noise(uint32_t seed) : state(seed * 2654435761u + 12345u) {
    (*this)();
    (*this)();
  }
  float operator()() {  // -1 to 1
    state ^= state << 13, state ^= state >> 17, state ^= state << 5;
    return float(int32_t(state)) / 2147483648.f;
  }
};

struct Lowpass {  // gentle, one pole
  double keep, value = 0;
  explicit Lowpass(double hertz) : keep(std::exp(-2 * pi * hertz / rate)) {}
  double operator()(double in) { return value = in + keep * (value - in); }
};

struct Filter {  // two poles
  enum Kind { low, high, band, shelf };
  double b0, b1, b2, a1, a2, x1 = 0, x2 = 0, y1 = 0, y2 = 0;
  Filter(Kind kind, double hertz, double q, double shelfDb = 0) { tune(kind, hertz, q, shelfDb); }
  void tune(Kind kind, double hertz, double q, double shelfDb = 0);
  double operator()(double in) {
    double out = b0 * in + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2;
    x2 = x1, x1 = in, y2 = y1, y1 = out;
    return out;
  }
};

// Adds voices at their time and place, and the room around them.
class Mixer {
 public:
  explicit Mixer(double seconds) : m_dry(stereo(seconds)), m_room(stereo(seconds)) {}
  // pan: -1 left to 1 right; room: share sent to the reverb
  void add(const Wave& wave, double seconds, double gain, double pan, double room);
  Stereo mix(double roomSeconds) const;

 private:
  static Stereo stereo(double seconds) {
    Wave wave(size_t(seconds * rate + 0.5));
    return {wave, wave};
  }
  Stereo m_dry, m_room;
};

Stereo reverb(const Stereo& in, double seconds);
double loudness(const Stereo& in, bool loudestOnly = false);  // LUFS; or of the loudest 0.4 s
void limit(Stereo& wave, double ceiling);
// Clean edges of the spectrum, `tail` seconds of fading at the end, this loudness (LUFS) and peak
// (dB).
Stereo master(Stereo mix, double tail, double loudness, double peak);

}  // namespace sound
