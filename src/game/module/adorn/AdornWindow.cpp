#include "game/module/adorn/AdornWindow.h"

#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/ItemModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/component/common/Answer.h"
#include "game/component/common/HelpButton.h"
#include "game/component/common/SimpleLabel.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/CapitalType.h"
#include "game/constant/ConsumeType.h"
#include "game/constant/WindowType.h"
#include "game/module/adorn/AdornComposePanel.h"
#include "game/module/adorn/AdornDeComposePanel.h"
#include "game/module/adorn/UtilsAdorn.h"
#include "game/net/protocol/Common.h"
#include "platform/data/Text.h"

namespace {

constexpr std::size_t BASES = 5, COLUMNS = 4, CELLS = 20;  // at least so many are shown

}  // namespace

void AdornWindow::initialize() {
  TabWindow::initialize();
  adviser_ = add(make<NpcTalker>(), {200, 110});
  adviser_->setClip(Rect{-50, 0, 640, 396});
  adviser_->talk(localText("Adorn.plaseGiveAdorn"));
  adviser_->setVisible(false);
  makeWorkshop();
  makeHead();
  always(ApplicationCMD::GC_REQUEST_ADORN_FACTORY, &AdornWindow::requestAdornFactory);
  always(ApplicationCMD::GC_COMPILE_ADORN_FORMULA,
         [this](const List<CommonItemShort>& items, int needJadeNum) {
           compose_->setData(items, needJadeNum);
         });
  always(ApplicationCMD::GC_ITEM_UPDATE, &AdornWindow::changed);
  always(ApplicationCMD::ROLE_END, &AdornWindow::forget);
  auto& items = ItemModelLocator::instance();
  items.bind(&ItemModelLocator::bags, this, [this] { changed(); });
  items.bind(&ItemModelLocator::adorn, this, [this] { changed(); });
  PlayerModelLocator::instance().bind(&PlayerModelLocator::adornFunc, this, [this] { changed(); });
}

void AdornWindow::makeHead() {
  level_ = add(label("lishugrow-30", "", {.maxWidth = 172}), {30, 4});
  level_->setShrinks(true);
  const auto jade =
      add(make<SimpleLabel>(localText("Adorn.myYuShi"), SimpleLabelLook{.style = "black-20"}),
          {30, 42});
  PlayerModelLocator::instance().bind(
      &PlayerModelLocator::adorn, jade.get(),
      [jade = jade.get()](int amount) { jade->setCapital(CapitalType::TYPE_ADORN, amount); });
  const auto action = [this](const char* key) {
    const auto made = add(button(StyleManager::STYLE_BUTTON_GREEN, localText(key)), {214, 12});
    made->setVisible(false);
    return made;
  };
  blueprint_ = action("Adorn.adornTuZhiBtn");
  blueprint_->on(TRIGGERED, this,
                 [] { WindowManager::setCurrentWindow(WindowType::WINDOW_COUPON); });
  build_ = action("Adorn.adornBuildBtn");
  build_->on(TRIGGERED, this, [this] {
    awaitAnswer(*build_, CommonCGMessage::CG_CONFIRM_CONSUME(ConsumeType::ADORN_FACTORY_UPDATE, {}),
                ApplicationCMD::GC_REQUEST_ADORN_FACTORY);
  });
  help_ =
      add(make<HelpButton>(localText("Adorn.adornLevelStr"), HelpButton::Box::Right), {374, 13});
  help_->setVisible(false);
}

void AdornWindow::makeWorkshop() {
  workshop_ = add(make<Container>());
  workshop_->setVisible(false);
  tabs_ = workshop_->add(list<AdornTabRender>({109, 302}, vertical(1)), {24, 72});
  tabs_->setScrolling(ScrollArea::Scrolls::Never, ScrollArea::Scrolls::Never);
  bases_ = workshop_->add(list<AdornItemRender>({275, 418}, vertical(9)), {140, 72});
  storage_ = workshop_->add(list<AdornSmallItemRender>({376, 420}, tiled(14)), {146, 72});
  compose_ = workshop_->add(make<AdornComposePanel>(), {428, 10});
  panel_ = workshop_->add(make<AdornDeComposePanel>(), {546, 10});
  tabs_->on(CHANGED, this, &AdornWindow::showTab);
  bases_->on(CHANGED, this, &AdornWindow::showBase);
  storage_->on(CHANGED, this, &AdornWindow::showStored);
}

