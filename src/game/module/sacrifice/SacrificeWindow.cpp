#include "game/module/sacrifice/SacrificeWindow.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/ItemType.h"
#include "game/module/sacrifice/SacrificeRender.h"
#include "platform/control/CheckBox.h"

void SacrificeWindow::initialize() {
  MaterialWindow::initialize();
  const auto harvest = add(label("black-20", localText("MaterialWindow.sacrificeHarvest"),
                                 {.color = ColorUtil::LABEL_NORMAL}),
                           {34, 60});
  harvest->setMarkup(true);
  add(image("namebg", {110, 32}), {816, 57});  // a full number is red
  free_ = add(label("black-20", "",
                    {.color = ColorUtil::LABEL_NORMAL, .align = Align::Right, .maxWidth = 220}),
              {690, 60});
  free_->setMarkup(true);
  modes_ = add(list<SacrificeRender>({894, 390}, horizontal(8)), {24, 94});
  modes_->setSelects(ListView::Selects::Nothing);
  modes_->setScrolling(ScrollArea::Scrolls::Never, ScrollArea::Scrolls::Never);
  ten_ = add(make<CheckBox>(), {520, 54});
  ten_->setText(localText("MaterialWindow.sacrificeMultiple10"));
  ten_->on(CHANGED, this, [this] {
    TenTimeSacrifice = ten_->isSelected();
    refresh();
  });
  GameFuncModelLocator::instance().bind(&GameFuncModelLocator::tenSacrifice, this,
                                        [this](bool isOpen) { ten_->setVisible(isOpen); });
  auto& player = PlayerModelLocator::instance();
  player.bind(&PlayerModelLocator::goldOfCharge, this, [this] { refresh(); });
  player.bind(&PlayerModelLocator::goldOfGift, this, [this] { refresh(); });
  always(ApplicationCMD::GC_SACRIFICE_LIST, &SacrificeWindow::fill);
  always(ApplicationCMD::GC_SACRIFICE_RESULT, &SacrificeWindow::offered);
  always(ApplicationCMD::ROLE_END, [this] { ten_->setSelected(false); });
}

void SacrificeWindow::fill(const List<SacrificeModeInfoData>& modes, int leftFreeTimes,
                           int totalFreeTimes) {
  if (!isOpen()) return;
  showFreeTimes(leftFreeTimes, totalFreeTimes);
  auto shown = modes;
  while (shown.size() < SACRIFICE_SHOW_LENGTH) {
    shown.push_back(std::make_shared<SacrificeModeInfoData>());
    shown.back()->materialType = MaterialType::TYPE_NULL;
  }
  modes_->fill(std::move(shown), Select::None);
}

void SacrificeWindow::onClose() { modes_->reset(); }

void SacrificeWindow::showFreeTimes(int left, int total) {
  LeftFreeTimes = left;
  const std::string number = textOf(left);
  free_->setText(localText("MaterialWindow.sacrificeFreeNum") + ": " +
                 (left == total ? ColorUtil::addHtmlColor(ColorUtil::RED, number) : number) + "/" +
                 textOf(total));
}

void SacrificeWindow::offered(const MaterialGCMessage::GC_SACRIFICE_RESULT& result) {
  showFreeTimes(result.leftFreeTimes, result.totalFreeTimes);
  modes_->change(result.modeID, &SacrificeModeInfoData::modeID, [&](SacrificeModeInfoData& mode) {
    mode.goldCost = result.currentGoldCost;
    mode.extraInfo = result.extraInfo;
  });
  refresh();
}

void SacrificeWindow::refresh() {
  for (int i = 0; modes_ && i < modes_->all().size(); ++i) modes_->all().redraw(i);
}
