/*
 * Shows a tournament tree across the stage, with a title and countdown, a reward button, and help
 * and close buttons in the upper corners. The opening it is given sets the title and clock, while
 * the tree follows the model's dataSchedule for as long as the window is open. An item's position
 * in the list decides which place it shows, and place ids lead line events back to items. When the
 * clock runs out the screen is closed and the portal entered anew.
 */
#include "game/module/supreme/SupremeScheduleWindow.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/Leisure.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/model/SupremeModelLocator.h"
#include "game/common/openings/Supreme.h"
#include "game/component/common/Burst.h"
#include "game/component/common/Countdown.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/ClockType.h"
#include "game/constant/SupremeType.h"
#include "game/constant/UINameType.h"
#include "game/module/supreme/SupremeScheduleItem.h"

namespace {

constexpr float WIDTH = 960, HEIGHT = 640, TITLE_WIDTH = 420;
constexpr LabelLook CENTERED{.align = Align::Center, .maxWidth = TITLE_WIDTH};

// Registers the part with its anchor and returns it, so that a part can be made, anchored and kept
// in one expression.
template <typename Part>
Ptr<Part> placed(Ptr<Part> part, Anchor anchor, Point offset = {}) {
  ResizeManager::add(part, {.anchor = anchor, .offset = offset});
  return part;
}

// The next phase may show something else.
void enterNextPhase() {
  SupremeModelLocator::closeSupremeScreen();
  SupremeModelLocator::enterPortal();
}

}  // namespace

SupremeScheduleWindow::SupremeScheduleWindow() { setTextures("supreme", "10", Memory::GivenBack); }

void SupremeScheduleWindow::initialize() {
  setViewPort(Rect{0, 0, WIDTH, HEIGHT});  // wherever its first part stands
  setPlacement({.anchor = Anchor::TopLeft});
  makeTree();
  makeTitle();
  makeReward();
  help_ = placed(add(StyleManager::createButton("btn_help")), Anchor::TopLeft, {12, 12});
  const auto close = placed(add(StyleManager::createButton("close")), Anchor::TopRight);
  close->setName(std::string(UINameType::BUTTON_WINDOW_CLOSE) + "_" + textOf(windowID));
  close->on(TRIGGERED, this, &SupremeModelLocator::closeSupremeScreen);
}

void SupremeScheduleWindow::makeTree() {
  const auto tree = placed(add(make<Container>()), Anchor::Center);
  tree->setViewPort(Rect{0, 0, WIDTH, HEIGHT});
  for (const SupremeLayoutData& layout : SupremeType::SchedulePosition) {
    const auto item = make<SupremeScheduleItem>();
    // Inserting at 0 puts each item beneath the earlier ones, so the champion's, the first, ends
    // up on top. items_ keeps the table's order, by which updateTrees pairs items with places.
    tree->insert(item, 0);
    item->updateLayout(layout);
    items_.push_back(item);
  }
  // Comes last, so that its own insertion at 0 puts the light beneath all the items.
  makeLight(*tree);
}

// Behind the champion, whose name has a dark ground on it.
void SupremeScheduleWindow::makeLight(Container& tree) {
  constexpr Point LIGHT{260, 260}, NAME{130, 28};
  const SupremeLayoutData& top = SupremeType::SchedulePosition[0];
  const auto size = static_cast<float>(top.headSize);
  light_ = make<Container>();
  light_->add(image("4/item_light", LIGHT));
  // The light is centred on the head. For a head of 80 the light is shifted by (80 - 260) / 2 =
  // -90, the head ends at 170 within it, and this ground starts 4 lower, at (260 + 80) / 2 + 4 =
  // 174.
  light_->add(image("namebg", NAME), {(LIGHT.x - NAME.x) / 2, (LIGHT.y + size) / 2 + 4});
  light_->setPosition({static_cast<float>(top.positionX) + (size - LIGHT.x) / 2,
                       static_cast<float>(top.positionY) + (size - LIGHT.y) / 2});
  light_->setVisible(false);
  tree.insert(light_, 0);
}

void SupremeScheduleWindow::makeTitle() {
  const auto title = placed(add(make<Container>()), Anchor::TopCenter, {0, 50});
  title->setViewPort(Rect{0, 0, TITLE_WIDTH, 100});
  const auto name = title->add(image("10/supreme_title_schedule"));
  name->setX((TITLE_WIDTH - name->width()) / 2);
  title->add(image("namebg", {TITLE_WIDTH, 54}), {0, 46});
  round_ = title->add(label("black-20", "", CENTERED), {0, 46});
  battle_ = title->add(label("black-20", localText("Supreme.inBattle"), CENTERED), {0, 72});
  // Shares its spot with battle_. The two do not show together, because onData counts 0 seconds
  // during a battle, which hides the time.
  time_ = title->add(countdown("black-20", {}, CENTERED), {0, 72});
}

