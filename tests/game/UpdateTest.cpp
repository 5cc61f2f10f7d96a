#include <gtest/gtest.h>

#include "game/common/managers/ApplicationManager.h"
#include "game/common/managers/VersionManager.h"
#include "platform/data/Text.h"
#include "support/Peer.h"
#include "support/TemporaryFolders.h"
#include "support/Until.h"

namespace {

// A server of updates that can lose, damage or refuse files.
struct UpdateTest : testing::Test {
  UpdateTest() : peer([this](const std::string& asked) { return answer(asked); }) {
    ApplicationManager::loadAppData();
  }
  void SetUp() override {
    for (const char* name : {"a", "b", "c"})
      files[std::string("media/") + name] = std::string("new ") + name;
    restart();
  }

  std::string answer(const std::string& asked) {
    ++heard;
    if (away) return Peer::HANG_UP;
    const std::string path = asked.substr(5, asked.find_first_of("? ", 5) - 5);
    ++requests[path];
    queries[path] = asked.substr(5 + path.size(), asked.find(' ', 5) - 5 - path.size());
    if (path == broken || busy) return "HTTP/1.1 503 No\r\nContent-Length: 0\r\n\r\n";
    std::string body = damaged == path ? "damaged" : files.contains(path) ? files[path] : "";
    if (path == "version.xml") body = versionFile;
    if (path.ends_with("Md5List.xml")) {
      body = "<list>";
      for (const auto& [name, bytes] : files)
        body += "<path url='" + name + "' md5='" + checksumOf(bytes) + "'/>";
      body += "</list>";
    }
    if (body.empty()) return "HTTP/1.1 404 No\r\nContent-Length: 0\r\n\r\n";
    return "HTTP/1.1 200 OK\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" + body;
  }

  // Some servers list them in capitals.
  static std::string checksumOf(const std::string& bytes) {
    std::string checksum = md5(bytes);
    std::ranges::transform(checksum, checksum.begin(), ::toupper);
    return checksum;
  }

  void publish(int number, const std::string& names) {
    const std::string root = "http://127.0.0.1:" + std::to_string(peer.port()) + "/";
    updates += "<update vnumber='" + std::to_string(number) + "'><paths root='media/' files='" +
               names + "'/></update>";
    versionFile = "<v checkMd5='1' langs='zh_CN' platforms='pc' resourceRoot='" + root +
                  "'><Updates>" + updates + "</Updates></v>";
  }

  // As after a new start of the game.
  void restart(VersionManager::Library library = VersionManager::Library::Packaged) {
    manager = make<VersionManager>();
    manager->initlize(Files::folder(Folder::Storage), library, {.platform = "pc"});
  }

  int check() {
    std::optional<int> result;
    const std::string url = "http://127.0.0.1:" + std::to_string(peer.port()) + "/version.xml?v=1";
    manager->checkUpdate(
        url, "1", [](double) {}, [&](VersionManager::Result code) { result = code; });
    EXPECT_TRUE(until([&] { return result.has_value(); }));
    return result.value_or(-1);
  }

  std::string content(const std::string& path) {
    const std::string local = manager->substitute(path);
    return local.empty() ? "packaged" : Files::read(local).value_or("lost");
  }

