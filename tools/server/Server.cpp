#include "Server.h"

#include <asio.hpp>
#include <future>

#include "AccountService.h"
#include "Console.h"
#include "Encoding.h"
#include "Guarded.h"
#include "Link.h"
#include "Realm.h"
#include "Rules.h"
#include "StateFile.h"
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
      : isKept(!options.state.empty()),
        state(options.state),
        realm(FOLDER + "/../../src/game/net/protocol", FOLDER + "/data"),
        games(loop, place(options.game)),
        controls(loop, place(options.control)) {
    realm.isKept = isKept;
    if (isKept) state.read([this](const Json& kept) { realm.restore(kept); });
    web = std::make_unique<Web>(
        options.web, Web::Places{options.edition, FOLDER + "/pages", games.local_endpoint().port()},
        [this](const std::string& script, const Json& query) {
          return ask([&] {
            const auto* page = Pages::find(script);
            const Json asked = readable(query);
            return page ? (*page)(realm, asked) : accountService(realm, script, asked);
          });
        },
        [this](Json entry) {
          asio::post(loop, [this, entry = std::move(entry)] { realm.note(entry); });
        });
    realm.web = web->address();
    accept(games, [this](tcp::socket socket) {
      std::make_shared<Guest>(realm, std::move(socket))->welcome();
    });
    accept(controls, [this](tcp::socket socket) {
      obey(std::make_shared<tcp::socket>(std::move(socket)), std::make_shared<std::string>());
    });
    live();
    keep();
    thread = std::thread([this] { loop.run(); });
  }

  ~Parts() {
    web->end();  // it stays for commands that still come
    loop.stop();
    thread.join();
    for (Visitor* player : std::vector(realm.players())) player->drop();
    if (writing.valid()) writing.wait();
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

  using Welcome = std::function<void(tcp::socket)>;

  // When there are too many links, the next one waits until another has ended.
  void accept(tcp::acceptor& door, const Welcome& welcome) {
    door.async_accept([this, &door, welcome](asio::error_code error, tcp::socket socket) {
      if (!error) {
        welcome(std::move(socket));
        return accept(door, welcome);
      }
      const auto pause = std::make_shared<asio::steady_timer>(loop, std::chrono::milliseconds(100));
      pause->async_wait([this, &door, welcome, pause](asio::error_code) { accept(door, welcome); });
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

  void live() {
    beat.expires_after(std::chrono::milliseconds(20));
    beat.async_wait([this](asio::error_code) {
      guarded([this] { realm.live(); });
      live();
    });
  }

  void keep() {
    clock.expires_after(std::chrono::seconds(5));
    clock.async_wait([this](asio::error_code) {
      guarded([this] { save(); });
      keep();
    });
  }

  // Nobody waits for the disk: a thread of its own writes.
  void save() {
    using namespace std::chrono_literals;
    if (!isKept || (writing.valid() && writing.wait_for(0s) != std::future_status::ready)) return;
    Json fresh = realm.kept();
    const bool isSaved = !writing.valid() || writing.get();
    saved["seen"] = fresh["seen"];  // time alone is no news
    if (isSaved && saved == fresh) return;
    saved = std::move(fresh);
    writing = std::async(std::launch::async, [this] {
      return state.write(saved.dump(1, ' ', false, Json::error_handler_t::replace));
    });
  }

  const bool isKept;
  StateFile state;
  Json saved;
  asio::io_context loop;
  Realm realm;
  tcp::acceptor games, controls;
  asio::steady_timer clock{loop}, beat{loop};
  std::unique_ptr<Web> web;
  std::thread thread;
  std::future<bool> writing;  // whether it could; its end waits for it
};

Server::Server(const Options& options) : parts_(std::make_unique<Parts>(options)) {}
Server::~Server() = default;

int Server::webPort() const { return parts_->web->port(); }
int Server::gamePort() const { return parts_->games.local_endpoint().port(); }
int Server::controlPort() const { return parts_->controls.local_endpoint().port(); }

std::string Server::command(const std::string& line) {
  return parts_->ask([&] { return runCommand(parts_->realm, *parts_->web, line); });
}
