// Somebody who plays in a realm of his own, without links or clocks. His role has just been made.
//
//   ServerPlayer player;
//   EXPECT_EQ(player.ask("CG_START_RECRUIT", {{"heroUUDID", hero}}), "");
//   player.pass(30s);
//   EXPECT_EQ(player.heard.back().first, "GC_PROPERTY_CHANGED_NUMBER");
//
// Others may share it: `OtherPlayer rival(player.realm, "Sun Quan", 3);`
#pragma once

#include <string>
#include <utility>
#include <vector>

#include "protocol/BookCodec.h"
#include "server/Realm.h"
#include "server/Rules.h"
#include "support/ProjectFile.h"

struct OtherPlayer {
  OtherPlayer(Realm& realm, const std::string& name, int country) : visitor(realm) {
    visitor.send = [this](int id, const std::string& body) {
      const BookMessage& message = *visitor.realm.book.message(id);
      heard.emplace_back(message.name, decodeMessage(visitor.realm.book, message, body));
    };
    visitor.after = [&realm](Visitor::Time time, const std::function<void()>& act) {
      realm.clock.after(time, act);
    };
    visitor.language = Language::of("en_US");
    realm.accounts.add(name, "peach-garden");
    visitor.account = name;
    realm.enter(visitor);
    ask("CG_CREATE_ROLE", {{"id", 2}, {"countryid", country}, {"name", name}});
  }

  // Returns why it is refused.
  std::string ask(const std::string& request, const Json& asked) {
    return (*Requests::find(request))(visitor, Realm::asSaid(request, asked));
  }
  // The last message of this name, or null.
  Json told(const std::string& message) const {
    for (auto each = heard.rbegin(); each != heard.rend(); ++each)
      if (each->first == message) return each->second;
    return {};
  }
  void leave() {
    visitor.realm.leave(visitor);
    visitor.isPlaying = false;
  }
  void comeBack() {
    visitor.realm.enter(visitor);
    ask("CG_ROLE_ENTER", {{"roleUUID", visitor.id()}});
  }

  Visitor visitor;
  std::vector<std::pair<std::string, Json>> heard;
};

struct QuietRealm {
  QuietRealm() : realm(projectFile("src/game/net/protocol"), projectFile("tools/server/data")) {
    const std::chrono::seconds tomorrow(realm.clock.secondsToMidnight());
    realm.clock.passed = tomorrow + std::chrono::hours(12);  // no test may depend on the hour
    realm.chance.seed(1);                                    // nor on luck
  }

  void pass(ServerClock::Time time) {
    realm.clock.passed += time;
    realm.live();
  }

  Realm realm;
};

struct ServerPlayer : QuietRealm, OtherPlayer {
  ServerPlayer() : OtherPlayer(realm, "Liu Bei", 2) {}
};
