/*
 * Keeps a flag for each question id, under the id as text so that it can serve as a JSON key, and
 * stores, saves and then announces a change made through changeState.
 */
#include "game/common/model/AlertModelLocator.h"

#include <nlohmann/json.hpp>

#include "framework/bus/NResponder.h"

// An id without an entry counts as true, so a question is asked until false is stored for it.
bool AlertModelLocator::getState(int alertID) const {
  const auto known = states_.find(std::to_string(alertID));
  return known == states_.end() || known->second;
}

void AlertModelLocator::changeState(int alertID, bool shown) {
  states_[std::to_string(alertID)] = shown;
  SystemManager::saveModel(*this);
  NResponder::dispatch(CHANGED_STATE, alertID, shown);
}

void AlertModelLocator::load(const nlohmann::json& data) {
  for (const auto& [id, shown] : data.items()) {
    if (!shown.is_boolean() || states_[id] == shown.get<bool>()) continue;
    states_[id] = shown.get<bool>();
    NResponder::dispatch(CHANGED_STATE, integerOf(id), states_[id]);
  }
}

void AlertModelLocator::save(nlohmann::json& data) const {
  for (const auto& [id, shown] : states_) data[id] = shown;
}
