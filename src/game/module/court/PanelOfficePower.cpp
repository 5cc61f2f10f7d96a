#include "game/module/court/PanelOfficePower.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/component/common/Panels.h"
#include "game/constant/ApplicationCMD.h"
#include "platform/control/TabBar.h"

namespace {

constexpr Point ROW{460, 64};
constexpr LabelLook TEXT{.color = ColorUtil::LABEL_NORMAL};

}  // namespace

template <typename Record>
void OfficialRow<Record>::initialize() {
  GListItemRenderer<Record>::initialize();
  dressAsItem(*this, ROW);
  level_ = this->add(label("black-20", "", TEXT), {24, 22});
  name_ = this->add(label("black-20", "", TEXT), {96, 22});
  name_->setMaxWidth(196);
  name_->setShrinks(true);
}

template <typename Record>
void OfficialRow<Record>::show(Record* record) {
  acting_.end();
  if (!record) return;
  level_->setText(textOf(record->level));
  name_->setText(record->name);
}

template <typename Record>
Ptr<GButton> OfficialRow<Record>::addButton(const char* picture, float x,
                                            bool (*request)(const Long& uuid)) {
  const auto made = this->add(StyleManager::createButton(picture), {x, 10});
  made->on(TRIGGERED, this, [this, request] { acting_.begin(*this, request(this->data()->uuid)); });
  return made;
}

void ApplyItem::initialize() {
  OfficialRow::initialize();
  addButton("4/gz_button_huang", 300, &OfficialCGMessage::CG_REFUSE_APPLY);
  addButton("4/gz_button_lv", 380, &OfficialCGMessage::CG_AGREE_APPLY);
}

void ManagerItem::initialize() {
  OfficialRow::initialize();
  addButton("4/gz_button_huang2", 380, &OfficialCGMessage::CG_DELETE_OFFICIAL);
}

PanelOfficePower::PanelOfficePower() : Dialog(localText("AreaCity.officialPower"), 520, 476) {}

void PanelOfficePower::initialize() {
  Dialog::initialize();
  tabs_ = add(tabs({"4/ofc_apply", "4/ofc_manage"}), {30, 60});
  tabs_->on(PICKED, this, [this] {
    tabs_->selectedIndex() == 0 ? OfficialCGMessage::CG_APPLY_LIST()
                                : OfficialCGMessage::CG_OFFICIAL_LIST();
    tabs_->setSelectedIndex(applicants_->visible() ? 0 : 1);  // until the list has come
  });
  const LabelLook head{.color = ColorUtil::LABEL_SUBTITLE};
  add(label("black-20", localText("AreaCity.level"), head), {46, 118});
  who_ = add(label("black-20", "", head), {126, 118});
  add(label("black-20", localText("AreaCity.action"), head), {410, 118});
  applicants_ = add(list<ApplyItem>({ROW.x, 290}, vertical(4)), {30, 148});
  officials_ = add(list<ManagerItem>({ROW.x, 290}, vertical(4)), {30, 148});
  showList(true);
  always(ApplicationCMD::ROLE_END, [this] {
    applicants_->reset();
    officials_->reset();
  });
}

void PanelOfficePower::showList(bool isApplicants) {
  applicants_->setVisible(isApplicants);
  officials_->setVisible(!isApplicants);
  who_->setText(localText(isApplicants ? "AreaCity.applicant" : "AreaCity.member"));
  tabs_->setSelectedIndex(isApplicants ? 0 : 1);
}

void PanelOfficePower::onData() {
  if (const auto* news = data<OfficialGCMessage::GC_APPLY_LIST>()) {
    showList(true);
    applicants_->fill(news->applyInfos, Select::None);
  } else if (const auto* others = data<OfficialGCMessage::GC_OFFICIAL_LIST>()) {
    showList(false);
    officials_->fill(others->officialInfos, Select::None);
  }
}
