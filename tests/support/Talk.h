// The game in touch with a server that says only what a test tells it to say, and notes what it is
// asked.
#pragma once

#include <mutex>
#include <nlohmann/json.hpp>

#include "game/common/managers/TipManager.h"
#include "protocol/Book.h"
#include "support/Peer.h"

class Talk {
 public:
  using Json = nlohmann::json;

  static const Book& book();

  Talk();  // connected
  ~Talk();

  // Takes a server message at once, as if its bytes had just arrived.
  static void say(const std::string& message, const Json& fields = {});

  // What was asked since the last call, such as "CG_PING".
  std::string asked();
  Json fields(const std::string& request);  // of the latest of this name

 private:
  static constexpr int FIRST_MARK = 987654321;

  std::string listen(const std::string& bytes);
  bool hasHeard(int mark);  // a ping that follows what was sent

  std::mutex mutex_;
  std::string pending_;
  std::vector<std::pair<std::string, Json>> requests_;
  std::size_t told_ = 0;
  int mark_ = FIRST_MARK, heard_ = 0;
  Peer peer_;
};

// What the game says to the player, in place of the windows for it.
class Tips final : public TipManager::View {
 public:
  static Ptr<Tips> shown();  // from now on

  void alert(const AlertRequest& request, TipManager::Window) override { question = request; }
  void bubble(const std::string& text, const Ptr<Node>&, const BubbleArgs& args,
              std::function<void()>) override {
    said += text + " ";
    color = args.color;
  }
  void tip(const std::string& text, Time) override { said += text + " "; }

  std::string take() { return std::exchange(said, {}); }

  std::optional<AlertRequest> question;
  std::string said;
  std::optional<Color> color;  // of the latest bubble
};
