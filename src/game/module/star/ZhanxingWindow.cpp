#include "game/module/star/ZhanxingWindow.h"

#include <cmath>

#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/EffectManager.h"
#include "game/common/managers/HelpManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/model/SoundModelLocator.h"
#include "game/component/common/HelpButton.h"
#include "game/component/common/Payment.h"
#include "game/component/common/SimpleLabel.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/ConsumeType.h"
#include "platform/motion/Tween.h"

namespace {

constexpr const char *EFFECT = "ZhanXingEffect", *ANIMATION = "zhanxing";
constexpr Time STEP = 800ms;
enum Opening { Plain, Drawn, Changed, Collected };

}  // namespace

void ZhanxingWindow::initialize() {
  TabWindow::initialize();
  makeSky();
  makeActions();
  always(ApplicationCMD::GC_GUESS_STAR_PANEL, &ZhanxingWindow::showPanel);
}

void ZhanxingWindow::makeSky() {
  constexpr Point CORNER{24, 10}, SKY{893, 476};
  constexpr float LINE = 4;
  add(image("5000/beidou_bg", SKY), CORNER);
  for (int star = 1; star < ZhanxingItem::STARS; ++star) {
    const Point from = ZhanxingItem::middleOf(star), way = ZhanxingItem::middleOf(star + 1) - from;
    const auto line = add(image("5000/zhanxing_Line", {std::hypot(way.x, way.y), LINE}), from);
    line->setRotation(std::atan2(way.y, way.x));
  }
  light_ = add(make<Container>());
  for (int star = 1; star <= ZhanxingItem::STARS; ++star)
    stars_[static_cast<std::size_t>(star) - 1] = add(make<ZhanxingItem>(star));
  add(image("5000/zhanxing_kuang", SKY, {18, 18, 24, 24}), CORNER)->setTouchable(false);
  count_ = add(make<SimpleLabel>(localText("ZhanXing.zhanxingNum")), {48, 30});
  const auto luck = add(make<SimpleLabel>("", SimpleLabelLook{.style = "black-24"}), {48, 62});
  PlayerModelLocator::instance().bind(
      &PlayerModelLocator::star_luck, luck.get(),
      [luck = luck.get()](int held) { luck->setCapital(CapitalType::TYPE_XINGYUN, held); });
  add(label("black-22", localText("ZhanXing.zhanxingTips"),
            {.color = ColorUtil::LABEL_NORMAL, .align = Align::Right, .maxWidth = 400}),
      {432, 30});
}

void ZhanxingWindow::makeActions() {
  constexpr float Y = 434;
  const auto action = [this](const char* key, float x) {
    return add(button(StyleManager::STYLE_BUTTON_GREEN, localText(key)), {x, Y});
  };
  plain_ = action("ZhanXing.zhanxing", 360);
  plain_->on(TRIGGERED, this, [this] {
    pay(actions(), ConsumeType::MONEY_ZHANXING, {0},
        {.until = ApplicationCMD::GC_GUESS_STAR_PANEL});
  });
  gold_ = action("ZhanXing.goldZhanxing", 640);
  gold_->on(TRIGGERED, this, [this] {
    pay(actions(), ConsumeType::MONEY_ZHANXING, {1},
        {.until = ApplicationCMD::GC_GUESS_STAR_PANEL});
  });
  price_ = add(make<SimpleLabel>("", SimpleLabelLook{.style = "black-24"}), {800, Y + 8});
  pick_ = action("ZhanXing.pick", 404);
  pick_->on(TRIGGERED, this, [this] {
    awaitAnswer(*pick_, HerostarCGMessage::CG_GET_STAR(), ApplicationCMD::GC_GUESS_STAR_PANEL);
  });
  changes_ = add(make<Container>(), {190, 412});
  change_ = changes_->add(StyleManager::createButton("5000/gaigua"));
  change_->on(TRIGGERED, this, &ZhanxingWindow::change);
  change_->add(label("lishugrow-30", localText("ZhanXing.gaigua")), {78, 4});
  free_ = changes_->add(label("black-20", "", {.color = ColorUtil::WHITE}), {80, 42});
  changePrice_ = changes_->add(make<SimpleLabel>(), {70, 42});
  help_ = add(make<HelpButton>(HelpType::ZHANXING, localText("ZhanXing.zhanxingDesc"),
                               HelpButton::Box::Left),
              {850, 22});
  for (const Ptr<Node>& later : {Ptr<Node>(plain_), Ptr<Node>(gold_), Ptr<Node>(price_),
                                 Ptr<Node>(pick_), Ptr<Node>(changes_)})
    later->setVisible(false);  // until the stars are known
}

