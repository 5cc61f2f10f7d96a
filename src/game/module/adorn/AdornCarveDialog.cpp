/*
 * Lets the player carve the properties of an adornment anew, lock those to be kept, activate
 * further rows, and change or restore its skill. onData() takes the adornment and the free
 * carvings from the opening and asks for the costs, which arrive later as a message. showItem()
 * reads the adornment's extra information into rows and skill, and checkLocks() derives from rows,
 * locks and currency what may be locked and what it costs. All purchases go through buy(), and an
 * item update brings the changed adornment back to showItem().
 */
#include "game/module/adorn/AdornCarveDialog.h"

#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/component/common/Payment.h"
#include "game/component/common/ScrollText.h"
#include "game/component/common/SimpleLabel.h"
#include "game/component/item/ItemIcon.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/ConsumeType.h"
#include "game/constant/WindowType.h"
#include "game/net/protocol/Adorn.h"
#include "platform/control/CheckBox.h"

AdornCarveDialog::AdornCarveDialog() : Dialog(localText("Adorn.adornCarveTitle"), 685, 484) {}

void AdornCarveDialog::initialize() {
  Dialog::initialize();
  makeHead();
  makeRows();
  makePayment();
  // These handlers write to the controls, so they follow the three methods that make them.
  always(ApplicationCMD::GC_ITEM_UPDATE, &AdornCarveDialog::updateSigleItem);
  always(ApplicationCMD::GC_CAVE_COSTS, [this](int baseGoldCost, int baseJadeCost) {
    baseGoldCost_ = baseGoldCost, baseJadeCost_ = baseJadeCost;
    checkLocks();
  });
  always(ApplicationCMD::GC_CAVE_FREE_TIMES, [this](int freeTimes) {
    freeCaveTimes_ = freeTimes;
    showPayment();
  });
  showItem();
  showPayment();
}

void AdornCarveDialog::makeHead() {
  add(image("namebg", {220, 78}), {70, 68});  // red values need a dark ground
  icon_ = add(make<ItemIcon>(Point{78, 78}, ItemIcon::Stars::Small), {30, 68});
  const SimpleLabelLook value{.maxWidth = 160};
  govern_ = add(make<SimpleLabel>(localText("Adorn.tongShu"), value), {122, 76});
  brave_ = add(make<SimpleLabel>(localText("Adorn.wuLi"), value), {122, 112});
  skill_ = add(make<ScrollText>(Point{250, 78}), {290, 70});
  // Both buttons share one place, and showSkill() decides on their visibility.
  change_ = add(StyleManager::createButton("4/orna_zhuanhuan"), {550, 84});
  restore_ = add(StyleManager::createButton("4/orna_huifu"), {550, 84});
  change_->on(TRIGGERED, this, &AdornCarveDialog::change);
  restore_->on(TRIGGERED, this, [this] {
    WindowManager::showWindow(WindowType::WINDOW_ADORN_HUIFU, AdornOpening{item_, freeCaveTimes_});
  });
  add(image("dialog_line", {633, 0}), {26, 149});
}

void AdornCarveDialog::makeRows() {
  float y = 163;
  for (auto& row : rows_) {
    row = add(make<AdornCarvePropItem>(), {26, y});
    row->lock()->on(CHANGED, this, &AdornCarveDialog::checkLocks);
    // The row is asked for its number only when pressed, because showRows() may have given it
    // another since.
    row->activation()->on(TRIGGERED, this, [this, row = row.get()] { activate(row->next()); });
    y += 46;
  }
  add(image("dialog_line", {633, 0}), {26, y});
}

void AdornCarveDialog::makePayment() {
  free_ = add(label("black-20", "", {.color = ColorUtil::LABEL_NORMAL}), {46, 400});
  // The order matters: mode() and checkLocks() take index 0 for jade and the other for gold.
  payment_ = add(make<RadioGroup>(), {46, 356});
  payment_->addChoice(make<RadioButton>(), {0, 0})->setText(localText("Adorn.YuShiCarve"));
  payment_->addChoice(make<RadioButton>(), {0, 48})->setText(localText("Adorn.JinBiCarve"));
  payment_->on(CHANGED, this, &AdornCarveDialog::checkLocks);
  price_ =
      add(make<SimpleLabel>(
              "", SimpleLabelLook{.maxWidth = 170, .align = Align::Right, .style = "black-30"}),
          {316, 384});
  carve_ = add(button(StyleManager::STYLE_BUTTON_GREEN, localText("Adorn.freeCarve")), {506, 380});
  carve_->on(TRIGGERED, this, &AdornCarveDialog::ask);
}

