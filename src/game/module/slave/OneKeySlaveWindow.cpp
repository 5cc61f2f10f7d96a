#include "game/module/slave/OneKeySlaveWindow.h"

#include "game/constant/ApplicationCMD.h"
#include "game/module/slave/OneKeySlaveItem.h"

namespace {
constexpr int WORKS = 6, COLUMNS = 3;
constexpr Point PITCH{300, 238};
}  // namespace

void OneKeySlaveWindow::initialize() {
  TabWindow::initialize();
  for (int i = 0; i < WORKS; ++i) {
    const Point place{27 + PITCH.x * static_cast<float>(i % COLUMNS),
                      12 + PITCH.y * static_cast<float>(i / COLUMNS)};
    works_.push_back(add(make<OneKeySlaveItem>(), place));
  }
  always(ApplicationCMD::GC_REQUEST_COLLECTIVE_SLAVE_LIST,
         [this](const List<SlaveWorksModelData>& works, const List<BonusInfoData>& bonuses,
                int slaves) {
           for (std::size_t i = 0; i < std::min(works_.size(), works.size()); ++i) {
             works_[i]->contentData(*works[i], i < bonuses.size() ? bonuses[i].get() : nullptr,
                                    slaves);
           }
         });
  always(ApplicationCMD::GC_UPDATE_COLLECTIVE_SLAVE_WORK,
         [this](const SlaveGCMessage::GC_UPDATE_COLLECTIVE_SLAVE_WORK& work) {
           const auto card =
               std::ranges::find(works_, work.slavesWorkTemplateId, &OneKeySlaveItem::slaveId);
           if (card != works_.end()) (*card)->updateMessage(work);
         });
}

void OneKeySlaveWindow::onOpen() { SlaveCGMessage::CG_REQUEST_COLLECTIVE_SLAVE_LIST(); }
