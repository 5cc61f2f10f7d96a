#include "game/common/managers/VersionManager.h"

#include "framework/logger/Log.h"
#include "framework/util/SingletonFactory.h"
#include "game/common/managers/ApplicationManager.h"
#include "platform/core/Loop.h"
#include "platform/data/Text.h"
#include "platform/files/Files.h"
#include "platform/net/Http.h"

namespace {

bool isSame(const std::string& checksum, const std::string& other) {
  return lowerCase(checksum) == lowerCase(other);
}

std::optional<Xml> documentOf(const HttpResult& result) {
  auto document = result ? Xml::read(result.body) : std::nullopt;
  if (!document) Log::log(nullptr, "VersionManager load fail:" + std::to_string(result.status));
  return document;
}

}  // namespace

VersionManager& VersionManager::instance() { return singleton<VersionManager>(); }

const std::string& VersionManager::appVersion() { return ApplicationManager::appVersionName; }

std::vector<std::string> VersionManager::headers() const {
  if (edition_.requestHeader.empty()) return {};
  return {"referer: " + edition_.requestHeader};
}

std::string VersionManager::substitute(const std::string& path) const {
  return state_.downloaded.contains(path) ? Files::urlOf(state_.fileOf(path)) : std::string();
}

std::string VersionManager::hasResource(const std::string& path) const {
  const std::string local = substitute(path);
  return local.empty() ? path : local;
}

