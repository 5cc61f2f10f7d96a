#include "Realm.h"

#include <iostream>

#include "Encoding.h"
#include "Guarded.h"
#include "Rules.h"
#include "protocol/BookCodec.h"
#include "rules/Everybody.h"

namespace {

constexpr std::size_t REMEMBERED = 1000;

// What may be asked before there is a role.
const std::set<std::string> FREE{"CG_PING",         "CG_PLAYER_LOGIN",      "CG_PLAYER_LOGIN_V2",
                                 "CG_QUICKER_BIND", "CG_INITROLE_TEMPLATE", "CG_LOGIN_GET_NAME",
                                 "CG_CREATE_ROLE",  "CG_ROLE_ENTER"};

// Holds a seller's signed words, which are compared as they came.
constexpr const char* PURCHASE = "CG_PLATFORM_RECIEPT_VERIFY";

Json withoutSecrets(Json fields) {
  for (const char* secret : {"password", "quickPassword", "cookieValue"}) {
    if (fields.contains(secret) && fields[secret] != "") fields[secret] = "***";
  }
  return fields;
}

template <typename Map>
auto spoilt(const Map& map, const std::string& name) {
  const auto own = map.find(name);
  return own == map.end() ? map.find("") : own;
}

// What was kept in earlier days gets what the tables have gained.
void complete(Json& old, const Json& table) {
  for (const auto& [key, value] : table.items()) {
    if (!old.contains(key)) {
      old[key] = value;
    } else if (old[key].is_object() && value.is_object()) {
      complete(old[key], value);
    }
  }
}

}  // namespace

Realm::Realm(const std::string& pages, const std::string& folder)
    : book(Book::read(pages)), script(folder) {
  reset();
}

int Realm::draw(int below) { return static_cast<int>(chance() % static_cast<unsigned>(below)); }

void Realm::reset() { state = script.table("realm"); }

Json Realm::kept() const {
  return {{"accounts", accounts.all()},
          {"realm", state},
          {"passed", clock.passed.count()},
          {"seen", clock.seen.count()}};
}

void Realm::restore(const Json& kept) {
  if (!kept.is_object()) throw std::runtime_error("there are no accounts in it");
  const auto take = [this](Json all) {
    for (Json& account : all) {  // others meet also who stays away
      if (account.contains("role")) complete(account["role"], script.table("role"));
    }
    accounts.restore(std::move(all));
  };
  // Files of earlier days hold only accounts.
  if (!kept.contains("realm") || kept["realm"].contains("password")) return take(kept);
  clock.passed = ServerClock::Time(kept.at("passed").get<std::int64_t>());
  clock.seen = ServerClock::Time(kept.value("seen", std::int64_t{0}));
  take(kept.at("accounts"));
  state = kept["realm"];
  complete(state, script.table("realm"));
}

void Realm::welcome(Visitor& player) {
  complete(player.role(), script.table("role"));
  const auto send = std::exchange(player.send, [](int, const std::string&) {});
  const ServerClock::Time now = clock.now();
  while (player.timers().next() <= now) end(player.timers(), &player);
  clock.goOn();
  player.send = send;
  player.isPlaying = true;
}

// Whoever's clock was ahead and is set right waits no longer for it.
void Realm::keepWaits() {
  const ServerClock::Time back = clock.takeSetBack();
  if (back == 0s) return;
  timers().hastenAll(back);
  everybody(*this, [back](Visitor& player) {
    player.timers().hastenAll(back);
    player.report("clock set back");
  });
}

void Realm::live() {
  keepWaits();
  const ServerClock::Time now = clock.now();
  while (true) {
    Timers first = timers();
    Visitor* whose = nullptr;
    for (Visitor* player : players_) {
      if (!player->isPlaying || player->timers().next() >= first.next()) continue;
      first = player->timers();
      whose = player;
    }
    if (std::min(first.next(), clock.next()) > now) break;
    if (first.next() < clock.next()) {
      end(first, whose);
    } else {
      clock.stand(clock.next());
      guarded(clock.takeNext());
    }
  }
  clock.goOn();
}

void Realm::end(Timers timers, Visitor* whose) {
  clock.stand(timers.next());
  const Json timer = timers.takeNext();
  const std::string name = timer["name"];
  guarded([&] {
    if (whose) {
      if (const auto* act = RoleEnds::find(name)) (*act)(*whose, timer["of"]);
    } else if (const auto* act = RealmEnds::find(name)) {
      (*act)(*this, timer["of"]);
    }
  });
}

