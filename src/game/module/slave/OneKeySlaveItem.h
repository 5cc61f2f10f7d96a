// A work that takes many captives at once.
#pragma once

#include "game/component/common/SimpleLabel.h"
#include "game/net/protocol/Slave.h"

class GButton;

class OneKeySlaveItem final : public Container {
 public:
  static constexpr Point SIZE{286, 228};

  void contentData(const SlaveWorksModelData& work, const BonusInfoData* bonus, int slaves);
  void updateMessage(const SlaveGCMessage::GC_UPDATE_COLLECTIVE_SLAVE_WORK& work);
  int slaveId() const { return id_; }

 protected:
  void initialize() override;

 private:
  template <typename Work>
  void show(const Work& work, const BonusInfoData* bonus, int slaves);

  int id_ = 0;
  Ptr<Picture> picture_;
  std::string rewardPicture_;
  Ptr<GLabel> title_, needed_, unlock_, done_;
  Ptr<SimpleLabel> reward_, price_;
  Ptr<GButton> free_, paid_;
};