  TemporaryFolders folders;
  std::map<std::string, std::string> files;
  std::map<std::string, int> requests;
  std::map<std::string, std::string> queries;  // of the last request for each
  std::atomic<int> heard = 0;                  // of requests, also while the server answers
  std::string versionFile, updates, broken, damaged;
  bool away = false, busy = false;
  Peer peer;
  Ptr<VersionManager> manager;
};

TEST_F(UpdateTest, AnInterruptedUpdateGoesOnWhereItStopped) {
  publish(1, "a,b,c");
  broken = "media/b";
  EXPECT_EQ(check(), VersionManager::Failed);
  broken.clear();
  publish(2, "a");
  restart();
  EXPECT_EQ(check(), VersionManager::Done);
  for (const char* name : {"a", "b", "c"}) {
    EXPECT_EQ(content(std::string("media/") + name), std::string("new ") + name);
  }
  restart();
  EXPECT_EQ(check(), VersionManager::Done);
  EXPECT_EQ(requests["media/b"], 2);
  // A changed file comes again, though the next update names another.
  files["media/a"] = "newer a";
  publish(3, "c");
  restart();
  EXPECT_EQ(check(), VersionManager::Done);
  EXPECT_EQ(content("media/a"), "newer a");
}

TEST_F(UpdateTest, ADamagedFileIsFetchedAgainAndAChangedOneReplaced) {
  publish(1, "a");
  damaged = "media/a";
  EXPECT_EQ(check(), VersionManager::Failed);
  EXPECT_EQ(content("media/a"), "packaged");
  damaged.clear();
  EXPECT_EQ(check(), VersionManager::Done);
  files["media/a"] = "newer a";
  restart();
  EXPECT_EQ(check(), VersionManager::Done);
  EXPECT_EQ(content("media/a"), "newer a");
}

TEST_F(UpdateTest, AServerThatIsAwayCostsNobodyAFileButOneWithoutUpdatesDoes) {
  publish(1, "a,b");
  EXPECT_EQ(check(), VersionManager::Done);
  for (bool* trouble : {&away, &busy}) {
    *trouble = true;
    restart();
    EXPECT_EQ(check(), VersionManager::Done);
    EXPECT_EQ(content("media/a"), "new a");
    *trouble = false;
  }
  versionFile.clear();
  restart();
  EXPECT_EQ(check(), VersionManager::Done);
  EXPECT_EQ(content("media/a"), "packaged");
}

TEST_F(UpdateTest, AnUpdateCutAtAnyFileEndsWithTheRightFiles) {
  files["media/d"] = "new d";
  publish(1, "a,b,c,d");
  for (const auto& [name, bytes] : std::map(files)) {
    std::filesystem::remove_all(Files::folder(Folder::Storage) + "/version");
    restart();
    broken = name;
    EXPECT_EQ(check(), VersionManager::Failed);
    EXPECT_EQ(content(name), "packaged");
    broken.clear();
    restart();
    EXPECT_EQ(check(), VersionManager::Done);
    for (const auto& [path, wanted] : files) EXPECT_EQ(content(path), wanted) << "cut at " << name;
  }
}

TEST_F(UpdateTest, AGameThatEndsInTheMiddleOfAnUpdateFinishesItNextTime) {
  publish(1, "a,b,c");
  for (int asked = 1; asked <= 5; ++asked) {
    std::filesystem::remove_all(Files::folder(Folder::Storage) + "/version");
    restart();
    const int before = heard;
    const std::string url = "http://127.0.0.1:" + std::to_string(peer.port()) + "/version.xml?v=1";
    manager->checkUpdate(
        url, "1", [](double) {}, [](VersionManager::Result) {});
    EXPECT_TRUE(until([&] { return heard >= before + asked; }));
    restart();
    EXPECT_EQ(check(), VersionManager::Done);
    for (const auto& [path, wanted] : files) EXPECT_EQ(content(path), wanted) << asked;
  }
}

TEST_F(UpdateTest, ANumberThatNeverWasKeepsNoLaterUpdateAway) {
  publish(2'000'000'000, "a");
  EXPECT_EQ(check(), VersionManager::Done);
  updates.clear();
  publish(2, "b");
  restart();
  EXPECT_EQ(check(), VersionManager::Done);
  EXPECT_EQ(content("media/b"), "new b");
}

TEST_F(UpdateTest, AWithdrawnFileHoldsNobodyUp) {
  publish(1, "a,b");
  broken = "media/b";
  EXPECT_EQ(check(), VersionManager::Failed);
  broken.clear();
  files.erase("media/b");
  updates.clear();
  publish(2, "c");
  restart();
  EXPECT_EQ(check(), VersionManager::Done);
  EXPECT_EQ(content("media/b"), "packaged");
  EXPECT_EQ(content("media/c"), "new c");
  EXPECT_EQ(requests["media/b"], 1);
  // One that the server still names, but lacks, is a failure.
  files.erase("media/c");
  publish(3, "c");
  restart();
  EXPECT_EQ(check(), VersionManager::Failed);
}

TEST_F(UpdateTest, ALostCopyIsFetchedAgainAndThePackagedFileServesMeanwhile) {
  publish(1, "a,b");
  EXPECT_EQ(check(), VersionManager::Done);
  Files::remove(Files::pathOf(manager->substitute("media/a")));
  restart();
  EXPECT_EQ(content("media/a"), "packaged");
  EXPECT_EQ(check(), VersionManager::Done);
  EXPECT_EQ(content("media/a"), "new a");
  EXPECT_EQ(requests["media/b"], 1);
}

TEST_F(UpdateTest, AFullDiskStopsTheUpdateUntilThereIsRoom) {
  std::string names;
  for (int i = 0; i < 100; ++i) {
    files["media/" + std::to_string(i)] = "x";
    names += std::to_string(i) + ",";
  }
  publish(1, names);
  versionFile.insert(3, "skipFailed='1' ");
  const std::string storage = Files::folder(Folder::Storage);
  Files::setFolder(Folder::Storage, "/proc/self/task");  // where there is never any
  EXPECT_EQ(check(), VersionManager::NoSpace);
  until([] { return false; }, 1ms, 50ms);
  EXPECT_LT(heard, 50);
  Files::setFolder(Folder::Storage, storage);
  EXPECT_EQ(check(), VersionManager::Done);
  EXPECT_EQ(content("media/99"), "x");
}

TEST_F(UpdateTest, AFileComesWhereAFolderWasAndTheReverse) {
  publish(1, "a,b");
  EXPECT_EQ(check(), VersionManager::Done);
  files["media/a/x"] = "below a";
  files.erase("media/a");
  updates.clear();
  publish(2, "a/x");
  EXPECT_EQ(check(), VersionManager::Done);
  EXPECT_EQ(content("media/a/x"), "below a");
  EXPECT_EQ(content("media/a"), "packaged");
  files["media/a"] = "a again";
  files.erase("media/a/x");
  updates.clear();
  publish(3, "a");
  restart();
  EXPECT_EQ(check(), VersionManager::Done);
  EXPECT_EQ(content("media/a"), "a again");
  EXPECT_EQ(content("media/a/x"), "packaged");
  EXPECT_EQ(content("media/b"), "new b");
}

TEST_F(UpdateTest, WhereFailuresAreSkippedThePackagedFileServes) {
  publish(1, "a,b");
  versionFile.insert(3, "skipFailed='1' ");
  damaged = "media/a";
  EXPECT_EQ(check(), VersionManager::Done);
  EXPECT_EQ(content("media/a"), "packaged");
  EXPECT_EQ(content("media/b"), "new b");
}

TEST_F(UpdateTest, TheLibraryComesOnceForEachVersionOfTheApp) {
  publish(1, "a");
  versionFile.insert(versionFile.find("<Updates>"),
                     "<Library><paths root='media/' files='b,c'/></Library>");
  EXPECT_EQ(check(), VersionManager::Done);
  EXPECT_EQ(content("media/b"), "packaged");
  std::filesystem::remove_all(Files::folder(Folder::Storage) + "/version");
  for (int start = 0; start < 2; ++start) {
    restart(VersionManager::Library::Downloaded);
    EXPECT_EQ(check(), VersionManager::Done);
    EXPECT_EQ(content("media/b"), "new b");
  }
  EXPECT_EQ(requests["media/b"], 1);
}

TEST_F(UpdateTest, EachFileIsAskedForByItsChecksum) {
  publish(1, "a,b");
  EXPECT_EQ(check(), VersionManager::Done);
  EXPECT_EQ(queries["media/b"], "?version=" + checksumOf("new b"));
  const std::string version = VersionManager::appVersion();
  EXPECT_EQ(queries["media/zh_CN/atf-h/pc/Md5List.xml"], "?version=" + version + ".1");
  versionFile.replace(versionFile.find("checkMd5='1'"), 12, "checkMd5='0'");
  std::filesystem::remove_all(Files::folder(Folder::Storage) + "/version");
  restart();
  EXPECT_EQ(check(), VersionManager::Done);
  EXPECT_EQ(queries["media/b"], "?version=" + version + "v=1");
}

TEST_F(UpdateTest, FilesOfThisMachineAreNoUpdateAndOneForOthersHoldsNobodyUp) {
  Files::write(Files::in(Folder::App, "secret/a"), "x");
  const std::string root = "file://" + Files::folder(Folder::App) + "/";
  const std::string rest =
      "'><Updates><update vnumber='1'><paths root='secret/' files='a'/></update></Updates></v>";
  versionFile = "<v langs='zh_CN' platforms='pc' resourceRoot='" + root + rest;
  EXPECT_EQ(check(), VersionManager::Failed);
  EXPECT_EQ(content("secret/a"), "packaged");
  versionFile = "<v langs='en_US' platforms='pc" + rest;
  EXPECT_EQ(check(), VersionManager::Done);
}

TEST_F(UpdateTest, NothingLandsOutsideItsFolderAndABrokenStateStartsAnew) {
  files["media/../../escaped"] = "x";
  publish(1, "../../escaped,x|y,x?y,./x,a");
  Files::write(Files::folder(Folder::Storage) + "/version/version.xml", "<Version");
  restart();
  EXPECT_EQ(check(), VersionManager::Done);
  EXPECT_EQ(content("media/a"), "new a");
  EXPECT_EQ(requests.size(), 3u);  // with the version file and the checksums
  EXPECT_FALSE(Files::exists(Files::folder(Folder::Storage) + "/escaped"));
  Files::write(Files::folder(Folder::Storage) + "/version/version.xml",
               "<Version><Downloaded paths='../../../etc/passwd'/></Version>");
  restart();
  EXPECT_EQ(manager->substitute("../../../etc/passwd"), "");
}

}  // namespace
