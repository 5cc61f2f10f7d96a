#include "Texts.h"

#include <cerrno>
#include <filesystem>
#include <fstream>
#include <nlohmann/json.hpp>
#include <sstream>
#include <stdexcept>
#include <system_error>

#include "platform/data/Xml.h"
#include "platform/files/Files.h"
#include "platform/text/Language.h"

namespace fs = std::filesystem;

namespace {

void write(const std::string& file, const std::string& text) {
  if (Files::read(file) == text || Files::write(file, text)) return;
  throw std::system_error(errno, std::generic_category(), "can't write " + file);
}

Xml locale(const TextTable& table, const std::string& language) {
  const bool isChinese = readsChinese(language);
  Xml lang{"lang", {}, {}, {}};
  for (const auto& [key, words] : table) {
    if (key.find('@') != std::string::npos) continue;
    const auto own = table.find(key + "@" + language);
    const auto& [zh, en, file] = own == table.end() ? words : own->second;
    std::string text = isChinese ? zh : en;
    for (std::size_t at; (at = text.find("\\n")) != std::string::npos;) text.replace(at, 2, "\n");
    const auto dot = key.find('.');
    const std::string group = key.substr(0, dot);
    if (lang.children.empty() || lang.children.back().name != group) {
      lang.children.push_back({group, {}, {}, {}});
    }
    lang.children.back().children.push_back({key.substr(dot + 1), {}, {{"text", text}}, {}});
  }
  return lang;
}

// Of offices, as the server's palaces have them.
void addTitles(TextTable& table, const std::string& court) {
  std::ifstream file(court);
  const auto read = nlohmann::json::parse(file, nullptr, true, true);
  const auto add = [&](const std::string& seat, const std::string& title) {
    table["official.type" + seat] = {inLanguage(title, "zh_CN"), inLanguage(title, "en_US"), court};
  };
  for (const auto& [seat, title] : read["titles"].items()) add(seat, title);
  for (const auto& palace : read["palaces"]) add(palace["palaceId"].dump(), palace["title"]);
}

}  // namespace

TextTable readTexts(const std::string& folder) {
  TextTable table;
  for (const auto& entry : fs::directory_iterator(folder)) {
    const std::string file = entry.path().filename();
    std::istringstream lines(Files::read(entry.path()).value_or(""));
    std::string line;
    std::getline(lines, line);  // the columns' names
    while (std::getline(lines, line)) {
      std::istringstream columns(line);
      std::string key;
      Words words{.file = file};
      std::getline(columns, key, '\t');
      std::getline(columns, words.zh, '\t');
      std::getline(columns, words.en, '\t');
      if (key.find('.') == std::string::npos) {
        throw std::runtime_error("no text key in " + file + ": " + key);
      }
      const auto [known, isNew] = table.emplace(key, words);
      if (!isNew) {
        throw std::runtime_error("the text " + key + " is in " + known->second.file + " and in " +
                                 file);
      }
    }
  }
  return table;
}

void writeTexts(const std::string& media, const std::string& output, const std::string& language) {
  const std::string config = output + "/" + language + "/config/";
  TextTable texts = readTexts(media + "/texts");
  addTitles(texts, media + "/../tools/server/data/court.json");
  write(config + "lang.xml", locale(texts, language).markup());
  for (const auto& entry : fs::recursive_directory_iterator(media + "/config")) {
    if (!entry.is_regular_file()) continue;
    const std::string relative = fs::relative(entry.path(), media + "/config");
    const std::string text = inLanguage(Files::read(entry.path()).value_or(""), language);
    if (!Xml::read(text)) throw std::runtime_error("no XML: " + relative);
    write(config + relative, text);
    // Channels with a sign-in of their own ask for it by another name.
    if (relative == "service.xml") write(config + "and_service.xml", text);
  }
  write(output + "/" + language + "/atf-h/pc/Md5List.xml",
        "<list><path url=\"\" md5=\"\"/></list>");
  for (const auto& entry : fs::directory_iterator(media)) {
    if (entry.path().extension() != ".xml") continue;
    write(output + "/" + entry.path().filename().string(), Files::read(entry.path()).value_or(""));
  }
}
