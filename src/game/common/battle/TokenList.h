// Summonses to a battle, each with the moment at which it came.
#pragma once

#include <algorithm>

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

template <typename Token>
struct TokenList : std::vector<TokenEntry<Token>> {
  void replace(const List<Token>& tokens) {
    this->clear();
    for (const auto& token : tokens) this->push_back({token});
  }
  void remove(int tokenID) {
    const auto found = std::ranges::find_if(
        *this, [tokenID](const auto& entry) { return entry.token->tokenID == tokenID; });
    if (found != this->end()) this->erase(found);
  }
};
