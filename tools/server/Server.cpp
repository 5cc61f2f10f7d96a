#include "Server.h"

#include <asio.hpp>
#include <filesystem>
#include <fstream>
#include <future>
#include <iostream>

#include "AccountService.h"
#include "Console.h"
#include "Guarded.h"
#include "Link.h"
#include "Realm.h"
#include "Rules.h"
#include "Web.h"

using asio::ip::tcp;

namespace {

const std::string FOLDER = SERVER_FOLDER;

// A player and the link that leads to them.
struct Guest : std::enable_shared_from_this<Guest> {
  Guest(Realm& realm, tcp::socket socket)
      : player(realm), link(std::make_shared<Link>(std::move(socket))) {}

  void welcome() {
    const std::weak_ptr<Guest> weak = weak_from_this();
    player.send = [this](int id, const std::string& body) { link->send(id, body); };
    player.sendBytes = [this](const std::string& bytes) { link->sendBytes(bytes); };
    player.drop = [this] { link->drop(); };
    player.after = [this, weak](Visitor::Time time, std::function<void()> act) {
      player.realm.clock.after(time, [weak, act = std::move(act)] {
        const auto self = weak.lock();
        if (self && !self->isGone) act();
      });
    };
    link->onRequest = [self = shared_from_this()](int id, std::string_view body) {
      guarded([&] { self->player.realm.take(self->player, id, body); });
    };
    link->onEnd = [self = shared_from_this()] {
      self->isGone = true;
      self->player.realm.leave(self->player);
    };
    player.realm.enter(player);
    link->start();
  }

  Visitor player;
  std::shared_ptr<Link> link;
  bool isGone = false;
};

}  // namespace

struct Server::Parts {
  explicit Parts(const Options& options)
      : state(options.state),
        realm(FOLDER + "/../../src/game/net/protocol", FOLDER + "/data"),
        games(loop, place(options.game)),
        controls(loop, place(options.control)) {
    realm.isKept = !state.empty();
    restore();
    web = std::make_unique<Web>(
        options.web, Web::Places{options.edition, FOLDER + "/pages", games.local_endpoint().port()},
        [this](const std::string& script, const Json& query) {
          return ask([&] {
            const auto* page = Pages::find(script);
            return page ? (*page)(realm, query) : accountService(realm, script, query);
          });
        },
        [this](Json entry) {
          asio::post(loop, [this, entry = std::move(entry)] { realm.note(entry); });
        });
    realm.web = web->address();
    acceptPlayers();
    acceptControls();
    live();
    keep();
    thread = std::thread([this] { loop.run(); });
  }

  ~Parts() {
    web.reset();
    loop.stop();
    thread.join();
    for (Visitor* player : std::vector(realm.players())) player->drop();
    save();
  }

  static tcp::endpoint place(int port) {
    return {asio::ip::address_v4::loopback(), static_cast<asio::ip::port_type>(port)};
  }

  // Runs in the one thread and waits for the result.
  template <typename Act>
  std::string ask(Act act) {
    return asio::post(loop, asio::use_future(act)).get();
  }

  void acceptPlayers() {
    games.async_accept([this](asio::error_code error, tcp::socket socket) {
      if (!error) std::make_shared<Guest>(realm, std::move(socket))->welcome();
      acceptPlayers();
    });
  }

  void acceptControls() {
    controls.async_accept([this](asio::error_code error, tcp::socket socket) {
      if (!error)
        obey(std::make_shared<tcp::socket>(std::move(socket)), std::make_shared<std::string>());
      acceptControls();
    });
  }

  void obey(const std::shared_ptr<tcp::socket>& socket, const std::shared_ptr<std::string>& said) {
    asio::async_read_until(
        *socket, asio::dynamic_buffer(*said, 1 << 20), '\n',
        [this, socket, said](asio::error_code error, std::size_t size) {
          // Any web page can send a request here, with commands behind its first line.
          if (error || !isCommand(said->substr(0, size - 1))) return;
          const auto answer = std::make_shared<std::string>(
              runCommand(realm, *web, said->substr(0, size - 1)) + "\n");
          said->erase(0, size);
          asio::async_write(*socket, asio::buffer(*answer),
                            [this, socket, said, answer](asio::error_code failed, std::size_t) {
                              if (!failed) obey(socket, said);
                            });
        });
  }

  void restore() {
    if (state.empty() || !std::filesystem::exists(state)) return;
    std::ifstream file(state);
    realm.restore(Json::parse(file));
    saved = realm.kept();
  }

  void live() {
    beat.expires_after(std::chrono::milliseconds(20));
    beat.async_wait([this](asio::error_code) {
      guarded([this] { realm.live(); });
      live();
    });
  }

  void keep() {
    if (state.empty()) return;
    clock.expires_after(std::chrono::seconds(5));
    clock.async_wait([this](asio::error_code) {
      save();
      keep();
    });
  }

  void save() {
    Json fresh = state.empty() ? saved : realm.kept();
    if (saved == fresh) return;
    const std::string beside = state + ".new";
    std::ofstream file(beside);
    std::filesystem::permissions(beside, std::filesystem::perms(0600));
    file << fresh.dump(1);
    file.close();
    if (!file) return;  // a full disk costs no player what was kept before
    std::filesystem::rename(beside, state);
    saved = std::move(fresh);
  }

  std::string state;
  Json saved = Json::object();
  asio::io_context loop;
  Realm realm;
  tcp::acceptor games, controls;
  asio::steady_timer clock{loop}, beat{loop};
  std::unique_ptr<Web> web;
  std::thread thread;
};

Server::Server(const Options& options) : parts_(std::make_unique<Parts>(options)) {}
Server::~Server() = default;

int Server::webPort() const { return parts_->web->port(); }
int Server::gamePort() const { return parts_->games.local_endpoint().port(); }
int Server::controlPort() const { return parts_->controls.local_endpoint().port(); }

std::string Server::command(const std::string& line) {
  return parts_->ask([&] { return runCommand(parts_->realm, *parts_->web, line); });
}
