#include <gtest/gtest.h>

#include "packer/AlbumText.h"
#include "support/TemporaryFolders.h"

namespace {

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
