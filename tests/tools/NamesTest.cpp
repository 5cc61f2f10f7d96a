// What the code calls by name must exist: pictures, texts and sounds.
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <regex>
#include <set>
#include <sstream>

#include "game/common/managers/WindowTable.h"
#include "packer/AlbumText.h"
#include "packer/Texts.h"
#include "support/ProjectFile.h"

namespace {

namespace fs = std::filesystem;
using Names = std::set<std::string>;

struct Source {
  std::string file, code;
};

std::vector<Source> sources(const std::string& folder) {
  static const std::regex COMMENT(R"re((^|\s)//[^\n]*)re");
  std::vector<Source> all;
  for (const auto& entry : fs::recursive_directory_iterator(projectFile(folder))) {
    if (!entry.is_regular_file()) continue;
    std::ostringstream text;
    text << std::ifstream(entry.path()).rdbuf();
    all.push_back({entry.path().filename(), std::regex_replace(text.str(), COMMENT, "")});
  }
  return all;
}

template <typename Take>
void each(const Source& source, const std::regex& pattern, Take take) {
  const std::string& code = source.code;
  for (std::sregex_iterator found(code.begin(), code.end(), pattern), end; found != end; ++found) {
    take(*found);
  }
}

// The code may add to a name: a number, or what follows a group of texts.
bool hasBeginning(const Names& names, const std::string& name) {
  const auto next = names.lower_bound(name);
  return next != names.end() && next->starts_with(name);
}

std::string packWith(const std::string& id) {
  static const std::map<std::string, std::string> SCREENS{{"2", "quickLogin"}, {"4", "gameWorld"},
                                                          {"5", "battle"},     {"7", "world"},
                                                          {"10", "supreme"},   {"2605", "qq"}};
  if (const auto screen = SCREENS.find(id); screen != SCREENS.end()) return screen->second;
  for (const auto& group : windowGroups()) {
    if (id == (*group.packID ? group.packID : std::to_string(group.id))) return group.pack;
  }
  return id;
}

const std::vector<Source>& game() {
  static const std::vector<Source> SOURCES = sources("src/game");
  return SOURCES;
}

}  // namespace

TEST(NamesTest, EachPictureIsInAnAlbum) {
  const std::regex ADDED(R"re(addTexture\("(\w+)")re");  // by the game itself
  const std::regex CALL(
      R"re((?:\b(?:image|texture|movie|getTextures?|searchTextureResource|setSkinName|create\w+|\w+Button)\(|&(?:\w+::)?\w*[tT]exture, )"(?:(\w+)/)?([\w -]+)"(\s*\+)?)re");
  const std::regex PACKED(R"re("(\d\d?)/([a-zA-Z][\w -]*)")re");
  const std::regex MENU(R"re(\{\d+, "([\w-]+)", &?\w[^}"]*(?:"([\w-]+)")?\})re");
  const std::regex STATE("(_(up|down|selected|disabled)|[0-9]+)$");
  std::map<std::string, Names> packs;
  for (const auto& file : readAlbums(projectFile("art/albums"))) {
    if (!file.path.starts_with("texture/")) continue;
    Names& names = packs[fs::path(file.path).parent_path().filename()];
    for (const auto& line : file.lines) names.insert(line.name());
  }
  for (const Source& source : game()) {
    each(source, ADDED, [&](const std::smatch& found) { packs["added"].insert(found[1]); });
  }
  int count = 0;
  const auto check = [&](const Source& source, const std::string& name, const std::string& packID,
                         bool isWhole) {
    ++count;
    const bool isThere = std::ranges::any_of(packs, [&](const auto& pack) {
      const auto& [packName, names] = pack;
      return (packID.empty() || packName == packWith(packID)) &&
             ((!isWhole && hasBeginning(names, name)) || names.contains(name) ||
              names.contains(std::regex_replace(name, STATE, "")));
    });
    EXPECT_TRUE(isThere) << packID << "/" << name << " in " << source.file;
  };
  for (const Source& source : game()) {
    each(source, CALL, [&](const std::smatch& found) {
      const bool isWhole = !found[3].matched && found[0].str()[0] != '&';
      check(source, found[2], found[1], isWhole);
    });
    each(source, PACKED,
         [&](const std::smatch& found) { check(source, found[2], found[1], false); });
    each(source, MENU, [&](const std::smatch& found) {
      check(source, found[found[2].matched ? 2 : 1], "", true);
    });
  }
  EXPECT_GT(count, 100);
}

TEST(NamesTest, EachTextIsInATable) {
  const std::regex KEY(R"re("([A-Za-z]+)\.([A-Za-z]\w*)(?:\.@text)?")re");
  Names texts, groups;
  for (const auto& [key, words] : readTexts(projectFile("media/texts"))) {
    texts.insert(key);
    groups.insert(key.substr(0, key.find('.')));
  }
  int count = 0;
  for (const Source& source : game()) {
    each(source, KEY, [&](const std::smatch& found) {
      if (!groups.contains(found[1])) return;
      ++count;
      const std::string key = found[1].str() + "." + found[2].str();
      EXPECT_TRUE(hasBeginning(texts, key)) << key << " in " << source.file;
    });
  }
  EXPECT_GT(count, 100);
}

TEST(NamesTest, EachSoundIsPlayed) {
  const std::regex SOUND(R"re("((?:music|sound)_\w+)")re");
  Names sounds;
  for (const Source& source : sources("art/sound")) {
    each(source, SOUND, [&](const std::smatch& found) { sounds.insert(found[1]); });
  }
  for (const Source& source : game()) {
    each(source, SOUND, [&](const std::smatch& found) {
      EXPECT_TRUE(sounds.contains(found[1])) << found[1] << " in " << source.file;
    });
  }
  EXPECT_GT(sounds.size(), 10u);
}

// The tests hold both, and the linker would take one for the other.
TEST(NamesTest, TheGameAndItsServerNameTheirClassesApart) {
  const std::regex CLASS("(?:^|\\n)(?:class|struct|enum class) (\\w+)[^;{]*\\{");
  Names names;
  for (const Source& source : sources("src")) {
    if (source.file.ends_with(".h"))
      each(source, CLASS, [&](const std::smatch& found) { names.insert(found[1]); });
  }
  EXPECT_GT(names.size(), 100u);
  for (const Source& source : sources("tools/server")) {
    if (!source.file.ends_with(".h")) continue;
    each(source, CLASS, [&](const std::smatch& found) {
      EXPECT_FALSE(names.contains(found[1])) << found[1] << " in " << source.file;
    });
  }
}