void AdornCarveDialog::onData() {
  const auto* opening = data<AdornOpening>();
  // Compared before item_ is replaced. Locks belong to the rows of one adornment, so another one
  // starts without them, while the same one keeps its own.
  if (opening->item.uuid != item_.uuid) unlockAll();
  item_ = opening->item;
  freeCaveTimes_ = opening->freeCaveTimes;
  showItem();
  showPayment();
  // The answer ends in checkLocks(). Until it comes, the price is reckoned with the costs known so
  // far.
  askCosts();
}

void AdornCarveDialog::onOpen() { payment_->setSelectedIndex(0); }

void AdornCarveDialog::closeDialog() {
  unlockAll();
  Dialog::closeDialog();
}

void AdornCarveDialog::askCosts() const {
  // A wearer of 0 means that nobody wears it, and then its index is enough. A worn one is also
  // named by its bag and its wearer.
  if (const int wearer = UtilsAdorn::wearerOf(item_); wearer != 0) {
    AdornCGMessage::CG_GET_CAVE_COSTS_ON_HERO(item_.bagId, item_.index, wearer);
  } else {
    AdornCGMessage::CG_GET_CAVE_COSTS(item_.index);
  }
}

// News also tells of what has left, and of what has come to lie in its place.
void AdornCarveDialog::updateSigleItem(const Ptr<CommonItem>& item) {
  if (item->uuid != item_.uuid || !UtilsAdorn::isStillThere(item_)) return;
  item_ = *item;
  showItem();
}

void AdornCarveDialog::showItem() {
  icon_->setItem(&item_);
  const Color color = ColorUtil::getColorByQuality(item_.rarity);
  for (const auto& [label, attribute] :
       {std::pair(govern_, UtilsAdorn::GOVERN), std::pair(brave_, UtilsAdorn::BRAVE)}) {
    label->setText(UtilsAdorn::valueOf(item_, attribute));
    label->setTitleColor(color);
    label->setContentColor(color);
  }
  const Data extra = Data::parse(item_.extraInfo);
  showRows(extra);
  showSkill(extra);
  // Has to follow showRows(), as the number of active rows decides how many may be locked.
  checkLocks();
}

// They become active from the first on.
void AdornCarveDialog::showRows(const Data& extra) {
  const std::vector<Data> properties = extra.list("AdornProperty");
  // A negative number counts as 0. With room for 4 and properties in the first two rows, those two
  // are filled, active_ becomes 2, the next two are set inactive with that 2, and rows beyond the
  // fourth are hidden.
  const auto count = static_cast<std::size_t>(std::max(0, extra.integer("AdornMaxPropNum")));
  active_ = 0;
  for (std::size_t row = 0; row < UtilsAdorn::ROWS; ++row) {
    const auto property = UtilsAdorn::propertyOf(properties, row);
    if (row >= count) {
      rows_[row]->hide();
    } else if (property) {
      rows_[row]->setProperty(*property);
      ++active_;
    } else {
      rows_[row]->setInactive(static_cast<int>(active_));
    }
  }
}

void AdornCarveDialog::showSkill(const Data& extra) {
  const auto known = UtilsAdorn::splitRarityStr(PlayerModelLocator::instance().adornFunc);
  // The adornment must have a skill and the player must have the function for it; if either is
  // missing, the text says that there is no effect.
  const bool hasSkill =
      extra.flag("AdornHasSkill") && std::ranges::count(known, UtilsAdorn::SKILLS) > 0;
  const bool isLearned = hasSkill && extra.has("AdornSkillName") && extra.has("AdornShowDesc");
  change_->setVisible(isLearned);
  // Offered only if the adornment still carries former properties, a number of them other than 0,
  // and a former skill.
  restore_->setVisible(extra.has("backAdornProperty") &&
                       extra.integer("backAdornMaxPropNum") != 0 &&
                       extra.flag("backAdornHasSkill"));
  const auto say = [this](const std::string& title, const std::string& text) {
    // The title is coloured by markup, so both texts are escaped to keep their own characters from
    // being read as tags.
    skill_->setText(ColorUtil::addHtmlColor(ColorUtil::LABEL_TITLE, escapeMarkup(title) + ": ") +
                    escapeMarkup(text));
  };
  // The order of the cases counts: no information leaves the text empty, then comes no skill, then
  // a skill with name and description. What remains is a skill that is not active yet, shown with
  // the number of properties it takes.
  if (item_.extraInfo.empty()) return skill_->setText("");
  if (!hasSkill) return skill_->setText(localText("Adorn.haveNoEffect"));
  if (isLearned) return say(extra.text("AdornSkillName"), extra.text("AdornShowDesc"));
  say(localText("Adorn.JiNeng"),
      StringUtil::substitute(localText("Adorn.attrUnActive"), extra.integer("AdornMaxPropNum")));
}

