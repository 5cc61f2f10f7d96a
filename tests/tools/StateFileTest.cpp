// What is kept of all players outlives whatever befalls its file.
#include "server/StateFile.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "support/TemporaryFolders.h"

namespace {

namespace fs = std::filesystem;

struct StateFileTest : testing::Test {
  // What it hands over; null for nothing.
  Json kept() const {
    Json kept;
    file.read([&](const Json& read) {
      if (!read.is_object()) throw std::runtime_error("no object");
      kept = read["day"];
    });
    return kept;
  }
  void damage(const std::string& text) const { std::ofstream(path) << text; }

  const TemporaryFolders folders;
  const std::string folder = Files::folder(Folder::Storage), path = folder + "/players.json";
  StateFile file{path};
};

TEST_F(StateFileTest, WhatWasDamagedIsSetAsideAndTheOneBeforeItUsed) {
  EXPECT_EQ(kept(), Json());
  const std::string texts[] = {"", R"({"day": )", std::string(100, '\0'), "[]"};
  int damaged = 0;
  for (const std::string& text : texts) {
    EXPECT_TRUE(file.write(R"({"day": 1})") && file.write(R"({"day": 2})"));
    EXPECT_EQ(kept(), 2);
    damage(text);
    testing::internal::CaptureStderr();
    EXPECT_EQ(kept(), 1) << text;
    const std::string aside = path + ".damaged" + (damaged++ ? "-" + std::to_string(damaged) : "");
    EXPECT_NE(testing::internal::GetCapturedStderr().find(aside), std::string::npos);
    EXPECT_EQ(fs::file_size(aside), text.size());
    EXPECT_EQ(kept(), 1) << "also when it ends before it writes again";
  }
  fs::remove(path);
  EXPECT_EQ(kept(), Json()) << "whoever deletes it begins anew";
}

TEST_F(StateFileTest, WhatCantBeWrittenIsToldOnceAndWrittenLater) {
  EXPECT_TRUE(file.write(R"({"day": 1})"));
  fs::rename(folder, folder + "-away");
  testing::internal::CaptureStderr();
  EXPECT_FALSE(file.write(R"({"day": 2})"));
  EXPECT_NE(testing::internal::GetCapturedStderr().find("can't write " + path), std::string::npos);
  testing::internal::CaptureStderr();
  EXPECT_FALSE(file.write(R"({"day": 3})"));
  EXPECT_EQ(testing::internal::GetCapturedStderr(), "");
  fs::rename(folder + "-away", folder);
  EXPECT_EQ(kept(), 1);
  EXPECT_TRUE(file.write(R"({"day": 4})"));
  EXPECT_EQ(kept(), 4);
}

}  // namespace
