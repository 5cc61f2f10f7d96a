// Which questions the player still wants to be asked.
#pragma once

#include <map>

#include "framework/util/SingletonFactory.h"
#include "platform/core/Event.h"

class AlertModelLocator : public ModelStoreable {
 public:
  // The question's id, and whether it is asked.
  static constexpr Event<int, bool> CHANGED_STATE{"alertStateChanged"};

  static AlertModelLocator& instance() { return singleton<AlertModelLocator>(); }
  AlertModelLocator() : ModelStoreable("alertModel") {}

  bool getState(int alertID) const;
  void changeState(int alertID, bool shown);

  void load(const nlohmann::json& data) override;
  void save(nlohmann::json& data) const override;

 private:
  std::map<std::string, bool> states_;
};