Controls ZhanxingWindow::actions() const { return {plain_, gold_, change_}; }

void ZhanxingWindow::onOpen() {
  for (const auto& star : stars_) star->setShine(false);
  help_->close();
  HerostarCGMessage::CG_GET_GUESS_STAR_PANEL();
}

void ZhanxingWindow::onClose() { stopFlight(); }

void ZhanxingWindow::showPanel(const Panel& panel) {
  stopFlight();
  panel_ = panel;
  for (std::size_t i = 0; i < std::min(stars_.size(), panel.starLvls.size()); ++i)
    stars_[i]->setContent(*panel.starLvls[i]);
  for (const auto& star : stars_) star->setShine(false);
  count_->setText(textOf(panel.todayGuessTimes) + "/" + textOf(panel.canGuessTimes));
  price_->setCapital(CapitalType::TYPE_GOLD_CHARGE, panel.goldGuess);
  showChanges();
  const int star = panel.curStarIndex, from = panel.openType == Drawn     ? 1
                                              : panel.openType == Changed ? lit_
                                                                          : star;
  const bool isThere = star >= 1 && star <= ZhanxingItem::STARS && panel.openType != Collected;
  if (!isThere) return showActions();
  if (!isOpen() || from < 1 || from == star) return arrive(star);
  flying_.show(actions());
  start(flight_, fly(from, star));
}

Sequence ZhanxingWindow::fly(int from, int to) {
  EffectManager::playEffect(*light_, {}, EFFECT, ANIMATION, EffectManager::FOR_EVER);
  light_->setPosition(ZhanxingItem::middleOf(from));
  for (int star = from; star != to;) {
    star += star < to ? 1 : -1;
    const Point next = ZhanxingItem::middleOf(star);
    co_await tweened(*light_, {.x = next.x, .y = next.y}, STEP, {.ease = Ease::linear});
  }
  arrive(to);
}

void ZhanxingWindow::arrive(int star) {
  EffectManager::stopEffect(EFFECT, ANIMATION);
  flying_.end();
  lit_ = star;
  if (isOpen() && panel_.openType != Plain) SoundModelLocator::playSound(SoundType::SOUND_USEITEM);
  stars_[static_cast<std::size_t>(star) - 1]->setShine(true);
  showActions();
}

void ZhanxingWindow::stopFlight() {
  flight_.end();
  flying_.end();
  EffectManager::stopEffect(EFFECT, ANIMATION);
}

// Free changes come first, then tokens, then gold.
void ZhanxingWindow::showChanges() {
  const bool isFree = panel_.freeChangeGuessNum > 0, hasToken = panel_.changeGuessItemNum > 0;
  free_->setText(
      isFree ? StringUtil::substitute(localText("ZhanXing.gaiguaNum"), panel_.freeChangeGuessNum)
             : "");
  changePrice_->setVisible(!isFree);
  changePrice_->setTitle(!isFree && hasToken ? localText("ZhanXing.gaiguaQian") : "");
  if (hasToken) {
    changePrice_->setText(textOf(panel_.changeGuessItemNum));
    changePrice_->setIcon(StyleManager::texture("5000/gaiguaQian"), SimpleLabel::Side::Left, 28);
  } else {
    changePrice_->setCapital(CapitalType::TYPE_GOLD_CHARGE, panel_.changeGuessGoldCost);
  }
}

void ZhanxingWindow::showActions() {
  const bool picks = panel_.openType == Drawn || panel_.openType == Changed ||
                     (panel_.openType == Plain && panel_.curStarIndex != -1);
  const bool offersGold = !picks && panel_.isOpenGoldGuess != 0;
  plain_->setVisible(!picks);
  gold_->setVisible(offersGold);
  price_->setVisible(offersGold);
  pick_->setVisible(picks);
  changes_->setVisible(picks);
}

void ZhanxingWindow::change() {
  enum { Free, Token };
  const auto& answer = ApplicationCMD::GC_GUESS_STAR_PANEL;
  if (panel_.freeChangeGuessNum > 0) {
    awaitAnswer(actions(), HerostarCGMessage::CG_CHANGE_STAR_INDEX(Free), answer);
  } else if (panel_.changeGuessItemNum > 0) {
    awaitAnswer(actions(), HerostarCGMessage::CG_CHANGE_STAR_INDEX(Token), answer);
  } else if (panel_.changeGuessGoldCost > 0) {
    pay(actions(), ConsumeType::MONEY_GAIGUA, {}, {.until = answer});
  }
}
