/*
 * Lets the player choose another material to give, from a list that drops over the present card.
 * The selected state of toggle_ governs the list: its CHANGED handler shows or hides drop_, so
 * close only has to unselect the button. A choice is sent as BLACK_MARKET_SWITCH with its place in
 * DataArray; the panel closes on it, and the window, which hears the same event while open, calls
 * updateData to list what is left.
 */
#include "game/module/market/BlackMarketSwitchPanel.h"

#include "game/common/managers/Escape.h"
#include "game/common/managers/StyleManager.h"
#include "game/component/common/Panels.h"
#include "game/constant/ApplicationCMD.h"
#include "game/module/market/BlackMarketWindow.h"
#include "game/module/market/GoodsCard.h"

namespace {

std::string nameOf(int index) {
  const auto& known = BlackMarketWindow::DataArray;
  // As an unsigned number -1 becomes huge, so the single comparison below catches negative places
  // as well as those past the end.
  const auto place = static_cast<std::size_t>(index);
  return place < known.size() ? GoodsCard::materialName(known[place]->typeOfMaterialForExchange)
                              : "";
}

}  // namespace

void BlackMarketSwitchButton::initialize() {
  GListItemRenderer::initialize();
  choose_ = add(button(StyleManager::STYLE_BUTTON_GREEN, ""));
  choose_->on(TRIGGERED, this, [this] {
    if (data()) NResponder::dispatch(ApplicationCMD::BLACK_MARKET_SWITCH, *data());
  });
}

void BlackMarketSwitchButton::show(const int* index) {
  if (index) choose_->setText(nameOf(*index));
}

void BlackMarketSwitchPanel::initialize() {
  constexpr Point CARD = GoodsCard::SIZE;
  drop_ = add(make<Container>());
  drop_->add(make<WindowTile>(CARD));
  drop_->add(image("tip_bg", CARD));
  title_ =
      drop_->add(label("black-bf-24", "",
                       {.color = GoodsCard::TITLE, .align = Align::Center, .maxWidth = CARD.x}),
                 {0, 13});
  others_ = drop_->add(list<BlackMarketSwitchButton>({152, 250}, vertical(12)), {34, 62});
  others_->setSelects(ListView::Selects::Nothing);
  toggle_ = add(make<Button>(), {CARD.x - 40, 16});
  // The first picture is for the closed list, the second for the open one, whatever their names
  // suggest.
  toggle_->setSkin(Button::State::Up, image("picker_selected"));
  toggle_->setSkin(Button::State::Up, image("picker_up"), Button::Form::Selected);
  // Being a child of the button, the box widens what can be touched. Its offset undoes the
  // button's own place: CARD.x - 40 + 40 - CARD.x = 0 across and 16 - 13 = 3 down, so it spans the
  // card's full width.
  toggle_->add(make<ColorBox>(CARD.x, 52.f, rgb(0, 0)), {40 - CARD.x, -13});  // the name, too
  toggle_->setToggle(true);
  toggle_->on(CHANGED, this, [this] {
    drop_->setVisible(toggle_->isSelected());
    // An empty std::function throws when called, so the owner has to set showFonts before the
    // button can change.
    showFonts(!toggle_->isSelected());
  });
  drop_->setVisible(false);
  escapeCloses(scope(), *drop_, [this] { close(); });
  NResponder::add(ApplicationCMD::BLACK_MARKET_SWITCH, this, [this] { close(); });
}

void BlackMarketSwitchPanel::close() { toggle_->setSelected(false); }

void BlackMarketSwitchPanel::updateData() {
  const int present = BlackMarketWindow::CurrentIndex;
  title_->setText(nameOf(present));
  std::vector<int> others;
  // With three materials and place 1 on show, the list gets 0 and 2. With a single one nothing is
  // left to choose, and the button is hidden.
  for (int i = 0; i < static_cast<int>(BlackMarketWindow::DataArray.size()); ++i) {
    if (i != present) others.push_back(i);
  }
  toggle_->setVisible(!others.empty());
  others_->fill(std::move(others), Select::None);
}
