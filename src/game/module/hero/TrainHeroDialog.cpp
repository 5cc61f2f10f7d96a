#include "game/module/hero/TrainHeroDialog.h"

#include "framework/util/NumberFormatter.h"
#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/component/GProgressBar.h"
#include "game/component/common/Answer.h"
#include "game/component/common/HeroIcon.h"
#include "game/component/common/Panels.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/WindowType.h"
#include "platform/control/CheckBox.h"

namespace {

constexpr float WIDTH = 840, HEIGHT = 500, LEFT = 66;
constexpr int LEAST_QUALITY = 5;
constexpr int UserHeroData::*EXTRAS[] = {&UserHeroData::extraAtk, &UserHeroData::extraDef,
                                         &UserHeroData::extraHp};

}  // namespace

TrainHeroDialog::TrainHeroDialog() : Dialog("", WIDTH, HEIGHT) {}

void TrainHeroDialog::initialize() {
  Dialog::initialize();
  head_ = add(make<HeroIcon>(), {LEFT, 66});
  name_ = add(label("black-24", "", {.maxWidth = 300}), {LEFT + 98, 76});
  spirit_ = add(label("black-20", "", {.color = ColorUtil::WHITE}), {LEFT + 98, 112});
  PlayerModelLocator::instance().bind(
      &PlayerModelLocator::spirit, spirit_.get(), [this](int spirit) {
        spirit_->setText(localText("HeroWindow.trainWuhun") + NumberFormatter::formatRound(spirit));
      });
  addValues();
  heading(*this, "HeroWindow.chooseTrainType", {LEFT, 324}, WIDTH - 2 * LEFT);
  modes_ = add(make<RadioGroup>(), {LEFT - 20, 374});
  for (int i = 0; i < 3; ++i)
    modeButtons_.push_back(
        modes_->addChoice(make<RadioButton>(), {252.f * static_cast<float>(i), 0}));
  addButtons();
  using namespace ApplicationCMD;
  always(GC_HERO_ENHANCE_PANEL, [this](const List<int>& cost, const List<int>& coeff,
                                       const List<int>& addon) { showPanel(cost, coeff, addon); });
  always(GC_HERO_ENHANCE_PROP,
         [this](const Long& hero, const List<int>& props) { rolled(hero, props); });
  always(GC_HERO_ENHANCE_RESULT, [this](const Long& hero) { saved(hero); });
  always(GC_CLEAN_EXTRA_PROP,
         [this](const Long& hero, int heroSpirit) { confirmClearing(hero, heroSpirit); });
}

void TrainHeroDialog::addValues() {
  constexpr const char* TITLES[] = {"HeroWindow.atttrack", "HeroWindow.defance", "HeroWindow.hp"};
  constexpr float BAR = LEFT + 96, BARS = 330, CHANGE = 526;
  heading(*this, "HeroWindow.preAttribute", {LEFT, 160}, BAR + BARS - LEFT);
  heading(*this, "HeroWindow.newAttribute", {CHANGE, 160}, WIDTH - LEFT - CHANGE);
  for (std::size_t i = 0; i < VALUES; ++i) {
    const float y = 212 + 36 * static_cast<float>(i);
    add(label("black-20", localText(TITLES[i]), {.color = ColorUtil::LABEL_TITLE}), {LEFT, y});
    bars_[i] = add(StyleManager::createComponentByStyle<GProgressBar>(
                       StyleManager::STYLE_PROGRESSBAR_NORMAL, {BARS, 26}),
                   {BAR, y + 1});
    changes_[i] = add(label("black-22", "", {.align = Align::Right, .maxWidth = 120}), {CHANGE, y});
    arrows_[i] = add(image("arrowup"), {CHANGE + 134, y + 2});
  }
}

void TrainHeroDialog::addButtons() {
  const auto action = [this](const char* style, const char* key, auto act) {
    const auto made = add(button(style, localText(key)), {0, HEIGHT - 74});
    made->on(TRIGGERED, this, act);
    return made;
  };
  const char *green = StyleManager::STYLE_BUTTON_GREEN, *yellow = StyleManager::STYLE_BUTTON_YELLOW;
  clear_ = action(yellow, "HeroWindow.clearPropBtn", &TrainHeroDialog::clear);
  save_ = action(green, "HeroWindow.saveBtn", [this] { save(); });
  save_->setWary();  // it comes where "Enhance" was
  train_ = action(green, "HeroWindow.train", &TrainHeroDialog::train);
  cancel_ = action(yellow, "common.cancel", &TrainHeroDialog::drop);
  back_ = add(StyleManager::createButton("4/arrow_left"), {10, 226});
  back_->on(TRIGGERED, this, [this] { leave(&TrainHeroDialog::turnBack); });
  on_ = add(StyleManager::createButton("4/arrow_right"), {WIDTH - 10 - back_->width(), 226});
  on_->on(TRIGGERED, this, [this] { leave(&TrainHeroDialog::turnOn); });
}

