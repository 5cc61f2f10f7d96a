/*
 * Leads from a hero to gear to the washing panel: choosing a hero fills the list of gear, and
 * choosing gear hands it to the panel with the hero who washes. Choices come in through the
 * CHANGED handlers, and showHero, fill and showItem each end by calling the next step. Wash
 * counters go straight to the panel, while an item update refills the list only if the chosen gear
 * has left its place.
 */
#include "game/module/wash/WashWindow.h"

#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/ItemModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/component/common/HelpButton.h"
#include "game/component/common/HeroIcon.h"
#include "game/constant/UINameType.h"
#include "game/module/wash/WashDescPanel.h"

class WashWindow::WashEquipRender final : public ItemRow<CommonItem> {
 public:
  WashEquipRender() : ItemRow({275, 92}) {}
};

bool WashWindow::hasSecret(const CommonItem& item) {
  // At rarity 5 two skills are washable, so a third makes the secret one; at rarity 6 it takes a
  // fourth. Lower rarities never pass, as at most one of their skills is washable.
  const int washable = most(TOP_WASH_NUM, item.rarity);
  return washable > 1 && static_cast<int>(item.specAttrs.size()) > washable;
}

void WashWindow::initialize() {
  TabWindow::initialize();
  heads_ = add(list<HeroHeadItem>({109, 479}, vertical(1)), {28, 10});
  heads_->setName(UINameType::RENDER_WASH_HERO);
  showMore(*heads_);
  equips_ = add(list<WashEquipRender>({275, 480}, vertical(7)), {146, 10});
  equips_->setName(UINameType::RENDER_WASH_EQUIP);
  adviser_ = add(make<NpcTalker>(), {280, 120});
  adviser_->setClip(Rect{-50, 0, 640, 386});
  adviser_->talk(localText("EquipmentWindow.washNpcTalk"));
  panel_ = add(make<WashDescPanel>(), {434, 10});
  help_ = add(make<HelpButton>(localText("EquipmentWindow.washHelpWords1"), HelpButton::Box::Left),
              {866, 18});
  help_->setLines(
      {localText("EquipmentWindow.washHelpWords2"), localText("EquipmentWindow.washHelpWords3")});
  heads_->on(CHANGED, this, &WashWindow::showHero);
  equips_->on(CHANGED, this, &WashWindow::showItem);
  always(ApplicationCMD::GC_WASH_UPDATE, [this](const ItemGCMessage::GC_WASH_UPDATE& counters) {
    panel_->updateWashData(counters);
  });
  always(ApplicationCMD::GC_ITEM_UPDATE, &WashWindow::changed);
  opensOn(ApplicationCMD::GC_WASH_UPDATE, &ItemCGMessage::CG_WASH_UPDATE);
}

void WashWindow::onOpen() {
  using Player = PlayerModelLocator;
  // A hero from an earlier opening must go, since showHero leaves hero_ alone while the bag is
  // selected.
  hero_.reset();
  heads_->fill(Player::instance().getShowHeros(Player::PlayerBag | Player::Closed));
  showHero();
}

void WashWindow::onClose() {
  heads_->reset();
  equips_->reset();
  panel_->close();
  help_->close();
}

// Those who have nothing on keep the one who washes.
void WashWindow::showHero() {
  const auto chosen = heads_->selected();
  if (chosen && chosen->heroID != HeroIcon::PLAYER_BAG_HEROID) hero_ = chosen;
  fill();
}

void WashWindow::fill() {
  const auto& items = ItemModelLocator::instance();
  const auto chosen = heads_->selected();
  List<CommonItem> gear;
  if (chosen) {
    gear = chosen->heroID == HeroIcon::PLAYER_BAG_HEROID
               ? items.bags
               : items.getItems(ItemType::ITEM_HERO_EQUIP, chosen->heroUUID.toString());
  }
  std::erase_if(gear, [](const auto& item) { return item->canEnhance == 0; });
  // Ids are compared as text, greatest first; gear with equal ids keeps its order.
  std::ranges::stable_sort(gear, std::greater(),
                           [](const auto& item) { return textOf(item->templateId); });
  const bool hasGear = !gear.empty();
  panel_->setVisible(hasGear);
  help_->setVisible(hasGear);
  adviser_->setVisible(!hasGear);
  // Read before the list is filled anew without a choice. Gear is found again by its pointer, and
  // if it is gone the first row is chosen.
  const auto former = equips_->selected();
  const auto same = std::ranges::find(gear, former);
  const int place = former && same != gear.end() ? static_cast<int>(same - gear.begin()) : 0;
  equips_->fill(std::move(gear), Select::None, textOf(heads_->selectedIndex()));
  if (hasGear) equips_->setSelectedIndex(place);
  // Needed for an empty list too, where no row gets selected and the panel must still be told.
  showItem();
}

void WashWindow::showItem() {
  help_->close();
  panel_->setItem(equips_->selected(), hero_);
}

// What has left its place isn't washed any more.
void WashWindow::changed() {
  if (!isOpen()) return;
  const auto item = equips_->selected();
  if (item && !panel_->isStillThere()) refill_();
}
