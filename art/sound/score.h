// Music written as text, in numbers as Chinese musicians write it.
//
//   1 2 3 5 6     steps of the scale; ' an octave up, , an octave down (after the number)
//   - .           hold on; rest
//   | [ ]         bar line; brackets: several notes in the time of one
//   a b c, d e f  notes of the current chord from its root upwards, then an octave higher
//   h             the whole chord
//   x o X         a stroke: middle, soft, strong
//   / ^ ~ ! ?     after a note: slide into it, touch the next higher one first, tremolo, strong,
//   soft :7            at the end of a bar: play it seven times
//
// The notes of a bar share it equally. A part shorter than its section starts again.
#pragma once
#include <string_view>
#include <vector>

#include "dsp.h"

namespace sound {

struct Part {
  std::string_view instrument, notes;
  double force = 0.7;  // 0 to 1
  int octave = 0;
};

struct Section {
  std::string_view chords;  // by their root, as many bars as the section has
  std::vector<Part> parts;  // the first one has the melody
};

struct Piece {
  std::string_view name;
  double beatsPerMinute;
  int key;      // pitch of 1, as in MIDI
  double room;  // seconds of reverb
  std::vector<Section> sections;
};

struct Tone {
  double start, length;  // in bars
  char kind;             // number, letter or stroke
  int octave = 0;
  bool slide = false, grace = false, tremolo = false;
  double accent = 1;
};
std::vector<Tone> read(std::string_view notes, int* bars = nullptr);

double barSeconds(const Piece&);

Stereo perform(const Piece& piece);  // before mastering
inline Stereo play(const Piece& piece) { return master(perform(piece), 0, -20, -4); }
const std::vector<Piece>& pieces();

}  // namespace sound
