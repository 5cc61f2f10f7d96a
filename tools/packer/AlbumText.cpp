/*
 * Reads the .txt albums of a folder and gathers their lines into one AlbumFile for each path. A
 * single Albums object reads the texts one after another: its map of files lets several albums add
 * to the same packet, and its map of names remembers which album brought a picture first.
 * Conflicts are collected while reading and thrown together when the files are asked for.
 * References to heroes are filled in only after that, as a hero may stand in an album that is read
 * later.
 */
#include "AlbumText.h"

#include <algorithm>
#include <fstream>
#include <map>
#include <sstream>
#include <stdexcept>
#include <utility>

namespace fs = std::filesystem;

namespace {

class Albums {
 public:
  void read(const fs::path& text) {
    album_ = text.stem();
    // Points into files_, a std::map, whose entries stay where they are when others are added.
    // Both heads are local, so none reaches into the next text.
    AlbumFile* packet = nullptr;
    std::vector<AlbumFile> singles;
    char last = 0;
    std::ifstream lines(text);
    for (std::string line; std::getline(lines, line);) {
      if (line.find_first_not_of(' ') == std::string::npos || line[0] == '#') continue;
      const AlbumLine picture{album_, line};
      // Blank lines and remarks are skipped before this, so heads parted only by them still form
      // one group. With heads A and B, a picture and then head C, the picture is drawn for A and
      // B, and C begins a new group.
      const char before = std::exchange(last, line[0]);
      if (line[0] == ':') {
        packet = &join(headOf(line));
      } else if (line[0] == '=') {
        packet = nullptr;
        if (before != '=') singles.clear();
        singles.push_back(headOf(line));
      } else if (packet && line[0] == '@') {
        packet->moves.push_back(line.substr(1));
      } else if (line[0] == '<') {
        (packet ? *packet : singles.back()).movies += line;
      } else if (packet) {
        packet->lines.push_back(picture);
        // The key is the packet's folder with the name, so two packets in one folder cannot both
        // hold a picture of that name.
        note(fs::path(packet->path).parent_path() / picture.name());
      } else {
        for (const AlbumFile& head : singles) addSingle(head, picture);
      }
    }
  }

  std::vector<AlbumFile> files() const {
    if (!problems_.empty()) throw std::runtime_error(problems_);
    std::vector<AlbumFile> all;
    for (const auto& [path, file] : files_) all.push_back(file);
    return all;
  }

 private:
  static void fillIn(std::string& text, const std::string& name) {
    for (std::size_t at; (at = text.find("{0}")) != std::string::npos;) text.replace(at, 3, name);
  }

  // Its kind may stand in the head, where a font has its name.
  void addSingle(AlbumFile file, AlbumLine picture) {
    // The third word of such a head is a kind and not a font, so it is taken out of face. With the
    // kind "icon", the line "horse 40" becomes "horse icon 40".
    const std::string kind = std::exchange(file.face, "");
    for (std::string* part : {&file.path, &file.movies}) fillIn(*part, picture.name());
    if (!kind.empty()) picture.text.insert(picture.text.find(' '), " " + kind);
    join(file).lines = {picture};
    note(file.path);
  }

  static AlbumFile headOf(const std::string& line) {
    AlbumFile head;
    std::istringstream words(line.substr(1));
    // Where a head ends early, the defaults stay: scale 2, no face, size 0.
    if (words >> head.path >> head.scale) words >> head.face >> head.size;
    return head;
  }

  AlbumFile& join(const AlbumFile& head) {
    // The first head of a path is kept with its face and size; a later one is only compared by
    // scale.
    AlbumFile& file = files_.try_emplace(head.path, head).first->second;
    if (file.scale != head.scale)
      problems_ += head.path + " has another scale in " + album_ + ".txt\n";
    return file;
  }

  // A packet's files share their names: the game looks for one in all of them.
  void note(const std::string& picture) {
    const auto [known, isNew] = albumOf_.try_emplace(picture, album_);
    if (!isNew) {
      problems_ += picture + " stands in " + known->second + ".txt and in " + album_ + ".txt\n";
    }
  }

  std::string album_, problems_;
  std::map<std::string, AlbumFile> files_;
  std::map<std::string, std::string> albumOf_;
};

}  // namespace

bool AlbumFile::hasWords() const {
  return std::ranges::any_of(
      lines, [](const AlbumLine& line) { return line.text.find('|') != std::string::npos; });
}

std::vector<AlbumFile> readAlbums(const fs::path& folder) {
  std::vector<fs::path> texts;
  for (const auto& entry : fs::directory_iterator(folder)) {
    if (entry.path().extension() == ".txt") texts.push_back(entry.path());
  }
  // A directory is listed in no certain order. Sorting keeps the order of a packet's lines the
  // same in each run.
  std::ranges::sort(texts);
  Albums albums;
  for (const fs::path& text : texts) albums.read(text);
  std::vector<AlbumFile> files = albums.files();
  for (AlbumFile& file : files) {
    for (AlbumLine& line : file.lines) line.text = withHero(line.text, files);
  }
  return files;
}

std::string withHero(std::string line, const std::vector<AlbumFile>& albums) {
  const auto at = line.find(" @");
  if (at == std::string::npos) return line;
  // The name runs to the line's end, so nothing may follow it.
  const std::string name = line.substr(at + 2);
  const auto hero =
      std::ranges::find(albums, "image/hero/halfbody/" + name + ".atf", &AlbumFile::path);
  if (hero == albums.end()) throw std::runtime_error("no hero " + name);
  // What follows " half " in the hero's line goes before the reference, which itself stays. If
  // that line is "20038 half robe red", then "card portrait 90 @20038" becomes "card portrait 90
  // robe red @20038".
  const std::string kind = " half ", text = hero->lines.front().text;
  return line.insert(at, " " + text.substr(text.find(kind) + kind.size()));
}
