#include "score.h"

#include <algorithm>
#include <array>
#include <stdexcept>
#include <string>

#include "instruments.h"

namespace sound {

namespace {

constexpr int beats = 4;  // in a bar

// Half tones above the key: the steps 1 to 7, their neighbours in the scale of five, the chords on
// 1 to 6 (close together)
constexpr int steps[] = {0, 0, 2, 4, 5, 7, 9, 11}, below[] = {0, -3, 0, 2, 4, 4, 7, 9},
              above[] = {0, 2, 4, 7, 7, 9, 12, 12};
constexpr std::array<int, 3> chords[] = {{},          {0, 4, 7},   {2, 7, 9}, {4, 7, 12},
                                         {-7, -3, 0}, {-5, -3, 2}, {-3, 0, 4}};

Tone readTone(std::string_view word, double start, double length) {
  Tone tone{.start = start, .length = length, .kind = word[0]};
  for (char mark : word.substr(1)) switch (mark) {
      case '\'':
        ++tone.octave;
        break;
      case ',':
        --tone.octave;
        break;
      case '/':
        tone.slide = true;
        break;
      case '^':
        tone.grace = true;
        break;
      case '~':
        tone.tremolo = true;
        break;
      case '!':
        tone.accent = 1.25;
        break;
      case '?':
        tone.accent = 0.65;
        break;
      default:
        throw std::invalid_argument("mark in " + std::string(word));
    }
  return tone;
}

void readGroup(std::string_view text, double start, double length, std::vector<Tone>& tones) {
  std::vector<std::string_view> words;
  for (size_t i = text.find_first_not_of(' '); i < text.size();
       i = text.find_first_not_of(' ', i)) {
    size_t end = text[i] == '[' ? text.find(']', i) + 1 : std::min(text.find(' ', i), text.size());
    words.push_back(text.substr(i, end - i));
    i = end;
  }
  double share = length / double(words.size());
  for (std::string_view word : words) {
    if (word[0] == '[')
      readGroup(word.substr(1, word.size() - 2), start, share, tones);
    else if (word[0] == '-' && !tones.empty())
      tones.back().length = start + share - tones.back().start;
    else if (word[0] != '.')
      tones.push_back(readTone(word, start, share));
    start += share;
  }
}

// Plays the parts of one section after the other into the mix.
class Player {
 public:
  Player(const Piece& piece, Mixer& mixer) : m_piece(piece), m_mixer(mixer) {}

  void play(const Section& section) {
    int sectionBars, bars;
    m_harmony = read(section.chords, &sectionBars);
    for (const Part& part : section.parts) {
      std::vector<Tone> tones = read(part.notes, &bars);
      m_lastEnd = -1;
      for (int again = 0; again < sectionBars; again += bars)
        for (const Tone& tone : tones)
          if (again + tone.start < sectionBars) play(part, tone, again + tone.start);
    }
    m_firstBar += sectionBars;
  }

 private:
  void play(const Part& part, const Tone& tone, double at) {
    const Instrument& player = instrument(part.instrument);
    double force = forceOf(part, tone, at, player.struck);
    double seconds = (m_firstBar + at) * barSeconds(m_piece) + 0.005 * (1.6 + m_human());
    for (double pitch : pitchesOf(part, tone, at, player.struck)) {
      Note note{.pitch = pitch,
                .seconds = tone.length * barSeconds(m_piece),
                .force = force,
                .tremolo = tone.tremolo};
      if (tone.slide)
        note.from = pitch + below[tone.kind - '0'] - steps[tone.kind - '0'];
      else if (player.legato && std::abs(m_lastEnd - at) < 1e-6 &&
               std::abs(m_lastPitch - pitch) < 6)
        note.from = m_lastPitch, note.slide = player.legato;
      if (tone.grace) {
        constexpr double quick = 0.065;
        add(player,
            {.pitch = pitch + above[tone.kind - '0'] - steps[tone.kind - '0'],
             .seconds = quick,
             .force = force * 0.8},
            seconds);
        add(player, {.pitch = pitch, .seconds = note.seconds - quick, .force = force},
            seconds + quick);
      } else
        add(player, note, seconds);
      m_lastPitch = pitch;
    }
    m_lastEnd = at + tone.length;
  }

