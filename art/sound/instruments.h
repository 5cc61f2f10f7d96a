// The orchestra. Each call gives one note as a mono wave, about 1 at its loudest.
#pragma once
#include <span>
#include <string_view>

#include "dsp.h"

namespace sound {

struct Note {
  double pitch = 60;     // as in MIDI, with fractions
  double seconds = 1;    // held so long, then let go
  double force = 0.7;    // 0 to 1: louder and brighter
  double from = 0;       // slides in from this pitch; 0: no slide
  double slide = 0.14;   // seconds that the slide takes
  bool tremolo = false;  // plucked again and again
  unsigned seed = 1;
};

// Strings that are plucked (Karplus-Strong, in a wooden body)
struct Strings {
  double ring, brightRing;       // seconds until silent: the note itself; its overtones at 4 kHz
  double place;                  // where the finger plucks, as a share of the string
  double bright;                 // Hz
  double letGo;                  // seconds
  std::span<const double> body;  // resonances, Hz
};
Wave pluck(const Note&, const Strings&);
Wave zither(const Note&);
Wave lute(const Note&);
Wave bass(const Note&);

Wave flute(const Note&);  // bamboo, bright, with its humming membrane
Wave deepFlute(const Note&);
Wave fiddle(const Note&);  // two strings and a bow
Wave pad(const Note&);     // many bows, soft
Wave horn(const Note&);    // signal horns

// Things that are struck: partials that fade
struct Partial {
  double ratio, level, seconds;
};
Wave strike(double hertz, std::span<const Partial>, double bloomSeconds = 0.0005,
            double pitchDrop = 0);
// Metal: partials without order, up to `spread` times the pitch, the high ones shorter
Wave plate(double hertz, int partials, double spread, double seconds, double bloomSeconds,
           double pitchDrop, unsigned seed);
Wave bell(const Note&);
Wave chime(const Note&);  // small and high
Wave gong(const Note&);
Wave smallGong(const Note&);
Wave cymbal(const Note&);
Wave bigDrum(const Note&);
Wave drum(const Note&);
Wave rim(const Note&);
Wave woodblock(const Note&);
Wave shaker(const Note&);

// Air: noise whose colour moves from one frequency to another, loudest at `peak` (0 to 1)
Wave rush(double seconds, double fromHertz, double toHertz, double peak, double q, unsigned seed);

struct Instrument {
  std::string_view name;
  Wave (*play)(const Note&);
  double level, pan, room;
  bool struck = false;  // no pitch of its own
  bool wide = false;    // played twice, left and right
  double legato = 0;    // seconds of sliding between notes that touch
};
const Instrument& instrument(std::string_view name);

}  // namespace sound
