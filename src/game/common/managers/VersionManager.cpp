#include "game/common/managers/VersionManager.h"

#include "framework/logger/Log.h"
#include "game/common/managers/ApplicationManager.h"
#include "platform/core/Loop.h"
#include "platform/data/Text.h"
#include "platform/files/Files.h"
#include "platform/net/Http.h"

namespace {

// A path from outside must stay below the folder of downloads, and in its list.
bool isSafe(const std::string& path) {
  const auto parts = split(path, '/');
  const bool climbs = std::ranges::count(parts, "..") > 0 || std::ranges::count(parts, ".") > 0;
  const auto isPlain = [](char letter) { return static_cast<unsigned char>(letter) >= ' '; };
  return !path.empty() && path[0] != '/' && path.back() != '/' && !climbs &&
         std::ranges::all_of(path, isPlain) && path.find_first_of("\\|,:?#") == path.npos;
}

std::string joined(const std::vector<std::string>& parts) {
  std::string text;
  for (const std::string& part : parts) text += (text.empty() ? "" : ",") + part;
  return text;
}

std::string folderOf(const std::string& storage) { return storage + "/version"; }

}  // namespace

VersionManager& VersionManager::instance() {
  static const auto& instance = *new Ptr<VersionManager>(make<VersionManager>());
  return *instance;
}

std::string VersionManager::fileOf(const std::string& path) const {
  return folderOf(storage_) + "/download/" + path;
}

std::vector<std::string> VersionManager::headers() const {
  if (edition_.requestHeader.empty()) return {};
  return {"referer: " + edition_.requestHeader};
}

std::string VersionManager::substitute(const std::string& path) const {
  return state_.downloaded.contains(path) ? Files::urlOf(fileOf(path)) : std::string();
}

std::string VersionManager::hasResource(const std::string& path) const {
  const std::string local = substitute(path);
  return local.empty() ? path : local;
}

void VersionManager::initlize(const std::string& storageDirectory, Library library,
                              Edition edition) {
  storage_ = storageDirectory;
  library_ = library;
  edition_ = std::move(edition);
  const std::string folder = folderOf(storage_);
  for (const std::string& name : Files::list(folder)) {
    const std::string path = folder + "/" + name;
    if (name != "download" && Files::isFolder(path)) Files::remove(path);
  }
  // Tells backup programs that all this can be fetched again.
  const std::string mark = folder + "/CACHEDIR.TAG";
  if (!Files::exists(mark)) Files::write(mark, "Signature: 8a477f597d28d172789f06886806bc55\n");
  read();
}

void VersionManager::read() {
  state_ = {};
  const auto text = Files::read(folderOf(storage_) + "/version.xml");
  const auto document = text ? Xml::read(*text) : std::nullopt;
  if (!document) return write();
  state_.libraryVersion = document->attribute("libraryVersion");
  state_.updatedNumber = integerOf(document->attribute("updatedNumber"));
  const auto paths = [&](const char* list) {
    const Xml* found = document->child(list);
    const std::string names = found ? found->attribute("paths") : std::string();
    return names.empty() ? std::vector<std::string>() : split(names, ',');
  };
  if (const Xml* downloading = document->child("Downloading")) {
    const double progress = realOf(downloading->attribute("progress"));
    state_.progress = progress > 0 ? std::min(progress, 1.) : 0;
  }
  for (const std::string& path : paths("Downloading")) {
    if (isSafe(path)) queue(path);
  }
  for (const std::string& entry : paths("Downloaded")) {
    const auto parts = split(entry, '|');
    if (!isSafe(parts[0])) continue;
    // Until a lost copy is here again, the packaged file serves.
    if (Files::exists(fileOf(parts[0]))) {
      state_.downloaded[parts[0]] = parts.size() > 1 ? parts[1] : "";
    } else {
      queue(parts[0]);
    }
  }
}

void VersionManager::queue(const std::string& path) {
  if (std::ranges::count(state_.downloading, path) == 0) state_.downloading.push_back(path);
}

void VersionManager::write() const {
  std::vector<std::string> downloaded;
  for (const auto& [path, checksum] : state_.downloaded) {
    downloaded.push_back(checksum.empty() ? path : path + "|" + checksum);
  }
  const Xml document{
      "Version",
      {},
      {{"libraryVersion", state_.libraryVersion},
       {"updatedNumber", std::to_string(state_.updatedNumber)}},
      {{"Downloading",
        {},
        {{"paths", joined(state_.downloading)}, {"progress", textOf(state_.progress)}},
        {}},
       {"Downloaded", {}, {{"paths", joined(downloaded)}}, {}}}};
  Files::write(folderOf(storage_) + "/version.xml", document.markup());
}

