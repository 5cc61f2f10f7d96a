#include "game/module/court/PanelOfficesInfo.h"

#include "game/common/managers/BattleManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/component/common/SimpleLabel.h"
#include "game/net/protocol/Shared.h"

namespace {

using Palace = OfficialGCMessage::GC_SHOW_PALACE;
constexpr float LEFT = 61, MIDDLE = 144, RIGHT = 227, TOP = 394;  // of the buttons
constexpr int CAN = 1, CAN_OTHERWISE = 2;  // apply or give up; attack or join

std::string bonus(const OfficialInfoData& official, std::size_t place) {
  return place < official.properties.size() ? textOf(official.properties[place]->value) : "";
}

}  // namespace

PanelOfficesInfo::PanelOfficesInfo() : Dialog(localText("AreaCity.officialInfo"), 440, 476) {}

void PanelOfficesInfo::initialize() {
  Dialog::initialize();
  float y = 66;
  const auto line = [&](const char* key) {
    const auto made = add(make<SimpleLabel>(key ? localText(key) : ""), {40, y});
    y += 32;
    return made;
  };
  building_ = line("AreaCity.labelOfficialBuilding");
  official_ = line(nullptr);
  material_ = line("AreaCity.labelMaterial");
  steel_ = line("AreaCity.labelSteel");
  add(image("dialog_line", {380, 0}), {30, y + 4});
  y += 24;
  for (auto& aide : aides_) aide = line(nullptr);
  aidesMaterial_ = line("AreaCity.labelMaterial");
  aidesSteel_ = line("AreaCity.labelSteel");
  attack_ = add(button(StyleManager::STYLE_BUTTON_GREEN, ""), {LEFT, TOP});
  apply_ = add(button(StyleManager::STYLE_BUTTON_YELLOW, ""), {RIGHT, TOP});
  attack_->on(TRIGGERED, this, &PanelOfficesInfo::attack);
  apply_->on(TRIGGERED, this, &PanelOfficesInfo::apply);
}

void PanelOfficesInfo::onData() {
  const auto* palace = data<Palace>();
  building_->setText(palace->palaceName);
  const auto holder = [palace](std::size_t place) {
    return place < palace->palaces.size() ? palace->palaces[place].get() : nullptr;
  };
  const auto name = [](SimpleLabel& where, const OfficialInfoData* official) {
    where.setTitle(official ? official->officialName : "");
    where.setText(official ? official->playerName : "");
  };
  const OfficialInfoData *official = holder(0), *aide = holder(1);
  name(*official_, official);
  material_->setText(official ? bonus(*official, 0) : "");
  steel_->setText(official ? bonus(*official, 3) : "");
  name(*aides_[0], aide);
  name(*aides_[1], holder(2));
  aidesMaterial_->setVisible(aide != nullptr);
  aidesSteel_->setVisible(aide != nullptr);
  if (aide) {
    aidesMaterial_->setText(bonus(*aide, 0));
    aidesSteel_->setText(bonus(*aide, 3));
  }
  attack_->setVisible(palace->attack == CAN || palace->attack == CAN_OTHERWISE);
  attack_->setText(localText(palace->attack == CAN ? "AreaCity.btnAttack" : "AreaCity.btnJoin"));
  apply_->setVisible(palace->apply == CAN || palace->apply == CAN_OTHERWISE);
  apply_->setText(localText(palace->apply == CAN ? "AreaCity.btnApply" : "AreaCity.btnGiveup"));
  attack_->setX(apply_->visible() ? LEFT : MIDDLE);
  apply_->setX(attack_->visible() ? RIGHT : MIDDLE);
}

void PanelOfficesInfo::apply() {
  const auto* palace = data<Palace>();
  const int id = palace->palaceId;
  if (palace->apply == CAN) {
    OfficialCGMessage::CG_APPLY_PALACE(id);
  } else {
    TipManager::ask(localText("AreaCity.askGiveup"),
                    [id] { OfficialCGMessage::CG_GIVEUP_PALACE(id); });
  }
  hide();
}

void PanelOfficesInfo::attack() {
  const int id = data<Palace>()->palaceId;
  hide();
  BattleManager::requestOfficialBattleInfo(id);
}
