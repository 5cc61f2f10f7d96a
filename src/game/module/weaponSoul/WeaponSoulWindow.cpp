#include "game/module/weaponSoul/WeaponSoulWindow.h"

#include "framework/model/Data.h"
#include "game/common/managers/LocaleManager.h"
#include "game/component/common/HelpButton.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/UINameType.h"
#include "game/module/weaponSoul/WeaponAndSoulPanel.h"

void WeaponSoulWindow::initialize() {
  TabWindow::initialize();
  souls_ = add(list<WeaponSoulRender>({WeaponSoulRender::SIZE.x, 480}, vertical(5)), {24, 10});
  souls_->setName(UINameType::RENDER_WEAPONSOUL_ITEM);
  souls_->on(CHANGED, this, &WeaponSoulWindow::showDetail);
  detail_ = add(make<WeaponAndSoulPanel>(), {533, 10});
  help_ = add(make<HelpButton>(localText("WeaponSoulWindow.helpTitle")), {866, 18});
  help_->setLines({localText("WeaponSoulWindow.helpTxt")});
  help_->on(CHANGED, this, [this] { detail_->setVisible(!help_->isOpen()); });
}

void WeaponSoulWindow::onOpen() {
  whileOpen(ApplicationCMD::GC_ALL_EQUIP_SOUL, &WeaponSoulWindow::fill);
  whileOpen(ApplicationCMD::GC_UPDATE_EQUIP_SOUL, &WeaponSoulWindow::update);
  whileOpen(ApplicationCMD::GC_EQUIP_SOUL_ADDEXP, [this](int exp, int multiple, int color) {
    detail_->updataSoulSucces(exp, multiple, color);
  });
  EquipsoulCGMessage::CG_EQUIP_SOUL_PANEL();
  help_->close();
}

void WeaponSoulWindow::fill(const List<EquipSoulUnLockInfoData>& open,
                            const List<EquipSoulLockInfoData>& locked,
                            const std::string& extraInfo) {
  allStarNum_ = Data::parse(extraInfo).integer("allStarNum", -1);
  List<WeaponSoul> souls;
  const auto add = [&](auto WeaponSoul::*kind, const auto& records) {
    for (const auto& record : records) {
      souls.push_back(std::make_shared<WeaponSoul>());
      (*souls.back()).*kind = record;
    }
  };
  add(&WeaponSoul::open, open);
  add(&WeaponSoul::locked, locked);
  std::ranges::sort(souls, {}, &WeaponSoul::id);
  const int chosen = std::max(souls_->selectedIndex(), 0);
  const bool isEmpty = souls.empty();
  souls_->fill(std::move(souls), Select::None);
  if (!isEmpty) souls_->setSelectedIndex(chosen);
}

void WeaponSoulWindow::update(const Ptr<EquipSoulUnLockInfoData>& soul) {
  const auto& souls = souls_->all();
  const auto known = std::ranges::find(souls, soul->equipSoulId, &WeaponSoul::id);
  if (known == souls.end()) return;
  const int index = static_cast<int>(known - souls.begin());
  const auto awake = std::make_shared<WeaponSoul>();
  awake->open = soul;
  souls_->all().replace(index, awake);
  index == souls_->selectedIndex() ? showDetail() : souls_->setSelectedIndex(index);
}

void WeaponSoulWindow::showDetail() {
  detail_->setCurWeaponLevel(allStarNum_);
  detail_->setData(souls_->selected());
}
