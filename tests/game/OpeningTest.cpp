/*
 * Runs the opening screen against a small local server and lets chosen files fail, to see that the
 * player can try again from each failure. The fixture serves a service file, a version file and
 * one update from memory; the name in broken is answered with an error until a test changes it. A
 * test waits for the words on the screen, repairs or moves the fault, and taps the retry button.
 * The fault has to be changed before the tap, because the tap starts the next requests.
 */
#include <gtest/gtest.h>

#include "framework/bus/NResponder.h"
#include "framework/resource/TexturePacket.h"
#include "game/common/Loading.h"
#include "game/common/managers/ApplicationManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/StageManager.h"
#include "game/constant/ApplicationCMD.h"
#include "platform/control/Button.h"
#include "support/Edition.h"
#include "support/Look.h"
#include "support/Peer.h"
#include "support/TemporaryFolders.h"
#include "support/Until.h"

namespace {

constexpr const char* TEXTS = R"(<lang><system>
  <checkNetwork text="no network"/><tipUpdateError text="no update"/><tipEnter text="entering"/>
</system></lang>)";

// The opening screen on white pictures, and a server whose files come and go.
struct OpeningTest : testing::Test {
  OpeningTest() : peer([this](const std::string& asked) { return answer(asked); }) {}

  void SetUp() override {
    useEdition();
    ApplicationManager::loadAppData();
    LocaleManager::setLang(*Xml::read(TEXTS));
    StageManager::prepare(960, 640);
    StageManager::startup();
    // All bits set makes the pixels opaque white. One picture under four names is enough for the
    // button and the bar to find their textures.
    const Bitmap white{64, 64, std::vector<std::uint32_t>(64 * 64, ~0u)};
    art->textureAtlas = make<Atlas>(make<Sheet>(white));
    for (const char* name : {"LoadingRetry_up", "LoadingRetry_down", "updateBar", "updateBarBg"}) {
      art->textureAtlas->add(name, {0, 0, 64, 64});
    }
    // The port is known once the peer exists, so the files that point back to it are written here.
    address = "http://127.0.0.1:" + std::to_string(peer.port()) + "/";
    files["service.xml"] =
        "<service><global resourceUrl='" + address + "' resourceVersion='1'/></service>";
    files["version"] = "<v langs='zh_CN' platforms='pc' resourceRoot='" + address +
                       "'><Updates><update vnumber='1'><paths root='' files='new'/></update>"
                       "</Updates></v>";
    files["new"] = "new";
    GameConfig::servicePath = address + "service.xml";
  }
  void TearDown() override {
    Stage::overlay().removeAll();
    LocaleManager::setLang({});
    GameConfig::servicePath.clear();
  }

  // From "GET /service.xml?a HTTP/1.1" the name starts after the first slash and ends at the next
  // slash, question mark or space, giving "service.xml". A name that is not in files is answered
  // with 200 and an empty body. HEAD gets the true length but no body.
  std::string answer(const std::string& asked) {
    const std::size_t name = asked.find('/') + 1;
    const std::string file = asked.substr(name, asked.find_first_of("/? ", name) - name);
    if (file == broken) return "HTTP/1.1 503 No\r\nContent-Length: 0\r\n\r\n";
    const std::string& body = files[file];
    return "HTTP/1.1 200 OK\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" +
           (asked.starts_with("HEAD") ? "" : body);
  }

  Ptr<Button> retryButton() const {
    for (const auto& child : screen->children()) {
      const auto button = std::dynamic_pointer_cast<Button>(child);
      if (button && button->visible()) return button;
    }
    return nullptr;
  }
  // The words appear first and the tap follows, after which the button must be gone at once. A
  // failed ASSERT leaves this helper only; the calling test goes on.
  void tryAgainAfter(const std::string& words) {
    EXPECT_TRUE(until([&] { return read(words) != nullptr; })) << words;
    const auto button = retryButton();
    ASSERT_TRUE(button) << words;
    tapOn(*button);
    EXPECT_FALSE(retryButton()) << words;
  }

  TemporaryFolders folders;
  // The texts are declared before peer, which makes them outlive it: the peer answers from them
  // until it is destroyed.
  std::map<std::string, std::string> files;
  std::string address, broken;
  Peer peer;
  Ptr<TexturePacket> art = make<TexturePacket>();
  Ptr<Loading> screen = make<Loading>();
};

TEST_F(OpeningTest, ThePlayerTriesAgainWhatFailedUntilTheGameBegins) {
  int services = 0, entered = 0;
  broken = "service.xml";
  Stage::overlay().add(screen);
  screen->start(
      art, [&] { ++entered; }, [&] { ++services; });
  // The failure has to be on screen before broken changes, or the first request might already find
  // a good service file.
  EXPECT_TRUE(until([&] { return read("no network") != nullptr; }));
  // Moves the fault on, so the retry gets past the service file and stops at the update.
  broken = "new";
  tryAgainAfter("no network");
  EXPECT_TRUE(until([&] { return read("no update") != nullptr; }));
  EXPECT_EQ(entered, 0);
  broken.clear();
  tryAgainAfter("no update");
  EXPECT_TRUE(until([&] { return read("entering") != nullptr; }));
  // The service step was tried twice and the update step twice, yet each callback has run once.
  EXPECT_EQ(services, 1);
  EXPECT_EQ(entered, 1);
  NResponder::dispatch(ApplicationCMD::LOADING_STATE, LoadingState::OVER, "", nullptr);
  EXPECT_FALSE(screen->parent());
}

struct Packed : Screen {
  // Static, because the screen is created by its type and can't be handed the address, which is
  // known at run time only.
  static inline std::string file;
  void made() override { setTextures(std::vector{file}, "packed"); }
};

TEST_F(OpeningTest, AScreenWhoseFilesFailIsTriedAgainFromTheOpeningScreen) {
  constexpr int ID = 104;
  Packed::file = address + "pack.json";
  files["pack.json"] = "{}";
  ScreenManager::registScreen<Packed>(ID);
  Stage::overlay().add(screen);
  screen->start(
      art, [] {}, [] {});
  EXPECT_TRUE(until([&] { return read("entering") != nullptr; }));
  // Set after the opening has finished, so that it is the screen's own pack that fails.
  broken = "pack.json";
  ScreenManager::setCurrentScreen(ID);
  EXPECT_TRUE(until([&] { return retryButton() != nullptr; }));
  broken.clear();
  tryAgainAfter("no network");
  EXPECT_TRUE(until([&] { return ScreenManager::isOpen(ID); }));
  // Leaves no screen open for the tests that follow.
  ScreenManager::setCurrentScreen(ViewNavigator::NONE);
  NResponder::dispatch(ApplicationCMD::LOADING_STATE, LoadingState::OVER, "", nullptr);
}

}  // namespace