void TrainHeroDialog::onData() {
  const auto* opening = data<Ptr<UserHeroData>>();
  setTitle(localText("HeroWindow.trainTitle"));
  heros_.clear();
  for (const auto& hero : PlayerModelLocator::instance().herosAll) {
    if (hero->quality >= LEAST_QUALITY) heros_.push_back(hero);
  }
  const auto found = std::ranges::find(heros_, (*opening)->heroUUID, &UserHeroData::heroUUID);
  if (found == heros_.end()) heros_.insert(found, *opening);
  showHero(static_cast<int>(
      std::ranges::find(heros_, (*opening)->heroUUID, &UserHeroData::heroUUID) - heros_.begin()));
}

void TrainHeroDialog::onOpen() { HeroCGMessage::CG_HERO_ENHANCE_PANEL(); }

void TrainHeroDialog::showHero(int index) {
  index_ = index;
  hero_ = heros_[static_cast<std::size_t>(index)];
  next_ = nullptr;
  roll_.clear();
  head_->setHero(hero_.get());
  name_->setText(hero_->name);
  name_->setColor(ColorUtil::getColorByQuality(hero_->quality));
  bound_.end();
  hero_->bind(&UserHeroData::level, bound_, [this](int level) {
    head_->setText("Lv. " + textOf(level));
    showValues();
  });
  for (const auto extra : EXTRAS) hero_->bind(extra, bound_, [this] { showValues(); });
  showRoll();
}

void TrainHeroDialog::showPanel(const List<int>& cost, const List<int>& coeff,
                                const List<int>& addon) {
  if (cost.size() < VALUES || coeff.size() < VALUES || addon.size() < VALUES) return;
  coeff_ = coeff;
  addon_ = addon;
  for (std::size_t i = 0; i < modeButtons_.size(); ++i) {
    modeButtons_[i]->setText(
        StringUtil::substitute(localText("HeroWindow.trainType" + textOf(i + 1)), cost[i]));
  }
  if (hero_) showValues();
}

int TrainHeroDialog::capOf(std::size_t value) const {
  return coeff_[value] * hero_->level + addon_[value];
}

void TrainHeroDialog::showValues() {
  bool hasExtras = false;
  for (std::size_t i = 0; i < VALUES; ++i) {
    const int now = (*hero_).*EXTRAS[i];
    hasExtras = hasExtras || now != 0;
    if (coeff_.empty()) continue;
    bars_[i]->setValue(1. * now / std::max(1, capOf(i)));
    bars_[i]->setStateText(textOf(now) + "/" + textOf(capOf(i)));
  }
  clear_->setVisible(hasExtras && roll_.empty());
  placeButtons();
}

// Those that are seen stand in the middle.
void TrainHeroDialog::placeButtons() {
  constexpr float STEP = 166, GAP = 14;
  std::vector<Ptr<GButton>> seen{clear_, cancel_, train_, save_};
  std::erase_if(seen, [](const auto& button) { return !button->visible(); });
  float x = (WIDTH + GAP - STEP * static_cast<float>(seen.size())) / 2;
  for (const auto& button : seen) {
    button->setX(x);
    x += STEP;
  }
}

void TrainHeroDialog::showRoll() {
  constexpr Color RISE = rgb(0xa1ef3c), FALL = rgb(0xff2f2f);
  bool falls = false;
  for (std::size_t i = 0; i < VALUES; ++i) {
    const int change = roll_.empty() ? 0 : roll_[i] - (*hero_).*EXTRAS[i];
    falls = falls || change < 0;
    changes_[i]->setText((change < 0 ? "" : "+") + textOf(change));
    changes_[i]->setColor(change > 0 ? RISE : change < 0 ? FALL : ColorUtil::WHITE);
    arrows_[i]->setVisible(change != 0);
    if (change != 0)
      arrows_[i]->setTexture(StyleManager::texture(change > 0 ? "arrowup" : "arrowdown"));
  }
  save_->setVisible(!roll_.empty());
  cancel_->setVisible(falls);
  train_->setVisible(roll_.empty());
  showValues();
}

