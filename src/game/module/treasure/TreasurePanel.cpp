#include "game/module/treasure/TreasurePanel.h"

#include "framework/model/Data.h"
#include "framework/util/NumberFormatter.h"
#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/component/common/Panels.h"
#include "game/component/common/Payment.h"
#include "game/component/common/ScrollText.h"
#include "game/component/common/SimpleLabel.h"
#include "game/component/item/ItemIcon.h"
#include "game/constant/ConsumeType.h"
#include "game/module/treasure/TreasureItem.h"
#include "platform/core/Loop.h"
#include "platform/data/Text.h"

namespace {

constexpr int COLUMNS = 4;
constexpr float PITCH = 82, MIDDLE = 338, MIDDLE_WIDTH = 290;
constexpr Time OTHERS_TURN = 900ms;

}  // namespace

void TreasurePanel::initialize() {
  add(image("4/treasrueBg", {634, 380}));
  for (int i = 0; i < CELLS; ++i) {
    const Point place{16 + PITCH * static_cast<float>(i % COLUMNS),
                      26 + PITCH * static_cast<float>(i / COLUMNS)};
    cells_.push_back(add(make<TreasureItem>(), place));
    cells_.back()->on(TRIGGERED, this, [this, i] { pick(i); });
  }
  add(image("4/item_light", {260, 260}), {MIDDLE + 15, 40})->setAlpha(0.7f);
  chest_ = add(image("4/js-baoxiangda", {160, 160}), {MIDDLE + 65, 84});
  large_ = add(make<ItemIcon>(Point{124, 124}, ItemIcon::Stars::None), {MIDDLE + 83, 98});
  const auto line = [this](float y, const char* style) {
    return add(
        label(style, "",
              {.color = ColorUtil::LABEL_NORMAL, .align = Align::Center, .maxWidth = MIDDLE_WIDTH}),
        {MIDDLE, y});
  };
  amount_ = line(230, "black-24");
  tip_ = line(262, "black-20");
  tip_->setText(localText("Treasure.xunbaotip"));
  cost_ = line(298, "black-22");
  price_ = add(make<SimpleLabel>("", SimpleLabelLook{.align = Align::Center, .style = "black-24"}),
               {MIDDLE + MIDDLE_WIDTH / 2, 296});
  collect_ = add(button(StyleManager::STYLE_BUTTON_GREEN, localText("Treasure.rewardBtn")),
                 {MIDDLE + 69, 290});
  collect_->on(TRIGGERED, this, [this] {
    awaitAnswer(*collect_, DragontreasureCGMessage::CG_DRAGON_TREASURE_GET(),
                ApplicationCMD::GC_DRAGON_TREASURE_GET);
  });
  makeRules();
  setCostState(nullptr, "");
}

void TreasurePanel::makeRules() {
  add(image("windowBox2", {248, 380}), {642, 0});
  heading(*this, "Treasure.descTitle", {646, 8}, 240);
  rules_ = add(
      make<ScrollText>(Point{220, 300}, "black-20", LabelLook{.color = ColorUtil::LABEL_NORMAL}),
      {656, 62});
}

void TreasurePanel::setBoard(const DragontreasureGCMessage::GC_DRAGON_TREASURE& board) {
  pool_ = board.rewardDetails;
  prize_ = board.result;
  freeTimes_ = board.freeTimes;
  gold_ = board.gold;
  std::string rules;
  for (const std::string& line : board.desc) rules += line + "<br><br>";
  rules_->setText(rules);
  setCostState(prize_.get(), board.extraInfo);
}

// A pick that waits, and cells that are still turning, take no tap.
void TreasurePanel::pick(int index) {
  pay(Controls(std::vector<Ptr<Control>>(cells_.begin(), cells_.end())),
      ConsumeType::TREASURE_CONSUME, {index}, {.until = ApplicationCMD::GC_DRAGON_TREASURE_RANDOM});
}

void TreasurePanel::showPick(const DragontreasureGCMessage::GC_DRAGON_TREASURE_RANDOM& pick) {
  prize_ = pick.result;
  freeTimes_ = pick.freeTimes;
  gold_ = pick.gold;
  answered_ = pick.index;
  if (answered_ >= 0 && answered_ < CELLS) {
    cells_[static_cast<std::size_t>(answered_)]->celebrate();
    cells_[static_cast<std::size_t>(answered_)]->setPrize(prize_);
  }
  for (const auto& cell : cells_) cell->setTouchable(false);
  filling_.end();
  Loop::clock().after(filling_, OTHERS_TURN, [this, extraInfo = pick.extraInfo] {
    refreshIconData();
    setCostState(prize_.get(), extraInfo);
  });
}

// Only for the eye: what else there was to be found.
void TreasurePanel::refreshIconData() {
  auto left = pool_;
  for (int i = 0; i < CELLS; ++i) {
    if (left.empty()) break;
    const auto drawn =
        left.begin() + static_cast<int>(randomPart() * static_cast<double>(left.size()));
    if (i != answered_) cells_[static_cast<std::size_t>(i)]->setPrize(*drawn);
    left.erase(drawn);
  }
  for (const auto& cell : cells_) cell->setTouchable(true);
}

void TreasurePanel::showBackIcon() {
  stop();
  for (const auto& cell : cells_) {
    cell->setBackIcon();
    cell->setTouchable(true);
  }
}

void TreasurePanel::collected(bool isGone, const std::string& extraInfo) {
  if (!isGone) return setCostState(prize_.get(), extraInfo);
  prize_.reset();
  setCostState(nullptr, extraInfo);
  showBackIcon();
}

void TreasurePanel::setCostState(const DragonTreasureRewardInfoData* prize,
                                 const std::string& extraInfo) {
  const Data extra = Data::parse(extraInfo);
  const int tokens = extra.integer("dragonItemCount");
  const bool isWon = prize && !prize->iconId.empty(), isFree = freeTimes_ > 0;
  const bool takesTokens = extra.integer("turnOnBanshu") == 1 || tokens > 0;
  for (const Ptr<Node>& shown : {Ptr<Node>(large_), Ptr<Node>(amount_), Ptr<Node>(collect_)})
    shown->setVisible(isWon);
  chest_->setVisible(!isWon);
  tip_->setVisible(!isWon);
  cost_->setVisible(!isWon && (isFree || takesTokens));
  price_->setVisible(!isWon && !isFree && !takesTokens);
  if (isWon) {
    large_->setPrize(prize->prizeType, prize->iconId);
    amount_->setText("×" + NumberFormatter::formatRound(prize->amount));
  }
  cost_->setText(isFree ? StringUtil::substitute(localText("Treasure.freeTimes"), freeTimes_)
                        : localText("Treasure.xunbaotoken") + ": " + textOf(tokens));
  price_->setCapital(CapitalType::TYPE_GOLD_CHARGE, gold_);
}
