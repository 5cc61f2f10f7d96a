/*
 * Lets the player switch each kind of notice on or off. Opening the window requests the settings,
 * and the answer fills the list with one check box for each. A pick is written straight into the
 * notice behind its row, so onClose needs only to read the list and send it back whole.
 */
#include "game/module/setting/XgPushSettingWindow.h"

#include "framework/util/StringUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/component/common/HeroScene.h"
#include "game/constant/ApplicationCMD.h"
#include "platform/control/CheckBox.h"

void XgSettingItemRender::initialize() {
  GListItemRenderer::initialize();
  setSize(280, 60);
  box_ = add(StyleManager::createComponentByStyle<CheckBox>(), {0, 10});
  // The message carries a number, not a bool: 1 is on, 0 is off. Nothing is sent until the window
  // closes.
  box_->on(PICKED, this, [this] { data()->isNotice = box_->isSelected() ? 1 : 0; });
}

void XgSettingItemRender::show(XinGePushConfigInfoData* notice) {
  constexpr int ROOM = 20;  // letters, or half as many Chinese ones
  box_->setVisible(notice != nullptr);
  if (!notice) return;
  box_->setText(StringUtil::getCutString(notice->noticeName, ROOM));
  box_->setSelected(notice->isNotice != 0);
}

XgPushSettingWindow::XgPushSettingWindow()
    : Dialog(localText("SettingWindow.pushSetting"), 660, 324) {}

void XgPushSettingWindow::initialize() {
  constexpr std::size_t ABOVE_HER = 4;
  Dialog::initialize();
  scene_ = add(make<HeroScene>(Point{620, 245}, "20035", Rect{225, 104, 170, 238}), {20, 68});
  notices_ = add(list<XgSettingItemRender>({580, 240}, tiled()), {42, 70});
  always(ApplicationCMD::GC_PLAYER_PUSH_CONFIG,
         [this](const List<XinGePushConfigInfoData>& notices) {
           notices_->fill(notices, Select::None);
           // Two tiles of 280 fit into the width of 580, so four notices take two rows. A fifth
           // would begin a third row over the figure, which is then hidden.
           scene_->setVisible(notices.size() <= ABOVE_HER);
         });
  always(ApplicationCMD::ROLE_END, [this] { notices_->reset(); });
}

void XgPushSettingWindow::onClose() {
  List<XinGePushConfigInfoDataShort> all;
  // Every notice goes back, changed or not, in the short form with just these three fields.
  for (const auto& notice : notices_->all()) {
    auto kept = std::make_shared<XinGePushConfigInfoDataShort>();
    kept->pushTypeId = notice->pushTypeId;
    kept->isNotice = notice->isNotice;
    kept->noticeName = notice->noticeName;
    all.push_back(std::move(kept));
  }
  XingpushCGMessage::CG_PLAYER_PUSH_CONFIG_UPDATE(all);
}
