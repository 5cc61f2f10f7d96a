/*
 * Reports how the last round ended, with scores, kills, losses and coupons, and counts down to
 * what comes next. One panel can describe a running round, a finished round or a finished day, and
 * onData sets titles, button and countdown accordingly. onOpen relies on onData having run before
 * it, because it reads the outcome from the visibility of the won picture.
 */
#include "game/module/crossArena/CrossArenaResult.h"

#include "framework/model/Data.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/component/common/Burst.h"
#include "game/component/common/Countdown.h"
#include "game/component/common/SimpleLabel.h"
#include "game/constant/CapitalType.h"
#include "game/net/protocol/Crossarenaclient.h"

void CrossArenaResult::initialize() {
  Dialog::initialize();
  const float width = dialogWidth();
  const auto banner = [&](const char* picture) {
    const auto made = add(image(picture));
    // Centred on y = 26 vertically, so pictures of different heights share one middle.
    made->setPosition(
        {std::floor((width - made->width()) / 2), 26 - std::floor(made->height() / 2)});
    return made;
  };
  won_ = banner("4/success");
  lost_ = banner("4/fail");
  add(image("4/arena_rankbg", {width - 60, 152}), {30, 86});
  const auto value = [this](const char* key, Point place) {
    return add(make<SimpleLabel>(localText(key), SimpleLabelLook{.maxWidth = 290}), place);
  };
  rank_ = value("CrossAreana.currentRank", {54, 104});
  total_ = value("CrossAreana.totalCoin", {54, 150});
  score_ = value("CrossAreana.onecoin", {54, 196});
  coupons_ = value("CrossAreana.dianquan", {370, 104});
  kills_ = value("CrossAreana.enmey", {370, 150});
  losses_ = value("CrossAreana.lose", {370, 196});
  const LabelLook centred{
      .color = ColorUtil::LABEL_TITLE, .align = Align::Center, .maxWidth = width};
  time_ = add(countdown("black-22", {}, centred), {0, 250});
  // Lies in the same place as time_; onData shows exactly one of the two.
  over_ = add(label("black-22", localText("CrossAreana.battleEnd"), centred), {0, 250});
  seeRank_ = add(button(StyleManager::STYLE_BUTTON_GREEN, localText("CrossAreana.seeRank")),
                 {(width - 152) / 2, dialogHeight() - 80});
  seeRank_->on(TRIGGERED, this, [] { CrossarenaclientCGMessage::CG_CROSS_ARENA_ROUND_RANK(); });
  seeRank_->setVisible(false);
}

void CrossArenaResult::onOpen() {
  // The burst belongs to the opening alone. A panel that arrives while the window is open changes
  // the pictures without it.
  if (!won_->visible()) return;
  burst(*won_, {"star_selected", CapitalType::getIcon(CapitalType::TYPE_COUPON)},
        {.count = 24, .height = 130, .sound = SoundType::SOUND_TASKCOMPLETE});
}

void CrossArenaResult::onData() {
  const auto* told = data<CrossarenaclientGCMessage::GC_ROUND_CONTEST_PANEL>();
  won_->setVisible(told->result != 0);
  lost_->setVisible(told->result == 0);
  const bool isRoundOver = told->roundEnd != 0, isDayOver = told->dayEnd != 0;
  // While the round still runs there is no rank to show, so the title itself becomes the waiting
  // note and the value stays empty.
  rank_->setTitle(localText(isRoundOver ? "CrossAreana.currentRank" : "CrossAreana.wait"));
  rank_->setText(isRoundOver ? textOf(told->rank) : "");
  seeRank_->setVisible(isRoundOver);
  total_->setText(NumberFormatter::formatRound(told->totalScore));
  score_->setText(NumberFormatter::formatRound(told->score));
  kills_->setText(NumberFormatter::formatRound(told->kill));
  losses_->setText(NumberFormatter::formatRound(told->die));
  coupons_->setText("+" + NumberFormatter::formatRound(told->coupon));
  coupons_->setIcon(StyleManager::texture(CapitalType::getIcon(CapitalType::TYPE_COUPON)),
                    SimpleLabel::Side::Left, 60);
  const bool isLast = Data::parse(told->extraInfo).integer("isLast") != 0;
  // A running round takes precedence: with roundEnd 0 the words are those for the round's end,
  // even if isLast is set. Only after the round does isLast choose between the final ranks and the
  // next arena.
  time_->setWords(localText(!isRoundOver ? "CrossAreana.roundEnds"
                            : isLast     ? "CrossAreana.finalRanks"
                                         : "CrossAreana.nextArena") +
                  "{0}");
  time_->setVisible(!isDayOver);
  over_->setVisible(isDayOver);
  // Comes before the return for a finished day. Otherwise a clock started by an earlier panel
  // would run on and hide the window although no countdown is shown any more.
  clock_.stop();
  if (isDayOver) return;
  clock_.start(told->leftTime, [this] { hide(); });
  time_->setClock(ClockType::CLOCK_CROSSARENA_NEXT);
}
