// Plucked and bowed strings.
#include <algorithm>
#include <array>

#include "instruments.h"

namespace sound {

namespace {

// Slides in, then trembles a little when the note is long.
double bend(const Note& note, double t, double depth, double speed) {
  double pitch = note.pitch;
  if (note.from > 0 && t < note.slide)
    pitch += (note.from - note.pitch) * (0.5 + 0.5 * std::cos(pi * t / note.slide));
  double grown = std::clamp((t - 0.25) / 0.4, 0.0, 1.0);
  return pitch + depth * grown * std::sin(2 * pi * speed * t);
}

// A saw wave without the overtones that would fold back.
struct Saw {
  double phase;
  double operator()(double hertz) {
    double step = hertz / rate;
    phase += step;
    if (phase >= 1) phase -= 1;
    double out = 2 * phase - 1;
    if (phase < step) {
      double x = phase / step;
      out -= x + x - x * x - 1;
    }
    if (phase > 1 - step) {
      double x = (phase - 1) / step;
      out -= x * x + x + x + 1;
    }
    return out;
  }
};

}  // namespace

Wave pluck(const Note& note, const Strings& strings) {
  double hertz = frequency(note.pitch), period = rate / hertz;
  Noise noise(note.seed);

  // What the finger gives: the string's corner running round, some scratch, and the body's answer
  Wave hit(size_t(0.07 * rate));
  Filter clean(Filter::high, hertz * 0.6, 0.7);
  Lowpass soft(strings.bright * (0.35 + 0.65 * note.force)), softer(strings.bright * 1.6);
  std::vector<Filter> body;
  for (double resonance : strings.body) body.emplace_back(Filter::band, resonance, 5);
  for (size_t i = 0; i < hit.size(); ++i) {
    double at = double(i) / period, in = 0;
    if (at < 1) in = (at < strings.place ? 1 - strings.place : -strings.place) + 0.12 * noise();
    double out = in = clean(softer(soft(in)));
    for (Filter& resonance : body) out += 0.35 * resonance(in);
    hit[i] = float(out * std::min(1.0, double(hit.size() - i) / 600));
  }

  // The string's losses: one filter that fades 4 kHz and the note itself in their own times
  double w = 2 * pi * 4000 / rate, w0 = 2 * pi * hertz / rate;
  double loss = std::exp(-2 * 6.9 / (strings.brightRing * hertz));
  double b = 1 - loss * std::cos(w), a = 1 - loss,
         keep = (b - std::sqrt(std::max(0.0, b * b - a * a))) / a;
  double passed = (1 - keep) / std::sqrt(1 + keep * keep - 2 * keep * std::cos(w0));
  double gain = std::min(0.99995, std::exp(-6.9 / (strings.ring * hertz)) / passed);
  double lag = std::atan2(keep * std::sin(w0), 1 - keep * std::cos(w0)) / w0;

  constexpr size_t size = 4096;
  std::array<float, size> line{};
  double end = note.seconds + strings.letGo, low = 0, delay = 0, step = 0, letGo = 1;
  double letGoStep = fadePerSample(strings.letGo * 1.3);
  size_t count = size_t(std::min(end, strings.ring) * rate), held = size_t(note.seconds * rate),
         struck = 0;
  size_t again = size_t(rate / 12.5);
  double force = note.tremolo ? 0.45 : 1;
  Wave out(count);
  for (size_t i = 0; i < count; ++i) {
    if (i % 32 == 0) {
      double next = rate / frequency(bend(note, double(i + 32) / rate, 0.1, 5.2)) - lag;
      if (!i) delay = rate / frequency(bend(note, 0, 0, 1)) - lag;
      step = (next - delay) / 32;
    }
    delay += step;
    double back = delay - 1, whole = std::floor(back),
           x = back - whole + 1;  // x: 1 to 2, between four samples
    size_t at = i - size_t(whole);
    double p0 = line[at % size], p1 = line[(at - 1) % size], p2 = line[(at - 2) % size],
           p3 = line[(at - 3) % size];
    double in = -p0 * (x - 1) * (x - 2) * (x - 3) / 6 + p1 * x * (x - 2) * (x - 3) / 2 -
                p2 * x * (x - 1) * (x - 3) / 2 + p3 * x * (x - 1) * (x - 2) / 6;
    low = in + keep * (low - in);
    double now = low * gain;
    if (note.tremolo && i < held && i - struck >= again) {
      struck = i, again = size_t(rate / (12.5 + noise()));
      force = 0.36 + 0.28 * std::sin(pi * double(i) / double(held)) + 0.05 * noise();
    }
    if (i - struck < hit.size()) {
      now += hit[i - struck] * force;
      double round =
          double(i - struck) / period;  // in the first one the finger stops the old sound
      if (struck && round < 1) now -= low * gain * 0.9 * std::pow(std::sin(pi * round), 2);
    }
    line[i % size] = float(now);
    if (i > held) letGo *= letGoStep;
    out[i] = float(now * letGo * note.force * 1.6 * std::min(1.0, double(i) / 60));
  }
  for (size_t i = 0; i < std::min<size_t>(400, count); ++i) out[count - 1 - i] *= float(i) / 400;
  return out;
}

Wave zither(const Note& note) {
  static constexpr double body[] = {98, 187, 264, 395, 610, 1150};
  Strings strings{5.5 - std::clamp((note.pitch - 50) / 12, 0.0, 3.0), 1.3, 0.13, 9000, 1.3, body};
  Note beside = note;  // a string swings in two directions, not quite at the same pitch
  beside.pitch += 0.025, beside.force *= 0.8;
  Wave out = pluck(note, strings), second = pluck(beside, strings);
  for (size_t i = 0; i < std::min(out.size(), second.size()); ++i)
    out[i] = 0.62f * out[i] + 0.5f * second[i];
  return out;
}

Wave lute(const Note& note) {
  static constexpr double body[] = {210, 390, 560, 890, 1450};
  return pluck(note, {2.2, 0.6, 0.15, 10000, 0.35, body});
}

Wave bass(const Note& note) {  // sounds an octave below what is written
  static constexpr double body[] = {75, 110, 170, 240};
  Note low = note;
  low.pitch -= 12;
  return pluck(low, {4, 0.25, 0.28, 1500, 0.3, body});
}

Wave fiddle(const Note& note) {
  Saw saw{0.5};
  Noise noise(note.seed);
  Filter nose(Filter::band, 950, 1.6), chest(Filter::band, 480, 1.4), edge(Filter::band, 2300, 2),
      dark(Filter::low, 3800, 0.6);
  Lowpass hair(3000);
  size_t count = size_t((note.seconds + 0.12) * rate);
  Wave out(count);
  double hertz = 0;
  for (size_t i = 0; i < count; ++i) {
    double t = double(i) / rate;
    if (i % 32 == 0) hertz = frequency(bend(note, t, 0.22, 5.6));
    double bow = std::min({1.0, t / 0.07, (note.seconds + 0.12 - t) / 0.12}) *
                 (0.68 + 0.32 * std::sin(pi * std::min(1.0, t / note.seconds)));
    double in = saw(hertz) + 0.05 * hair(noise());
    out[i] = float(dark(0.25 * in + chest(in) + 0.8 * nose(in) + 0.35 * edge(in)) * bow *
                   note.force * 0.8);
  }
  return out;
}

Wave pad(const Note& note) {
  constexpr double letGo = 0.9, swell = 0.45;
  Noise noise(note.seed);
  std::array<Saw, 3> saws{Saw{0.5 + 0.4 * noise()}, Saw{0.5 + 0.4 * noise()},
                          Saw{0.5 + 0.4 * noise()}};
  std::array<double, 3> drift{noise() * pi, noise() * pi, noise() * pi}, hertz{};
  Filter dark(Filter::low, 700 + 1500 * note.force, 0.6), darker(Filter::low, 2600, 0.6);
  size_t count = size_t((note.seconds + letGo) * rate);
  Wave out(count);
  for (size_t i = 0; i < count; ++i) {
    double t = double(i) / rate, sum = 0;
    for (size_t k = 0; k < 3; ++k) {
      if (i % 64 == 0)
        hertz[k] = frequency(note.pitch + 0.07 * (double(k) - 1) +
                             0.05 * std::sin(drift[k] + t * (4.1 + 0.5 * double(k))));
      sum += saws[k](hertz[k]);
    }
    double bow = std::min({1.0, t / swell, (note.seconds + letGo - t) / letGo});
    out[i] = float(darker(dark(sum)) * bow * bow * (3 - 2 * bow) * note.force * 0.4);
  }
  return out;
}

Wave horn(const Note& note) {
  Saw first{0.5}, second{0.2};
  Filter bright(Filter::low, 500, 0.8), throat(Filter::band, 750, 1.2);
  size_t count = size_t((note.seconds + 0.15) * rate);
  Wave out(count);
  for (size_t i = 0; i < count; ++i) {
    double t = double(i) / rate, blow = std::min({1.0, t / 0.05, (note.seconds + 0.15 - t) / 0.15});
    if (i % 32 == 0)
      bright.tune(Filter::low, 300 + 2600 * note.force * blow * (0.65 + 0.35 * std::exp(-t * 5)),
                  0.8);
    double hertz = frequency(note.pitch - 0.5 * std::exp(-t * 45));
    double in = first(hertz) + 0.35 * second(hertz * 1.003);
    out[i] = float((bright(in) + 0.5 * throat(in)) * blow * note.force * 0.5);
  }
  return out;
}

}  // namespace sound
