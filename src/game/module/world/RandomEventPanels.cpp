#include "game/module/world/RandomEventPanels.h"

#include "framework/util/NumberFormatter.h"
#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/constant/CapitalType.h"
#include "game/constant/WindowType.h"

namespace {

// Places in an event's numbers: a currency, and its amount behind it.
constexpr std::size_t REWARD = 1, COST = 3, CONSOLATION = 3, SHORT = 3, LONG = 5;
constexpr Color GAIN = rgb(0x74b943);
constexpr float FIRST = 66, SECOND = 96;

template <typename Panel>
Ptr<RandomEventContentBase> panel(const Ptr<EventInfoData>& event) {
  return make<Panel>(event);
}

}  // namespace

Ptr<RandomEventContentBase> RandomEventContentBase::of(const Ptr<EventInfoData>& event) {
  static constexpr decltype(&panel<RandomEventChoicePanel>) PANELS[] = {
      &panel<RandomEventChoicePanel>, &panel<RandomEventDonatePanel>, &panel<RandomEventAwardPanel>,
      &panel<RandomEventBattlePanel>};
  const int type = event->eventType;
  return type >= 1 && type <= static_cast<int>(std::size(PANELS)) ? PANELS[type - 1](event)
                                                                  : nullptr;
}

float RandomEventContentBase::widthOf(Column column) {
  return column == Column::Middle ? WIDTH - 80 : WIDTH / 2 - 50;
}
float RandomEventContentBase::placeOf(Column column) {
  return column == Column::Right ? WIDTH / 2 + 10 : 40;
}

void RandomEventContentBase::addTitle(const char* background) {
  add(image(background));
  addLine(Column::Middle, 22, event().eventName, ColorUtil::WHITE);
}

void RandomEventContentBase::addLine(Column column, float y, const std::string& text, Color color) {
  constexpr float DARK = 230;  // a ground for red words
  if (color == ColorUtil::RED)
    add(image("namebg", {DARK, 34}), {placeOf(column) + (widthOf(column) - DARK) / 2, y - 3});
  add(label("black-22", text,
            {.color = color, .align = Align::Center, .maxWidth = widthOf(column)}),
      {placeOf(column), y});
}

void RandomEventContentBase::addButton(Column column, float y, const char* key,
                                       std::function<void()> act) {
  const auto made = button(StyleManager::STYLE_BUTTON_GREEN, localText(key));
  add(made, {std::trunc(placeOf(column) + (widthOf(column) - made->width()) / 2), y})
      ->on(TRIGGERED, this, std::move(act));
}

void RandomEventContentBase::answer(const List<int>& parms) const {
  RandomeventCGMessage::CG_DO_EVENT(event().cityId, event().eventId, parms);
  WindowManager::hideWindow(WindowType::WINDOW_RANDOM_EVENT);
}

std::string RandomEventContentBase::amount(const char* key, const List<int>& parms,
                                           std::size_t place, std::size_t least) {
  if (parms.size() < least) return "";
  return StringUtil::substitute(localText(key), CapitalType::getName(parms[place]),
                                NumberFormatter::formatRound(parms[place + 1]));
}

void RandomEventChoicePanel::initialize() {
  addTitle("7/random_event_dialog_2");
  const auto option = [this](Column column, const std::string& name, const List<int>& parms,
                             int choice) {
    addLine(column, FIRST, name, ColorUtil::LABEL_NORMAL);
    addLine(column, 132, amount("RandomEvent.receiveAwardFormat", parms, REWARD, SHORT), GAIN);
    addButton(column, 170, "RandomEvent.btnChoice", [=, this] { answer({choice}); });
  };
  option(Column::Left, event().bonusAName, event().bonusAParms, 0);
  option(Column::Right, event().bonusBName, event().bonusBParms, 1);
}

void RandomEventDonatePanel::initialize() {
  addTitle("7/random_event_dialog_2");
  const auto option = [this](Column column, const List<int>& parms, int choice) {
    addLine(column, 78, amount("RandomEvent.donateFormat", parms, COST, LONG), ColorUtil::RED);
    addLine(column, 116, amount("RandomEvent.receiveAwardFormat", parms, REWARD, LONG), GAIN);
    addButton(column, 170, "RandomEvent.btnDonate", [=, this] { give(parms, choice); });
  };
  option(Column::Left, event().bonusAParms, 0);
  option(Column::Right, event().bonusBParms, 1);
}

// Without a price it costs nothing.
void RandomEventDonatePanel::give(const List<int>& parms, int option) const {
  if (parms.size() >= LONG && !CapitalType::haveEnough(parms[COST], parms[COST + 1])) {
    return TipManager::bubble(localText("dialog.dialogMaterialNotEnough"));
  }
  answer({option});
}

void RandomEventAwardPanel::initialize() {
  addTitle("7/random_event_dialog_1");
  addLine(Column::Middle, FIRST, event().bonusAName, ColorUtil::LABEL_NORMAL);
  addLine(Column::Middle, SECOND,
          amount("RandomEvent.receiveAwardFormat", event().bonusAParms, REWARD, SHORT), GAIN);
  addButton(Column::Middle, 136, "RandomEvent.btnGetAward", [this] { answer({}); });
}

void RandomEventBattlePanel::initialize() {
  addTitle("7/random_event_dialog_1");
  const auto& parms = event().bonusAParms;
  addLine(Column::Middle, FIRST, amount("RandomEvent.winAwardFormat", parms, REWARD, LONG), GAIN);
  addLine(Column::Middle, SECOND, amount("RandomEvent.failAwardFormat", parms, CONSOLATION, LONG),
          GAIN);
  addButton(Column::Middle, 136, "RandomEvent.btnBattle", [this] { answer({}); });
}
