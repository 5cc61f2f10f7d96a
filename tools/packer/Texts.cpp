#include "Texts.h"

#include <filesystem>
#include <map>
#include <sstream>
#include <stdexcept>
#include <vector>

#include "platform/data/Xml.h"
#include "platform/files/Files.h"

namespace fs = std::filesystem;

namespace {

std::string inLanguage(std::string text, bool chinese) {
  for (std::size_t from = 0; (from = text.find('[', from)) != std::string::npos;) {
    const std::size_t bar = text.find('|', from), end = text.find(']', from);
    if (end == std::string::npos) break;
    if (bar == std::string::npos || bar > end) {
      from = end;
      continue;
    }
    const std::string said =
        chinese ? text.substr(from + 1, bar - from - 1) : text.substr(bar + 1, end - bar - 1);
    text.replace(from, end - from + 1, said);
    from += said.size();
  }
  return text;
}

void write(const std::string& file, const std::string& text) {
  if (Files::read(file) == text) return;
  if (!Files::write(file, text)) throw std::runtime_error("can't write " + file);
}

// Of two texts with one key the later holds. One such as "login.tipPW@zh_TW" is for that language
// alone.
Xml locale(const std::string& table, const std::string& language) {
  const bool chinese = readsChinese(language);
  Xml lang{"lang", {}, {}, {}};
  std::map<std::string, std::size_t> groups;
  std::istringstream lines(table);
  std::string line;
  std::getline(lines, line);  // the columns' names
  while (std::getline(lines, line)) {
    std::istringstream columns(line);
    std::string key, zh, en;
    std::getline(columns, key, '\t');
    std::getline(columns, zh, '\t');
    std::getline(columns, en, '\t');
    const auto only = key.find('@');
    if (only != std::string::npos && key.substr(only + 1) != language) continue;
    key.resize(std::min(only, key.size()));
    const auto dot = key.find('.');
    if (dot == std::string::npos) throw std::runtime_error("no text key: " + key);
    const auto [group, isNew] = groups.try_emplace(key.substr(0, dot), lang.children.size());
    if (isNew) lang.children.push_back({group->first, {}, {}, {}});
    std::string text = chinese ? zh : en;
    for (std::size_t at; (at = text.find("\\n")) != std::string::npos;) text.replace(at, 2, "\n");
    lang.children[group->second].children.push_back(
        {key.substr(dot + 1), {}, {{"text", text}}, {}});
  }
  return lang;
}

}  // namespace

bool readsChinese(const std::string& language) {
  return language.starts_with("zh") || language == "ja_JP";
}

void writeTexts(const std::string& media, const std::string& output, const std::string& language) {
  const bool chinese = readsChinese(language);
  const std::string config = output + "/" + language + "/config/";
  write(config + "lang.xml",
        locale(Files::read(media + "/texts.tsv").value_or(""), language).markup());
  for (const auto& entry : fs::recursive_directory_iterator(media + "/config")) {
    if (!entry.is_regular_file()) continue;
    const std::string relative = fs::relative(entry.path(), media + "/config");
    const std::string text = inLanguage(Files::read(entry.path()).value_or(""), chinese);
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
