/*
 * Dresses a cell of the drop-down list as a button with the "pickerItem" skin and black text.
 */
#include "game/component/GPickerList.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/StyleManager.h"
#include "game/component/core/StyleWather.h"

void PickerItem::initialize() {
  GListRow::initialize();
  StyleWather::styleButton(*this, &StyleManager::findTexture, "pickerItem", {234, 53});
  setTextFormat(StyleManager::textFormat("black-22", {.color = ColorUtil::BLACK}));
}
