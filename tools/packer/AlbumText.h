// The albums in art/, as written.
//
// An album is a text with all pictures of a feature. Its lines describe one picture each; a line
// that begins with a colon names the packet that they are for: its path below the texture folder,
// the pixels for each layout unit, and for a bitmap font its name and size. Many albums fill one
// packet, and each name stands in one of them. After a line that begins with an equals sign, each
// picture is a file of its own, with its name in the path in place of {0}. Heads with a kind behind
// the scale may follow each other: each picture below them is drawn for all, as each one's kind.
// Below a packet's pictures, a line in angle brackets describes its movies, and lines that begin
// with an at sign its moving parts, see Motion.h. Where each picture is a file, the movies of all
// stand above them.
#pragma once

#include <filesystem>
#include <string>
#include <vector>

struct AlbumLine {
  std::string album, text;

  std::string name() const {
    return text[0] == '"' ? text.substr(1, text.find('"', 1) - 1) : text.substr(0, text.find(' '));
  }
};

struct AlbumFile {
  std::string path;
  double scale = 2;
  std::string movies, face;  // a bitmap font's name
  double size = 0;
  std::vector<AlbumLine> lines;
  std::vector<std::string> moves;

  std::string name() const { return std::filesystem::path(path).stem(); }
  bool hasWords() const;  // that differ from language to language
};

// Throws with a line for each name that stands twice, and for albums that disagree about a packet.
std::vector<AlbumFile> readAlbums(const std::filesystem::path& folder);

// With all that the albums say of the hero whom "@20038" names at a line's end.
std::string withHero(std::string line, const std::vector<AlbumFile>& albums);
