#include "AlbumText.h"

#include <algorithm>
#include <fstream>
#include <sstream>

namespace fs = std::filesystem;

bool AlbumFile::hasWords() const {
  return std::ranges::any_of(
      lines, [](const std::string& line) { return line.find('|') != std::string::npos; });
}

std::vector<AlbumFile> readAlbums(const fs::path& folder) {
  std::vector<AlbumFile> files;
  for (const auto& entry : fs::directory_iterator(folder)) {
    if (entry.path().extension() != ".txt") continue;
    std::ifstream album(entry.path());
    std::string single;
    double singleScale = 2;
    for (std::string line; std::getline(album, line);) {
      if (line.find_first_not_of(' ') == std::string::npos || line[0] == '#') continue;
      if (line[0] == '=') {
        std::istringstream words(line.substr(1));
        words >> single >> singleScale;
      } else if (line[0] == ':') {
        single.clear();
        AlbumFile file;
        file.album = entry.path().stem();
        std::istringstream words(line.substr(1));
        words >> file.path >> file.scale >> file.face >> file.size;
        files.push_back(file);
      } else if (!single.empty()) {
        AlbumFile file;
        file.album = entry.path().stem();
        file.scale = singleScale;
        file.path = single;
        file.path.replace(single.find("{0}"), 3, line.substr(0, line.find(' ')));
        file.lines = {line};
        file.isSingle = true;
        files.push_back(file);
      } else if (line[0] == '@') {
        files.back().moves.push_back(line.substr(1));
      } else if (line[0] == '<') {
        files.back().movies += line;
      } else {
        files.back().lines.push_back(line);
      }
    }
  }
  return files;
}