void SupremeScheduleWindow::makeReward() {
  constexpr float BUTTON = 152;
  const auto reward = placed(add(make<Container>()), Anchor::BottomCenter, {0, -128});
  reward->add(image("namebg", {260, 30}));
  reward->add(label("black-20", localText("Supreme.getRewardTop16"),
                    {.color = ColorUtil::LABEL_TITLE, .align = Align::Center, .maxWidth = 260}));
  reward
      ->add(button(StyleManager::STYLE_BUTTON_GREEN, localText("Supreme.btnViewReward")),
            {(260 - BUTTON) / 2, 34})
      ->on(TRIGGERED, this, [] { CrosssupremeclientCGMessage::CG_CROSS_SUPREME_REWARDS_PANEL(); });
}

void SupremeScheduleWindow::onData() {
  const auto* opening = data<SupremeOpening>();
  // Without an opening a default one stands in, so the texts and the clock are still set.
  const SupremeOpening now = opening ? *opening : SupremeOpening();
  if (now.desc) {
    TipManager::registTip(
        *help_, [text = *now.desc] { return text; },
        Placement{.anchor = Anchor::TopLeft, .offset = {12, 62}});
  }
  round_->setText(now.roundInfo);
  battle_->setVisible(now.onBattle);
  count(now.onBattle ? 0 : now.enterTime);
}

void SupremeScheduleWindow::count(int seconds) {
  constexpr int CLOCK = ClockType::CLOCK_CROSSSUPREME_SCHEDULE;
  // The earlier callback ends before a new one is registered; otherwise a second opening could
  // leave two that both enter the next phase.
  counting_.end();
  time_->setVisible(seconds > 0);
  // Zero or less means no clock at all, which onClose uses to stop the counting.
  if (seconds <= 0) return TimerManager::removeClock(CLOCK);
  TimerManager::addClock(CLOCK, seconds)->registCallBack(counting_, [this] {
    whenFree(counting_, &enterNextPhase);
  });
  time_->setClock(CLOCK);
}

void SupremeScheduleWindow::onOpen() {
  whileOpen(ApplicationCMD::SUPREME_UPDATE_SCHEDULE_LINE, [this](int place, bool isLit) {
    // Ids that the current data does not hold are passed over.
    if (const auto item = itemMaps_.find(place); item != itemMaps_.end())
      item->second->viewNextLine(isLit);
  });
  // Bound after the line listener is in place, because updateTrees makes the items dispatch events
  // that it has to catch.
  SupremeModelLocator::instance().bind(&SupremeModelLocator::dataSchedule, this,
                                       &SupremeScheduleWindow::updateTrees);
}

void SupremeScheduleWindow::onClose() {
  SupremeModelLocator::instance().unbind(this);
  count(0);
}

// From the entrants on: each place lights the lines of those before it.
void SupremeScheduleWindow::updateTrees() {
  const auto& places = SupremeModelLocator::instance().dataSchedule;
  // Rebuilt each time, so that an old id cannot lead to an item that now shows another place.
  itemMaps_.clear();
  // Stops at the shorter of the two lists. With 15 in each, i runs from 14 to 0, and a child is in
  // the map before its parent dispatches to it.
  for (std::size_t i = std::min(places.size(), items_.size()); i-- > 0;) {
    // A plain pointer is enough: items_ owns the items and does not change after makeTree.
    itemMaps_[places[i]->id] = items_[i].get();
    items_[i]->setData(*places[i]);
  }
  celebrate(!places.empty() && !places[0]->characterId.isEmpty());
}

// Once for each champion.
void SupremeScheduleWindow::celebrate(bool hasChampion) {
  // The light's visibility serves as the memory, so it must be read before it is set. Repeated
  // data finds the light on and skips the burst; data without a champion turns it off, and the
  // next champion is celebrated again.
  const bool isNew = hasChampion && !light_->visible();
  light_->setVisible(hasChampion);
  if (!isNew) return;
  burst(*light_, {"star_selected", "capital_1"},
        {.count = 36, .height = 220, .sound = SoundType::SOUND_TASKCOMPLETE});
}
