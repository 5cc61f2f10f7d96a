/*
 * Offers a tab for each equipment place of a hero, and below it the gear he wears or could wear
 * there. fill() rebuilds the tabs and selects position_; the change of tab leads to showPlace(),
 * which fills the gear list, and the change of gear hands the selected piece to the panel. Changes
 * in the item store, the item message and the panel's CHANGED all go through refill_ back to
 * fill(). position_ and worn_ outlast such a refill, which lets showPlace() tell it from a real
 * change and keep the player's choice.
 */
#include "game/module/hero/EquipWindow.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/Escape.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/ItemModelLocator.h"
#include "game/component/core/StyleWather.h"
#include "game/component/item/ItemRow.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/UINameType.h"
#include "game/constant/WindowType.h"
#include "game/module/hero/EquipCache.h"
#include "game/module/hero/EquipDescPanel.h"

// A place drawn as a tab button. The base class works from middle(): 53, 47 puts its icon of 70 at
// 18, 12 and makes the item 106 by 94.
class EquipTabItem final : public HeroEquipItem {
 protected:
  void initialize() override {
    HeroEquipItem::initialize();
    StyleWather::styleButton(*this, &StyleManager::findTexture, "1100/equip_tab_btn", SIZE);
  }
  Point middle() const override { return {SIZE.x / 2, SIZE.y / 2}; }

 private:
  static constexpr Point SIZE{106, 94};
};

// Of a set, the piece that lies in the open place.
class EquipCommonItem final : public ItemRow<CommonItem> {
 public:
  explicit EquipCommonItem(const int& position) : ItemRow({470, 98}), position_(position) {}

 protected:
  void initialize() override {
    ItemRow::initialize();
    worn_ = add(image("equip_cur"), {4, 4});
    wornWords_ = add(label("black-20", localText("HeroWindow.EquipmentHasTakeOn"),
                           {.color = ColorUtil::GREEN, .align = Align::Right, .maxWidth = 100}),
                     {356, 56});
    suit_ = add(label("black-20", "",
                      {.color = ColorUtil::LABEL_NORMAL, .align = Align::Right, .maxWidth = 190}),
                {266, 14});
    suit_->setShrinks(true);
  }
  void show(CommonItem* item) override {
    ItemRow::show(item);
    const bool isWorn = item && item->bagId == ItemType::ITEM_HERO_EQUIP;
    worn_->setVisible(isWorn);
    wornWords_->setVisible(isWorn);
    // Rows are shown again with other items, so the name of a former suit has to go before the
    // return for ordinary gear.
    suit_->setText("");
    if (!item || ItemModelLocator::getItemType(item->itemType) != ItemType::TYPE_SUIT) return;
    suit_->setText("(" + item->name + ")");
    // The lookup takes a shared pointer while show() gets a bare one, hence the copy.
    const auto piece = ItemModelLocator::instance().getSuitHiddenItemByPosition(
        std::make_shared<CommonItem>(*item), position_);
    if (piece) line().setItem(piece.get());
  }

 private:
  // Refers to the window's own position_, handed over with std::cref, so a row made earlier still
  // reads the place of the tab that is open now. The window has to outlive its rows.
  const int& position_;
  Ptr<Node> worn_;
  Ptr<GLabel> wornWords_, suit_;
};

