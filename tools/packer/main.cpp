// Makes the edition: packets from the albums in art/, texts and settings from media/.
//
//   packer ART MEDIA OUTPUT [LANGUAGE...] [--sheets FOLDER]
//   packer --stills ART FOLDER LANGUAGE
//
// With a folder for sheets it makes everything anew, and a picture of each packet to look at.
#include <filesystem>
#include <fstream>
#include <iostream>

#include "AlbumText.h"
#include "Cards.h"
#include "Maps.h"
#include "Texts.h"
#include "Update.h"
#include "Workshop.h"
#include "art/skin/style.h"
#include "platform/core/Report.h"
#include "platform/text/Language.h"

namespace {

// The film's pictures as PNG files.
int drawStills(const std::vector<std::string>& words) {
  skin::useTools(words[1]);
  const auto albums = readAlbums(words[1] + "/albums");
  std::ifstream list(words[1] + "/film.txt");
  for (std::string line; std::getline(list, line);) {
    if (line.empty() || line[0] == '#') continue;
    for (auto& drawing : draw(Entry(withHero(line, albums), readsChinese(words[3])))) {
      const std::string name = drawing.name;
      Album album(1.5);
      album.add(std::move(drawing));
      const Sprite& sprite = album.sprites().front();
      writeFile(std::filesystem::absolute(words[2]).string() + "/" + name + ".png",
                png(sprite.pixels, sprite.width, sprite.height));
    }
  }
  return 0;
}

}  // namespace

int main(int count, char** arguments) try {
  setReporter([](Severity, std::string_view source, std::string_view text) {
    if (source == "Files") return;  // whoever writes throws that, with the reason
    std::cerr << source << ": " << text << "\n";
  });
  std::vector<std::string> words(arguments + 1, arguments + count);
  if (words.size() == 4 && words[0] == "--stills") return drawStills(words);
  std::string sheets;
  if (words.size() > 1 && words[words.size() - 2] == "--sheets") {
    sheets = std::filesystem::absolute(words.back());
    words.resize(words.size() - 2);
  }
  if (words.size() < 3) {
    std::cerr << "packer ART MEDIA OUTPUT [LANGUAGE...] [--sheets FOLDER]\n";
    return 2;
  }
  const auto full = [](const std::string& path) {
    return std::filesystem::absolute(path).string();
  };
  const std::string media = full(words[1]), output = full(words[2]);
  std::vector<std::string> languages(words.begin() + 3, words.end());
  if (languages.empty()) languages = {"zh_CN"};
  skin::useTools(words[0]);
  for (const auto& language : languages) {
    writeTexts(media, output, language);
    writeMaps(output, language);
    writeCards(media + "/../tools/server/data", output, language);
  }
  const std::string art = full(words[0]), update = full(words[2] + "/../update");
  const bool isWhole = Workshop({art, output, sheets, arguments[0]}, languages).make();
  const bool isNewer =
      Workshop({art + "/update", update + "/media", sheets, arguments[0]}, languages).make();
  writeUpdate(media + "/update", update, languages);
  return isWhole && isNewer ? 0 : 1;
} catch (const std::exception& problem) {
  std::cerr << problem.what() << "\n";
  return 1;
}
