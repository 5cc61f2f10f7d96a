#include "game/module/world/HangupDialogs.h"

#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/HelpManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/world/HangupMediator.h"
#include "game/component/common/Countdown.h"
#include "game/component/common/GHerosSelector.h"
#include "game/component/common/HelpButton.h"
#include "game/constant/ApplicationCMD.h"
#include "game/net/protocol/World.h"
#include "platform/control/CheckBox.h"
#include "platform/text/Markup.h"

namespace {

constexpr float WIDTH = 590, LEFT = 42, BUTTON = 152, GAP = 14;

Ptr<GHerosSelector> selector(GHerosSelector::Checks checks) {
  return make<GHerosSelector>(GHerosSelector::Kind::Fighting, GHerosSelector::Selects::Several,
                              checks, GHerosSelector::Fills::Later);
}

std::string goalOf(const HangupMediator& hangup) {
  const auto city = hangup.cityData();
  return city ? escapeMarkup(city->name) : "";
}

}  // namespace

void HangupBase::addHelp() {
  const auto help = [this](int id, const char* title) {
    return add(make<HelpButton>(id, localText(title)), {12, 4});
  };
  attrackHelp_ = help(HelpType::HangupAttrack, "Hangup.attrack");
  defanceHelp_ = help(HelpType::HangupDefance, "Hangup.defance");
}

void HangupBase::showMode(bool isAttrack) {
  mode = localText(isAttrack ? "Hangup.attrack" : "Hangup.defance");
  setTitle(mode);
  attrackHelp_->setVisible(isAttrack);
  defanceHelp_->setVisible(!isAttrack);
  (isAttrack ? defanceHelp_ : attrackHelp_)->close();
}

Ptr<CheckBox> HangupBase::goldSwitch(float y) {
  const auto made = add(make<CheckBox>(), {LEFT, y});
  made->setText(localText("Hangup.gold"));
  return made;
}

void HangupBeginDialog::initialize() {
  Dialog::initialize();
  subtitle_ = add(label("black-22", "", {.align = Align::Center, .maxWidth = WIDTH - 2 * LEFT}),
                  {LEFT, 72});
  subtitle_->setMarkup(true);
  heros_ = add(selector(GHerosSelector::Checks::Shown), {LEFT, 116});
  gold_ = goldSwitch(252);
  gold_->on(PICKED, this, [this] {
    PlayerModelLocator::instance().currentWorldModel().hangupMediator().canUseGoldRecruit =
        gold_->isSelected();
  });
  add(button(StyleManager::STYLE_BUTTON_GREEN, localText("Hangup.start")),
      {(WIDTH - BUTTON) / 2, 380 - 74})
      ->on(TRIGGERED, this, &HangupBeginDialog::start);
  addHelp();
}

void HangupBeginDialog::onOpen() {
  const auto& hangup = PlayerModelLocator::instance().currentWorldModel().hangupMediator();
  showMode(hangup.isAttrack);
  subtitle_->setText(StringUtil::substitute(
      localText(hangup.isAttrack ? "Hangup.chooseHeroAtk" : "Hangup.chooseHeroDef"),
      goalOf(hangup)));
  heros_->updateList();
  heros_->selectAll();
  gold_->setSelected(hangup.canUseGoldRecruit);
}

void HangupBeginDialog::start() {
  const auto chosen = heros_->getSelectedItemsProperties(&HeroData::heroID);
  if (chosen.empty()) return TipManager::bubble(localText("Battle.notSelectHero"));
  PlayerModelLocator::instance().currentWorldModel().hangupMediator().startHangup(chosen);
  hide();
}

void HangupDialog::initialize() {
  constexpr float TIMER = 140;
  Dialog::initialize();
  time_ = boxedCountdown(*this, {(WIDTH - TIMER) / 2, 62});
  subtitle_ = add(label("black-22", "", {.align = Align::Center, .maxWidth = WIDTH - 2 * LEFT}),
                  {LEFT, 104});
  heros_ = add(selector(GHerosSelector::Checks::None), {LEFT, 142});
  kills_ = add(label("black-22"), {LEFT, 266});
  experience_ = add(label("black-22"), {WIDTH / 2, 266});
  for (const auto& line : {subtitle_, kills_, experience_}) line->setMarkup(true);
  gold_ = goldSwitch(298);
  gold_->setTouchable(false);
  constexpr float Y = 410 - 70;
  stop_ = add(button(StyleManager::STYLE_BUTTON_GREEN, localText("Hangup.stop")),
              {WIDTH / 2 - BUTTON - GAP / 2, Y});
  stop_->on(TRIGGERED, this, &HangupDialog::stop);
  close_ = add(button(StyleManager::STYLE_BUTTON_GREEN, ""), {0, Y});
  close_->on(TRIGGERED, this, [this] { hide(); });
  addHelp();
  showMode(true);
  always(ApplicationCMD::GC_HANGUP_STATE, [this] {
    if (!isShown()) return;
    onData();
    if (hangup().state == HangupMediator::Stopped) hangup().openHangupPanel();  // how it went
  });
}

HangupMediator& HangupDialog::hangup() const {
  const auto* panel = data<WorldGCMessage::GC_AUTO_HANGUP_PANEL_INFO>();
  return HangupMediator::of(panel && panel->cross > 0 ? WorldType::Cross : WorldType::Home);
}

void HangupDialog::onData() {
  const auto& hangup = this->hangup();
  const bool isOn = hangup.isInHangup();
  showMode(hangup.isAttrack);
  subtitle_->setText(localText("Hangup.auto") + mode +
                     ColorUtil::addHtmlColor(ColorUtil::GREEN, goalOf(hangup)) +
                     (isOn ? "" : " (" + localText("Hangup.stoped") + ")"));
  const auto* panel = data<WorldGCMessage::GC_AUTO_HANGUP_PANEL_INFO>();
  heros_->setValidPredicate([ids = panel ? panel->heroIds : List<int>()](const UserHeroData& hero) {
    return std::ranges::count(ids, hero.heroID) > 0;
  });
  heros_->selectAll();
  const auto line = [](const char* key, const std::string& value) {
    return localText(key) + ColorUtil::addHtmlColor(ColorUtil::WHITE, escapeMarkup(value));
  };
  kills_->setText(line("Hangup.kill", panel ? panel->killCount : ""));
  experience_->setText(line("Hangup.exp", panel ? textOf(panel->exp) : ""));
  gold_->setSelected(hangup.canUseGoldRecruit);
  isOn ? time_->setClock(hangup.clockName) : time_->start(0);
  stop_->setVisible(isOn);
  close_->setText(localText(isOn ? "Hangup.close" : "card.btnClose"));
  close_->setX(isOn ? WIDTH / 2 + GAP / 2 : (WIDTH - BUTTON) / 2);
}

// It may have ended meanwhile, also while the player is asked.
void HangupDialog::stop() {
  const auto end = [&hangup = hangup()] {
    hangup.isInHangup() ? hangup.stopHangup() : hangup.openHangupPanel();
  };
  if (!hangup().isInHangup()) return end();
  TipManager::ask(StringUtil::substitute(localText("Hangup.stopAlert"), mode), end);
}
