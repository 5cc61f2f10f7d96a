/*
 * Runs HTTP loads and TCP links against a Peer on this machine, which answers each message with
 * whatever the test's lambda makes of it. Results come through callbacks, so a test starts
 * something, waits in until() and then compares what the callbacks left in its local variables.
 * HttpTest lends its scope to the single loads, while the batch and the links are held by the
 * tests themselves. Where nothing may be heard, a test steps the loop by hand and checks that its
 * record is unchanged.
 */
#include <gtest/gtest.h>

#include <thread>

#include "platform/core/Loop.h"
#include "platform/net/Http.h"
#include "platform/net/Tcp.h"
#include "support/Peer.h"
#include "support/TemporaryFolders.h"
#include "support/Until.h"

namespace {

using Outcome = HttpResult::Outcome;

struct HttpTest : testing::Test {
  // Turns the asynchronous load into a call that returns its result. The callback mustn't run
  // within Http::get itself, not even for an address that is refused at once, hence the check for
  // an empty result before waiting. If no answer comes, a default HttpResult is returned instead
  // of reading an empty optional.
  HttpResult get(HttpRequest request) {
    std::optional<HttpResult> result;
    Http::get(scope, std::move(request), [&](const HttpResult& answer) { result = answer; });
    EXPECT_FALSE(result);
    EXPECT_TRUE(until([&] { return result.has_value(); }));
    return result.value_or(HttpResult());
  }
  Scope scope;
};

TEST_F(HttpTest, EveryEndingIsToldApart) {
  Peer peer([](const std::string& asked) -> std::string {
    // The path is compared as raw bytes: "..", "%20" and "ü" have to arrive just as the caller
    // wrote them, neither shortened nor encoded again.
    if (asked.starts_with("GET /good/../x%20y?a=1&b=ü HTTP")) {
      // Five letters follow a Content-Length of 4, so the body has to end at "whol". The answer
      // depends on the referer, which proves that request headers are sent.
      return asked.find("referer: game") != asked.npos
                 ? "HTTP/1.1 200 OK\r\nContent-Type: text/xml\r\nContent-Length: 4\r\n\r\nwhole"
                 : "";
    }
    // Promises 40 bytes and delivers 4: a body cut short counts as Unreachable, not as a short
    // success.
    if (asked.starts_with("GET /half")) return "HTTP/1.1 200 OK\r\nContent-Length: 40\r\n\r\nhalf";
    // This answer is in order, but its 4 bytes exceed the 3 that the request allows with
    // mostBytes.
    if (asked.starts_with("GET /long")) return "HTTP/1.1 200 OK\r\nContent-Length: 4\r\n\r\nlong";
    // The relative address is followed on the same peer to /gone, whose 410 then gives Missing.
    if (asked.starts_with("GET /moved"))
      return "HTTP/1.1 302 F\r\nLocation: /gone\r\nContent-Length: 0\r\n\r\n";
    // Only the port differs from the peer's, and with staysOnHost that is already another host:
    // Refused shows that the redirect wasn't tried, as a failed connection would be Unreachable.
    if (asked.starts_with("GET /away")) {
      return "HTTP/1.1 302 F\r\nLocation: http://127.0.0.1:9/x\r\nContent-Length: 0\r\n\r\n";
    }
    if (asked.starts_with("GET /gone")) return "HTTP/1.1 410 Gone\r\nContent-Length: 0\r\n\r\n";
    return "HTTP/1.1 500 No\r\nContent-Length: 0\r\n\r\n";
  });
  const std::string root = "http://127.0.0.1:" + std::to_string(peer.port());
  const HttpResult good =
      get({.url = root + "/good/../x%20y?a=1&b=ü", .headers = {"referer: game"}});
  EXPECT_EQ(good.body, "whol");
  EXPECT_EQ(good.contentType, "text/xml");
  // Names ending in .invalid are reserved and never resolve. An unknown scheme and an address
  // without a host are Refused, as is the 500 that /other gets.
  const std::pair<HttpRequest, Outcome> cases[] = {
      {{.url = root + "/half"}, Outcome::Unreachable},
      {{.url = root + "/long", .mostBytes = 3}, Outcome::Unreachable},
      {{.url = root + "/moved"}, Outcome::Missing},
      {{.url = root + "/away", .staysOnHost = true}, Outcome::Refused},
      {{.url = root + "/other"}, Outcome::Refused},
      {{.url = "http://127.0.0.1:1/"}, Outcome::Unreachable},
      {{.url = "http://no.such.name.invalid/", .connectLimit = 500ms}, Outcome::Unreachable},
      {{.url = "ftp://127.0.0.1/"}, Outcome::Refused},
      {{.url = "http://"}, Outcome::Refused},
  };
  for (const auto& [request, outcome] : cases)
    EXPECT_EQ(get(request).outcome, outcome) << request.url;
}

TEST_F(HttpTest, ASilentServerCostsOnlyTheLimitAndACancelledLoadTellsNothing) {
  Peer peer([](const std::string&) { return Peer::SILENCE; });
  const std::string url = "http://127.0.0.1:" + std::to_string(peer.port()) + "/";
  // The peer accepts the request and never answers, so only silenceLimit can end this load.
  EXPECT_EQ(get({.url = url, .silenceLimit = 50ms}).outcome, Outcome::Unreachable);
  bool told = false;
  const auto load = Http::get(scope, {.url = url}, [&](const HttpResult&) { told = true; });
  // The load is given up on both sides, by its own flag and by the end of its scope. The step
  // afterwards gives a leftover answer its chance to reach the callback.
  load->over = true;
  scope.end();
  Loop::step();
  EXPECT_FALSE(told);
}

TEST_F(HttpTest, LocalFilesLoadLikeAnyOther) {
  // Has to exist before the first write, so that the App folder is a temporary one.
  const TemporaryFolders folders;
  Files::write(Files::in(Folder::App, "media/a.xml"), "<a/>");
  // The query isn't part of the file's name: "media/a.xml?version=2" reads media/a.xml.
  EXPECT_EQ(get({.url = "media/a.xml?version=2"}).body, "<a/>");
  EXPECT_EQ(get({.url = "media/b.xml"}).outcome, Outcome::Missing);
  // The file exists, yet a request marked isOutside may not read local files.
  EXPECT_EQ(get({.url = "media/a.xml", .isOutside = true}).outcome, Outcome::Refused);
}

TEST_F(HttpTest, ABatchTellsItsProgressAndSkipsWhatFails) {
  const TemporaryFolders folders;
  std::vector<HttpBatch::Item> items;
  int good = 0;
  for (int i = 0; i < 50; ++i) {
    const std::string name = std::to_string(i);
    // Number 7 gets no file, so exactly one of the 50 loads fails and 49 are good.
    if (i != 7) Files::write(Files::in(Folder::App, name), name);
    items.push_back({{.url = name}, [&](const HttpResult& result) {
                       good += result ? 1 : 0;
                       return static_cast<bool>(result);
                     }});
  }
  double progress = 0;
  std::optional<bool> whole;
  const auto batch = make<HttpBatch>(
      items, HttpBatch::OnFailure::Skip,
      [&](double part) {
        // Progress may stand still but never fall back, and it has to reach exactly 1 although one
        // item failed.
        EXPECT_GE(part, progress);
        progress = part;
      },
      [&](bool all) { whole = all; });
  batch->start();
  EXPECT_TRUE(until([&] { return whole.has_value(); }));
  // Skip carries on past the failure, but the end still reports that not everything was loaded.
  EXPECT_EQ(whole, false);
  EXPECT_EQ(good, 49);
  EXPECT_EQ(progress, 1);
}

TEST(Tcp, AConnectionTellsWhatHappensToItAndNothingAfterItsEnd) {
  Peer peer(
      [](const std::string& said) { return said == "bye" ? Peer::HANG_UP : "heard " + said; });
  // All four events append to one string, so a wrong order or a repeated event shows up as well as
  // a missing one.
  std::string heard;
  const auto link = make<Tcp>();
  link->onConnect = [&] { heard += "connected,"; };
  link->onData = [&](std::string_view bytes) { heard += bytes; };
  link->onClose = [&] { heard += ",closed"; };
  link->onError = [&] { heard += ",error"; };
  EXPECT_FALSE(link->send("too early"));
  link->connect("127.0.0.1", peer.port());
  EXPECT_TRUE(until([&] { return link->isConnected(); }));
  link->send("me");
  EXPECT_TRUE(until([&] { return heard == "connected,heard me"; }));
  link->send("bye");
  EXPECT_TRUE(until([&] { return !link->isConnected(); }));
  EXPECT_EQ(heard, "connected,heard me,closed");
  // A failed attempt reports an error alone, with no "closed", since this connection was never
  // open.
  link->connect("127.0.0.1", 1);
  EXPECT_TRUE(until([&] { return heard.ends_with("error"); }));
  link->connect("127.0.0.1", peer.port());
  // Closed before the loop could report a connection: in the 20 steps neither "connected" nor
  // "closed" may be added.
  link->close();
  for (int i = 0; i < 20; ++i) Loop::step();
  EXPECT_EQ(heard, "connected,heard me,closed,error");
}

TEST(Tcp, WhatComesFasterThanItIsTakenWaitsAndArrivesWhole) {
  constexpr std::size_t MUCH = 16 << 20;  // more than may wait here and in the system
  Peer peer([](const std::string&) { return std::string(MUCH, 'x'); });
  const auto link = make<Tcp>();
  std::size_t taken = 0;
  link->onData = [&](std::string_view bytes) { taken += bytes.size(); };
  link->connect("127.0.0.1", peer.port());
  EXPECT_TRUE(until([&] { return link->isConnected(); }));
  link->send("all");
  // Nothing is taken during the pause, so the data piles up. The single step that follows may hand
  // over less than 2 MiB (2,097,152 bytes) of the 16, so that one turn of the loop stays short.
  std::this_thread::sleep_for(100ms);
  Loop::step();
  EXPECT_LT(taken, 2u << 20);
  EXPECT_TRUE(until([&] { return taken == MUCH; }));
}

TEST(Tcp, NoConnectionOutlivesAnAttemptThatIsGivenUp) {
  using Watch = std::chrono::steady_clock;
  Peer peer([](const std::string&) { return Peer::SILENCE; });
  const auto link = make<Tcp>();
  for (int i = 0; i < 400; ++i) {
    link->connect("127.0.0.1", peer.port());
    // Spins for 0 to 199 units, twice over, so that close() meets the attempt at ever different
    // stages. A sleep would be too coarse for such short spans.
    for (const auto end = Watch::now() + Time(i % 200); Watch::now() < end;) continue;
    link->close();
  }
  link->connect("127.0.0.1", peer.port());
  EXPECT_TRUE(until([&] { return link->isConnected(); }));
  // The peer has to end up with the last link alone; each of the 400 given up before must have
  // been dropped on its side too.
  EXPECT_TRUE(until([&] { return peer.links() == 1; }));
}

}  // namespace