void TrainHeroDialog::train() {
  if (coeff_.empty()) return;
  bool isFull = true;
  for (std::size_t i = 0; i < VALUES; ++i) isFull = isFull && (*hero_).*EXTRAS[i] >= capOf(i);
  if (isFull) return TipManager::bubble(localText("HeroWindow.attFullAlert"), train_);
  awaitAnswer({train_, clear_, back_, on_},
              HeroCGMessage::CG_START_HERO_ENHANCE(hero_->heroUUID, modes_->selectedIndex() + 1),
              ApplicationCMD::GC_HERO_ENHANCE_PROP);
}

void TrainHeroDialog::rolled(const Long& hero, const List<int>& props) {
  if (!isOpen() || hero != hero_->heroUUID || props.size() < VALUES) return;
  roll_ = props;
  showRoll();
}

// What may cost a paid roll is asked in a window of its own, which no news replaces. The answer
// counts for the hero whom the player saw.
void TrainHeroDialog::ask(const char* question, std::function<void()> accept,
                          std::function<void()> refuse) {
  const auto ifStillSeen = [this, hero = hero_](std::function<void()> act) {
    return [this, hero, act = std::move(act)] {
      if (isOpen() && hero_ == hero) act();
    };
  };
  TipManager::alert(AlertType::ALERT_ERROR, localText(question),
                    {.callBack = ifStillSeen(std::move(accept))},
                    {.callBack = ifStillSeen(std::move(refuse)), .isChoice = true},
                    TipManager::Refuse::Offered, TipManager::Window::Second);
}

void TrainHeroDialog::save(Next next) {
  bool falls = false;
  for (std::size_t i = 0; i < VALUES; ++i) falls = falls || roll_[i] < (*hero_).*EXTRAS[i];
  if (!falls) return sendSave(next);
  ask(
      "HeroWindow.propWorseAlert", [this, next] { sendSave(next); },
      [this, next] {
        if (!next) return;
        drop();
        (this->*next)();
      });
}

void TrainHeroDialog::sendSave(Next next) {
  next_ = next;
  awaitAnswer({save_, cancel_, back_, on_}, HeroCGMessage::CG_HERO_ENHANCE_CONFIRM(hero_->heroUUID),
              ApplicationCMD::GC_HERO_ENHANCE_RESULT, [this] { next_ = nullptr; });
}

void TrainHeroDialog::saved(const Long& hero) {
  if (!isOpen() || hero != hero_->heroUUID) return;
  roll_.clear();
  showRoll();
  if (const Next next = std::exchange(next_, nullptr)) (this->*next)();
}

void TrainHeroDialog::drop() {
  HeroCGMessage::CG_HERO_ENHANCE_CANCEL(hero_->heroUUID);
  roll_.clear();
  showRoll();
}

void TrainHeroDialog::clear() {
  awaitAnswer(*clear_, HeroCGMessage::CG_CLEAN_EXTRA_PROP(hero_->heroUUID),
              ApplicationCMD::GC_CLEAN_EXTRA_PROP);
}

void TrainHeroDialog::confirmClearing(const Long& hero, int heroSpirit) {
  if (!isOpen() || hero != hero_->heroUUID) return;
  TipManager::ask(StringUtil::substitute(localText("HeroWindow.clearPropAlert"), heroSpirit),
                  [hero] { HeroCGMessage::CG_CLEAN_EXTRA_PROP_CONFIRM(hero); });
}

void TrainHeroDialog::leave(Next next) {
  if (roll_.empty()) return (this->*next)();
  ask(
      "HeroWindow.trainCloseAlert", [this, next] { save(next); },
      [this, next] {
        drop();
        (this->*next)();
      });
}

void TrainHeroDialog::turnBack() {
  const int last = static_cast<int>(heros_.size()) - 1;
  showHero(index_ > 0 ? index_ - 1 : last);
}

void TrainHeroDialog::turnOn() {
  const int last = static_cast<int>(heros_.size()) - 1;
  showHero(index_ < last ? index_ + 1 : 0);
}

void TrainHeroDialog::closeDialog() { leave(&TrainHeroDialog::close); }

void TrainHeroDialog::close() { WindowManager::setCurrentWindow(WindowType::WINDOW_HERO); }

void TrainHeroDialog::onClose() {
  if (hero_) HeroCGMessage::CG_HERO_ENHANCE_CANCEL(hero_->heroUUID);
  roll_.clear();
  bound_.end();
}
