#include "dsp.h"

#include <algorithm>
#include <array>

namespace sound {

void Filter::tune(Kind kind, double hertz, double q, double shelfDb) {
  double w = 2 * pi * std::min(hertz, rate * 0.45) / rate, c = std::cos(w),
         s = std::sin(w) / (2 * q);
  double a0 = 1 + s;
  a1 = -2 * c, a2 = 1 - s;
  if (kind == low) b1 = 1 - c, b0 = b2 = b1 / 2;
  if (kind == high) b1 = -1 - c, b0 = b2 = -b1 / 2;
  if (kind == band) b0 = s, b1 = 0, b2 = -s;
  if (kind == shelf) {
    double a = decibels(shelfDb / 2), r = 2 * std::sqrt(a) * s;
    b0 = a * (a + 1 + (a - 1) * c + r), b1 = -2 * a * (a - 1 + (a + 1) * c),
    b2 = a * (a + 1 + (a - 1) * c - r);
    a0 = a + 1 - (a - 1) * c + r, a1 = 2 * (a - 1 - (a + 1) * c), a2 = a + 1 - (a - 1) * c - r;
  }
  b0 /= a0, b1 /= a0, b2 /= a0, a1 /= a0, a2 /= a0;
}

void Mixer::add(const Wave& wave, double seconds, double gain, double pan, double room) {
  size_t start = size_t(std::max(0.0, seconds) * rate);
  if (start >= m_dry.left.size()) return;
  size_t count = std::min(wave.size(), m_dry.left.size() - start);
  float left = float(gain * std::cos((pan + 1) * pi / 4)),
        right = float(gain * std::sin((pan + 1) * pi / 4));
  for (size_t i = 0; i < count; ++i) {
    m_dry.left[start + i] += wave[i] * left, m_dry.right[start + i] += wave[i] * right;
    m_room.left[start + i] += wave[i] * left * float(room),
        m_room.right[start + i] += wave[i] * right * float(room);
  }
}

Stereo Mixer::mix(double roomSeconds) const {
  Stereo out = reverb(m_room, roomSeconds);
  for (size_t i = 0; i < out.left.size(); ++i)
    out.left[i] += m_dry.left[i], out.right[i] += m_dry.right[i];
  return out;
}

Stereo master(Stereo out, double tail, double target, double peak) {
  size_t count = out.left.size(), fade = std::min(count, size_t(tail * rate));
  for (Wave* wave : {&out.left, &out.right}) {
    Filter rumble(Filter::high, 32, 0.7), clear(Filter::shelf, 2300, 0.5, 5.5),
        harsh(Filter::low, 13000, 0.6);
    for (float& x : *wave) x = float(harsh(clear(rumble(x))));
    for (size_t i = 0; i < fade; ++i)
      (*wave)[count - 1 - i] *= float(0.5 - 0.5 * std::cos(pi * double(i) / double(fade)));
  }
  for (int pass = 0; pass < 2;
       ++pass) {  // limiting costs some loudness: the second pass gives it back
    float gain = float(decibels(target - loudness(out, count < size_t(3 * rate))));
    for (Wave* wave : {&out.left, &out.right})
      for (float& x : *wave) x *= gain;
    limit(out, decibels(peak));
  }
  return out;
}

// Eight echoes that feed each other, darker with each round.
Stereo reverb(const Stereo& in, double seconds) {
  constexpr std::array<int, 8> lengths{1109, 1327, 1559, 1777, 1999, 2243, 2459, 2687};
  constexpr size_t wait = 800, size = 4096;
  std::array<Wave, 8> lines;
  std::array<Lowpass, 8> dark{Lowpass(5200), Lowpass(4800), Lowpass(4400), Lowpass(4000),
                              Lowpass(3700), Lowpass(3400), Lowpass(3100), Lowpass(2800)};
  std::array<double, 8> keep;
  for (size_t k = 0; k < 8; ++k)
    lines[k].resize(size), keep[k] = std::pow(0.001, lengths[k] / (seconds * rate));
  Stereo out{Wave(in.left.size()), Wave(in.left.size())};
  Filter cutLeft(Filter::high, 180, 0.7),
      cutRight(Filter::high, 180, 0.7);  // a clear bass stays dry
  for (size_t i = 0; i < in.left.size(); ++i) {
    double feed[2] = {i < wait ? 0 : cutLeft(in.left[i - wait]),
                      i < wait ? 0 : cutRight(in.right[i - wait])};
    std::array<double, 8> v;
    for (size_t k = 0; k < 8; ++k)
      v[k] = dark[k](lines[k][(i - size_t(lengths[k])) % size]) * keep[k];
    out.left[i] = float((v[0] + v[2] - v[4] + v[6]) * 0.5),
    out.right[i] = float((v[1] - v[3] + v[5] + v[7]) * 0.5);
    for (size_t step = 1; step < 8; step *= 2)
      for (size_t k = 0; k < 8; ++k)
        if (!(k & step)) {
          double a = v[k], b = v[k + step];
          v[k] = a + b, v[k + step] = a - b;
        }
    for (size_t k = 0; k < 8; ++k)
      lines[k][i % size] = float(v[k] * 0.35355339 + feed[k % 2] * 0.5);
  }
  return out;
}

double loudness(const Stereo& in, bool loudestOnly) {
  size_t block = size_t(rate / 10);
  std::vector<double> power(in.left.size() / block + 1);
  for (const Wave* wave : {&in.left, &in.right}) {
    Filter ear(Filter::shelf, 1682, 0.707, 4), rumble(Filter::high, 38, 0.5);
    for (size_t i = 0; i < wave->size(); ++i) {
      double x = rumble(ear((*wave)[i]));
      power[i / block] += x * x / double(block);
    }
  }
  std::vector<double> windows;
  for (size_t i = 0; i + 4 <= power.size() || !i; ++i) {
    double sum = 0;
    for (size_t k = i; k < std::min(i + 4, power.size()); ++k) sum += power[k] / 4;
    windows.push_back(sum);
  }
  auto level = [](double power) { return -0.691 + 10 * std::log10(power + 1e-12); };
  if (loudestOnly) return level(*std::max_element(windows.begin(), windows.end()));
  double gate = -70, mean = 0;
  for (int pass = 0; pass < 2; ++pass, gate = level(mean) - 10) {
    double sum = 0, count = 0;
    for (double w : windows)
      if (level(w) > gate) sum += w, ++count;
    mean = count ? sum / count : 0;
  }
  return level(mean);
}

// Turns down before a peak comes and lets go slowly after it.
void limit(Stereo& wave, double ceiling) {
  constexpr size_t block = 64;
  std::vector<double> gain(wave.left.size() / block + 2, 1);
  for (size_t i = 0; i < wave.left.size(); ++i) {
    double top = std::max(std::abs(wave.left[i]), std::abs(wave.right[i]));
    if (top > ceiling) gain[i / block] = std::min(gain[i / block], ceiling / top);
  }
  for (size_t k = gain.size() - 1; k-- > 0;)
    gain[k] = std::min(gain[k], gain[k + 1] * 1.12);  // 1.5 ms each
  for (size_t k = 1; k < gain.size(); ++k) gain[k] = std::min(gain[k], gain[k - 1] * 1.006);
  for (size_t i = 0; i < wave.left.size(); ++i) {
    size_t k = i / block;
    double from = k ? std::min(gain[k - 1], gain[k]) : gain[k], to = std::min(gain[k], gain[k + 1]);
    float now = float(from + (to - from) * double(i % block) / block);
    wave.left[i] *= now, wave.right[i] *= now;
  }
}

}  // namespace sound
