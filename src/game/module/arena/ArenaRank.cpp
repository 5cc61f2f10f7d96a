#include "game/module/arena/ArenaRank.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/component/common/Answer.h"
#include "game/component/common/Countdown.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/CapitalType.h"
#include "game/net/protocol/Arena.h"

namespace {

constexpr int CLAIMABLE = 1, LAST_LARGE_RANK = 10;
constexpr Point PLATE{132, 104};

}  // namespace

class ArenaRank::BonusItem final : public GListItemRenderer<BonusInfoData> {
 protected:
  void initialize() override {
    GListItemRenderer::initialize();
    setSize(136, 40);
    currency_ = add(make<Picture>());
    amount_ = add(label("black-24", "", {.color = ColorUtil::WHITE, .maxWidth = 90}), {46, 3});
  }
  void show(BonusInfoData* bonus) override {
    if (!bonus) return;
    currency_->setTexture(StyleManager::texture(CapitalType::getIcon(bonus->bonusType)));
    currency_->setSize(40, 40);
    amount_->setText(NumberFormatter::formatRound(bonus->bonusValue));
  }

 private:
  Ptr<Picture> currency_;
  Ptr<GLabel> amount_;
};

void ArenaRank::initialize() {
  chest_ = add(image("4/baoxiang", {120, 120}), {8, 36});
  add(image("4/arena_rankbg", PLATE), {132, 34});
  const LabelLook centred{
      .color = ColorUtil::LABEL_TITLE, .align = Align::Center, .maxWidth = PLATE.x};
  title_ = add(label("black-20", "", centred), {132, 40});
  title_->setShrinks(true);
  place_ = add(label("artNumber-60", "", {.align = Align::Center, .maxWidth = PLATE.x}), {132, 70});
  bonuses_ = add(list<BonusItem>({136, 84}, vertical(4)), {274, 42});
  bonuses_->setSelects(ListView::Selects::Nothing);
  time_ = add(countdown("black-20", {}, {.color = ColorUtil::RED, .maxWidth = 270}), {134, 152});
  time_->setWords(localText("Arena.rewardTime") + " {0}");
  time_->setHours(NumberFormatter::Hours::Always);
  claim_ = add(button(StyleManager::STYLE_BUTTON_GREEN, localText("Arena.rewardGet")), {122, 143});
  claim_->on(TRIGGERED, this, [this] {
    prize_.claim(*claim_, ArenaCGMessage::CG_DRAW_ARENA_RANK_PRIZE(),
                 ApplicationCMD::GC_ARENA_PANEL);
  });
}

void ArenaRank::updateInfo(int rewardPrefer, const List<BonusInfoData>& bonuses, int settleTimeLeft,
                           int rank) {
  const bool canClaim = rewardPrefer == CLAIMABLE;
  title_->setText(localText(canClaim ? "Arena.rewardPre" : "Arena.rewardCurrent"));
  place_->setFontSize(rank > LAST_LARGE_RANK ? 20 : 50);
  place_->setText(textOf(rank));
  place_->setY(102 - std::floor(place_->height() / 2));
  bonuses_->fill(bonuses, Select::None);
  showClaim(canClaim);
  if (!canClaim)
    prize_.arrive(*chest_, {"capital_3", CapitalType::getIcon(CapitalType::TYPE_COUPON)});
  time_->start(0);
  if (canClaim || settleTimeLeft <= 0) return time_->setText("");
  time_->start(settleTimeLeft, [this] { showClaim(true); });
}

void ArenaRank::showClaim(bool canClaim) {
  claim_->setVisible(canClaim);
  time_->setVisible(!canClaim);
}
