#include "game/module/gem/GemWindow.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/common/model/ItemModelLocator.h"
#include "game/component/common/SimpleLabel.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/WindowType.h"
#include "game/module/gem/GemDescPanel.h"
#include "game/module/gem/GemHelpPanel.h"

namespace {

constexpr std::size_t MIN_SHOW_LENGTH = 20;
constexpr float LEFT = 24, WIDTH = 372, HEAD = 44;

}  // namespace

void GemWindow::initialize() {
  constexpr Point DETAIL{410, 10};
  TabWindow::initialize();
  own_ = add(make<SimpleLabel>(localText("GemNew.ownTip")), {LEFT + 14, 16});
  tip_ = add(make<Container>(), {LEFT, 16});
  tip_->add(image("1600/dl-huawen2", {48, 33}), {0, -4});
  tip_->add(image("1600/dl-huawen1", {48, 33}), {WIDTH - 48, -4});
  tip_->add(label("black-20", localText("GemNew.selectTip"),
                  {.color = ColorUtil::LABEL_TITLE, .align = Align::Center, .maxWidth = WIDTH}));
  cells_ = add(list<GemRender>({358, 436}, tiled(8)), {LEFT + 14, 10 + HEAD});
  cells_->on(PICKED, this, &GemWindow::picked);
  panel_ = add(make<GemDescPanel>(), DETAIL);
  panel_->on(GEMS_REFRESH, this, &GemWindow::changed);
  panel_->on(GEMS_COMBINED, this, [this](int level) { selectLevel_ = level; });
  help_ = add(make<GemHelpPanel>(Point{-445, 208}, Point{483, 250}), DETAIL + Point{457, 8});
  help_->on(CHANGED, this, [this] { panel_->setActionsVisible(!help_->isOpen()); });

  using namespace ApplicationCMD;
  always(GC_GEM_INFO, [this](int topLevel, const List<GemCompoundInfo>& rules) {
    panel_->setRules(topLevel, rules);
  });
  always(ROLE_END, [this] { panel_->setRules(0, {}); });
  always(GC_ITEM_UPDATE, [this](const Ptr<CommonItem>& item) {
    if (item->bagId == ItemType::ITEM_GEMS) changed();
  });
  ItemModelLocator::instance().bind(&ItemModelLocator::gems, this, [this] { changed(); });
}

void GemWindow::onOpen() {
  chosen_.clear();
  panel_->stopRefining();
  if (!panel_->hasRules()) GemCGMessage::CG_GEM_INFO();
  fill();
}

void GemWindow::onClose() {
  help_->setOpen(false);
  selectLevel_ = 0;
}

void GemWindow::picked() {
  const auto gem = cells_->selected();
  if (panel_->isRefining()) return panel_->feed(*gem);
  selectLevel_ = 0;
  chosen_ = gem->uuid;
  panel_->setData(gem);
}

void GemWindow::changed() {
  if (isOpen()) refill_();
}

void GemWindow::fill() {
  auto& model = GemDataModelLocator::instance();
  const bool isFeeding = panel_->isRefining();
  if (isFeeding) model.filterData();
  const auto gems = isFeeding ? model.gemsShow : ItemModelLocator::instance().getFilterGemArr();
  own_->setText(textOf(model.currentRefineGemNum) + "/" + textOf(model.refineGemMaxNum));
  own_->setVisible(!isFeeding &&
                   GameFuncModelLocator::instance().getWindowTabOpen(WindowType::WINDOW_JINGSHI));
  tip_->setVisible(isFeeding);
  cells_->setSelects(isFeeding ? ListView::Selects::Moment : ListView::Selects::One);
  cells_->fill(withEmptyCells(gems, MIN_SHOW_LENGTH), Select::None);
  if (isFeeding) return;
  help_->setVisible(!gems.empty());
  if (gems.empty()) return panel_->setData(nullptr);
  const int place = placeOfChosen(gems);
  cells_->setSelectedIndex(place);
  if (std::exchange(chosen_, cells_->selected()->uuid) != cells_->selected()->uuid)
    cells_->showIndex(place);
  panel_->setData(cells_->selected());
}

int GemWindow::placeOfChosen(const List<CommonItem>& gems) const {
  auto found = std::ranges::find_if(gems, [this](const auto& gem) {
    return selectLevel_ > 0 && gem->level == selectLevel_ &&
           gem->itemType != GemDataModelLocator::REFINED_GEM;
  });
  if (found == gems.end()) found = std::ranges::find(gems, chosen_, &CommonItem::uuid);
  return found == gems.end() ? 0 : static_cast<int>(found - gems.begin());
}