void EquipWindow::initialize() {
  constexpr Point SIZE{900, 572};
  setViewPort(Rect{0, 0, SIZE.x, SIZE.y});
  add(image("windowBg", SIZE));
  places_ = add(list<EquipTabItem>({764, 94}, horizontal(3)), {24, 20});
  places_->setName(UINameType::RENDER_GENERAL_EQUIP2);
  places_->setScrolling(ScrollArea::Scrolls::Never, ScrollArea::Scrolls::Never);
  const auto back = add(StyleManager::createButton("btn_return"), {820, 40});
  back->setName(UINameType::BUTTON_GENERAL_EQUIPRETURE);
  back->on(TRIGGERED, this, [this] { hide(); });
  escapePresses(*back);
  gear_ = add(list<EquipCommonItem>({478, 426}, vertical(3), std::cref(position_)), {24, 122});
  panel_ = add(make<EquipDescPanel>(), {506, 122});
  adviser_ = add(make<NpcTalker>(), {180, 190});
  adviser_->setClip(Rect{-50, 0, 640, SIZE.y - 206});
  shop_ = add(button(StyleManager::STYLE_BUTTON_GREEN, localText("EquipmentWindow.btnGoShop")),
              {498, 400});
  shop_->on(TRIGGERED, this, [] { WindowManager::setCurrentWindow(WindowType::WINDOW_SHOP); });
  cache_ = make<EquipCache>(*this);

  places_->on(CHANGED, this, &EquipWindow::showPlace);
  gear_->on(CHANGED, this, [this] { panel_->setItem(hero_, gear_->selected(), position_); });
  panel_->on(CHANGED, this, [this] { refill_(); });
  panel_->on(GEAR_MOVES, this, [this] { cache_->resetBubbleCount(); });
  auto& items = ItemModelLocator::instance();
  items.bind(&ItemModelLocator::equipMap, this, [this] { refill_(); });
  items.bind(&ItemModelLocator::bags, this, [this] { refill_(); });
  always(ApplicationCMD::GC_ITEM_UPDATE, [this] { refill_(); });
}

void EquipWindow::onData() {
  const auto* opening = data<EquipOpening>();
  hero_ = opening->hero;
  position_ = opening->position;
  cache_->setHero(hero_);
  // position_ has just been overwritten and worn_ is left from the last opening, so showPlace()
  // may take the new hero's place for the same one; the old list must not supply a choice to keep.
  gear_->reset();
  fill();
}

void EquipWindow::onClose() {
  hero_ = nullptr;
  cache_->setHero(nullptr);
}

void EquipWindow::fill() {
  // The bindings to the item store last beyond onClose(), so a refill can come when there is no
  // hero.
  if (!hero_) return;
  List<EquipPlace> places;
  for (int position = 1; position <= ItemType::POSITION_ADORN; ++position)
    places.push_back(HeroEquipItem::placeOf(hero_, position));
  places_->fill(std::move(places), Select::None);
  // Positions count from 1 and tabs from 0: position 3 is tab 2.
  places_->setSelectedIndex(position_ - 1);
}

void EquipWindow::showPlace() {
  const auto place = places_->selected();
  if (!place) return;
  // The exchange stores the new place and yields the old one: going from 2 to 3 gives false, a
  // refill while 3 is open gives true.
  const bool isSame = std::exchange(position_, place->position) == place->position;
  auto gear = ItemModelLocator::instance().getEquipByPositionWithBags(
      hero_->heroUUID, position_, ItemModelLocator::Records::Copied);
  // Only the front is asked, so this relies on a worn piece being the first of the list.
  const bool isWorn = !gear.empty() && gear.front()->bagId == ItemType::ITEM_HERO_EQUIP;
  const std::string worn = isWorn ? gear.front()->uuid : "";
  const bool wearsSame = std::exchange(worn_, worn) == worn;
  // The choice is kept only while both the place and the worn piece stay the same. When B replaces
  // A, worn_ changes, former is null and the first row, now B, is selected.
  const auto former = isSame && wearsSame ? gear_->selected() : nullptr;
  // Taken before the list is moved into gear_ below, after which gear can no longer be asked. The
  // same goes for the index of the kept piece.
  const bool isAdornment = position_ == ItemType::POSITION_ADORN, isEmpty = gear.empty();
  const auto kept = std::ranges::find_if(gear, [&](const auto& item) {
    return former && item->uuid == former->uuid;
  });
  const int index = kept == gear.end() ? -1 : static_cast<int>(kept - gear.begin());
  gear_->fill(std::move(gear), index < 0 ? Select::First : Select::None, textOf(position_));
  if (index >= 0) gear_->setSelectedIndex(index);
  panel_->setVisible(!isEmpty);
  adviser_->setVisible(isEmpty);
  shop_->setVisible(isEmpty && !isAdornment);
  adviser_->talk(localText(isAdornment ? "HeroWindow.EquipmentAdornTalk"
                                       : "HeroWindow.EquipmentBuyEquipFirst"));
}
