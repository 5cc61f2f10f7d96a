// Summonses to a battle, each with the moment at which it came.
#pragma once

#include <algorithm>
#include <functional>

#include "game/net/protocol/Wire.h"
#include "platform/core/Loop.h"

template <typename Token>
struct TokenEntry {
  Ptr<Token> token;
  Time start = Loop::clock().now();

  int leftTime() const {  // seconds
    const Time left =
        std::chrono::seconds(token->tokenLeftTimeInSeconds) + start - Loop::clock().now();
    return static_cast<int>(std::chrono::duration_cast<std::chrono::seconds>(left).count());
  }
};

// The menu that shows how many there are follows by itself.
template <typename Token>
class TokenList : public std::vector<TokenEntry<Token>> {
 public:
  explicit TokenList(std::function<void()> changed) : changed_(std::move(changed)) {}

  void replace(const List<Token>& tokens) {
    this->clear();
    for (const auto& token : tokens) this->push_back({token});
    changed_();
  }
  void add(const Ptr<Token>& token) {
    this->push_back({token});
    changed_();
  }
  void remove(int tokenID) {
    const auto first =
        std::ranges::find(*this, tokenID, [](const auto& entry) { return entry.token->tokenID; });
    if (first != this->end()) this->erase(first);
    changed_();
  }

 private:
  std::function<void()> changed_;
};