void AdornWindow::onOpen() {
  AdornCGMessage::CG_REQUEST_ADORN_FACTORY();
  changed();
}

void AdornWindow::onClose() { help_->close(); }

void AdornWindow::requestAdornFactory(const AdornGCMessage::GC_REQUEST_ADORN_FACTORY& factory) {
  const bool isBuilt = factory.curLevel > 0, isHighest = factory.curLevel == factory.maxFactoryLvl;
  panel_->freeCaveTimes = factory.freeCaveTimes;
  level_->setText(StringUtil::substitute(localText("Adorn.adornLevel"), factory.curLevel));
  level_->setColor(ColorUtil::getColorByQuality(factory.curLevel + 1));
  blueprint_->setVisible(!isHighest && factory.hasUpdateItem == 0);
  build_->setVisible(!isHighest && factory.hasUpdateItem != 0);
  build_->setText(localText(isBuilt ? "Adorn.adornUpdateBtn" : "Adorn.adornBuildBtn"));
  adviser_->setVisible(!isBuilt);
  workshop_->setVisible(isBuilt);
  help_->setVisible(isBuilt);
  if (!isBuilt) return;
  std::vector<std::string> lines;
  for (const std::string& help : factory.helps)
    std::ranges::move(split(help, ','), std::back_inserter(lines));
  help_->setLines(std::move(lines));
  tabs_->fill(factory.canDisassemble != 0 ? std::vector<int>{Compose, Carve, Disassemble}
                                          : std::vector<int>{Compose, Carve});
}

void AdornWindow::forget() {
  compose_->setData({}, 0);
  requestAdornFactory({});
  adviser_->setVisible(false);
  level_->setText("");
}

void AdornWindow::showTab() {
  const int tab = tabs_->selected();
  if (tab == 0) return;
  bases_->setVisible(tab == Compose);
  compose_->setVisible(tab == Compose);
  storage_->setVisible(tab != Compose);
  panel_->setVisible(tab != Compose);
  panel_->showDeCompose(tab == Disassemble);
  if (tab != Compose) updateAdornStorage();
}

void AdornWindow::changed() {
  if (isOpen()) refill_();
}

void AdornWindow::fill() {
  updateBaseAdorns();
  updateAdornStorage();
  compose_->countMaterials();
}

void AdornWindow::updateBaseAdorns() {
  const auto bases =
      ItemModelLocator::instance().getCommonItemsByItemType(ItemType::ITEM_TYPE_ADORN);
  base_.refill(*bases_,
               UtilsAdorn::filterAdornsByRarity(bases, PlayerModelLocator::instance().adornFunc),
               BASES);
}

void AdornWindow::updateAdornStorage() {
  const auto& owned = ItemModelLocator::instance();
  List<CommonItem> items;
  if (tabs_->selected() != Disassemble) {
    items = owned.getAllHeroEquipByPosition(ItemType::POSITION_ADORN);
    std::ranges::stable_sort(items, std::greater(),
                             [](const auto& item) { return textOf(item->rarity); });
  }
  std::ranges::copy(
      owned.getCommonItemsByItemType(ItemType::ITEM_TYPE_ADORN, ItemType::ITEM_TYPE_SENIOR_ADORN),
      std::back_inserter(items));
  std::ranges::copy(owned.adorn, std::back_inserter(items));
  const std::size_t cells = (items.size() / COLUMNS + 1) * COLUMNS;
  stored_.refill(*storage_, std::move(items), std::max(cells, CELLS));
}

void AdornWindow::showBase() {
  const auto base = bases_->selected();
  if (!base) return;
  base_.note(*bases_);
  compose_->setComposeCommonItem(*base);
  if (base->index != ItemModelLocator::NULL_ITEM_INDEX)
    AdornCGMessage::CG_GET_COMPILE_ADORN_FORMULA(base->index);
}

void AdornWindow::showStored() {
  const auto item = storage_->selected();
  if (!item) return;
  stored_.note(*storage_);
  panel_->setItem(*item);
}
