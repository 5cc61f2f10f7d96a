#include "game/component/common/InTurn.h"

#include <deque>

#include "framework/bus/NResponder.h"
#include "game/constant/ApplicationCMD.h"
#include "platform/core/Loop.h"

namespace {

struct Turn {
  Ptr<Node> news;
  std::function<void()> show;
  bool hasBegun = false;
};

struct State {
  State() {
    NResponder::add(ApplicationCMD::ON_DISCONNECT, life, [this] { turns.clear(); });
  }
  std::deque<Turn> turns;  // the first one is on show
  Scope life;
};

State& state() {
  static State& state = *new State;
  return state;
}

void goOn() {
  for (auto& turns = state().turns; !turns.empty(); turns.pop_front()) {
    const Ptr<Node> news = turns.front().news;
    if (!std::exchange(turns.front().hasBegun, true)) {
      news->on(REMOVED_FROM_STAGE, news.get(),
               [] { Loop::clock().after(state().life, 0ms, &goOn); });
      turns.front().show();
    }
    if (news->isOnStage()) return;
  }
}

}  // namespace

void showInTurn(const Ptr<Node>& news, std::function<void()> show) {
  auto& turns = state().turns;
  const auto known = std::ranges::find(turns, news, &Turn::news);
  auto& turn = known == turns.end() ? turns.emplace_back() : *known;
  turn = {news, std::move(show)};
  goOn();
}

bool isNewsShown() {
  return std::ranges::any_of(state().turns,
                             [](const Turn& turn) { return turn.news->isOnStage(); });
}
