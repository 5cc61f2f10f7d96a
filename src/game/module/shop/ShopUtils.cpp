/*
 * Decides whether a purchase is possible and whether the goods may be replaced without a warning.
 * The limits and grades come from the server through ShopWindow; silver, heroes and items are read
 * from the shared models at each call.
 */
#include "game/module/shop/ShopUtils.h"

#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/ItemModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/constant/WindowType.h"

namespace {

constexpr int BOUGHT = 1;
constexpr float BUBBLE_SIZE = 24;

const PlayerModelLocator& player() { return PlayerModelLocator::instance(); }

// One limit must match in full. With a limit of rarity 4, 2 skills and level 50, a piece of rarity
// 4 with 3 skills is precious at level 50, but no longer at 51.
bool isPrecious(const ShopItem& item) {
  const int skills = static_cast<int>(item.specAttrs.size());
  return std::ranges::any_of(ShopUtils::refreshLimit, [&](const auto& limit) {
    return item.rarity == limit->rarityId && skills >= limit->skillQuantity &&
           player().level <= limit->roleLevel;
  });
}

}  // namespace

int ShopUtils::heldBy(const ShopItem& item) {
  return ItemModelLocator::instance().getHeroEquipNumber(item.templateId);
}

bool ShopUtils::needRefresh() {
  return std::ranges::none_of(ItemModelLocator::instance().shops, [](const auto& item) {
    // One for each hero is enough: with five heroes, a fifth copy makes the piece no reason to
    // keep the goods.
    const bool hasEnough = heldBy(*item) >= static_cast<int>(player().heros.size());
    return item->state != BOUGHT && !hasEnough && isPrecious(*item);
  });
}

bool ShopUtils::canBuy(int price) {
  // Silver is checked first, and a lack of it ends the check, so the player hears of one obstacle
  // at a time. Silver equal to the price is enough.
  if (player().silver < price) {
    TipManager::bubble(localText("dialog.dialogSilverNotEnough"), nullptr, {.size = BUBBLE_SIZE});
    TipManager::ask(localText("dialog.dialogSilverGoto"),
                    {localText("MaterialWindow.btnLabelSacrifice"),
                     [] { WindowManager::setCurrentWindow(WindowType::WINDOW_SACRIFICE); }});
    return false;
  }
  const bool hasRoom = ItemModelLocator::instance().baghasEmpty();
  if (!hasRoom) {
    TipManager::bubble(localText("dialog.dialogBagFull"), nullptr, {.size = BUBBLE_SIZE});
  }
  return hasRoom;
}