void VersionManager::initlize(const std::string& storageDirectory, Library library,
                              Edition edition) {
  library_ = library;
  edition_ = std::move(edition);
  const std::string folder = storageDirectory + "/version";
  for (const std::string& name : Files::list(folder)) {
    const std::string path = folder + "/" + name;
    if (name != "download" && Files::isFolder(path)) Files::remove(path);
  }
  // Tells backup programs that all this can be fetched again.
  const std::string mark = folder + "/CACHEDIR.TAG";
  if (!Files::exists(mark)) Files::write(mark, "Signature: 8a477f597d28d172789f06886806bc55\n");
  state_ = VersionState::read(folder);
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
  const auto document = documentOf(result);
  if (!document) {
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
  if (!checksMd5_) return makeUpdates();
  const std::string url = root_ + "media/" + edition_.lang + "/" + edition_.quality + "/" +
                          edition_.platform + "/Md5List.xml?version=" + appVersion() + "." +
                          assetVersion_;
  Log::log(nullptr, "load md5 xml:" + url);
  Http::get(loading_, {.url = url, .headers = headers(), .isOutside = true},
            [this](const HttpResult& list) { checksumsLoaded(list); });
}

void VersionManager::checksumsLoaded(const HttpResult& result) {
  const auto list = documentOf(result);
  if (!list) return finish(edition_.platform == "andriod2" ? Done : Failed);
  checksums_.clear();
  hasChecksums_ = true;
  for (const Xml* path : list->all("path")) {
    checksums_[path->attribute("url")] = path->attribute("md5");
  }
  Files::write(state_.folder + "/Md5list.xml", result.body);
  cleanVersionFiles();
  makeUpdates();
}

// Forgets what the server no longer has in this form.
void VersionManager::cleanVersionFiles() {
  for (const auto& [path, checksum] : std::map(state_.downloaded)) {
    if (hasChecksums_ && isSame(checksum, listed(path))) continue;
    Log::log(nullptr, "cleanVersionFiles url:" + path);
    state_.downloaded.erase(path);
    Files::remove(state_.fileOf(path));
    if (hasChecksums_) state_.queue(path);
  }
  if (state_.downloaded.empty()) {
    state_.libraryVersion = "0";
    state_.updatedNumber = 0;
  }
  state_.write();
}

std::vector<std::string> VersionManager::pathsOf(const Xml& group) const {
  std::string root = replaced(group.attribute("root"), "{lang}", edition_.lang);
  root = replaced(replaced(root, "{quality}", edition_.quality), "{platform}", edition_.platform);
  std::vector<std::string> paths;
  for (const std::string& file : split(group.attribute("files"), ',')) {
    if (!file.empty() && VersionState::isSafe(root + file)) paths.push_back(root + file);
  }
  return paths;
}

std::vector<std::string> VersionManager::outdated(const Xml& group) const {
  std::vector<std::string> paths = pathsOf(group);
  std::erase_if(paths, [this](const std::string& path) {
    const auto known = state_.downloaded.find(path);
    const std::string wanted = listed(path);
    return checksMd5_ && known != state_.downloaded.end() && !wanted.empty() &&
           isSame(known->second, wanted);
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

// Names from an earlier list may be gone by now, or have never been true.
void VersionManager::dropWithdrawn() {
  std::erase_if(state_.queued, [this](const std::string& path) {
    return !published_.contains(path) && !checksums_.contains(path);
  });
  std::erase_if(state_.downloading,
                [this](const std::string& path) { return !state_.queued.contains(path); });
}

bool VersionManager::isForThisEdition() const {
  const std::string langs = version_.attribute("langs"),
                    platforms = version_.attribute("platforms");
  Log::log(nullptr, "start makeUpdates langs:" + langs + ",platforms:" + platforms);
  return langs.find(edition_.lang) != langs.npos &&
         platforms.find(edition_.platform) != platforms.npos;
}

void VersionManager::makeUpdates() {
  skipsFailed_ = integerOf(version_.attribute("skipFailed")) == 1;
  if (!isForThisEdition()) return finish(Done);
  published_.clear();
  notePublished(version_);
  dropWithdrawn();
  queueUpdates();
  Log::log(nullptr, "VersionManager updateNumber:" + std::to_string(state_.updatedNumber));
  resourceVersion_ = appVersion() + "v=" + std::to_string(state_.updatedNumber);
  state_.write();
  loadVersionUpdates();
}

void VersionManager::queueOutdated(const Xml& owner) {
  for (const Xml* group : owner.all("paths")) {
    for (const std::string& path : outdated(*group)) state_.queue(path);
  }
}

// What an interrupted update still lacks is in the queue already, and comes first.
void VersionManager::queueUpdates() {
  if (state_.libraryVersion != appVersion()) {
    const Xml* library = version_.child("Library");
    if (library_ == Library::Downloaded && library) queueOutdated(*library);
    state_.libraryVersion = appVersion();
    state_.updatedNumber = 0;
  }
  const Xml* updates = version_.child("Updates");
  if (!updates) return;
  int newest = 0;
  for (const Xml* update : updates->all("update")) {
    newest = std::max(newest, integerOf(update->attribute("vnumber")));
  }
  // Beyond the newest one: a broken list has come before, and would keep all later ones away.
  if (newest > 0 && state_.updatedNumber > newest) state_.updatedNumber = 0;
  const int taken = state_.updatedNumber;
  for (const Xml* update : updates->all("update")) {
    const int number = integerOf(update->attribute("vnumber"));
    if (number <= taken) continue;
    queueOutdated(*update);
    state_.updatedNumber = number;
  }
}

std::string VersionManager::listed(const std::string& path) const {
  const auto found = checksums_.find(path);
  return found == checksums_.end() ? std::string() : found->second;
}

void VersionManager::loadVersionUpdates() {
  if (state_.downloading.empty()) return finish(Done);
  Log::log(nullptr,
           "VersionManager downloading totalCount:" + std::to_string(state_.downloading.size()));
  std::vector<HttpBatch::Item> items;
  std::string version = resourceVersion_;
  for (const std::string& path : state_.downloading) {
    const std::string checksum = checksMd5_ ? listed(path) : "";
    if (!checksum.empty()) version = checksum;
    items.push_back(
        {{.url = root_ + path + "?version=" + version,
          .headers = headers(),
          .isOutside = true,
          .mostBytes = MostBytes::PACKET},
         [this, path, checksum](const HttpResult& result) {
           return arrived(path, checksum, result);
         }});
  }
  isStuck_ = false;
  const double base = state_.progress;
  batch_ = make<HttpBatch>(
      std::move(items), skipsFailed_ ? HttpBatch::OnFailure::Skip : HttpBatch::OnFailure::Stop,
      [this, base](double part) {
        state_.progress = base + (1 - base) * part;
        onProgress_(state_.progress);
      },
      [this](bool whole) { allArrived(whole); });
  batch_->start();
}

void VersionManager::allArrived(bool whole) {
  if (isStuck_) return;
  if (!whole && !skipsFailed_) {
    state_.write();
    return finish(Failed);
  }
  state_.downloading.clear();
  state_.queued.clear();
  state_.progress = 1;
  state_.write();
  Log::log(nullptr, "VersionManager download all complete!");
  finish(Done);
}

bool VersionManager::arrived(const std::string& path, const std::string& checksum,
                             const HttpResult& result) {
  if (isStuck_) return false;
  const bool good = result && (checksum.empty() || isSame(md5(result.body), checksum));
  if (!good) {
    Log::fatal(nullptr, "VersionManager download error:" + path);
    return false;
  }
  state_.makeWay(path);
  const bool hasRoom = result.body.size() <= Files::freeSpace();
  isStuck_ = !hasRoom || !Files::write(state_.fileOf(path), result.body);
  if (isStuck_) {
    Log::fatal(nullptr, "VersionManager write file error!");
    Loop::clock().after(loading_, 0ms, [this, hasRoom] {
      batch_ = nullptr;
      finish(hasRoom ? Failed : NoSpace);
    });
    return false;
  }
  state_.unqueue(path);
  state_.downloaded[path] = checksum;
  writeSoon();
  return true;
}

// Once for all that came in the same turn of the loop.
void VersionManager::writeSoon() {
  if (std::exchange(willWrite_, true)) return;
  Loop::clock().after(scope(), 0ms, [this] {
    willWrite_ = false;
    state_.write();
  });
}

void VersionManager::finish(Result result) {
  loading_.end();
  const auto done = onComplete_;
  done(result);
}