// Free carvings replace the whole choice of payment. Any number other than 0 counts as free, as in
// mode().
void AdornCarveDialog::showPayment() {
  const bool isFree = freeCaveTimes_ != 0;
  carve_->setText(localText(isFree ? "Adorn.freeCarve" : "Adorn.btnCarveUse"));
  free_->setText(StringUtil::substitute(localText("Adorn.canFreeCarveNumber"), freeCaveTimes_));
  free_->setVisible(isFree);
  payment_->setVisible(!isFree);
  price_->setVisible(!isFree);
  checkLocks();
}

AdornCarveDialog::Mode AdornCarveDialog::mode() const {
  // Free carvings go first, whatever currency is chosen.
  if (freeCaveTimes_ != 0) return Free;
  return payment_->selectedIndex() == 0 ? Jade : Gold;
}

// One row at least is carved. Each that is locked costs as much again.
void AdornCarveDialog::checkLocks() {
  const auto locked = std::ranges::count_if(rows_, [](const auto& row) { return row->isLocked(); });
  // With 4 active rows and 3 locked, 3 + 1 reaches 4, so the lock of the last open row disappears.
  // Locked rows keep theirs, or they could not be opened again.
  const bool isFull = locked + 1 >= static_cast<std::ptrdiff_t>(active_);
  for (std::size_t row = 0; row < active_; ++row)
    rows_[row]->lock()->setVisible(!isFull || rows_[row]->isLocked());
  const bool isJade = payment_->selectedIndex() == 0;
  // Two locked rows at a base cost of 10 make (2 + 1) * 10 = 30.
  price_->setCapital(isJade ? CapitalType::TYPE_ADORN : CapitalType::TYPE_GOLD_CHARGE,
                     static_cast<int>(locked + 1) * (isJade ? baseJadeCost_ : baseGoldCost_));
}

void AdornCarveDialog::unlockAll() {
  for (const auto& row : rows_) row->lock()->setSelected(false);
}

void AdornCarveDialog::ask() {
  // A row at its highest value that is not locked would be carved too, so the player is asked
  // first.
  const bool losesMost = std::ranges::any_of(
      rows_, [](const auto& row) { return row->getIsMaxValue() && !row->isLocked(); });
  if (!losesMost) return carve();
  TipManager::ask(localText("Adorn.dialogAdornCarve"), [this] { carve(); });
}

void AdornCarveDialog::carve() {
  if (item_.bagId == 0) return;
  // The order is fixed: the index, a 1 or 0 for each row from the first on, hidden rows included,
  // then the mode, the bag and the wearer.
  List<int> parameters{item_.index};
  for (const auto& row : rows_) parameters.push_back(row->isLocked() ? 1 : 0);
  for (const int last : {int{mode()}, item_.bagId, UtilsAdorn::wearerOf(item_)})
    parameters.push_back(last);
  // A free carving is not Jade either, so it is passed on with gold as its currency.
  buy(ConsumeType::ADORN_CARVE_ATTR, parameters,
      mode() == Jade ? CapitalType::TYPE_ADORN : CapitalType::TYPE_GOLD_CHARGE);
}

void AdornCarveDialog::activate(int row) {
  const int wearer = UtilsAdorn::wearerOf(item_);
  List<int> parameters{item_.index, row};
  // Bag and wearer are added only for a worn adornment, unlike in carve() and change(), which send
  // them in any case.
  if (wearer != 0) parameters.insert(parameters.end(), {item_.bagId, wearer});
  buy(ConsumeType::ADORN_ACT_ATTR, parameters, CapitalType::TYPE_GOLD_CHARGE);
}

void AdornCarveDialog::change() {
  buy(ConsumeType::ADORN_CHANGE_SPEC_SKILL, {item_.index, item_.bagId, UtilsAdorn::wearerOf(item_)},
      CapitalType::TYPE_GOLD_CHARGE);
}

// One thing at a time. The dialog closes when its adornment has left its place.
void AdornCarveDialog::buy(int consumeType, const List<int>& parameters, int currency) {
  // Every button that can start a purchase is handed over, not just the one that was pressed, so
  // that no second one begins meanwhile.
  std::vector<Ptr<Control>> controls{carve_, change_, restore_};
  for (const auto& row : rows_) controls.push_back(row->activation());
  // The check holds a copy of the adornment from the start of the purchase, so it stays with that
  // one even if the dialog has moved on to another. An unpaid purchase looks at item_ instead,
  // which is what the dialog shows at that moment.
  pay(Controls(controls), consumeType, parameters,
      {.currency = currency,
       .isStillThere = [item = item_] { return UtilsAdorn::isStillThere(item); },
       .onUnpaid =
           [this] {
             if (!UtilsAdorn::isStillThere(item_)) hide();
           },
       .until = ApplicationCMD::GC_ITEM_UPDATE});
}