void VersionManager::checkUpdate(const std::string& remoteVersionURL,
                                 const std::string& assetVersion,
                                 std::function<void(double)> onProgress,
                                 std::function<void(Result)> onComplete) {
  loading_.end();
  batch_ = nullptr;
  onProgress_ = std::move(onProgress);
  onComplete_ = std::move(onComplete);
  assetVersion_ = assetVersion;
  if (state_.progress >= 1) state_.progress = 0;
  onProgress_(state_.progress);
  Log::log(nullptr, "load version xml:" + remoteVersionURL);
  Http::get(loading_, {.url = remoteVersionURL, .headers = headers(), .isOutside = true},
            [this](const HttpResult& result) { versionLoaded(result); });
}

void VersionManager::versionLoaded(const HttpResult& result) {
  const auto document = result ? Xml::read(result.body) : std::nullopt;
  if (!document) {
    Log::log(nullptr, "VersionManager load fail:" + std::to_string(result.status));
    const bool isGone = result.outcome == HttpResult::Outcome::Missing;
    const bool isAway = result.outcome == HttpResult::Outcome::Unreachable || result.status >= 400;
    if (library_ == Library::Downloaded || !(isGone || isAway)) return finish(Failed);
    // The server has no updates any more. One that is only away costs nobody a file.
    if (isGone) cleanVersionFiles();
    return finish(Done);
  }
  version_ = *document;
  root_ = version_.attribute("resourceRoot");
  checksMd5_ = version_.attribute("checkMd5") == "1";
  Log::log(nullptr,
           "VersionFile load suc resourceRoot:" + root_ + " checkMd5:" + textOf(checksMd5_));
  if (!Http::isWebAddress(root_)) return finish(Failed);
  if (!checksMd5_) return makeUpdates();
  const std::string url =
      root_ + "media/" + edition_.lang + "/" + edition_.quality + "/" + edition_.platform +
      "/Md5List.xml?version=" + ApplicationManager::appVersionName + "." + assetVersion_;
  Log::log(nullptr, "load md5 xml:" + url);
  Http::get(loading_, {.url = url, .headers = headers()},
            [this](const HttpResult& list) { checksumsLoaded(list); });
}

void VersionManager::checksumsLoaded(const HttpResult& result) {
  const auto list = result ? Xml::read(result.body) : std::nullopt;
  if (!list) return finish(edition_.platform == "andriod2" ? Done : Failed);
  checksums_.clear();
  hasChecksums_ = true;
  for (const Xml* path : list->all("path")) {
    checksums_[path->attribute("url")] = lowerCase(path->attribute("md5"));
  }
  Files::write(folderOf(storage_) + "/Md5list.xml", result.body);
  cleanVersionFiles();
  makeUpdates();
}

// Forgets what the server no longer has in this form.
void VersionManager::cleanVersionFiles() {
  for (const auto& [path, checksum] : std::map(state_.downloaded)) {
    const auto listed = checksums_.find(path);
    const std::string wanted = listed == checksums_.end() ? "" : listed->second;
    if (hasChecksums_ && lowerCase(checksum) == wanted) continue;
    Log::log(nullptr, "cleanVersionFiles url:" + path);
    state_.downloaded.erase(path);
    Files::remove(fileOf(path));
    if (hasChecksums_) queue(path);
  }
  if (state_.downloaded.empty()) {
    state_.libraryVersion = "0";
    state_.updatedNumber = 0;
  }
  write();
}

std::vector<std::string> VersionManager::pathsOf(const Xml& group) const {
  std::string root = replaced(group.attribute("root"), "{lang}", edition_.lang);
  root = replaced(replaced(root, "{quality}", edition_.quality), "{platform}", edition_.platform);
  std::vector<std::string> paths;
  for (const std::string& file : split(group.attribute("files"), ',')) {
    if (!file.empty() && isSafe(root + file)) paths.push_back(root + file);
  }
  return paths;
}

std::vector<std::string> VersionManager::outdated(const Xml& group) const {
  std::vector<std::string> paths = pathsOf(group);
  std::erase_if(paths, [this](const std::string& path) {
    const auto known = state_.downloaded.find(path);
    const auto listed = checksums_.find(path);
    return checksMd5_ && known != state_.downloaded.end() && listed != checksums_.end() &&
           lowerCase(known->second) == listed->second;
  });
  return paths;
}

