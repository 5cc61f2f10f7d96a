// Windows whose pictures come when they open and go when they close.
#include <gtest/gtest.h>

#include <random>

#include "framework/resource/BytePacket.h"
#include "game/common/managers/LayerManager.h"
#include "game/common/managers/StageManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/resource/ResourceManager.h"
#include "game/component/window/TextureWindow.h"
#include "game/constant/ApplicationCMD.h"
#include "platform/core/Loop.h"
#include "platform/device/DeviceWindow.h"
#include "platform/display/Picture.h"
#include "platform/display/Stage.h"
#include "support/Packs.h"
#include "support/TemporaryFolders.h"
#include "support/Until.h"

namespace {

constexpr std::uint32_t BLUE = 0xffff8020u;

std::string packFile(const std::string& name) { return Files::in(Folder::Storage, name + ".atf"); }

// Packs the bytes of a PNG together with its atlas description. The picture is 64 by 64: "a" is
// the left half and "b" the right half. The PNG is a scratch file that each call overwrites.
void writePack(const std::string& name) {
  Bitmap bitmap{64, 64, std::vector<std::uint32_t>(64 * 64, BLUE)};
  const std::string png = Files::in(Folder::Storage, "picture.png");
  savePng(bitmap, png);
  Files::write(packFile(name),
               BytePacket::compressBytes(Files::read(png).value(),
                                         "<TextureAtlas>"
                                         "<SubTexture name='a' width='32' height='64'/>"
                                         "<SubTexture name='b' x='32' width='32' "
                                         "height='64'/></TextureAtlas>"));
}

// Windows with an even id share one pack.
template <int Id>
struct Painted : TextureWindow {
  void made() override {
    // 1401 and 1411 get a pack each, while 1430, 1804 and 1806 all use "shared". Closing one of
    // those three must therefore not take the pictures from another that is still open.
    const std::string pack = Id % 2 ? std::to_string(Id) : "shared";
    setTextures(std::vector{packFile(pack)}, "test" + pack, Memory::GivenBack);
  }
  void initialize() override { add(image("a"), {20, 20}); }
};

struct PackTest : testing::Test {
  TemporaryFolders folders;
  static constexpr int WINDOWS[] = {1401, 1411, 1430, 1804, 1806};  // the first two are tabs

  void SetUp() override {
    StageManager::prepare(960, 640);
    StageManager::startup();
    // The files must exist before a window opens, as made names them by path.
    for (const char* pack : {"1401", "1411", "shared"}) writePack(pack);
    WindowManager::registWindow<Painted<1401>>(1401);
    WindowManager::registWindow<Painted<1411>>(1411);
    WindowManager::registWindow<Painted<1430>>(1430);
    WindowManager::registWindow<Painted<1804>>(1804);
    WindowManager::registWindow<Painted<1806>>(1806);
    WindowManager::initialize();
    WindowManager::setWindowOpenList({1401, 1411});
  }
  void TearDown() override {
    closeAll();
    WindowManager::setWindowOpenList({});
    Stage::game().removeAll();
  }

