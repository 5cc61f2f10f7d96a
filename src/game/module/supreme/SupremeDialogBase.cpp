#include "game/module/supreme/SupremeDialogBase.h"

#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/module/supreme/SupremeInfoItem.h"

SupremeDialogBase::SupremeDialogBase() : Dialog(localText("Battle.battleType13"), 685, 377) {
  setTextures("supreme", "10", Memory::GivenBack);
}

void SupremeDialogBase::initialize() {
  constexpr float INFO = 102;
  Dialog::initialize();
  groupImagesContainer = add(make<Container>());
  addBanners(*groupImagesContainer, "supreme_red_won", "supreme_blue_won");
  const auto versus = add(image("cross_vs"));
  versus->setPosition({(dialogWidth() - versus->width()) / 2, 116});
  selfInfo = add(make<SupremeInfoItem>(), {LEFT, INFO});
  otherInfo = add(make<SupremeInfoItem>(), {RIGHT, INFO});
  add(image("dialog_line", {dialogWidth() - 2 * LEFT, 0}), {LEFT, LOWER - 6});
}

void SupremeDialogBase::addBanners(Container& where, const char* left, const char* right) const {
  for (const auto& [picture, x] : {std::pair(left, LEFT), std::pair(right, RIGHT)}) {
    const auto banner = where.add(image(picture));
    banner->setPosition({x + (SupremeInfoItem::WIDTH - banner->width()) / 2, BANNERS});
  }
}

Ptr<GLabel> SupremeDialogBase::addLine(float y, Color color) {
  return add(label("black-22", "",
                   {.color = color, .align = Align::Center, .maxWidth = dialogWidth() - 2 * LEFT}),
             {LEFT, y});
}

bool SupremeDialogBase::showContestants(const List<SupremeContestantInfoData>& contestants) {
  if (contestants.size() < 2) return false;
  selfInfo->setData(*contestants[0]);
  otherInfo->setData(*contestants[1]);
  return true;
}

void SupremeDialogBase::onClose() {
  selfInfo->clearData();
  otherInfo->clearData();
}
