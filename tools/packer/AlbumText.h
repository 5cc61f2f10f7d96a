// The albums in art/, as written.
//
// An album is a text. Its lines describe one picture each; a line that begins with a colon starts a
// file: its path below the texture folder, the pixels for each layout unit, and for a bitmap font
// its name and size. After a line that begins with an equals sign, each picture is a file of its
// own, with its name in the path in place of {0}. Below a file's pictures, a line in angle brackets
// describes its movies, and lines that begin with an at sign its moving parts, see Motion.h.
#pragma once

#include <filesystem>
#include <string>
#include <vector>

struct AlbumFile {
  std::string album, path;
  double scale = 2;
  std::string movies, face;  // a bitmap font's name
  double size = 0;
  std::vector<std::string> lines, moves;
  bool isSingle = false;

  std::string name() const { return std::filesystem::path(path).stem(); }
  bool hasWords() const;  // that differ from language to language
};

std::vector<AlbumFile> readAlbums(const std::filesystem::path& folder);
