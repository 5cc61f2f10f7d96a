#include "game/module/bag/BagSuitDescPanel.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/ItemModelLocator.h"

void BagSuitDescPanel::initialize() {
  panel_ = add(make<Container>(), {-8, 0});
  panel_->add(image("4/shop_bg_open", {387, 386}));
  panel_->add(label("black-22", localText("EquipmentWindow.bagSuitContainEquip"),
                    {.color = ColorUtil::LABEL_NORMAL, .align = Align::Center, .maxWidth = 387}),
              {0, 10});
  const auto column = [this](Align align) {
    const auto made = panel_->add(
        label("black-20", "", {.color = ColorUtil::WHITE, .align = align, .maxWidth = 307}),
        {40, 52});
    made->setMarkup(true);
    return made;
  };
  names_ = column(Align::Left);
  skills_ = column(Align::Right);
  toggle_ = add(StyleManager::createButton("4/suit_btn_show_desc"), {318, 8});
  toggle_->setToggle(true);
  toggle_->on(PICKED, this, [this] { unfold(toggle_->isSelected()); });
  unfold(false);
}

void BagSuitDescPanel::setPieces(List<CommonItem> pieces) {
  pieces_ = std::move(pieces);
  toggle_->setSelected(false);
  unfold(false);
}

void BagSuitDescPanel::unfold(bool unfolds) {
  panel_->setVisible(unfolds);
  if (!unfolds) return;
  constexpr const char* GAP = "<br><br>";
  std::string names, skills;
  for (const auto& piece : pieces_) {
    if (ItemModelLocator::getItemType(piece->itemType) != ItemType::TYPE_EQUIP) continue;
    const std::string color = ColorUtil::getColorByQualityHtml(piece->rarity);
    names += ColorUtil::addHtmlColor(color, escapeMarkup(piece->name)) + GAP;
    skills +=
        ColorUtil::addHtmlColor(color, escapeMarkup(ItemModelLocator::getSuitSkillString(*piece))) +
        GAP;
  }
  names_->setText(names);
  skills_->setText(skills);
}
