#include "game/module/bag/SuitCompositionWindow.h"

#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/model/ItemModelLocator.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/common/Panels.h"
#include "game/component/item/ItemIcon.h"
#include "game/module/bag/SuitCompositionAnimation.h"
#include "platform/control/ScrollArea.h"

namespace {

constexpr int NAME_QUALITY = 11;

}  // namespace

class SuitCompositionRender final : public SimpleListItem<SuitNeedEquipmentData> {
 public:
  SuitCompositionRender() : SimpleListItem({407, 88}) {}

 protected:
  void initialize() override {
    SimpleListItem::initialize();
    icon_ = add(make<ItemIcon>(Point{76, 76}, ItemIcon::Stars::Small), {6, 6});
    name_ =
        add(label("black-22", "", {.color = ColorUtil::LABEL_TITLE, .maxWidth = 250}), {94, 12});
    skill_ = add(label("black-20", "", {.color = ColorUtil::WHITE, .maxWidth = 250}), {94, 46});
    name_->setShrinks(true);
    skill_->setShrinks(true);
    owned_ = add(image("4/suit_icon_have"), {352, 22});
    lacking_ = add(image("4/suit_icon_nohave"), {352, 22});
  }
  void show(SuitNeedEquipmentData* piece) override {
    if (!piece) return;
    icon_->setItem(piece);
    name_->setText(piece->name);
    skill_->setText(StringUtil::substitute(localText("EquipmentAttrs.SkillDesc"), piece->skillName,
                                           piece->skillLevel, piece->skillCount));
    owned_->setVisible(piece->hasGet == 1);
    lacking_->setVisible(piece->hasGet != 1);
  }

 private:
  Ptr<ItemIcon> icon_;
  Ptr<GLabel> name_, skill_;
  Ptr<Node> owned_, lacking_;
};

void SuitCompositionWindow::initialize() {
  add(image("windowBg", {858, 509}));
  add(image("lightEdge_bg", {823, 140}), {17, 12});
  picture_ = add(make<GIcon>(Point{86, 130}), {30, 17});
  const auto room = add(make<ScrollArea>(), {136, 20});
  room->setSize(640, 124);
  room->setScrolling(ScrollArea::Scrolls::Never, ScrollArea::Scrolls::WhenLarger);
  auto& words = room->inside();
  name_ = words.add(label("black-22", "", {.color = ColorUtil::getColorByQuality(NAME_QUALITY)}));
  words.add(label("black-20", localText("EquipmentWindow.bagLabelSuitEffects"),
                  {.color = ColorUtil::LABEL_TITLE}),
            {0, 34});
  for (int column = 0; column < 2; ++column) {
    effects_[column] =
        words.add(label("black-20", "", {.color = ColorUtil::LABEL_NORMAL, .maxWidth = 240}),
                  {130.f + 250.f * static_cast<float>(column), 34});
    effects_[column]->setMarkup(true);
  }
  pieces_ = add(list<SuitCompositionRender>({823, 284}, tiled(9)), {17, 156});
  pieces_->setSelects(ListView::Selects::Nothing);
  forge_ =
      add(button(StyleManager::STYLE_BUTTON_GREEN, localText("EquipmentWindow.btnLabelCompound")),
          {353, 446});
  forge_->on(TRIGGERED, this, &SuitCompositionWindow::forge);
  add(StyleManager::createButton("close"), {812, -10})->on(TRIGGERED, this, [this] { hide(); });
}

void SuitCompositionWindow::onData() {
  const auto* suit = data<ItemGCMessage::GC_SUIT_INFO>();
  recipeIndex_ = suit->itemIndex;
  const auto recipe = ItemModelLocator::instance().getItem(ItemType::ITEM_BAG, recipeIndex_);
  recipe_ = recipe ? recipe->uuid : "";
  picture_->setSource(ResourcePath::getSuitLargeIcon(suit->icon));
  const auto owned =
      std::ranges::count(suit->needEquipments, 1, [](const auto& piece) { return piece->hasGet; });
  name_->setText(suit->name + " (" + textOf(owned) + "/" + textOf(suit->needEquipments.size()) +
                 ")");
  showEffects(suit->baseAttrs);
  pieces_->fill(suit->needEquipments, Select::None, suit->name);
  forge_->setEnabled(recipeIndex_ >= 0);
}

void SuitCompositionWindow::showEffects(const List<AttrDescBaseData>& effects) {
  std::string columns[2];
  for (std::size_t i = 0; i < effects.size(); ++i) {
    columns[i % 2] +=
        localText("EquipmentAttrs.a" + textOf(effects[i]->key)) + " " +
        ColorUtil::addHtmlColor(ColorUtil::GREEN, escapeMarkup(effects[i]->mainValue)) + "<br>";
  }
  for (int column = 0; column < 2; ++column) effects_[column]->setText(columns[column]);
}

void SuitCompositionWindow::forge() {
  if (ItemModelLocator::instance().holds(ItemType::ITEM_BAG, recipeIndex_, recipe_)) {
    SuitCompositionAnimation::needAnimation =
        ItemCGMessage::CG_COMPILE_SUIT(ItemType::ITEM_BAG, recipeIndex_);
  } else {
    TipManager::bubble(localText("consume.changed"));
  }
  hide();
}
