// Brings files that are newer than the packaged ones. What arrives is noted at once, so that an
// interrupted update goes on where it stopped.
#pragma once

#include <functional>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "game/common/managers/VersionState.h"
#include "platform/core/Scope.h"
#include "platform/data/Xml.h"

class HttpBatch;
struct HttpResult;

class VersionManager : public Owner {
 public:
  static VersionManager& instance();
  static const std::string& appVersion();

  enum Result { Failed = 0, Done = 1, NoSpace = 2 };

  struct Edition {
    std::string platform = "ios", lang = "zh_CN", quality = "atf-h", requestHeader = {};
  };
  enum class Library { Packaged, Downloaded };
  void initlize(const std::string& storageDirectory, Library library, Edition edition);

  void checkUpdate(const std::string& remoteVersionURL, const std::string& assetVersion,
                   std::function<void(double)> onProgress, std::function<void(Result)> onComplete);

  // The address of the copy that an update has brought, or nothing.
  std::string substitute(const std::string& path) const;
  std::string hasResource(const std::string& path) const;  // or else the path itself

 private:
  void versionLoaded(const HttpResult& result);
  void checksumsLoaded(const HttpResult& result);
  void cleanVersionFiles();
  void makeUpdates();
  bool isForThisEdition() const;
  void queueOutdated(const Xml& owner);
  void queueUpdates();
  std::vector<std::string> pathsOf(const Xml& group) const;
  std::vector<std::string> outdated(const Xml& group) const;
  void notePublished(const Xml& part);
  void dropWithdrawn();
  std::string listed(const std::string& path) const;  // its checksum on the server
  void loadVersionUpdates();
  bool arrived(const std::string& path, const std::string& checksum, const HttpResult& result);
  void allArrived(bool whole);
  void writeSoon();
  void finish(Result result);

  std::vector<std::string> headers() const;

  std::string root_, assetVersion_, resourceVersion_;
  Library library_ = Library::Packaged;
  Edition edition_;
  VersionState state_;
  Xml version_;
  std::map<std::string, std::string> checksums_;
  std::set<std::string> published_;  // all that the version file names
  bool hasChecksums_ = false, checksMd5_ = false, skipsFailed_ = false, isStuck_ = false,
       willWrite_ = false;
  std::function<void(double)> onProgress_;
  std::function<void(Result)> onComplete_;
  Ptr<HttpBatch> batch_;
  Scope loading_;
};
