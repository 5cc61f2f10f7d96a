/*
 * Shows the tree, its level, its rewards and the ways to water it, all filled by onData from one
 * panel message. A press on an option hides the texts and goes through pay; once paid, watering_
 * waits for the next panel, which brings the rain, the new fruit and the end of the wait. A claim
 * goes through prize_ in a like manner. The window's clock hides its group when the time runs out.
 */
#include "game/module/activities/MoneyTreeWindow.h"

#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/model/SoundModelLocator.h"
#include "game/component/GProgressBar.h"
#include "game/component/common/CardPrayScrollText.h"
#include "game/component/common/Countdown.h"
#include "game/component/common/Payment.h"
#include "game/constant/ClockType.h"
#include "game/constant/ConsumeType.h"
#include "game/constant/WindowType.h"
#include "game/module/activities/ClickItem.h"
#include "game/module/activities/MoneyTree.h"
#include "game/module/activities/MoneyTreeRewardItem.h"

namespace {

constexpr Point PLACE{24, 6}, SCENE{586, 400};
constexpr float BAR = 428;

}  // namespace

MoneyTreeWindow::MoneyTreeWindow() { setTextures("moneyTree", "8300", Memory::GivenBack); }

void MoneyTreeWindow::initialize() {
  TabWindow::initialize();
  addTree();
  addRewards();
  addTexts();
}

void MoneyTreeWindow::addTree() {
  add(image("8300/moneytree_bg"), PLACE);
  const auto scene = add(make<Container>(), PLACE);
  // Raindrops start above the tree, and the clip keeps them out of sight until they fall into the
  // scene.
  scene->setClip(Rect{0, 0, SCENE.x, SCENE.y});
  tree_ = scene->add(make<MoneyTree>(), {20, 4});
  time_ = boxedCountdown(*this, PLACE + Point{8, 8});
  time_->setText("00:00");
  level_ =
      add(label("blackgrow-30", "", {.color = ColorUtil::LABEL_TITLE}), PLACE + Point{30, 334});
  experience_ = add(StyleManager::createComponentByStyle<GProgressBar>(
                        StyleManager::STYLE_PROGRESSBAR_NORMAL, {BAR, 18}),
                    PLACE + Point{30, 376});
  top_ = add(image("4/shop_icon_toplevel"));
  // Centred on the bar, which starts at 376 and is 18 high, so its middle is at 385.
  top_->setPosition(PLACE + Point{30 + (BAR - top_->width()) / 2, 385 - top_->height() / 2});
}

void MoneyTreeWindow::addRewards() {
  constexpr Point COLUMN{106, 306};
  const Point place = PLACE + Point{SCENE.x - COLUMN.x - 8, 40};
  add(image("8300/moneytree_rewardbg", COLUMN), place);
  // Three tiles of 98, starting at 12, end at 306, just the height of the column; a fourth would
  // stand outside.
  for (std::size_t i = 0; i < MAX_SHOW_REWARDNUM; ++i) {
    rewards_.push_back(
        add(make<MoneyTreeRewardItem>(),
            place + Point{14, 12 + MoneyTreeRewardItem::REWARD_H * static_cast<float>(i)}));
    rewards_.back()->setVisible(false);
  }
  pick_ = add(StyleManager::createButton("8300/moneytree_getbtn"));
  pick_->setPosition(place + Point{(COLUMN.x - pick_->width()) / 2, COLUMN.y - 6});
  pick_->setEnabled(false);
  pick_->on(TRIGGERED, this, [this] {
    // The panel is looked up at the press, so the claim carries the id of the latest message, and
    // nothing is sent before there is one.
    if (const auto* panel = data<Panel>())
      prize_.claim(*pick_, IntentionCGMessage::CG_PICK(panel->intentionId));
  });
}

void MoneyTreeWindow::addTexts() {
  constexpr float X = 624, WIDTH = 293, TEXT = 255;
  // Adds a titled box with a scroll in it. The box is 52 higher than the scroll: 48 above for the
  // title and 4 below.
  const auto addText = [&](const char* title, float y, float height, auto mode) {
    add(image("itemBox", {WIDTH, height + 52}), {X, y});
    add(image("8300/moneytree_text_bg", {WIDTH - 8, 40}), {X + 4, y + 4});
    add(label("black-22", localText(title),
              {.color = ColorUtil::LABEL_TITLE, .align = Align::Center, .maxWidth = WIDTH}),
        {X, y + 9});
    return add(make<CardPrayScrollText>(Point{TEXT, height}, "black-22", 20, mode),
               {X + (WIDTH - TEXT) / 2, y + 48});
  };
  using Mode = CardPrayScrollText::Mode;
  desc_ = addText("MoneyTree.activityInfoTitle", 6, 185, Mode::Message);
  levels_ = addText("MoneyTree.rewardShowTitle", 249, 184, Mode::Chat);
}