void VersionManager::notePublished(const Xml& part) {
  for (const Xml& child : part.children) {
    if (child.name != "paths") {
      notePublished(child);
      continue;
    }
    for (const std::string& path : pathsOf(child)) published_.insert(path);
  }
}

void VersionManager::makeUpdates() {
  skipsFailed_ = version_.attribute("skipFailed") == "1";
  const std::string langs = version_.attribute("langs"),
                    platforms = version_.attribute("platforms");
  Log::log(nullptr, "start makeUpdates langs:" + langs + ",platforms:" + platforms);
  if (langs.find(edition_.lang) == langs.npos ||
      platforms.find(edition_.platform) == platforms.npos) {
    return finish(Done);
  }
  // What an interrupted update still lacks stays in the queue, before what is new.
  const auto collect = [&](const Xml& owner) {
    for (const Xml* group : owner.all("paths")) {
      for (const std::string& path : outdated(*group)) queue(path);
    }
  };
  published_.clear();
  notePublished(version_);
  const std::string& appVersion = ApplicationManager::appVersionName;
  if (state_.libraryVersion != appVersion) {
    const Xml* library = version_.child("Library");
    if (library_ == Library::Downloaded && library) collect(*library);
    state_.libraryVersion = appVersion;
    state_.updatedNumber = 0;
  }
  const int taken = state_.updatedNumber;
  if (const Xml* updates = version_.child("Updates")) {
    for (const Xml* update : updates->all("update")) {
      const int number = integerOf(update->attribute("vnumber"));
      if (number <= taken) continue;
      collect(*update);
      state_.updatedNumber = number;
    }
  }
  Log::log(nullptr, "VersionManager updateNumber:" + std::to_string(state_.updatedNumber));
  resourceVersion_ = appVersion + "v=" + std::to_string(state_.updatedNumber);
  write();
  loadVersionUpdates();
}

void VersionManager::loadVersionUpdates() {
  if (state_.downloading.empty()) return finish(Done);
  Log::log(nullptr,
           "VersionManager downloading totalCount:" + std::to_string(state_.downloading.size()));
  std::vector<HttpBatch::Item> items;
  std::string version = resourceVersion_;
  for (const std::string& path : state_.downloading) {
    const auto listed = checksums_.find(path);
    const std::string checksum = checksMd5_ && listed != checksums_.end() ? listed->second : "";
    if (!checksum.empty()) version = checksum;
    items.push_back({{.url = root_ + path + "?version=" + version, .headers = headers()},
                     [this, path, checksum](const HttpResult& result) {
                       return arrived(path, checksum, result);
                     }});
  }
  isFull_ = false;
  const double base = state_.progress;
  batch_ = make<HttpBatch>(
      std::move(items), skipsFailed_ ? HttpBatch::OnFailure::Skip : HttpBatch::OnFailure::Stop,
      [this, base](double part) {
        state_.progress = base + (1 - base) * part;
        onProgress_(state_.progress);
      },
      [this](bool whole) {
        if (isFull_) return;
        if (!whole && !skipsFailed_) return write(), finish(Failed);
        state_.downloading.clear();
        state_.progress = 1;
        write();
        Log::log(nullptr, "VersionManager download all complete!");
        finish(Done);
      });
  batch_->start();
}

bool VersionManager::arrived(const std::string& path, const std::string& checksum,
                             const HttpResult& result) {
  if (isFull_) return false;
  const bool isNamed = published_.contains(path) || checksums_.contains(path);
  if (result.outcome == HttpResult::Outcome::Missing && !isNamed) {
    // Left over from an older update, and withdrawn since.
    std::erase(state_.downloading, path);
    return true;
  }
  const bool good = result && (checksum.empty() || md5(result.body) == checksum);
  if (!good) {
    Log::fatal(nullptr, "VersionManager download error:" + path);
    return false;
  }
  isFull_ = result.body.size() > Files::freeSpace() || !Files::write(fileOf(path), result.body);
  if (isFull_) {
    Log::fatal(nullptr, "VersionManager write file error!");
    Loop::clock().after(loading_, 0ms, [this] {
      batch_ = nullptr;
      finish(NoSpace);
    });
    return false;
  }
  std::erase(state_.downloading, path);
  state_.downloaded[path] = checksum;
  writeSoon();
  return true;
}

// With thousands of small files, their list would cost more than they do.
void VersionManager::writeSoon() {
  if (std::exchange(isWriting_, true)) return;
  Loop::clock().after(scope(), 50ms, [this] {
    isWriting_ = false;
    write();
  });
}

void VersionManager::finish(Result result) {
  loading_.end();
  const auto done = onComplete_;
  done(result);
}
