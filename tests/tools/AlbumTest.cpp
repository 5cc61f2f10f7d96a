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
  write("troops.txt",
        "= troop/{0}/{0}.chr 1.5\n<Movies id=\"{0}\"/>\n8 troop foot 1\n9 troop foot 2\n");
  const auto files = read();
  ASSERT_EQ(files.size(), 4u);
  EXPECT_EQ(files[0].path, "image/item/7.atf");
  ASSERT_EQ(files[1].lines.size(), 2u);
  EXPECT_EQ(files[1].lines[1].album, "shop");
  EXPECT_EQ(files[3].path, "troop/9/9.chr");
  EXPECT_EQ(files[3].movies, "<Movies id=\"9\"/>");

  write("map.txt", ": texture/city/more.atf 1\nbag icon map\n: texture/city/city.atf 2\n");
  try {
    read();
    FAIL() << "a name stands twice";
  } catch (const std::exception& problem) {
    EXPECT_EQ(problem.what(), std::string("texture/city/bag stands in bag.txt and in map.txt\n"
                                          "texture/city/city.atf has another scale in map.txt\n"));
  }
}

TEST(AlbumTest, AHeroIsDescribedOnceForAllHisPictures) {
  TemporaryFolders folders;
  Files::write(Files::in(Folder::Storage, "heroes.txt"),
               "= image/hero/halfbody/{0}.atf 1.5 half\n= image/hero/head/{0}.atf 2 head\n"
               "7 shu general 6 hood\n= image/hint/{0}.atf 2\n1 hint \"Go!\" @7\n");
  std::map<std::string, std::string> texts;
  for (const auto& file : readAlbums(Files::in(Folder::Storage, "")))
    texts[file.path] = file.lines.front().text;
  EXPECT_EQ(texts, (std::map<std::string, std::string>{
                       {"image/hero/halfbody/7.atf", "7 half shu general 6 hood"},
                       {"image/hero/head/7.atf", "7 head shu general 6 hood"},
                       {"image/hint/1.atf", "1 hint \"Go!\" shu general 6 hood @7"}}));
  EXPECT_THROW(withHero("2 hint @8", {}), std::runtime_error);
}

}  // namespace