  void add(const Instrument& player, Note note, double seconds) {
    double pan =
        player.pan + (player.struck ? 0 : std::clamp((note.pitch - 64) * 0.012, -0.25, 0.25));
    for (double side : player.wide ? std::vector{-0.75, 0.75} : std::vector{pan}) {
      note.seed = ++m_seed;
      m_mixer.add(player.play(note), seconds, player.level, side, player.room);
    }
  }

  std::vector<double> pitchesOf(const Part& part, const Tone& tone, double at, bool struck) const {
    double base = m_piece.key + 12 * (part.octave + tone.octave);
    if (struck) return {60};
    if (tone.kind >= '1' && tone.kind <= '7') return {base + steps[tone.kind - '0']};
    auto chord = std::find_if(m_harmony.rbegin(), m_harmony.rend(),
                              [&](const Tone& c) { return c.start <= at + 1e-6; });
    const std::array<int, 3>& notes = chords[chord == m_harmony.rend() ? 1 : chord->kind - '0'];
    if (tone.kind == 'h') return {base + notes[0], base + notes[1], base + notes[2]};
    if (tone.kind >= 'a' && tone.kind <= 'f')
      return {base + notes[size_t(tone.kind - 'a') % 3] + (tone.kind > 'c' ? 12 : 0)};
    throw std::invalid_argument("note " + std::string(1, tone.kind) + " for " +
                                std::string(part.instrument));
  }

  // Strong first beats, phrases of four bars that swell and fall, and a hand that is no machine
  double forceOf(const Part& part, const Tone& tone, double at, bool struck) {
    double inBar = tone.start - std::floor(tone.start), force = part.force * tone.accent;
    force *= inBar < 0.01 ? 1.06 : std::fmod(inBar * beats + 0.01, 1) < 0.02 ? 1 : 0.9;
    if (struck)
      force *= tone.kind == 'X' ? 1.3 : tone.kind == 'o' ? 0.6 : 1;
    else
      force *= 0.92 + 0.14 * std::sin(pi * std::fmod(at, 4) / 4);
    return std::min(1.0, force * (1 + 0.05 * m_human()));
  }

  const Piece& m_piece;
  Mixer& m_mixer;
  std::vector<Tone> m_harmony;
  Noise m_human{7};
  unsigned m_seed = 1;
  int m_firstBar = 0;
  double m_lastPitch = 0, m_lastEnd = -1;
};

}  // namespace

double barSeconds(const Piece& piece) { return beats * 60 / piece.beatsPerMinute; }

std::vector<Tone> read(std::string_view notes, int* bars) {
  std::vector<Tone> tones;
  int bar = 0;
  for (size_t i = 0; i <= notes.size();) {
    size_t end = std::min(notes.find('|', i), notes.size()),
           times = std::min(notes.find(':', i), end);
    int count = times < end ? std::stoi(std::string(notes.substr(times + 1, end - times - 1))) : 1;
    for (; count > 0; --count) readGroup(notes.substr(i, times - i), bar++, 1, tones);
    i = end + 1;
  }
  if (bars) *bars = bar;
  return tones;
}

Stereo perform(const Piece& piece) {
  int total = 0, bars;
  for (const Section& section : piece.sections) read(section.chords, &bars), total += bars;
  constexpr double ring = 4;  // what still sounds at the end is heard over the beginning
  Mixer mixer(total * barSeconds(piece) + ring);
  Player player(piece, mixer);
  for (const Section& section : piece.sections) player.play(section);
  Stereo out = mixer.mix(piece.room);
  for (Wave* wave : {&out.left, &out.right}) {
    size_t length = size_t(total * barSeconds(piece) * rate + 0.5);
    for (size_t i = length; i < wave->size(); ++i) (*wave)[i - length] += (*wave)[i];
    wave->resize(length);
  }
  return out;
}

}  // namespace sound
