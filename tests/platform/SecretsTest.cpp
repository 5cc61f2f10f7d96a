/*
 * Checks how Secrets works with a keyring that may be slow, locked or refused, using the in-memory
 * Desktop in its place. Secrets puts its questions on another thread while reads and writes return
 * at once; answers come in when the loop turns, which settle() does for the tests. Until the
 * keyring has taken a secret, or when it declines, the secrets file holds it. Desktop's static
 * members are shared by both sides, so SetUp resets them before every test.
 */
#include <gtest/gtest.h>

#include <atomic>
#include <map>
#include <mutex>

#include "platform/files/Files.h"
#include "platform/files/Secrets.h"
#include "support/TemporaryFolders.h"
#include "support/Until.h"

namespace {

// A desktop's keyring that may be locked: then it waits for the player's password.
struct Desktop final : Keyring {
  // True means that the keyring answered, even if it has no such key; secret then stays empty.
  // False is kept for a cancelled password prompt.
  bool read(const std::string& key, std::optional<std::string>& secret) override {
    return ask([&] {
      if (kept.contains(key)) secret = kept[key];
    });
  }
  bool write(const std::string& key, const std::string& secret) override {
    return ask([&] { kept[key] = secret; });
  }
  bool remove(const std::string& key) override {
    return ask([&] { kept.erase(key); });
  }

  template <typename Do>
  bool ask(Do act) {
    // Counted before waiting for the lock, so that a test can see a question that is still stuck.
    ++asked;
    const std::lock_guard waits(lock);
    // Looked up only after the wait, as a prompt is cancelled while the question is pending.
    if (isCancelled) return false;
    act();
    return true;
  }

  // Static because start() has a new Desktop made, which must find what an earlier one kept, like
  // a keyring that outlives the game.
  static inline std::map<std::string, std::string> kept;
  static inline std::mutex lock;
  static inline std::atomic<int> asked;
  static inline std::atomic<bool> isCancelled;
};

struct SecretsTest : testing::Test {
  void SetUp() override {
    Desktop::kept = {{"login.password", "sesame"}};
    Desktop::asked = 0;
    Desktop::isCancelled = false;
    start();
  }
  void TearDown() override {
    // Pending questions have to finish first, or they would run into the next test's state.
    settle();
    Secrets::useFileOnly();
  }
  static void start() {
    Secrets::use([]() -> Keyring* { return new Desktop; });
  }
  static void settle() {
    for (int i = 0; i < 10; ++i) {  // each answer may lead to the next question
      EXPECT_TRUE(until([] { return !Loop::hasErrands(); }));
      Loop::turn({});
    }
  }
  // "none" stands both for a secret that doesn't exist and for one that hasn't arrived yet.
  static std::string read(const char* field = "password") {
    return Secrets::read("login", field).value_or("none");
  }
  static bool isInFile() {  // which is an empty list else
    return Files::read(Files::in(Folder::Storage, "secrets")).value_or("").size() > 30;
  }

  TemporaryFolders folders;
  Scope scope;
};

TEST_F(SecretsTest, TheGameGoesOnWhileTheDesktopAsksForItsPassword) {
  int arrived = 0;
  Secrets::arrived().add(scope, [&] { ++arrived; });
  {
    // Holding this lock plays the locked keyring: whoever asks is stuck in ask() until the block
    // ends.
    const std::lock_guard locked(Desktop::lock);
    EXPECT_EQ(read(), "none");
    EXPECT_EQ(read("token"), "none");
    EXPECT_TRUE(Secrets::write("login", "password", "")) << "what nobody has read isn't forgotten";
    EXPECT_TRUE(Secrets::write("login", "new", "thing"));
    EXPECT_EQ(read("new"), "thing");
    EXPECT_TRUE(until([] { return Desktop::asked > 0; }));
    // The condition never holds, so this is a plain wait in which a second question could show
    // itself.
    until([] { return false; }, 1ms, 20ms);
    EXPECT_EQ(Desktop::asked, 1) << "one question after the other";
  }
  settle();
  EXPECT_TRUE(until([] { return Desktop::kept.contains("login.new"); }));
  EXPECT_EQ(arrived, 1);
  EXPECT_EQ(read(), "sesame");
}

TEST_F(SecretsTest, OnlyWhatIsNewIsWritten) {
  read();
  settle();
  EXPECT_EQ(read(), "sesame");
  Desktop::asked = 0;
  for (int i = 0; i < 3; ++i) EXPECT_TRUE(Secrets::write("login", "password", "sesame"));
  settle();
  EXPECT_EQ(Desktop::asked, 0);
  // Three equal writes lead to one question, since only the first differs from what is known.
  for (int i = 0; i < 3; ++i) EXPECT_TRUE(Secrets::write("login", "password", "open"));
  EXPECT_TRUE(isInFile()) << "until the keyring has it";
  settle();
  EXPECT_EQ(Desktop::asked, 1);
  EXPECT_EQ(Desktop::kept["login.password"], "open");
  EXPECT_FALSE(isInFile());
  EXPECT_EQ(read(), "open");
  EXPECT_TRUE(Secrets::write("login", "password", ""));
  settle();
  EXPECT_FALSE(Desktop::kept.contains("login.password"));
  EXPECT_EQ(read(), "none");
}

TEST_F(SecretsTest, AfterACancelTheFileServesAndNobodyIsAskedAgain) {
  read();
  settle();
  // SetUp's "sesame" stays in the keyring from here on, as ask() changes nothing once cancelled.
  Desktop::isCancelled = true;
  Desktop::asked = 0;
  for (const char* secret : {"one", "two", "three"}) {
    EXPECT_TRUE(Secrets::write("login", "password", secret));
    settle();
    EXPECT_EQ(read(), secret);
  }
  // The first write met the cancel; the two after it went to the file without a question.
  EXPECT_EQ(Desktop::asked, 1);
  // Acts like the next start of the game: what the file holds must win over the keyring's
  // "sesame".
  start();
  EXPECT_EQ(read(), "three") << "the keyring holds an older one";
  EXPECT_TRUE(Secrets::write("login", "password", "three"));
  // The keyring can't be told to forget, so the removal itself has to be remembered across the
  // next start.
  EXPECT_TRUE(Secrets::write("login", "password", ""));
  settle();
  start();
  EXPECT_EQ(read(), "none") << "and that one stays forgotten";
}

}  // namespace
