/*
 * Exercises file access on real temporary folders, then looks at the disk itself for the results.
 * Files works with full paths, names and URLs, FileUtil puts a writable copy in front of a
 * packaged one, and Store and Secrets keep their data below the storage folder. The tests
 * therefore damage or replace files behind their backs and read again. gtest builds a new fixture
 * for each test, so one test's folders member isn't the next one's.
 */
#include <gtest/gtest.h>
#include <sys/stat.h>

#include <filesystem>
#include <nlohmann/json.hpp>

#include "framework/util/FileUtil.h"
#include "platform/files/Files.h"
#include "platform/files/Secrets.h"
#include "platform/files/Store.h"
#include "support/TemporaryFolders.h"

namespace {

struct FilesTest : testing::Test {
  TemporaryFolders folders;
};

// Gives the permission bits alone: a regular file with st_mode 0100600 gives 0600. If stat fails
// the result is 0, so a missing file fails the comparisons below instead of passing unnoticed.
int modeOf(const std::string& path) {
  struct stat facts {};
  return ::stat(path.c_str(), &facts) == 0 ? static_cast<int>(facts.st_mode & 0777) : 0;
}

TEST_F(FilesTest, AFileIsFoundByPathAndUrlWhateverItsVersion) {
  const std::string path = Files::in(Folder::App, "media/a.txt");
  ASSERT_TRUE(Files::write(path, "text"));
  // The full path, the plain name, the name with a version and the URL must all lead to the same
  // text.
  for (const std::string& address : {path, std::string("media/a.txt"),
                                     std::string("media/a.txt?version=7"), Files::urlOf(path)}) {
    EXPECT_EQ(Files::read(address), "text") << address;
  }
  EXPECT_FALSE(Files::read("media/b.txt"));
  EXPECT_FALSE(Files::read("media"));
  EXPECT_FALSE(Files::read(""));
  EXPECT_EQ(Files::list("media"), (std::vector<std::string>{"a.txt"}));
  // A regular file stands where a folder would be needed. No other call may come before the check
  // of errno, as it could overwrite the reason.
  EXPECT_FALSE(Files::write(path + "/inside", "text"));
  EXPECT_EQ(errno, ENOTDIR) << "whoever writes can say why not";
}

TEST_F(FilesTest, NothingThatHoldsTheGameIsEverDeleted) {
  const std::string storage = Files::folder(Folder::Storage);
  ASSERT_TRUE(Files::write(storage + "/version/a", "a"));
  // Several entries are the storage folder in another spelling: "/version/.." leads back to it, so
  // comparing the text of paths wouldn't be enough.
  const std::string kept[] = {"",
                              "/",
                              storage,
                              storage + "/",
                              storage + "/..",
                              storage + "/version/..",
                              Files::folder(Folder::App),
                              Files::folder(Folder::Home)};
  for (const auto& path : kept) EXPECT_FALSE(Files::remove(path)) << path;
  const std::string around = Files::in(Folder::Home, "around");
  // The link leads to the parent of the storage folder, so around plus the folder's name is that
  // folder again, by a path that doesn't begin like it.
  std::filesystem::create_directory_symlink(std::filesystem::path(storage).parent_path(), around);
  EXPECT_FALSE(Files::remove(around + "/" + std::filesystem::path(storage).filename().string()));
  // Removing the folder must take away this link and not follow it, or the whole storage would go
  // too.
  std::filesystem::create_symlink(storage, storage + "/version/link");
  EXPECT_TRUE(Files::remove(storage + "/version"));
  EXPECT_TRUE(std::filesystem::is_directory(storage));
  EXPECT_FALSE(Files::exists(storage + "/version/a"));
}

TEST_F(FilesTest, WhatTheGameWritesByAPlainNameLeavesItsOwnFolderAlone) {
  ASSERT_TRUE(Files::write(Files::in(Folder::App, "list.txt"), "packaged"));
  EXPECT_EQ(FileUtil::readFile("list.txt"), "packaged");
  // The written copy hides the packaged one from FileUtil, while Files::read still finds the
  // packaged text.
  EXPECT_TRUE(FileUtil::writeFile("list.txt", "own"));
  EXPECT_EQ(FileUtil::readFile("list.txt"), "own");
  EXPECT_EQ(Files::read("list.txt"), "packaged");
  // The first call removes the written copy. The second finds just the packaged file, which it has
  // to leave, and reading falls back to that.
  EXPECT_TRUE(FileUtil::deleteFile("list.txt"));
  EXPECT_FALSE(FileUtil::deleteFile("list.txt"));
  EXPECT_EQ(FileUtil::readFile("list.txt"), "packaged");
  std::filesystem::create_directory(Files::in(Folder::Storage, "empty"));
  EXPECT_TRUE(FileUtil::deleteFile("empty"));
}

TEST_F(FilesTest, AStoreIsThePlayersOwnAndNeverStopsTheGame) {
  EXPECT_TRUE(Store::read("soundconfig").empty());
  EXPECT_TRUE(Store::write("soundconfig", {{"soundOn", false}}));
  EXPECT_EQ(Store::read("soundconfig")["soundOn"], false);
  const std::string file = Files::in(Folder::Storage, "stores/soundconfig.json");
  EXPECT_EQ(modeOf(file), 0600);
  // Text that breaks off, an array instead of an object and bytes that aren't UTF-8 must each read
  // as an empty object, with no exception reaching the caller.
  for (const char* broken : {"", "{\"soundOn\":", "[1]", "\xff\xfe"}) {
    Files::write(file, broken);
    EXPECT_EQ(Store::read("soundconfig"), nlohmann::json::object());
  }
  // Nothing here creates the new folder, so after the write it has to exist and be open to its
  // owner alone.
  Files::setFolder(Folder::Storage, Files::in(Folder::Storage, "first-start"));
  EXPECT_TRUE(Store::write("soundconfig", {{"soundOn", false}}));
  EXPECT_EQ(modeOf(Files::folder(Folder::Storage)), 0700);
}

TEST_F(FilesTest, SecretsAreUnreadableOnTheDiskAndSurviveADamagedKey) {
  Secrets::useFileOnly();
  EXPECT_FALSE(Secrets::read("loginInfo", "password"));
  ASSERT_TRUE(Secrets::write("loginInfo", "password", "open sesame"));
  ASSERT_TRUE(Secrets::write("loginInfo", "token", "42"));
  EXPECT_EQ(Secrets::read("loginInfo", "password"), "open sesame");
  const std::string file = Files::in(Folder::Storage, "secrets"), keyFile = file + ".key";
  // The value is dereferenced at once, which needs the file that the writes above have made.
  EXPECT_EQ(Files::read(file)->find("sesame"), std::string::npos);
  EXPECT_EQ(modeOf(file), 0600);
  EXPECT_EQ(modeOf(keyFile), 0600);

  const std::string key = *Files::read(keyFile);
  // With the wrong key, reading gives nothing and writing is refused. A write that went through
  // would replace secrets that the right key can still open, as the next lines show once it is
  // back.
  Files::write(keyFile, std::string(32, 'x'));
  EXPECT_FALSE(Secrets::read("loginInfo", "password"));
  EXPECT_FALSE(Secrets::write("loginInfo", "password", ""));
  Files::write(keyFile, key);
  EXPECT_EQ(Secrets::read("loginInfo", "password"), "open sesame");
  // Afterwards the password can't be read any more, but the token beside it stays.
  EXPECT_TRUE(Secrets::write("loginInfo", "password", ""));
  EXPECT_FALSE(Secrets::read("loginInfo", "password"));
  EXPECT_EQ(Secrets::read("loginInfo", "token"), "42");
}

}  // namespace
