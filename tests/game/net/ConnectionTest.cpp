#include <gtest/gtest.h>

#include "framework/bus/NResponder.h"
#include "game/common/GameConfig.h"
#include "game/constant/ApplicationCMD.h"
#include "game/net/MessageManager.h"
#include "game/net/NetworkManager.h"
#include "game/net/protocol/Aim.h"
#include "game/net/protocol/Common.h"
#include "game/net/protocol/Connection.h"
#include "platform/device/Device.h"
#include "protocol/BookCodec.h"
#include "support/Peer.h"
#include "support/Until.h"

namespace {

std::string frame(int id, const std::string& body = {}) {
  Writer head;
  head.i16(static_cast<int>(body.size()) + 4);
  head.i16(id);
  return head.bytes() + body;
}

const std::string HANDSHAKE = frame(MessageType::GC_HANDSHAKE);

struct ConnectionTest : testing::Test {
  void SetUp() override {
    NResponder::add(ApplicationCMD::ON_DISCONNECT, scope,
                    [this](const std::string& text) { events += "lost(" + text + ") "; });
    NResponder::add(ApplicationCMD::ON_SERVER_CLOSED, scope, [this] { events += "closed "; });
    NResponder::add(ApplicationCMD::GC_AIM_LEVEL, scope, [this](const List<AimInfoData>& aims) {
      events += "aims" + std::to_string(aims.size()) + " ";
    });
  }
  void TearDown() override {
    MessageManager::instance().close();
    MessageManager::instance().setConnectLimit(8s);
  }
  void connect(std::vector<int> ports) {
    MessageManager::instance().initialize("127.0.0.1", std::move(ports),
                                          [this] { events += "up "; });
  }
  Scope scope;
  std::string events;
};

TEST_F(ConnectionTest, ThePortsAreTriedInTurnUntilOneShakesHands) {
  Peer silent([](const std::string&) { return Peer::SILENCE; });
  Peer good([](const std::string& said) { return said == frame(510) ? HANDSHAKE : Peer::SILENCE; });
  MessageManager::instance().setConnectLimit(300ms);
  connect({1, silent.port(), 70000, good.port()});
  EXPECT_TRUE(until([&] { return !events.empty(); }));
  EXPECT_EQ(events, "up ");
  EXPECT_EQ(MessageManager::instance().currentPort(), good.port());
  connect({1});
  EXPECT_TRUE(until([&] { return events == "up closed "; }));
}

TEST_F(ConnectionTest, AGatewayReadsItsHeadBeforeTheFirstMessage) {
  std::string heard;
  Peer peer([&](const std::string& said) {
    heard += said;
    return heard.ends_with(frame(510)) ? HANDSHAKE : Peer::SILENCE;
  });
  GameConfig::platform = 2;
  GameConfig::qqSendHead = "s1.example:8084";
  connect({peer.port()});
  EXPECT_TRUE(until([&] { return events == "up "; }));
  GameConfig::platform = 0;
  EXPECT_EQ(heard, "tgw_l7_forward\r\nHost:s1.example:8084\r\n\r\n" + frame(510));
}

TEST_F(ConnectionTest, MessagesArriveWholeHoweverTheyAreCut) {
  const std::string aims = frame(10613, std::string("\0\0\0\0", 4));
  const std::string stream =
      frame(12345, "unknown") + aims + frame(10613, "\0") + frame(507, "short") + aims;
  Peer peer([&](const std::string& said) { return said == frame(510) ? HANDSHAKE : stream; });
  connect({peer.port()});
  EXPECT_TRUE(until([&] { return events == "up "; }));
  MessageManager::instance().socket().sendPackage(1, {});
  EXPECT_TRUE(until([&] { return events == "up aims0 aims0 "; }));
}

TEST_F(ConnectionTest, EachByteMayComeAlone) {
  // The pieces arrive as answers to single bytes of ours.
  std::string rest =
      frame(10613, std::string("\0\0\0\0", 4)) + frame(10613, std::string("\0\0\0\0", 4));
  Peer peer([&](const std::string& said) {
    if (said == frame(510)) return HANDSHAKE;
    const std::string piece = rest.substr(0, 1);
    rest.erase(0, piece.size());
    return piece;
  });
  connect({peer.port()});
  EXPECT_TRUE(until([&] { return events == "up "; }));
  while (!rest.empty()) {
    const std::size_t left = rest.size();
    MessageManager::instance().socket().sendPackage(1, {});
    ASSERT_TRUE(until([&] { return rest.size() < left; }));
  }
  EXPECT_TRUE(until([&] { return events == "up aims0 aims0 "; }));
}

TEST_F(ConnectionTest, ALostLinkIsToldOnceAndOnlyInTheForeground) {
  Peer peer([](const std::string& said) {
    if (said == frame(510)) return HANDSHAKE;
    return said == frame(1) ? std::string("\0\3\0\0", 4) : Peer::HANG_UP;
  });
  connect({peer.port()});
  EXPECT_TRUE(until([&] { return events == "up "; }));
  const auto activity = Loop::clock().after(MessageManager::session(), 1h, [] {});
  Device::setActive(false);
  MessageManager::instance().socket().sendPackage(1, {});
  EXPECT_TRUE(until([&] { return !MessageManager::instance().connected(); }));
  EXPECT_FALSE(CommonCGMessage::CG_PING(1));
  EXPECT_FALSE(CommonCGMessage::CG_PING(1));
  EXPECT_EQ(events, "up ");
  Device::setActive(true);
  EXPECT_EQ(events, "up lost(system.tipDisconnect.@text) ");
  EXPECT_TRUE(activity->over);

  events.clear();
  connect({peer.port()});
  EXPECT_TRUE(until([&] { return events == "up "; }));
  MessageManager::instance().logout();
  EXPECT_EQ(events, "up lost() ");

  events.clear();
  Peer silent([](const std::string&) { return Peer::SILENCE; });
  connect({silent.port()});
  MessageManager::instance().logout();  // whoever waits for this link would wait for ever
  EXPECT_EQ(events, "lost() ");
}

TEST_F(ConnectionTest, ASlowAnswerToAPingIsNoticed) {
  std::string pings;
  Peer peer([&](const std::string& said) {
    if (said == frame(510)) return HANDSHAKE;
    pings = said;
    return Peer::SILENCE;
  });
  connect({peer.port()});
  EXPECT_TRUE(until([&] { return events == "up "; }));
  NetworkManager::instance().start();
  Loop::turn(5s);
  EXPECT_TRUE(until([&] { return !pings.empty(); }));
  int slow = 0;
  NResponder::add(ApplicationCMD::ON_SLOW_NETWORK, scope, [&] { ++slow; });
  const int now = static_cast<int>(Loop::clock().now() / 1ms);
  NResponder::dispatch(ApplicationCMD::PING, now - 1500, 0);
  EXPECT_EQ(slow, 0);
  NResponder::dispatch(ApplicationCMD::PING, now - 1501, 0);
  EXPECT_EQ(slow, 1);
  NetworkManager::instance().stop();
}

}  // namespace
