// Somebody who plays in a realm of his own, without links or clocks. His role has just been made.
//
//   ServerPlayer player;
//   EXPECT_EQ(player.ask("CG_START_RECRUIT", {{"heroUUDID", hero}}), "");
//   player.pass(30s);
//   EXPECT_EQ(player.heard.back().first, "GC_PROPERTY_CHANGED_NUMBER");
#pragma once

#include <string>
#include <utility>
#include <vector>

#include "protocol/BookCodec.h"
#include "server/Realm.h"
#include "server/Rules.h"
#include "support/ProjectFile.h"

struct ServerPlayer {
  ServerPlayer()
      : realm(projectFile("src/game/net/protocol"), projectFile("tools/server/data")),
        visitor(realm) {
    visitor.send = [this](int id, const std::string& body) {
      const BookMessage& message = *realm.book.message(id);
      heard.emplace_back(message.name, decodeMessage(realm.book, message, body));
    };
    visitor.after = [this](Visitor::Time time, const std::function<void()>& act) {
      realm.clock.after(time, act);
    };
    const std::chrono::seconds tomorrow(realm.clock.secondsToMidnight());
    realm.clock.passed = tomorrow + std::chrono::hours(12);  // no test may depend on the hour
    visitor.language = Language::of("en_US");
    realm.accounts.add("liubei", "peach-garden");
    visitor.account = "liubei";
    realm.enter(visitor);
    ask("CG_CREATE_ROLE", {{"id", 2}, {"countryid", 2}, {"name", "Liu Bei"}});
  }

  // Returns why it is refused.
  std::string ask(const std::string& request, const Json& asked) {
    return (*Requests::find(request))(visitor, asked);
  }
  void pass(ServerClock::Time time) {
    realm.clock.passed += time;
    realm.live();
  }
  void leave() {
    realm.leave(visitor);
    visitor.isPlaying = false;
  }
  void comeBack() {
    realm.enter(visitor);
    ask("CG_ROLE_ENTER", {{"roleUUID", visitor.role()["character"]["roleUUID"]}});
  }

  Realm realm;
  Visitor visitor;
  std::vector<std::pair<std::string, Json>> heard;
};
