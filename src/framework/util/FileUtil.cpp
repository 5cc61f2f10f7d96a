#include "framework/util/FileUtil.h"

#include <algorithm>

#include "platform/data/Xml.h"
#include "platform/files/Files.h"

const std::string& FileUtil::applicationRoot() { return Files::folder(Folder::App); }

std::string FileUtil::getFile(const std::string& path, const std::string& prefixPath) {
  const std::string own = Files::in(Folder::Storage, prefixPath + path);
  const bool isOwn = Files::exists(own) || Files::isFolder(own);
  return isOwn ? own : Files::pathOf(prefixPath + path);
}

std::optional<std::string> FileUtil::readFile(const std::string& path) {
  return Files::read(getFile(path));
}

bool FileUtil::writeFile(const std::string& path, const std::string& content) {
  return Files::write(path, content);
}

bool FileUtil::writeFile(const std::string& path, const Xml& content) {
  return writeFile(path, readBytesFromXML(content));
}

bool FileUtil::deleteFile(const std::string& path) {
  const std::string own = Files::in(Folder::Storage, path);
  return !path.empty() && (Files::exists(own) || Files::isFolder(own)) && Files::remove(own);
}

std::vector<std::string> FileUtil::scanDictionary(const std::string& path,
                                                  const std::string& extensions,
                                                  const std::vector<std::string>& alternatives,
                                                  const std::string& chosen) {
  std::vector<std::string> files;
  const std::string folder = getFile(path);
  for (const std::string& name : Files::list(folder)) {
    const std::string full = folder + "/" + name;
    if (Files::exists(full)) {
      const std::size_t dot = name.rfind('.');
      const std::string extension = dot == name.npos ? "" : name.substr(dot + 1);
      const bool fits = !extension.empty() && extensions.find(extension) != extensions.npos;
      if (extensions.empty() || fits) files.push_back(full);
      continue;
    }
    const bool isOther =
        std::ranges::count(alternatives, name) > 0 && !chosen.empty() && name != chosen;
    if (isOther || !Files::isFolder(full)) continue;
    for (auto& file : scanDictionary(full, extensions, alternatives, chosen)) {
      files.push_back(std::move(file));
    }
  }
  return files;
}

std::string FileUtil::readBytesFromXML(const Xml& xml) { return xml.markup(); }
