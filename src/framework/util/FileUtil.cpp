#include "framework/util/FileUtil.h"

#include <algorithm>

#include "platform/data/Xml.h"
#include "platform/files/Files.h"

std::optional<std::string> FileUtil::readFile(const std::string& path) { return Files::read(path); }

bool FileUtil::writeFile(const std::string& path, const std::string& content) {
  return Files::write(Files::pathOf(path), content);
}

bool FileUtil::writeFile(const std::string& path, const Xml& content) {
  return writeFile(path, content.markup());
}

bool FileUtil::deleteFile(const std::string& path) {
  const bool there = Files::exists(path) || !Files::list(path).empty();
  return !path.empty() && there && Files::remove(Files::pathOf(path));
}

std::vector<std::string> FileUtil::scanDictionary(const std::string& path,
                                                  const std::string& extensions,
                                                  const std::vector<std::string>& alternatives,
                                                  const std::string& chosen) {
  std::vector<std::string> files;
  for (const std::string& name : Files::list(path)) {
    const std::string full = Files::pathOf(path) + "/" + name;
    if (Files::exists(full)) {
      const std::size_t dot = name.rfind('.');
      const bool fits =
          dot != name.npos && extensions.find(name.substr(dot + 1)) != extensions.npos;
      if (extensions.empty() || fits) files.push_back(full);
      continue;
    }
    const bool isOther =
        std::ranges::count(alternatives, name) > 0 && !chosen.empty() && name != chosen;
    if (isOther) continue;
    for (auto& file : scanDictionary(full, extensions, alternatives, chosen)) {
      files.push_back(std::move(file));
    }
  }
  return files;
}
