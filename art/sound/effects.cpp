// The short sounds, each from the same instruments as the music and in its key.
#include "effects.h"

#include "instruments.h"

namespace sound {

namespace {

class Stage {
 public:
  explicit Stage(double seconds) : m_mixer(seconds) {}
  void note(std::string_view name, double at, double pitch, double force = 0.7,
            double seconds = 0.4, double pan = 0) {
    const Instrument& player = instrument(name);
    m_mixer.add(player.play({.pitch = pitch, .seconds = seconds, .force = force, .seed = ++m_seed}),
                at, player.level, pan, 0.35);
  }
  void notes(std::string_view name, double at, double apart, std::initializer_list<double> pitches,
             double force = 0.7, double seconds = 0.4) {
    for (double pitch : pitches)
      note(name, at, pitch, force, seconds, 0.3 * random(int(pitch))), at += apart;
  }
  void hit(std::string_view name, double at, double force = 0.7, double pan = 0) {
    note(name, at, 60, force, 0.4, pan);
  }
  void air(double at, double seconds, double from, double to, double peak, double level,
           double pan = 0, double q = 1.2) {
    m_mixer.add(rush(seconds, from, to, peak, q, ++m_seed), at, level, pan, 0.25);
  }
  void metal(double at, double hertz, int partials, double spread, double seconds, double level,
             double pan = 0) {
    m_mixer.add(plate(hertz, partials, spread, seconds, 0.0006, 0, ++m_seed), at, level * 0.2, pan,
                0.3);
  }
  // One partial whose pitch moves: a drop of water, a knock
  void drop(double at, double hertz, double seconds, double bend, double level, double pan = 0) {
    Partial one[] = {{1, 1, seconds}};
    m_mixer.add(strike(hertz, one, 0.0015, bend), at, level, pan, 0.2);
  }
  static double random(int which) { return Noise(uint32_t(which))(); }  // -1 to 1
  Stereo finish(double loudness) const { return master(m_mixer.mix(0.9), 0.12, loudness, -2); }

