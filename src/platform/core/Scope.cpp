#include "platform/core/Scope.h"

void Scope::add(Ptr<Activity> activity) {
  if (!activities_) activities_ = std::make_shared<std::vector<Ptr<Activity>>>();
  keep(*activities_, std::move(activity), [](const auto& known) { return known->over.load(); });
}

void Scope::end() {
  const auto activities = activities_;  // the last to go may take the owner of this scope along
  if (!activities) return;
  for (const auto& activity : *activities) activity->over = true;
  while (!activities->empty()) {
    const auto latest = std::move(activities->back());
    activities->pop_back();
    latest->over = true;
  }
}

void Dispatch::bury() {
  while (!remains_.empty()) {
    const auto [object, destroy] = remains_.back();
    remains_.pop_back();
    destroy(object);
  }
}