void MoneyTreeWindow::onData() {
  const auto* panel = data<Panel>();
  if (!panel) return;
  // The panel that comes before the window is open sets the fruit in place at once; later ones let
  // it grow and fall.
  const auto change = isOpen() ? MoneyTree::Change::Seen : MoneyTree::Change::Shown;
  // The call to answered stands first so that it is made for a closed window too; after isOpen()
  // it could be skipped.
  if (watering_.answered() && isOpen()) {
    SoundModelLocator::playSound(SoundType::SOUND_USEITEM);
    tree_->water();
  }
  startClock(panel->leftTime);
  showLevel(*panel);
  tree_->setFruits(panel->fruits, change);
  showOptions(*panel);
  const bool isRipe = panel->rewardState == 2;
  prize_.answered();
  // Here picked_ still holds the rewards of the panel before, which are the ones just claimed. It
  // has to be used before the next line replaces it.
  if (!isRipe) prize_.arrive(*pick_, picked_);
  picked_ = picturesOf(panel->rewardBriefs);
  pick_->setEnabled(isRipe);
  // Tiles beyond the panel's rewards get null and hide themselves; rewards beyond the third aren't
  // shown.
  for (std::size_t i = 0; i < rewards_.size(); ++i) {
    rewards_[i]->setReward(i < panel->rewardBriefs.size() ? panel->rewardBriefs[i].get() : nullptr);
  }
  showTexts(*panel);
  // The wait ends last, when the options and the rest already show the new panel.
  watering_.end();
}

void MoneyTreeWindow::startClock(int seconds) {
  if (seconds <= 0) return;
  TimerManager::addClock(ClockType::CLOCK_MONEYTREE, seconds);
  time_->setClock(ClockType::CLOCK_MONEYTREE,
                  [] { WindowManager::hideWindow(WindowType::GROUP_MONEYTREE); });
}

void MoneyTreeWindow::showLevel(const Panel& panel) {
  // Equal counts as full, so a tree with 0 of 0 is full and the division below is left out.
  // Otherwise 30 of 120 fills a quarter of the bar and reads 30/120.
  const bool isFull = panel.treeCurExp >= panel.treeTotalExp;
  level_->setText("Lv. " + textOf(panel.treeLevel));
  experience_->setValue(isFull ? 1 : static_cast<double>(panel.treeCurExp) / panel.treeTotalExp);
  experience_->setStateText(isFull ? "1"
                                   : textOf(panel.treeCurExp) + "/" + textOf(panel.treeTotalExp));
  top_->setVisible(isFull);
}

void MoneyTreeWindow::showTexts(const Panel& panel) {
  setTextsVisible(true);
  // The exchange stores the new list and hands back the old one, so the scroll is filled again
  // only when the list has changed.
  if (std::exchange(shownLevels_, panel.rewardDetails) != panel.rewardDetails) {
    std::vector<std::string> lines;
    for (const std::string& line : panel.rewardDetails) {
      // The level is the line's place counted from 1: the first detail belongs to level 1.
      const std::string level =
          StringUtil::substitute(localText("MoneyTree.treeLevelDesc"), lines.size() + 1);
      lines.push_back(ColorUtil::addHtmlColor(ColorUtil::LABEL_NORMAL, level) + line);
    }
    levels_->setMessages(lines);
  }
  if (std::exchange(shownDesc_, panel.desc) != panel.desc) desc_->setMessages({panel.desc});
}

void MoneyTreeWindow::setTextsVisible(bool visible) {
  desc_->setVisible(visible);
  levels_->setVisible(visible);
}

void MoneyTreeWindow::showOptions(const Panel& panel) {
  // Options are added as panels need them and none is taken away; those beyond the panel's list
  // are given null. So the place that a handler has captured stays right.
  while (options_.size() < panel.waterBrief.size()) {
    const std::size_t place = options_.size();
    options_.push_back(
        add(make<ClickItem>(), PLACE + Point{50 + 180 * static_cast<float>(place), SCENE.y}));
    options_.back()->button()->on(TRIGGERED, this, [this, place] { water(place); });
  }
  for (std::size_t i = 0; i < options_.size(); ++i) {
    options_[i]->setOption(i < panel.waterBrief.size() ? panel.waterBrief[i].get() : nullptr);
  }
}

// Until the tree has been told anew, a second press would buy again.
void MoneyTreeWindow::water(std::size_t option) {
  std::vector<Ptr<Control>> all;
  // The buttons of all options are held together, since another option would be a second purchase
  // too.
  for (const auto& item : options_) all.push_back(item->button());
  const Controls buttons(all);
  const auto showAgain = [this] { setTextsVisible(true); };
  // The texts come back through showAgain when the payment fails, or through showTexts with the
  // next panel.
  setTextsVisible(false);
  PlayerModelLocator::instance().moneyTreeCost = options_[option]->times();
  pay(buttons, ConsumeType::MONEY_TREE_WATER, {static_cast<int>(option)},
      {.onPaid = [=, this] { watering_.begin(buttons, true, showAgain); }, .onUnpaid = showAgain});
}

void MoneyTreeWindow::onClose() {
  TimerManager::removeClock(ClockType::CLOCK_MONEYTREE);
  // A window closed during a payment or a watering would otherwise open with its texts still
  // hidden.
  setTextsVisible(true);
}