  static void closeAll() {
    NResponder::dispatch(ApplicationCMD::ON_DISCONNECT, "");  // also what is on its way
    WindowManager::hideAllWindow();
  }
  // A pack that is not there at all counts as not loaded, the same as one whose sheet has been
  // released.
  static bool isLoaded(const std::string& pack) {
    const auto resource = ResourceManager::getTextureResource("test" + pack);
    return resource && resource->getTexture("a") && resource->getTexture("a")->sheet()->isLoaded();
  }
  // Draws a frame first and then reads one pixel of it. The picture stands at 20,20 and is 32 by
  // 64, so the point 40,40 of the window lies within it.
  static bool isSeen(int windowID) {
    DeviceWindow::step();
    const Point place = WindowManager::getWindow(windowID)->toStage({40, 40});
    return Stage::picture().at(static_cast<int>(place.x), static_cast<int>(place.y)) == BLUE;
  }
};

TEST_F(PackTest, WhateverTakesANameFirstKeepsIt) {
  const auto sheet = make<Sheet>(Bitmap{8, 8, std::vector<std::uint32_t>(64, BLUE)});
  const auto seal = std::make_shared<Texture>(sheet), other = std::make_shared<Texture>(sheet);
  const auto atlas = make<Atlas>(sheet);
  for (const char* name : {"testSeal", "testBanner"}) atlas->add(name, {0, 0, 4, 4});
  ResourceManager::addTexture("testSeal", seal);
  ResourceManager::addTexture("testSeal", other);
  // The name is taken by a single texture, so the whole atlas is refused and testBanner stays
  // unknown too.
  ResourceManager::addTextureAtlas("testSeal", atlas);
  EXPECT_FALSE(ResourceManager::getTextureAtlas("testSeal"));
  EXPECT_FALSE(ResourceManager::getTexture("testBanner"));
  ResourceManager::addTextureAtlas("testSigns", atlas);
  EXPECT_EQ(ResourceManager::getTexture("testSeal"), seal);  // before that of the atlas
  EXPECT_EQ(ResourceManager::getTexture("testBanner"), atlas->texture("testBanner"));
  // testSeal exists twice, alone and in the atlas, but counts once beside testBanner.
  EXPECT_EQ(ResourceManager::getTextures("test").size(), 2u);
  for (const char* name : {"testSeal", "testSigns"}) ResourceManager::remove(name);
  EXPECT_FALSE(ResourceManager::hasResource("testSeal"));
}

TEST(PacksThatStay, LeaveRoomForTheOthers) {
  for (const char* language : {"zh_CN", "en_US"}) {
    const TemporaryFolders folders;
    if (!usePacks(language)) GTEST_SKIP() << "tools/edition has not run";
    std::size_t bytes = 0;
    for (const char* id : {"global", "font", "4"}) {
      for (const auto& [name, atlas] : ResourceManager::getTextureResource(id)->atlases) {
        // Four bytes for each pixel. A sheet of 2048 by 2048 takes 16 MiB, so six of them would
        // already reach the limit of 96 MiB.
        bytes += std::size_t{4} * atlas->sheet()->width() * atlas->sheet()->height();
      }
    }
    EXPECT_GT(bytes, 0u);
    EXPECT_LT(bytes, 96u << 20) << "let a window have a large picture for itself, in " << language;
  }
}

TEST_F(PackTest, WhateverOrderWindowsComeAndGoInTheyShowTheirPicturesAndGiveThemBack) {
  // The fixed seed gives the same sequence in each run, so a failure can be repeated by the step
  // number in its message.
  std::mt19937 random(47);
  const auto pick = [&random](int count) { return static_cast<int>(random() % count); };
  for (int i = 0; i < 1000; ++i) {
    const int id = WINDOWS[pick(5)];
    // Half of the draws open a window, as 4 to 7 fall to the default. A disconnect needs two draws
    // and comes about once in 32 steps.
    switch (pick(8)) {
      case 0:
        WindowManager::hideWindow(id);
        break;
      case 1:
        WindowManager::hideAllWindow();
        break;
      case 2:
        WindowManager::showWindow(id, {}, WindowManager::Below::Kept);
        break;
      case 3:
        if (pick(4) == 0) NResponder::dispatch(ApplicationCMD::ON_DISCONNECT, "");
        break;
      default:
        WindowManager::setCurrentWindow(id);
    }
    // Between 0 and 3 short turns, so windows are often closed or replaced while their pack is
    // still on its way.
    for (int turns = pick(4); turns > 0; --turns) Loop::step(1ms);
    if (i % 10 != 9) continue;
    // Every tenth step starts from closed windows, so that whatever the random steps left behind
    // must not keep this one from opening and showing its picture.
    closeAll();
    WindowManager::setCurrentWindow(id);
    ASSERT_TRUE(until([id] { return WindowManager::isOpen(id); })) << id;
    EXPECT_TRUE(isSeen(id)) << id << " after " << i;
    EXPECT_TRUE(StyleManager::findTexture("a"));  // in the packs of open views only
  }
  closeAll();
  EXPECT_FALSE(StyleManager::findTexture("a"));
  // Gives the loop some turns to finish what closing has set off before the packs are checked.
  for (int i = 0; i < 20; ++i) Loop::step();
  EXPECT_EQ(WindowManager::currentWindow(), ViewNavigator::NONE);
  for (const char* pack : {"1401", "1411", "shared"}) EXPECT_FALSE(isLoaded(pack)) << pack;
  for (const Layer layer : {Layer::Window, Layer::Top}) {
    EXPECT_TRUE(LayerManager::getLayer(layer).children().empty());
  }
}

}  // namespace
