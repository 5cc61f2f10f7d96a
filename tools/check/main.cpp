// Names every picture, text, sound and sheet that the code asks for and the edition lacks.
//
//   check SOURCES EDITION        such as: check src build/edition/media
#include <filesystem>
#include <fstream>
#include <iostream>
#include <regex>
#include <set>
#include <sstream>

#include "framework/resource/BytePacket.h"

namespace fs = std::filesystem;

namespace {

// A file that can't be opened gives an empty text, not an error.
std::string content(const fs::path& file) {
  std::ostringstream text;
  text << std::ifstream(file, std::ios::binary).rdbuf();
  return text.str();
}

// The match points into text, so call has to copy what it wants to keep beyond the life of the
// text.
void each(const std::string& text, const std::regex& pattern,
          const std::function<void(const std::smatch&)>& call) {
  for (std::sregex_iterator found(text.begin(), text.end(), pattern), end; found != end; ++found) {
    call(*found);
  }
}

// The sets are sorted, which the search for beginnings in hasPicture() and hasText() needs.
struct Edition {
  std::set<std::string> pictures, texts, groups, sounds, sheets;

  explicit Edition(const fs::path& language) {
    const std::regex name("SubTexture[^>]* name=\"([^\"]+)\"|SubTexture name=\"([^\"]+)\"");
    for (const auto& entry : fs::recursive_directory_iterator(language / "atf-h")) {
      if (entry.path().extension() != ".atf") continue;
      const std::string bytes = content(entry.path());
      const auto packet = BytePacket::unCompressBytes(bytes);
      // A packet that can't be unpacked is passed over, so its pictures count as missing if the
      // code asks for them.
      if (!packet) continue;
      each(std::string(packet->config), name,
           [this](const auto& found) { pictures.insert(found[1].matched ? found[1] : found[2]); });
    }
    for (const auto& entry : fs::directory_iterator(language / "sound")) {
      // Kept without folder and ending, since the code asks for sounds and sheets by their bare
      // names.
      sounds.insert(entry.path().stem());
    }
    for (const auto& entry : fs::recursive_directory_iterator(language / "config")) {
      sheets.insert(entry.path().stem());
    }
  }

  void readTexts(const fs::path& table) {
    std::ifstream file(table);
    for (std::string line; std::getline(file, line);) {
      // From "Mail.send", a tab and its translations, the key is "Mail.send" and the group "Mail".
      // The group later tells a text's key from other quoted words with a dot.
      const std::string key = line.substr(0, line.find('\t'));
      texts.insert(key);
      groups.insert(key.substr(0, key.find('.')));
    }
  }

  // Also as the beginning of a numbered one, and with the states of a button.
  bool hasPicture(const std::string& name) const {
    // The first name not below the asked one: if any name begins with it, this one does. With
    // star_1 and star_2 in the set, "star" finds star_1.
    const auto next = pictures.lower_bound(name);
    return next != pictures.end() && next->starts_with(name);
  }
  bool hasText(const std::string& key) const {
    // A key that the code completes later is thus found by its beginning.
    const auto next = texts.lower_bound(key);
    return next != texts.end() && next->starts_with(key);
  }
};

// By the functions that take a picture's name, and the rows of the menus.
const std::regex PICTURE(
    R"re(\b(?:image|texture|getTexture|getTextures|createImage|createButton|createFrameClip|createProgressBar|searchTextureResource|setSkinName)\("([\w-]+)")re");
const std::regex MENU(R"re(\{\d+, "([\w-]+)", &?\w[^}"]*(?:"([\w-]+)")?\})re");
const std::regex ADDED(R"re(addTexture\("(\w+)")re");  // by the game itself
const std::regex COMMENT(R"re((^|\s)//[^\n]*)re");
const std::regex TEXT(R"re("([A-Za-z]+)\.([A-Za-z]\w*)(?:\.@text)?")re");
const std::regex SHEET(R"re(\bget(World|Card|Local)ConfigPath\("(\w+)")re");
const std::regex SOUND(R"re("((?:music|sound)_\w+)")re");

}  // namespace

int main(int count, char** arguments) {
  if (count != 3) {
    std::cerr << "check SOURCES EDITION\n";
    return 2;
  }
  Edition edition(fs::path(arguments[2]) / "zh_CN");
  // This path is relative to the working directory, so the tool has to be started in the folder
  // that holds media.
  for (const auto& table : fs::directory_iterator("media/texts")) edition.readTexts(table);
  std::set<std::string> missing;
  std::size_t asked = 0;
  // Each use is counted, but a missing name is listed once, however often it is asked for.
  const auto want = [&](const char* kind, const std::string& name, bool isThere) {
    ++asked;
    if (!isThere) missing.insert(std::string(kind) + " " + name);
  };
  // All sources are read before the first check, because a picture that one file adds may be asked
  // for in another that was read earlier.
  std::vector<std::string> sources;
  for (const auto& entry : fs::recursive_directory_iterator(arguments[1])) {
    if (!entry.is_regular_file()) continue;
    sources.push_back(std::regex_replace(content(entry.path()), COMMENT, ""));
    each(sources.back(), ADDED, [&](const auto& found) { edition.pictures.insert(found[1]); });
  }
  for (const std::string& text : sources) {
    each(text, PICTURE,
         [&](const auto& found) { want("picture", found[1], edition.hasPicture(found[1])); });
    each(text, MENU, [&](const auto& found) {
      // A menu row with a second name shows that one; otherwise its first name is also the
      // picture's.
      const std::string name = found[2].matched ? found[2] : found[1];
      want("picture", name, edition.hasPicture(name));
    });
    each(text, TEXT, [&](const auto& found) {
      const std::string key = found[1].str() + "." + found[2].str();
      // Quoted words such as "main.cpp" look like keys too; they are ignored unless a table has a
      // group of that name.
      if (edition.groups.contains(found[1])) want("text", key, edition.hasText(key));
    });
    each(text, SHEET,
         [&](const auto& found) { want("sheet", found[2], edition.sheets.contains(found[2])); });
    each(text, SOUND,
         [&](const auto& found) { want("sound", found[1], edition.sounds.contains(found[1])); });
  }
  for (const auto& name : missing) std::cout << "missing " << name << "\n";
  std::cout << asked << " names asked for, " << missing.size() << " missing\n";
  // Finding no name at all is a failure too: a wrong folder would otherwise look like a complete
  // edition.
  return missing.empty() && asked > 0 ? 0 : 1;
}
