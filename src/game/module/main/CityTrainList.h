// What is being built in the city, in a panel at the edge.
#pragma once

#include "game/module/main/SidePanel.h"

class TrainQueueItem;

class CityTrainList final : public SidePanel {
 public:
  CityTrainList() : SidePanel(370) {}

 protected:
  void initialize() override;
  void onOpen(bool open) override;

 private:
  void updateQueueList();
  std::vector<Ptr<TrainQueueItem>> slots_;
};
