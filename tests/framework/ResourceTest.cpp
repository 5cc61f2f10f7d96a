/*
 * Checks the way from packed bytes to textures on the stage. BytePacket joins a picture and an XML
 * config, TexturePacket unpacks them, PacketManager shares single packets by address, and
 * AssetManager loads a queue of mixed files and hands them out by name. Loading is asynchronous,
 * so the tests wait with until for a callback to fire. Input files are written to temporary
 * folders first, and failures are expected to end in an empty result or a later retry, not in a
 * callback that never comes.
 */
#include <gtest/gtest.h>

#include "framework/resource/AssetManager.h"
#include "framework/resource/BytePacket.h"
#include "framework/resource/PacketManager.h"
#include "framework/util/LoaderUtil.h"
#include "platform/core/Loop.h"
#include "platform/device/DeviceWindow.h"
#include "platform/display/Gpu.h"
#include "platform/display/Picture.h"
#include "platform/display/Stage.h"
#include "platform/files/Files.h"
#include "platform/text/Fonts.h"
#include "support/TemporaryFolders.h"
#include "support/Until.h"

namespace {

struct ResourceTest : testing::Test {
  TemporaryFolders folders;
  Owner owner;

  // Goes through a PNG file in the storage folder and reads it back, overwriting picture.png each
  // time. The single colour lets stage tests recognise the picture by one pixel.
  static std::string picture(int width, int height) {
    Bitmap bitmap{width, height, {}};
    bitmap.pixels.assign(static_cast<std::size_t>(width * height), 0xff2080ffu);
    const std::string file = Files::in(Folder::Storage, "picture.png");
    savePng(bitmap, file);
    return Files::read(file).value();
  }
  static std::string write(const std::string& name, std::string_view bytes) {
    const std::string path = Files::in(Folder::Storage, name);
    Files::write(path, bytes);
    return path;
  }
  // Regions are 8 by 8 and start at the top edge, so x must be at most the picture's width minus
  // 8.
  static std::string region(const std::string& name, int x) {
    return "<SubTexture name='" + name + "' x='" + std::to_string(x) +
           "' y='0' width='8' height='8'/>";
  }
  // Turns the callback into a return value by running until it has come. A failed load also calls
  // back, with a packet that tests as false, which is why callers dereference the result.
  Ptr<TexturePacket> load(const std::string& url) {
    Ptr<TexturePacket> got;
    TexturePacket::unCompressByURL(owner.scope(), url, [&](const auto& packet) { got = packet; });
    until([&] { return got != nullptr; });
    return got;
  }
};

TEST_F(ResourceTest, APictureComesFromItsAddressOrFromBytesThatAreHere) {
  const std::string bytes = picture(32, 8);
  std::string widths;
  const auto told = [&](const Bitmap& bitmap) { widths += std::to_string(bitmap.width) + " "; };
  const auto isTold = [&](const std::string& expected) {
    until([&] { return !widths.empty(); });
    // Empties widths while comparing, so the next wait can't be satisfied by an old answer. A
    // failure is told as a bitmap of width 0.
    EXPECT_EQ(std::exchange(widths, {}), expected);
  };
  LoaderUtil::loadContent(owner.scope(), write("a.png", bytes), told);
  isTold("32 ");
  LoaderUtil::loadContent(owner.scope(), "missing.png", told);
  isTold("0 ");
  LoaderUtil::decodeContent(owner.scope(), bytes, told);
  isTold("32 ");
  LoaderUtil::decodeContent(owner.scope(), "no picture", told);
  isTold("0 ");
}

TEST_F(ResourceTest, APacketHoldsWhatItsRootSays) {
  const std::string image = picture(32, 8);
  const std::string font =
      "<Font><info face='digits' size='8'/><common lineHeight='8' base='7'/>"
      "<chars><char id='49' x='0' y='0' width='8' height='8' xadvance='8'/>"
      "</chars></Font>";
  struct {
    std::string config;
    int count;
    float width;
    // With exactly one region the packet's texture is that region: 8 wide, or 4 at scaleFactor 2.
    // Otherwise it is the whole 32 wide picture. A scale of 0 is ignored.
    bool isFont, partMode;
  } const cases[] = {
      {"<TextureAtlas imagePath='a.png'>" + region("a", 0) + region("b", 8) + "</TextureAtlas>", 2,
       32, false, false},
      {"<TextureAtlas scaleFactor='2'>" + region("only", 8) + "</TextureAtlas>", 1, 4, false,
       false},
      {"<TextureAtlas scaleFactor='0'>" + region("only", 8) + "</TextureAtlas>", 1, 8, false,
       false},
      {font, 0, 32, true, false},
      {"<SheetPacket imagePath='x.png'><TextureAtlas>" + region("a", 0) + region("b", 8) +
           "</TextureAtlas><Fonts>" + font + "</Fonts><AnimationQuene partMode='1'/></SheetPacket>",
       2, 32, false, true},
      {"<Other/>", 0, 32, false, false},
  };
  for (const auto& c : cases) {
    const auto packet = load(write("p.atf", BytePacket::compressBytes(image, c.config)));
    ASSERT_TRUE(*packet) << c.config;
    EXPECT_EQ(packet->textureCount(), c.count) << c.config;
    EXPECT_EQ(packet->texture->width(), c.width) << c.config;
    EXPECT_EQ(packet->isFont, c.isFont) << c.config;
    // Only the config with partMode yields the derived type, and its animation takes the sheet's
    // imagePath as its id.
    const auto animated = std::dynamic_pointer_cast<AnimationPacket>(packet);
    ASSERT_EQ(animated != nullptr, c.partMode) << c.config;
    if (animated) {
      EXPECT_TRUE(animated->partMode);
      EXPECT_EQ(animated->animationXML.attribute("id"), "x.png");
    }
  }
  // Loading a font packet registers the font under its face as a side effect.
  EXPECT_TRUE(Fonts::isBitmap("digits"));
}

TEST_F(ResourceTest, ABrokenPacketIsAnEmptyOne) {
  const std::string whole = BytePacket::compressBytes(picture(8, 8), "<TextureAtlas/>");
  std::string tooLong = whole;
  tooLong[whole.size() - 17] = 0x7f;
  std::string negative = whole;
  negative[whole.size() - 17] = '\xff';
  // Covers empty input, a lost first byte, a surplus last byte, altered bytes near the end, a
  // picture that doesn't decode and a config that isn't closed. Each must give an empty packet.
  for (const std::string& bytes :
       {std::string(), std::string("PKT-tolvareni"), whole.substr(1), whole + "x", tooLong,
        negative, BytePacket::compressBytes("no picture", "<TextureAtlas/>"),
        BytePacket::compressBytes(picture(8, 8), "<TextureAtlas")}) {
    EXPECT_FALSE(*load(write("broken.atf", bytes)));
  }
  EXPECT_FALSE(*load("/nowhere.atf"));
  // Four bytes stand before the picture here, and the packet must still count as usable.
  const std::string compressed = BytePacket::compressBytes("ATF\x01" + picture(8, 8), "<Other/>");
  EXPECT_TRUE(*load(write("gpu.atf", compressed)));
}

TEST_F(ResourceTest, NoPacketClaimsAnAbsurdScale) {
  // The 8 pixel picture is divided by the scale: 8 / 2 = 4 and 8 / 0.5 = 16. Zero, negative,
  // not-a-number and extreme scales fall back to 1, which leaves 8.
  const std::pair<const char*, float> cases[] = {
      {"2", 4}, {"0.5", 16}, {"65536", 8}, {"0", 8}, {"-1", 8}, {"nan", 8}, {"1e-9", 8}};
  for (const auto& [scale, width] : cases) {
    const std::string config = std::string("<TextureAtlas scaleFactor='") + scale + "'/>";
    const auto packet = load(write("p.atf", BytePacket::compressBytes(picture(8, 8), config)));
    EXPECT_EQ(packet->texture->width(), width) << scale;
  }
}

TEST_F(ResourceTest, PacketsAreSharedAndLetGo) {
  const auto packets = make<PacketManager>();
  const std::string url = write("hero.atf", BytePacket::compressBytes(picture(8, 8), "<Other/>"));
  std::vector<Ptr<TexturePacket>> got;
  const auto take = [&](const auto& packet) { got.push_back(packet); };
  // The second request arrives while the first is still loading; both callbacks must receive the
  // same packet.
  packets->loadResource(owner.scope(), url, take);
  packets->loadResource(owner.scope(), url, take);
  until([&] { return got.size() == 2; });
  EXPECT_EQ(got[0], got[1]);
  // The packet is already loaded, so the callback runs before loadResource returns.
  packets->loadResource(owner.scope(), url, take);  // inside the call
  ASSERT_EQ(got.size(), 3u);
  const auto wait = [] {
    // Moves the loop's time on by 60 seconds in all. A packet that somebody still holds outlasts
    // this; once got is cleared, the same wait lets it go.
    for (int i = 0; i < 3; ++i) Loop::step(20s);
  };
  wait();
  EXPECT_TRUE(packets->getPacket(url));
  got.clear();
  wait();
  EXPECT_FALSE(packets->getPacket(url));

  // What failed is tried again, and holds up nobody.
  const std::string late = Files::in(Folder::Storage, "late.atf");
  int ended = 0;
  // The missing file neither blocks the others nor is remembered as a failure: after it has been
  // written, the same address loads.
  packets->loadResources(owner.scope(), {late, "hero.png", url}, [&] { ++ended; });
  until([&] { return ended == 1; });
  EXPECT_FALSE(packets->getPacket(late));
  write("late.atf", BytePacket::compressBytes(picture(8, 8), "<Other/>"));
  packets->loadResources(owner.scope(), {late}, [&] { ++ended; });
  until([&] { return ended == 2; });
  EXPECT_TRUE(packets->getPacket(late));
}

TEST_F(ResourceTest, APackComesWithAllItsFilesWhateverIsWrongWithSome) {
  const auto pack = make<AssetManager>();
  // "Btn" differs from "btn_up" and "btn_Down" in case, so it shows that the prefix search is
  // case-sensitive. The names found come back sorted.
  const std::string two = "<TextureAtlas>" + region("btn_up", 0) + region("btn_Down", 8) +
                          region("Btn", 16) + "</TextureAtlas>";
  pack->enqueue({write("global.atf", BytePacket::compressBytes(picture(32, 8), two)),
                 Files::in(Folder::Storage, "late.atf"),
                 write("My%20Sheet.json", "\xef\xbb\xbf\n {\"a\": 1}"), write("bad.json", "{"),
                 write("list.xml", "<list a='1'/>"), write("page.png", picture(16, 16)),
                 write("letters.xml",
                       "<font><info size='8'/><pages><page file='page.png'/></pages>"
                       "</font>"),
                 write("parts.xml", "<TextureAtlas imagePath='page.png'>" + region("part", 0) +
                                        "</TextureAtlas>"),
                 write("raw", "\x01\x02")});
  std::vector<double> ratios;
  double second = 0;
  pack->loadQueue(owner.scope(), [&](double ratio) { ratios.push_back(ratio); });
  // Joins the load that is already running; both callbacks must reach 1.
  pack->loadQueue(owner.scope(), [&](double ratio) { second = ratio; });
  until([&] { return second == 1; });
  EXPECT_EQ(ratios.front(), 0);
  EXPECT_EQ(ratios.back(), 1);
  EXPECT_EQ(second, 1);
  EXPECT_TRUE(std::ranges::is_sorted(ratios));
  EXPECT_EQ(pack->getTextureNames("btn"), (std::vector<std::string>{"btn_Down", "btn_up"}));
  EXPECT_TRUE(pack->getTexture("part") && pack->getTexture("page"));
  EXPECT_FALSE(pack->getTexture("missing"));
  EXPECT_EQ(pack->objects.get("My Sheet")->integer("a"), 1);
  EXPECT_EQ(pack->xmls.get("list")->attribute("a"), "1");
  EXPECT_EQ(*pack->byteArrays.get("raw"), "\x01\x02");
  EXPECT_TRUE(Fonts::isBitmap("page"));

  // What failed comes with the next load.
  EXPECT_FALSE(pack->isLoaded() || pack->isLost());
  write("late.atf", BytePacket::compressBytes(picture(32, 8), two));
  pack->loadQueue(owner.scope(), nullptr);
  until([&] { return pack->isLoaded(); });
  ratios.clear();
  pack->loadQueue(owner.scope(), [&](double ratio) { ratios.push_back(ratio); });
  // A whole pack reports 1 once, inside the call.
  EXPECT_EQ(ratios, std::vector{1.});
}

TEST_F(ResourceTest, APackTakesWhatIsAddedWhileItLoadsAndLater) {
  const auto pack = make<AssetManager>();
  double told = 0;
  const auto progress = [&](double ratio) { told = ratio; };
  pack->enqueue({write("first.json", "[1]")});
  pack->loadQueue(owner.scope(), progress);
  // Added after the load began, yet 1 may not be reported before these are in as well.
  pack->enqueue({write("second.json", "[2]"), write("tune.mp3", "ID3")});
  ASSERT_TRUE(until([&] { return told == 1; }));
  EXPECT_TRUE(pack->objects.get("first") && pack->objects.get("second"));
  EXPECT_TRUE(pack->sounds.get("tune"));

  told = 0;
  pack->enqueue({write("third.json", "[3]")});
  pack->loadQueue(owner.scope(), progress);
  // Once a pack has been whole, later additions don't hold up the caller: 1 is told at once and
  // the new file follows in its own time.
  EXPECT_EQ(told, 1);  // it was whole before
  EXPECT_TRUE(until([&] { return pack->objects.get("third") != nullptr; }));
}

TEST_F(ResourceTest, AnAssetIsCalledLikeItsFile) {
  const auto pack = make<AssetManager>();
  // The query is cut off, a backslash also separates folders, and only the last extension goes. A
  // dot in a folder or at the start of the name is no extension.
  const std::pair<const char*, const char*> names[] = {{"a/b/global.atf?version=3", "global"},
                                                       {"res\\My%20Pack.atf", "My Pack"},
                                                       {"file.tar.gz", "file.tar"},
                                                       {"http://x.org/1.2/raw", "raw"},
                                                       {"a/.hidden", ".hidden"},
                                                       {"a/b/", ""}};
  for (const auto& [asset, name] : names) EXPECT_EQ(pack->enqueueWithName(asset), name) << asset;
  EXPECT_EQ(pack->numQueuedAssets(), 5u);  // what has no name can't be found again
}

TEST_F(ResourceTest, APackGivesItsMemoryBackWhileViewsKeepTheirPictures) {
  const auto pack = make<AssetManager>();
  const std::string two = "<TextureAtlas>" + region("a", 0) + region("b", 8) + "</TextureAtlas>";
  pack->enqueue({write("world.atf", BytePacket::compressBytes(picture(32, 8), two))});
  pack->loadQueue(owner.scope(), nullptr);
  until([&] { return pack->isLoaded(); });
  const auto shown = Stage::game().add(make<Picture>(pack->getTexture("a")), {10, 10});
  DeviceWindow::step();
  // The picture is at 10,10 and 8 wide, so 12,12 lies inside it.
  EXPECT_EQ(Stage::picture().at(12, 12), 0xff2080ffu);

  Owner first, last;
  pack->useTextureAtlases(&first);
  pack->useTextureAtlases(&last);
  // Textures are freed only when the last registered user lets go; the return value tells whether
  // that happened.
  EXPECT_FALSE(pack->unLoadTextureAtlases(&first));
  EXPECT_FALSE(pack->textureDisposed());
  shown->setVisible(false);
  EXPECT_TRUE(pack->unLoadTextureAtlases(&last));
  EXPECT_TRUE(pack->textureDisposed());
  DeviceWindow::step();
  EXPECT_NE(Stage::picture().at(12, 12), 0xff2080ffu);

  bool back = false;
  pack->reLoadTextureAtlases(owner.scope(), [&] { back = true; });
  // The same Picture shows its texture again after the reload, without asking the pack for a new
  // one.
  shown->setVisible(true);
  until([&] { return back; });
  DeviceWindow::step();
  EXPECT_EQ(Stage::picture().at(12, 12), 0xff2080ffu);

  const std::string whole = BytePacket::compressBytes(picture(32, 8), two);
  // A broken file must still end the reload, leaving the picture blank, and must not stop the next
  // reload from bringing it back.
  for (const std::string& file : {std::string("broken"), whole}) {
    write("world.atf", file);
    pack->unLoadTextureAtlases(&last);
    back = false;
    pack->reLoadTextureAtlases(owner.scope(), [&] { back = true; });
    until([&] { return back; });
    DeviceWindow::step();
    EXPECT_EQ(Stage::picture().at(12, 12) == 0xff2080ffu, file == whole);
  }
  Stage::game().removeAll();

  bool empty = false;
  // With nothing to load the callback runs inside the call, so there is no wait.
  make<AssetManager>()->reLoadTextureAtlases(owner.scope(), [&] { empty = true; });
  EXPECT_TRUE(empty);
}

}  // namespace
