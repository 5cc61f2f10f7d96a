/*
 * Shows one item and offers to put it on when it lies in the bag, or to take it off when it lies
 * elsewhere. setItem() keeps a copy, so takeOn() and takeOff() first look the piece up in the
 * store; if it is not found, they raise CHANGED for the owner to refill and send nothing.
 * Otherwise both end in move(), which sends the request.
 */
#include "game/module/hero/EquipDescPanel.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/SoundManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/model/ItemModelLocator.h"
#include "game/common/model/SoundModelLocator.h"
#include "game/component/common/Answer.h"
#include "game/component/item/ItemPanel.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/UINameType.h"

void EquipDescPanel::initialize() {
  constexpr Point BUTTON{109, 384};
  panel_ = add(make<ItemPanel>(124.f, ItemDescor::Suits::WithExtra));
  takeOn_ =
      add(button(StyleManager::STYLE_BUTTON_GREEN, localText("HeroWindow.btnTakeOn")), BUTTON);
  takeOn_->setName(UINameType::BUTTON_GENERAL_EQUIPON);
  takeOn_->on(TRIGGERED, this, &EquipDescPanel::takeOn);
  takeOff_ =
      add(button(StyleManager::STYLE_BUTTON_YELLOW, localText("HeroWindow.btnTakeOff")), BUTTON);
  takeOff_->setName(UINameType::BUTTON_GENERAL_EQUIPOFF);
  takeOff_->on(TRIGGERED, this, &EquipDescPanel::takeOff);
}

void EquipDescPanel::setItem(const Ptr<UserHeroData>& hero, const Ptr<CommonItem>& item,
                             int position) {
  hero_ = hero;
  item_ = item ? *item : CommonItem();
  panel_->setItem(item.get());
  takeOn_->setVisible(item && item->bagId == ItemType::ITEM_BAG);
  takeOff_->setVisible(item && item->bagId != ItemType::ITEM_BAG);
  // Of a set, the piece that lies in this place.
  const auto piece = ItemModelLocator::instance().getSuitHiddenItemByPosition(item, position);
  // Overwrites the icon and words that the suit itself has just set. item_ still holds the suit,
  // so the buttons move the suit and not the piece on display.
  if (piece) {
    panel_->icon().setItem(piece.get());
    panel_->setWords(piece->name, ItemModelLocator::getSuitSkillString(*piece),
                     ColorUtil::getColorByQuality(piece->rarity));
  }
}

void EquipDescPanel::takeOn() {
  const auto& bag = ItemModelLocator::instance().bags;
  const auto stored = std::ranges::find(bag, item_.uuid, &CommonItem::uuid);
  if (stored == bag.end()) return raise(CHANGED);
  // The piece may have been shifted within the bag, so it is found by uuid and its index is taken
  // afresh. Positions count from 1 and the hero's slots from 0: position 3 goes to slot 2.
  item_.index = (*stored)->index;
  move(*takeOn_, ItemType::ITEM_HERO_EQUIP, item_.position - 1, SoundType::SOUND_EQUIPDROPUP);
}

void EquipDescPanel::takeOff() {
  const auto& items = ItemModelLocator::instance();
  // A free slot has to exist before getSpaceBagIndex() is asked for the target below.
  if (!items.baghasEmpty()) {
    return TipManager::bubble(localText("dialog.dialogBagFull"), takeOff_, {.size = 24});
  }
  // Unlike in takeOn(), the index has to match as well, since the request uses it as it was
  // copied.
  if (!items.holds(item_.bagId, item_.index, item_.uuid, hero_->heroUUID.toString()))
    return raise(CHANGED);
  move(*takeOff_, ItemType::ITEM_BAG, items.getSpaceBagIndex(), SoundType::SOUND_EQUIPDROPDOWN);
}

void EquipDescPanel::move(GButton& pressed, int toBag, int toIndex, const char* sound) {
  // Raised before the request, so that EquipWindow starts its bubbles from the first offset again
  // before the answer changes the hero's attributes.
  raise(GEAR_MOVES);
  SoundModelLocator::playSound(sound);
  awaitAnswer(
      pressed,
      ItemCGMessage::CG_MOVE_ITEM(item_.bagId, item_.index, toBag, toIndex, hero_->heroUUID),
      ApplicationCMD::GC_ITEM_UPDATE);
}
