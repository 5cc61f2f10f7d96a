#include "game/module/adorn/AdornDeComposePanel.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/ItemModelLocator.h"
#include "game/component/common/Payment.h"
#include "game/component/item/ItemPanel.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/ConsumeType.h"
#include "game/constant/WindowType.h"
#include "game/module/adorn/UtilsAdorn.h"
#include "game/net/protocol/Adorn.h"

void AdornDeComposePanel::initialize() {
  constexpr float ICON = 168;
  panel_ = add(make<ItemPanel>(ICON));
  const auto action = [this](const char* key) {
    return add(button(StyleManager::STYLE_BUTTON_GREEN, localText(key)), {206, 431});
  };
  carve_ = action("Adorn.adornCarve");
  takeApart_ = action("Adorn.adornDeCompose");
  carve_->on(TRIGGERED, this, &AdornDeComposePanel::carve);
  takeApart_->on(TRIGGERED, this, &AdornDeComposePanel::takeApart);
  NResponder::add(ApplicationCMD::GC_CAVE_FREE_TIMES, scope(),
                  [this](int freeTimes) { freeCaveTimes = freeTimes; });
}

void AdornDeComposePanel::showDeCompose(bool takesApart) {
  takeApart_->setVisible(takesApart);
  carve_->setVisible(!takesApart);
}

void AdornDeComposePanel::setItem(const CommonItem& item) {
  item_ = item;
  carve_->setEnabled(item.itemType == ItemType::ITEM_TYPE_SENIOR_ADORN);
  takeApart_->setEnabled(item.position == ItemType::POSITION_ADORN);
  panel_->setItem(&item_);
  if (item.index == ItemModelLocator::NULL_ITEM_INDEX) return;
  std::string summary;
  for (const int attribute : {UtilsAdorn::GOVERN, UtilsAdorn::BRAVE}) {
    const auto [name, value] = ItemModelLocator::getSingleAttributeString(item, attribute);
    summary += (summary.empty() ? "" : "   ") + name + " " + value;
  }
  panel_->setWords(item.name, summary, ColorUtil::getColorByQuality(item.rarity));
}

void AdornDeComposePanel::carve() {
  WindowManager::showWindow(WindowType::WINDOW_ADORN_CARVE, AdornOpening{item_, freeCaveTimes},
                            WindowManager::Below::Kept);
}

void AdornDeComposePanel::takeApart() {
  if (item_.index == ItemModelLocator::NULL_ITEM_INDEX) return;
  pay(*takeApart_, ConsumeType::ADORN_DISASSEMBLE, {item_.bagId, item_.index},
      {.isStillThere = [item = item_] { return UtilsAdorn::isStillThere(item); },
       .until = ApplicationCMD::GC_ITEM_UPDATE});
}
