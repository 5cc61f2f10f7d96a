#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <regex>
#include <set>
#include <sstream>

#include "packer/AlbumText.h"
#include "support/ProjectFile.h"
#include "support/TemporaryFolders.h"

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
  for (const auto& file : readAlbums(projectFile("art/albums"))) {
    for (const auto& line : file.lines) names.insert(line.name());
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

TEST(AlbumTest, ManyAlbumsFillAPacketButEachNameStandsInOne) {
  TemporaryFolders folders;
  const auto write = [](const char* album, const std::string& text) {
    Files::write(Files::in(Folder::Storage, album), text);
  };
  const auto read = [] { return readAlbums(Files::in(Folder::Storage, "")); };
  write("bag.txt", ": texture/city/city.atf 1.5\nbag icon bag\n= image/item/{0}.atf\n7 icon sword");
  write("shop.txt", ": texture/city/city.atf 1.5\nshop icon shop\n");
  const auto files = read();
  ASSERT_EQ(files.size(), 2u);
  EXPECT_EQ(files[0].path, "image/item/7.atf");
  ASSERT_EQ(files[1].lines.size(), 2u);
  EXPECT_EQ(files[1].lines[1].album, "shop");

  write("map.txt", ": texture/city/more.atf 1\nbag icon map\n: texture/city/city.atf 2\n");
  try {
    read();
    FAIL() << "a name stands twice";
  } catch (const std::exception& problem) {
    EXPECT_EQ(problem.what(), std::string("texture/city/bag stands in bag.txt and in map.txt\n"
                                          "texture/city/city.atf has another scale in map.txt\n"));
  }
}

}  // namespace
