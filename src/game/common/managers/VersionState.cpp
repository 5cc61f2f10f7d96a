#include "game/common/managers/VersionState.h"

#include "framework/util/FileUtil.h"
#include "platform/data/Numbers.h"
#include "platform/data/Text.h"
#include "platform/data/Xml.h"
#include "platform/files/Files.h"

namespace {

std::string joined(const std::vector<std::string>& parts) {
  std::string text;
  for (const std::string& part : parts) text += (text.empty() ? "" : ",") + part;
  return text;
}

std::vector<std::string> pathsOf(const Xml* list) {
  const std::string paths = list ? list->attribute("paths") : std::string();
  return paths.empty() ? std::vector<std::string>() : split(paths, ',');
}

}  // namespace

bool VersionState::isSafe(const std::string& path) {
  const auto parts = split(path, '/');
  const bool climbs = std::ranges::count(parts, "..") > 0 || std::ranges::count(parts, ".") > 0;
  const auto isPlain = [](char letter) { return static_cast<unsigned char>(letter) >= ' '; };
  return !path.empty() && path[0] != '/' && path.back() != '/' && !climbs &&
         std::ranges::all_of(path, isPlain) && path.find_first_of("\\|,:?#") == path.npos;
}

std::string VersionState::fileOf(const std::string& path) const {
  return folder + "/download/" + path;
}

void VersionState::queue(const std::string& path) {
  if (queued.insert(path).second) downloading.push_back(path);
}

void VersionState::unqueue(const std::string& path) {
  if (queued.erase(path) > 0) std::erase(downloading, path);
}

void VersionState::makeWay(const std::string& path) {
  std::string old = Files::isFolder(fileOf(path)) ? path : "";
  for (auto end = path.find('/'); old.empty() && end != path.npos; end = path.find('/', end + 1)) {
    const std::string part = path.substr(0, end), file = fileOf(part);
    if (Files::exists(file) && !Files::isFolder(file)) old = part;
  }
  if (old.empty()) return;
  Files::remove(fileOf(old));
  std::erase_if(downloaded, [&](const auto& file) {
    return file.first == old || file.first.starts_with(old + "/");
  });
}

VersionState VersionState::read(const std::string& folder) {
  VersionState state{folder};
  const auto text = FileUtil::readFile(folder + "/version.xml");
  const auto document = text ? Xml::read(*text) : std::nullopt;
  if (!document) {
    state.write();
    return state;
  }
  state.libraryVersion = document->attribute("libraryVersion");
  state.updatedNumber = integerOf(document->attribute("updatedNumber"));
  const Xml* downloading = document->child("Downloading");
  const double progress = downloading ? realOf(downloading->attribute("progress")) : 0;
  state.progress = progress > 0 ? std::min(progress, 1.) : 0;
  for (const std::string& path : pathsOf(downloading)) {
    if (isSafe(path)) state.queue(path);
  }
  for (const std::string& entry : pathsOf(document->child("Downloaded"))) {
    const auto parts = split(entry, '|');
    if (!isSafe(parts[0])) continue;
    // Until a lost copy is here again, the packaged file serves.
    const std::string file = state.fileOf(parts[0]);
    if (Files::exists(file) && !Files::isFolder(file)) {
      state.downloaded[parts[0]] = parts.size() > 1 ? parts[1] : "";
    } else {
      state.queue(parts[0]);
    }
  }
  return state;
}

void VersionState::write() const {
  std::vector<std::string> entries;
  for (const auto& [path, checksum] : downloaded) {
    entries.push_back(checksum.empty() ? path : path + "|" + checksum);
  }
  const Xml document{
      "Version",
      {},
      {{"libraryVersion", libraryVersion}, {"updatedNumber", std::to_string(updatedNumber)}},
      {{"Downloading", {}, {{"paths", joined(downloading)}, {"progress", textOf(progress)}}, {}},
       {"Downloaded", {}, {{"paths", joined(entries)}}, {}}}};
  FileUtil::writeFile(folder + "/version.xml", document);
}