void Realm::announce(const std::string& message, const Json& fields,
                     const std::function<bool(Visitor&)>& isMeant) {
  for (Visitor* player : std::vector(players_)) {
    if (player->isPlaying && (!isMeant || isMeant(*player))) player->say(message, fields);
  }
}

void Realm::spread(const std::string& news, const std::function<bool(Visitor&)>& isMeant) {
  for (Visitor* player : std::vector(players_)) {
    if (player->isPlaying && (!isMeant || isMeant(*player))) player->tell(news);
  }
}

Visitor* Realm::player(const Json& roleUUID) const {
  for (Visitor* player : players_) {
    if (player->isPlaying && player->id() == roleUUID) return player;
  }
  return nullptr;
}

Json Realm::asSaid(const std::string& request, const Json& asked) {
  return FREE.contains(request) || request == PURCHASE ? asked : Script::asWritten(asked);
}

void Realm::note(Json entry) {
  received.push_back(std::move(entry));
  if (received.size() > REMEMBERED) received.pop_front();
}

void Realm::take(Visitor& player, int id, std::string_view body) {
  live();
  const BookMessage* request = book.message(id);
  if (!player.hasShakenHands && (!request || request->name != "CG_HANDSHAKE")) return player.drop();
  if (!request || !request->hasBody || !request->isRequest()) {
    std::cerr << "unknown request " << id << std::endl;
    return note({{"id", id}, {"answered", false}});
  }
  Json asked;
  try {
    asked = readable(decodeMessage(book, *request, body));
  } catch (const std::exception& error) {
    std::cerr << request->name << ": " << error.what() << std::endl;
    return note({{"request", request->name}, {"error", error.what()}, {"answered", false}});
  }
  note({{"request", request->name},
        {"fields", withoutSecrets(asked)},
        {"answered", isAnswered(request->name, asked)}});
  asked = asSaid(request->name, asked);
  if (spoilt(spoils.silent, request->name) != spoils.silent.end()) return;
  const auto delay = spoilt(spoils.delays, request->name);
  if (delay == spoils.delays.end()) return answer(player, request->name, asked);
  player.after(delay->second,
               [this, &player, request, asked] { answer(player, request->name, asked); });
}

bool Realm::isAnswered(const std::string& request, const Json& asked) const {
  return request == "CG_HANDSHAKE" || Requests::find(request) || script.answer(request, asked);
}

void Realm::answer(Visitor& player, const std::string& request, const Json& asked) {
  try {
    obey(player, request, asked);
  } catch (const std::exception& error) {
    std::cerr << request << ": " << error.what() << std::endl;
    player.refuse("[操作失败|That didn't work]");  // nobody waits for an answer that never comes
  }
}

void Realm::obey(Visitor& player, const std::string& request, const Json& asked) {
  const auto instead = spoils.answers.find(request);
  if (instead != spoils.answers.end()) return tellAll(player, instead->second, asked);
  if (request == "CG_HANDSHAKE") {
    player.hasShakenHands = true;
    return player.say("GC_HANDSHAKE");
  }
  if (!player.hasRole() && !FREE.contains(request)) return player.refuse("[请先登录|Log in first]");
  if (!isAnswered(request, asked)) {
    std::cerr << "no answer to " << request << std::endl;
    return player.refuse("[此功能尚未开放|Not open yet]");
  }
  const Rule* rule = Requests::find(request);
  const std::string refusal = rule ? (*rule)(player, asked) : "";
  if (!refusal.empty()) return player.refuse(refusal);
  if (const Json* messages = script.answer(request, asked)) tellAll(player, *messages, asked);
  if (player.hasRole()) player.report(request, asked);
}

void Realm::tellAll(Visitor& player, const Json& messages, const Json& asked) {
  const Json none = Json::object();
  for (const Json& message : messages) {
    for (const auto& [name, form] : message.items())
      tell(player, name, Script::fill(form, asked, player.hasRole() ? player.role() : none));
  }
}

void Realm::tell(Visitor& player, const std::string& name, const Json& fields) {
  const BookMessage* message = book.message(name);
  if (!message || !message->hasBody) throw std::runtime_error("no such message: " + name);
  const Json words = Script::inLanguage(fields, player.language.code, web);
  player.send(message->id, encodeMessage(book, *message, words));
}
