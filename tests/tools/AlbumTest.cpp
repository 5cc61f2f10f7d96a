#include <gtest/gtest.h>

#include <cstring>
#include <filesystem>
#include <fstream>
#include <regex>
#include <set>
#include <sstream>

#include "support/ProjectFile.h"

namespace {

namespace fs = std::filesystem;

std::string content(const fs::path& file) {
  std::ostringstream text;
  text << std::ifstream(file).rdbuf();
  return text.str();
}

// The names that the albums draw, without the endings of states and frames.
std::set<std::string> drawnNames() {
  std::set<std::string> names;
  for (const auto& album : fs::directory_iterator(projectFile("art/albums"))) {
    std::istringstream lines(content(album.path()));
    for (std::string line; std::getline(lines, line);) {
      if (!line.empty() && !std::strchr("#:=<", line[0]))
        names.insert(line.substr(0, line.find(' ')));
    }
  }
  return names;
}

bool isDrawn(const std::set<std::string>& names, const std::string& name) {
  static const std::regex ENDING("(_(up|down|selected|disabled)|[0-9]+)$");
  const auto next = names.lower_bound(name);  // code may give only the beginning
  return (next != names.end() && next->starts_with(name)) ||
         names.contains(std::regex_replace(name, ENDING, ""));
}

TEST(AlbumTest, HasEveryPictureThatTheGameAsksForByName) {
  const auto names = drawnNames();
  const std::regex asked(
      R"re((?:\b(?:image|texture|movie|createImage|createButton|getTextures|\w+Button)\(|&(?:\w+::)?texture, )"(?:\w+/)?([\w-]+)")re");
  int count = 0;
  for (const auto& file : fs::recursive_directory_iterator(projectFile("src/game"))) {
    if (file.path().extension() != ".cpp") continue;
    const std::string code = content(file.path());
    for (std::sregex_iterator found(code.begin(), code.end(), asked), end; found != end; ++found) {
      ++count;
      EXPECT_TRUE(isDrawn(names, (*found)[1])) << (*found)[1] << " in " << file.path().filename();
    }
  }
  EXPECT_GT(count, 50);
}

}  // namespace