 private:
  Mixer m_mixer;
  unsigned m_seed = 10;
};

struct Effect {
  std::string_view name;
  double seconds, loudness;  // of its loudest moment, LUFS
  void (*build)(Stage&);
};

// Pitches: D is 62, so 74 78 81 86 are 1 3 5 1' of most pieces.
constexpr Effect effects[] = {
    {"sound_click", 0.16, -25,
     [](Stage& s) {
       s.drop(0, 540, 0.07, 0.25, 0.6);
       s.drop(0, 1240, 0.035, 0.1, 0.3);
       s.air(0, 0.012, 2500, 1800, 0.1, 0.3);
     }},
    {"sound_print", 0.4, -26,
     [](Stage& s) {  // a brush writes a line
       s.air(0, 0.13, 1500, 2700, 0.6, 0.5, -0.3);
       s.air(0.12, 0.2, 2900, 1300, 0.4, 0.45, 0.2);
       s.drop(0.3, 620, 0.05, 0.2, 0.25);
     }},
    {"sound_newmessage", 1.3, -19,
     [](Stage& s) {
       s.air(0, 0.14, 1500, 3200, 0.6, 0.12, -0.3);
       s.air(0.1, 0.1, 2800, 1600, 0.3, 0.1, 0.3);
       s.notes("chime", 0.08, 0.15, {81, 86}, 0.8);
       s.notes("zither", 0.08, 0.15, {69, 74}, 0.45, 0.3);
     }},
    {"sound_taskcomplete", 1.7, -18,
     [](Stage& s) {
       s.notes("zither", 0, 0.075, {62, 69, 74, 78, 81, 86}, 0.75, 0.8);
       s.hit("drum", 0.375, 0.4);
       s.notes("chime", 0.375, 0.12, {86, 93}, 0.6);
     }},
    {"sound_playerlevelup", 1.95, -16,
     [](Stage& s) {
       s.notes("zither", 0, 0.045, {62, 64, 66, 69, 71, 74, 76, 78, 81, 83, 86}, 0.7, 0.6);
       s.air(0, 0.55, 400, 3000, 0.9, 0.2);
       s.hit("big drum", 0.5, 0.7);
       s.hit("cymbal", 0.5, 0.6, -0.3);
       for (double pitch : {62, 69, 74, 78})
         s.note("horn", 0.5, pitch, 0.7, 0.75, (pitch - 70) / 20);
       s.notes("chime", 0.55, 0.09, {86, 90, 93, 98}, 0.55);
     }},
    {"sound_useitem", 1.0, -20,
     [](Stage& s) {
       s.air(0, 0.35, 600, 3500, 0.7, 0.25, -0.2);
       s.notes("chime", 0.12, 0.06, {81, 83, 86, 90}, 0.6);
       s.note("lute", 0.1, 74, 0.6);
     }},
    {"sound_buildinglevelup", 1.7, -17,
     [](Stage& s) {
       for (double at : {0.0, 0.17, 0.34}) {
         s.hit("rim", at, 0.8, at - 0.2);
         s.drop(at, 260, 0.12, 0.3, 0.6, at - 0.2);
       }
       s.hit("big drum", 0.56, 0.75);
       s.hit("small gong", 0.56, 0.35, 0.3);
       s.notes("zither", 0.56, 0.03, {50, 62, 69, 74, 78}, 0.8, 0.7);
     }},
    {"sound_sacrifice", 1.95, -18,
     [](Stage& s) {
       s.hit("gong", 0, 0.8);
       s.air(0.05, 1.5, 250, 1400, 0.35, 0.5, -0.2, 0.8);
       s.air(0.2, 1.2, 900, 2600, 0.4, 0.15, 0.4);
       s.notes("deep flute", 0.3, 0.35, {74, 81}, 0.5, 0.6);
       s.notes("chime", 0.7, 0.14, {83, 86, 90}, 0.45);
     }},
    {"sound_weapon", 1.7, -17,
     [](Stage& s) {
       for (double at : {0.0, 0.3, 0.6}) {
         double force = at > 0.5 ? 1 : 0.65;
         s.metal(at, 1175, 9, 5.5, at > 0.5 ? 1.0 : 0.35, force, 0.15);
         s.drop(at, 190, 0.1, 0.4, 0.7 * force);
         s.air(at, 0.03, 3800, 2500, 0.1, 0.4 * force);
       }
       s.air(0.75, 0.7, 3800, 2000, 0.15, 0.08, -0.2, 0.7);
     }},
    {"sound_equipwash", 1.6, -20,
     [](Stage& s) {
       s.air(0, 0.5, 700, 1900, 0.3, 0.35, -0.4, 0.9);
       s.air(0.4, 0.7, 1700, 600, 0.35, 0.35, 0.4, 0.9);
       for (int i = 0; i < 16; ++i)
         s.drop(0.08 + i * 0.07 + 0.03 * s.random(i + 30), 800 + 420 * s.random(i + 60), 0.08,
                -0.35, 0.32 + 0.15 * s.random(i + 90), s.random(i + 120) * 0.7);
       s.notes("chime", 1.0, 0.1, {86, 93}, 0.35);
     }},
    {"sound_equipdropup", 0.6, -21,
     [](Stage& s) {
       s.air(0, 0.16, 500, 2000, 0.7, 0.5);
       s.drop(0.14, 230, 0.12, 0.3, 0.6);
       s.metal(0.14, 1480, 6, 3.5, 0.35, 0.5);
       s.metal(0.2, 1975, 6, 3.5, 0.3, 0.35);
     }},
    {"sound_equipdropdown", 0.6, -22,
     [](Stage& s) {
       s.metal(0, 1480, 6, 3.5, 0.22, 0.4);
       s.air(0.03, 0.2, 1800, 450, 0.3, 0.5);
       s.drop(0.2, 150, 0.16, 0.4, 0.8);
       s.metal(0.2, 988, 6, 3.5, 0.25, 0.3);
     }},
    {"sound_shoprefresh", 1.1, -20,
     [](Stage& s) {
       for (int i = 0; i < 9; ++i)
         s.note("woodblock", 0.055 * i - 0.0022 * i * i, 60, 0.35 + 0.04 * i, 0.1, -0.5 + 0.12 * i);
       s.air(0, 0.42, 900, 2600, 0.8, 0.2);
       s.notes("chime", 0.42, 0.08, {86, 90}, 0.65);
     }},
    {"sound_coins", 0.95, -20,
     [](Stage& s) {
       for (int i = 0; i < 7; ++i)
         s.metal(0.065 * i + 0.02 * s.random(i + 150), 2350 + 420 * s.random(i + 180), 5, 2.6, 0.32,
                 0.75 - 0.06 * i, 0.5 * s.random(i + 210));
     }},
    {"sound_ideasucceed", 1.9, -18,
     [](Stage& s) {
       s.notes("lute", 0, 0.06, {69, 71, 74, 76, 78, 81}, 0.7, 0.3);
       s.air(0, 0.6, 300, 2200, 0.8, 0.25);
       s.hit("small gong", 0.42, 0.5, 0.3);
       s.hit("drum", 0.42, 0.6);
       s.note("deep flute", 0.42, 86, 0.6, 0.8);
       s.notes("bell", 0.42, 0.16, {74, 81}, 0.5);
     }},
    // What hits does so 20 ms before its picture: so long it takes to the ear.
    {"sound_skillstart", 1.7, -16,  // the first row, after 700 ms
     [](Stage& s) {
       s.air(0, 0.7, 250, 3800, 0.94, 0.7, -0.3);
       s.air(0.05, 0.65, 180, 1500, 0.96, 0.6, 0.3);
       s.hit("big drum", 0.68, 1);
       s.hit("cymbal", 0.68, 0.9, -0.2);
       s.metal(0.68, 520, 12, 6, 0.9, 0.5, 0.2);
       s.notes("horn", 0.68, 0, {50, 57, 62}, 0.7, 0.3);
     }},
    {"sound_sword", 0.9, -17,  // after a lunge of 120 ms
     [](Stage& s) {
       s.air(0, 0.12, 700, 4200, 0.85, 0.6, -0.5);
       s.air(0.09, 0.05, 4500, 2500, 0.1, 0.5);
       s.metal(0.1, 1320, 14, 5, 1.1, 1.7, 0.1);
       s.metal(0.105, 1790, 10, 4, 0.8, 1.2, 0.3);
       s.drop(0.1, 170, 0.14, 0.6, 0.8);
     }},
    {"sound_arrows", 1.0, -18,  // after a flight of 350 ms
     [](Stage& s) {
       for (int i = 0; i < 8; ++i) {
         double at = 0.035 * i + 0.015 * s.random(i + 240), pan = 0.7 * s.random(i + 270);
         if (i % 2 == 0) s.drop(at, 330 + 40 * s.random(i + 300), 0.07, 0.15, 0.35, -pan);
         s.air(at, 0.34, 4000, 1100, 0.5, 0.4, pan, 3.5);
         s.drop(at + 0.33, 210 + 50 * s.random(i + 330), 0.1, 0.4, 0.8, pan);
         s.air(at + 0.33, 0.03, 1800, 900, 0.1, 0.5, pan);
       }
     }},
    {"sound_cavalry", 1.95, -17,
     [](Stage& s) {  // three hooves and a leap, coming nearer
       for (int horse = 0; horse < 2; ++horse)
         for (int leap = 0; leap < 4; ++leap)
           for (int hoof = 0; hoof < 3; ++hoof) {
             double at = horse * 0.06 + leap * 0.44 + hoof * 0.11 +
                         0.006 * s.random(leap * 3 + hoof + 20 * horse + 360);
             double pan = -0.6 + 0.3 * leap + 0.2 * horse;
             double near = (0.4 + 0.18 * leap) * (hoof == 2 ? 1 : 0.65) * (horse ? 0.5 : 1);
             s.drop(at, (hoof == 2 ? 125 : 165) + 20 * horse, 0.13, 0.5, near, pan);
             s.air(at, 0.04, 900, 420, 0.15, near * 0.45, pan);
           }
       s.air(0, 1.9, 110, 260, 0.8, 0.3, 0, 0.8);
     }},
    {"sound_drums", 1.95, -16,
     [](Stage& s) {
       for (double at : {0.0, 0.36, 0.66, 0.84, 1.02}) {
         s.hit("big drum", at, 0.65 + at * 0.3);
         s.hit("drum", at, 0.5, 0.3);
       }
       for (double at : {0.54, 0.75, 0.93}) s.hit("rim", at, 0.5, -0.4);
       s.hit("big drum", 1.2, 1);
       s.hit("cymbal", 1.2, 0.5, -0.3);
     }},
    {"sound_battlewin", 1.98, -15,
     [](Stage& s) {
       for (double low : {0, -5}) {
         s.notes("horn", 0, 0.13, {69 + low, 69 + low, 69 + low}, 0.7, 0.09);
         s.note("horn", 0.39, 74 + low, 0.8, 0.2);
         s.note("horn", 0.63, 76 + low, 0.8, 0.12);
       }
       for (double pitch : {62, 69, 74, 78, 81})
         s.note("horn", 0.79, pitch, 0.85, 0.8, (pitch - 72) / 18);
       for (double at : {0.0, 0.13, 0.26, 0.39, 0.63}) s.hit("drum", at, 0.6);
       s.hit("big drum", 0.39, 0.8);
       s.hit("big drum", 0.79, 1);
       s.hit("cymbal", 0.79, 0.9, -0.3);
       s.notes("chime", 0.85, 0.1, {86, 90, 93}, 0.5);
     }},
};

}  // namespace

std::vector<std::string_view> effectNames() {
  std::vector<std::string_view> all;
  for (const Effect& effect : effects) all.push_back(effect.name);
  return all;
}

Stereo effect(std::string_view name) {
  for (const Effect& one : effects)
    if (one.name == name) {
      Stage stage(one.seconds);
      one.build(stage);
      return stage.finish(one.loudness);
    }
  return {};
}

}  // namespace sound
