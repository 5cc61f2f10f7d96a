/*
 * Fills the view of a running level rush: the days left, the reward, a bar from the first level to
 * the target with a marker above it, and a list of grades. initialize() builds the controls empty,
 * and setData() writes each message into them and passes the three levels to showLevel(), which
 * moves bar and marker together. RushItem draws one grade. The panel and its rows both get their
 * sums from rushReward(), so that they follow the same rule.
 */
#include "game/module/activities/RushPanel.h"

#include "framework/model/Data.h"
#include "framework/util/NumberFormatter.h"
#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/component/GProgressBar.h"

namespace {

constexpr float BAR_TOP = 118;

std::string words(const char* key, const std::string& value) {
  return StringUtil::substitute(localText(key), value);
}

}  // namespace

// A sum in the extra information replaces the plain one, and zero there counts as none: 500 with
// an extra 800 gives 800, 500 with an extra 0 stays 500.
std::string rushReward(int rewardExp, const std::string& extraInfo) {
  const int extra = Data::parse(extraInfo).integer("rewardExp");
  return NumberFormatter::formatRound(extra != 0 ? extra : rewardExp);
}

class RushWindow::RushPanel::RushItem final : public GListItemRenderer<RushUpLevelGradeData> {
 public:
  static constexpr Point SIZE{470, 48};

 protected:
  void initialize() override {
    GListItemRenderer::initialize();
    setSize(SIZE.x, SIZE.y);
    goal_ = add(label("black-20", "", {.color = ColorUtil::LABEL_TITLE, .maxWidth = 130}), {6, 10});
    reward_ = add(label("black-20", "", {.maxWidth = 180}), {140, 10});
    state_ = add(label("black-20", "", {.align = Align::Right, .maxWidth = 140}), {324, 10});
    for (const auto& text : {goal_, reward_, state_}) text->setShrinks(true);
    add(::image("4/zy_xian", {SIZE.x, 0}), {0, SIZE.y - 4});
  }
  void show(RushUpLevelGradeData* grade) override {
    if (!grade) return;
    constexpr int REACHED = -1;
    // The state comes as text. -1 is a grade that has been reached, 0 leaves the text empty, and
    // any other number is itself put into the text.
    const int state = integerOf(grade->achiveState);
    goal_->setText(words("RushActivity.glabel", grade->gradeRequireLevelStr));
    reward_->setText(words("RushActivity.glabel2", rushReward(grade->rewardExp, grade->extraInfo)));
    state_->setText(state == 0
                        ? ""
                        : words(state == REACHED ? "RushActivity.glabel3" : "RushActivity.glabel4",
                                grade->achiveState));
    state_->setColor(state == REACHED ? ColorUtil::GREEN : ColorUtil::WHITE);
  }

 private:
  Ptr<GLabel> goal_, reward_, state_;
};

void RushWindow::RushPanel::initialize() {
  const LabelLook middle{
      .color = ColorUtil::LABEL_TITLE, .align = Align::Center, .maxWidth = SIZE.x - 24};
  days_ = add(label("black-24", "", middle), {12, 8});
  reward_ = add(label("black-20", "", middle), {12, 42});
  bar_ = add(StyleManager::createComponentByStyle<GProgressBar>(
                 StyleManager::STYLE_PROGRESSBAR_NORMAL, {BAR, 26}),
             {BAR_LEFT, BAR_TOP});
  bar_->setRange(0, 100);
  begin_ = add(label("black-20", "", {.maxWidth = BAR_LEFT - 12}), {6, BAR_TOP - 2});
  target_ = add(label("black-20", "", {.align = Align::Right, .maxWidth = BAR_LEFT - 12}),
                {BAR_LEFT + BAR + 6, BAR_TOP - 2});
  for (const auto& text : {days_, reward_, begin_, target_}) text->setShrinks(true);
  mark_ = add(make<Container>(), {BAR_LEFT, BAR_TOP});
  const auto sign = mark_->add(::image("4/sign_mark"));
  // Centres the sign on the origin of mark_ and lets its foot reach 4 below it, so that
  // showLevel() only has to move mark_ to the point on the bar.
  sign->setPosition({-sign->width() / 2, -sign->height() + 4});
  level_ = mark_->add(
      label("black-20", "", {.color = ColorUtil::WHITE, .align = Align::Center, .maxWidth = 120}),
      {-60, -50});
  grades_ = add(list<RushItem>({RushItem::SIZE.x, 240}), {15, 164});
  grades_->setSelects(ListView::Selects::Nothing);
}

void RushWindow::RushPanel::setData(const IntentionGCMessage::GC_RUSH_UP_LEVEL_INTENTION& rush) {
  // A day that has begun counts in full: 90000 seconds give 1 + 1 = 2 days, and the last hour
  // still shows 1.
  constexpr int DAY = 24 * 60 * 60;
  days_->setText(words("RushActivity.title", textOf(rush.leftTime / DAY + 1)));
  reward_->setText(words("RushActivity.title2", rushReward(rush.rewardExp, rush.extraInfo)));
  begin_->setText(words("RushActivity.begin", rush.beginLevel));
  target_->setText(words("RushActivity.end", rush.targetLevel));
  grades_->fill(rush.gradeTableList, Select::None);
  showLevel(integerOf(rush.beginLevel), integerOf(rush.targetLevel), rush.currentLevel);
}

void RushWindow::RushPanel::showLevel(int begin, int target, const std::string& current) {
  const int way = target - begin, come = integerOf(current) - begin;
  // From level 20 to 60, level 30 is 100 * 10 / 40 = 25 percent, which puts the marker at 100 + 75
  // = 175. Levels outside the way are held at its ends. Without a way there is nothing to divide
  // by, so the bar is full from the first level on and empty below it.
  const double part = way > 0 ? std::clamp(100.0 * come / way, 0.0, 100.0) : come >= 0 ? 100 : 0;
  bar_->setValue(part);
  mark_->setX(BAR_LEFT + BAR * static_cast<float>(part) / 100);
  level_->setText("Lv. " + current);
}
