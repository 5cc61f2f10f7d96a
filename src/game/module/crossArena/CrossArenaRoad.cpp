/*
 * Lists the player's rounds and shows beneath them either the total reward with its claim button
 * or, until the contest is complete, an explanation with the score so far. Both feet are built
 * once in the same place. Opening the window requests the brief, and initData refreshes everything
 * from each one that arrives. A claim goes through pay, which names that same brief as the message
 * it waits for, so one path serves both opening and claiming. The remaining time runs on clock_,
 * which hides the window group at its end.
 */
#include "game/module/crossArena/CrossArenaRoad.h"

#include "framework/model/Data.h"
#include "framework/util/NumberFormatter.h"
#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/component/common/HeroScene.h"
#include "game/component/common/Payment.h"
#include "game/component/common/SimpleLabel.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/ConsumeType.h"
#include "game/constant/UINameType.h"
#include "game/constant/WindowType.h"
#include "platform/data/Utf8.h"

namespace {

constexpr Point FOOT{28, 388};
constexpr float WIDTH = 884;

// A name of more than ten letters is cut after the seventh.
std::string rivalOf(const RoundRecordData& round) {
  // The name is UTF-8, so letters are counted with nextCharacter while at and cut are byte
  // offsets; cutting at a byte count could split a letter.
  constexpr int LONGEST = 10, SHOWN = 7;
  const std::string& name = round.oppName;
  std::size_t at = 0, cut = 0;
  for (int letters = 1; at < name.size(); ++letters) {
    // Reached only when an eleventh letter begins. A name of 10 letters leaves the loop and is
    // returned whole, one of 11 is reduced to its first 7.
    if (letters > LONGEST) return name.substr(0, cut);
    nextCharacter(name, at);
    if (letters == SHOWN) cut = at;
  }
  return name;
}

// Two decimals at most: a factor comes with the many of a short real number.
std::string factorText(float factor) { return textOf(std::round(double{factor} * 100) / 100); }

Ptr<const Texture> couponIcon() {
  return StyleManager::texture(CapitalType::getIcon(CapitalType::TYPE_COUPON));
}

}  // namespace

void CrossArenaRoad::initialize() {
  TabWindow::initialize();
  const auto result = [](const RoundRecordData& round) {
    return localText(round.win == 0 ? "CrossAreana.fail" : "CrossAreana.win");
  };
  // Finished rounds give an empty string, so only an unfinished one has a text to put across its
  // row.
  const auto across = [](const RoundRecordData& round) {
    return round.finish == 0 ? localText("CrossAreana.noFinish") : std::string();
  };
  rounds_ = add(table<RoundRecordData>(
                    366,
                    {{"CrossAreana.playEct", 110, &RoundRecordData::round},
                     {"CrossAreana.rival", 270, &rivalOf},
                     {"CrossAreana.server", 240, &RoundRecordData::serverName},
                     {"CrossAreana.successOrFailure", 130, result},
                     {"CrossAreana.integral", 134, &RoundRecordData::score}},
                    {.across = across, .style = {.stripes = TableStyle::Stripes::LightFirst}}),
                {FOOT.x, 10});
  // Covers the lower part of the table, which reaches from 10 to 376 while this starts at 186.
  // That is why initData shows it only when the rounds are few.
  champion_ =
      add(make<HeroScene>(Point{WIDTH, 196}, "20064", Rect{342, 8, 200, 280}), {FOOT.x, 186});
  add(image("dialog_line", {WIDTH, 0}), {FOOT.x, FOOT.y - 10});
  makeReward();
  makeExplanation();
  always(ApplicationCMD::GC_CROSS_ARENA_BRIEF_PANEL, &CrossArenaRoad::initData);
}

