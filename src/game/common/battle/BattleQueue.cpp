#include "game/common/battle/BattleQueue.h"

#include <algorithm>

#include "platform/device/Device.h"

namespace {

using News = BattleQueue::News;

bool isSeen(const News& news) {
  return std::holds_alternative<BattleQueue::Actions>(news) ||
         std::holds_alternative<BattleQueue::Bonus>(news);
}

template <typename Kind, typename Entry>
bool holds(const Entry& entry) {
  return std::holds_alternative<Kind>(entry.news);
}

}  // namespace

void BattleQueue::open() {
  close();
  isOpen_ = true;
}

void BattleQueue::close() {
  entries_.clear();
  isOpen_ = isOutdated_ = false;
}

void BattleQueue::add(News news) {
  if (!isOpen_) return;
  entries_.push_back({std::move(news), !Device::isActive()});
  added_.call();
}

bool BattleQueue::holdsTroop(const Long& heroUUID) const {
  return std::ranges::any_of(entries_, [&](const Entry& entry) {
    const auto* troops = std::get_if<Troops>(&entry.news);
    return troops && std::ranges::find(troops->soldiers, heroUUID, &HeroSoldierData::heroUUID) !=
                         troops->soldiers.end();
  });
}

std::optional<News> BattleQueue::take(bool bothSidesStand) {
  while (!entries_.empty()) {
    auto next = entries_.begin();
    if (isSeen(next->news) && !bothSidesStand) {
      next = std::ranges::find_if(entries_, holds<Troops, Entry>);
      if (next == entries_.end()) {
        if (std::ranges::none_of(entries_, holds<Result, Entry>)) return {};
        entries_.pop_front();
        continue;
      }
    }
    Entry entry = std::move(*next);
    entries_.erase(next);
    isOutdated_ = entry.isUnseen && std::ranges::any_of(entries_, [](const Entry& later) {
                    return later.isUnseen && holds<Actions>(later);
                  });
    if (isOutdated_ && std::holds_alternative<Bonus>(entry.news)) continue;
    return std::move(entry.news);
  }
  return {};
}

Wait BattleQueue::more() {
  return Wait([this](Clock&, Scope& scope, std::function<void()> done) {
    added_.add(scope, std::move(done));
  });
}
