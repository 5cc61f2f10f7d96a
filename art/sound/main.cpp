// make-sounds DIR [NAME...]: writes the game's music and effects as DIR/NAME.wav, all or the named
// ones.
#include <algorithm>
#include <cerrno>
#include <cstdio>
#include <cstring>
#include <fstream>
#include <string>
#include <thread>

#include "effects.h"
#include "score.h"

using namespace sound;

namespace {

// Which piece the game plays under which name
constexpr std::pair<std::string_view, std::string_view> music[] = {
    {"music_login", "login"},       {"music_city", "city"},
    {"music_farmland", "farmland"}, {"music_raidface", "world"},
    {"music_raidbattle", "battle"}, {"music_countrybattle", "campaign"},
};

Stereo make(std::string_view name) {
  for (auto [file, title] : music)
    if (file == name)
      for (const Piece& piece : pieces())
        if (piece.name == title) return play(piece);
  return effect(name);
}

bool save(const Stereo& sound, const std::string& path) {
  std::ofstream file(path, std::ios::binary);
  auto number = [&](uint32_t value, int bytes) {
    for (int i = 0; i < bytes; ++i) file.put(char(value >> 8 * i));
  };
  uint32_t size = uint32_t(sound.left.size() * 4), hertz = uint32_t(rate);
  file << "RIFF", number(size + 36, 4), file << "WAVEfmt ", number(16, 4), number(1, 2),
      number(2, 2);
  number(hertz, 4), number(hertz * 4, 4), number(4, 2), number(16, 2), file << "data",
      number(size, 4);
  for (size_t i = 0; i < sound.left.size(); ++i)
    for (float x : {sound.left[i], sound.right[i]})
      number(uint32_t(std::lround(std::clamp(x, -1.f, 1.f) * 32767)), 2);
  return bool(file.flush());
}

}  // namespace

int main(int count, char** words) {
  if (count < 2) return std::fputs("make-sounds DIR [NAME...]\n", stderr), 2;
  std::vector<std::string> names(words + 2, words + count);
  if (names.empty()) {
    for (auto [file, title] : music) names.emplace_back(file);
    for (std::string_view name : effectNames()) names.emplace_back(name);
  }
  std::vector<std::string> problems(names.size());
  std::vector<std::jthread> workers;
  for (size_t i = 0; i < names.size(); ++i)
    workers.emplace_back([&, i] {
      Stereo sound = make(names[i]);
      if (sound.left.empty())
        problems[i] = "no such sound";
      else if (!save(sound, words[1] + ("/" + names[i] + ".wav")))
        problems[i] = std::strerror(errno);
    });
  workers.clear();  // waits for all
  for (size_t i = 0; i < names.size(); ++i)
    if (!problems[i].empty())  // a full disk spoils all: one tells of it
      return std::fprintf(stderr, "not made: %s: %s\n", names[i].c_str(), problems[i].c_str()), 1;
}