void CrossArenaRoad::makeReward() {
  reward_ = add(make<Container>(), FOOT);
  total_ = reward_->add(label("black-22", "", {.color = ColorUtil::WHITE}), {12, 10});
  // Needed because initData appends a piece of coloured HTML to the text.
  total_->setMarkup(true);
  coupons_ = reward_->add(make<SimpleLabel>("", SimpleLabelLook{.style = "black-30"}), {2, 46});
  left_ = reward_->add(
      label("black-20", "",
            {.color = ColorUtil::LABEL_NORMAL, .align = Align::Right, .maxWidth = 300}),
      {WIDTH - 312, 10});
  price_ = reward_->add(
      make<SimpleLabel>(
          "", SimpleLabelLook{.maxWidth = 140, .align = Align::Right, .style = "black-30"}),
      {WIDTH - 320, 44});
  claim_ = reward_->add(button(StyleManager::STYLE_BUTTON_GREEN, localText("CrossAreana.getAward")),
                        {WIDTH - 160, 42});
  claim_->setName(UINameType::CROSSARENA_REGISTER);
  claim_->on(TRIGGERED, this, [this] {
    // onPaid registers the prize as asked for only once the payment has gone through, not at the
    // click.
    pay(*claim_, ConsumeType::CROSS_ROAD_REWARD, {},
        {.onPaid = [this] { prize_.ask(); }, .until = ApplicationCMD::GC_CROSS_ARENA_BRIEF_PANEL});
  });
  // The explanation is what stands at the foot until a brief reports the contest complete.
  reward_->setVisible(false);
}

void CrossArenaRoad::makeExplanation() {
  explanation_ = add(make<Container>(), FOOT);
  explanation_->add(label("black-22", localText("CrossAreana.explain"),
                          {.color = ColorUtil::GREEN, .align = Align::Center, .maxWidth = WIDTH}),
                    {0, 8});
  const auto value = [this](const char* key, float x) {
    return explanation_->add(make<SimpleLabel>(localText(key)), {x, 54});
  };
  score_ = value("CrossAreana.coin", 190);
  soFar_ = value("CrossAreana.awardAc", 490);
}

void CrossArenaRoad::initData(const Brief& brief) {
  rounds_->fill(brief.roundRecords);
  // Visible for one to three rounds. With none it stays hidden, and from the fourth on the rows
  // need the space.
  champion_->setVisible(!brief.roundRecords.empty() && brief.roundRecords.size() <= 3);
  score_->setText(NumberFormatter::formatRound(brief.scoreTotal));
  soFar_->setText("+" + NumberFormatter::formatRound(brief.coupon));
  soFar_->setIcon(couponIcon());
  // Both containers stand at FOOT, so these two conditions must remain exact opposites.
  reward_->setVisible(brief.complete != 0);
  explanation_->setVisible(brief.complete == 0);
  total_->setText(
      localText("CrossAreana.coin") + ": " + NumberFormatter::formatRound(brief.scoreTotal) +
      StringUtil::createHtmlText(StringUtil::substitute(localText("CrossAreana.couponDouble"),
                                                        factorText(brief.couponCoeff)),
                                 "#00ff00", 22));
  coupons_->setText(NumberFormatter::formatRound(brief.coupon));
  coupons_->setIcon(couponIcon());
  left_->setText(brief.drawLeft == 0 ? localText("CrossAreana.getExpFail")
                                     : StringUtil::substitute(localText("CrossAreana.getNum"),
                                                              int{brief.drawLeft}));
  claim_->setEnabled(brief.rewardState != 0);
  prize_.arrive(*coupons_, {CapitalType::getIcon(CapitalType::TYPE_COUPON)});
  // Only the value 1 hides the price; the amount is set in either case.
  price_->setVisible(brief.free != 1);
  price_->setCapital(CapitalType::TYPE_GOLD_CHARGE, brief.gold);
  // The former value is the default, so a brief without a time keeps the last one told. After 600,
  // such a brief starts the clock from 600 again instead of from 0.
  leftTime_ = Data::parse(brief.extraInfo).integer("leftTime", leftTime_);
  // The listener set up in initialize isn't tied to opening, so a brief may come while the window
  // is closed. A clock started then would have no onClose ahead to stop it, and could hide the
  // group later.
  if (isOpen() && leftTime_ > 0)
    clock_.start(leftTime_, [] { WindowManager::hideWindow(WindowType::GROUP_CROSSARENA_RANK); });
}

void CrossArenaRoad::onClose() {
  // The rows are dropped, but leftTime_ is kept and still serves as the default after the next
  // opening.
  rounds_->reset();
  clock_.stop();
  TimerManager::removeClock(ClockType::CLOCK_CROSSARENA_ROAD);
}
