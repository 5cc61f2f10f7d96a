#include "game/module/arena/ArenaMember.h"

#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/GIcon.h"
#include "game/component/common/Countdown.h"
#include "game/component/common/Payment.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/BattleType.h"
#include "game/constant/ConsumeType.h"

namespace {

constexpr Point CARD{84, 126};
constexpr float HEAD = 84;

}  // namespace

class ArenaMember::ArenaMemberRender final : public GListItemRenderer<ArenaMemberInfoData> {
 protected:
  void initialize() override {
    GListItemRenderer::initialize();
    setSize(CARD.x, CARD.y);
    add(image("itemBox", {HEAD, HEAD}));
    head_ = add(make<GIcon>(Point{HEAD - 8, HEAD - 8}), {4, 4});
    country_ = add(make<Picture>(), {2, 2});
    rank_ =
        add(label("blackgrow-24", "", {.align = Align::Right, .maxWidth = HEAD - 8, .bold = true}),
            {0, HEAD - 34});
    const LabelLook below{.color = ColorUtil::WHITE, .align = Align::Center, .maxWidth = CARD.x};
    name_ = add(label("black-20", "", below), {0, HEAD});
    name_->setShrinks(true);
    level_ = add(label("black-16", "", below), {0, HEAD + 22});
    level_->setColor(ColorUtil::LABEL_NORMAL);
  }
  void show(ArenaMemberInfoData* member) override {
    if (!member) return;
    head_->setSource(ResourcePath::getCharacterHeadImage(member->hairImg));
    country_->setTexture(StyleManager::texture(BattleType::getCountryIcon(member->country)));
    country_->setSize(30, 30);
    rank_->setText(textOf(member->rank));
    name_->setText(member->name);
    level_->setText("Lv. " + textOf(int{member->level}));
  }

 private:
  Ptr<GIcon> head_;
  Ptr<Picture> country_;
  Ptr<GLabel> rank_, name_, level_;
};

void ArenaMember::initialize() {
  add(image("4/arena_bg2", SIZE));
  time_ = add(label("black-20", "", {.color = ColorUtil::RED}), {16, 10});
  endWait_ = add(StyleManager::createButton("zd-js"), {0, 2});
  endWait_->on(TRIGGERED, this, [this] {
    pay(*endWait_, ConsumeType::ARENA_CD, {}, {.until = ApplicationCMD::GC_ARENA_PANEL});
  });
  count_ = add(label("black-20", "", {.align = Align::Right, .maxWidth = 260}), {SIZE.x - 274, 0});
  count_->setMarkup(true);
  members_ = add(list<ArenaMemberRender>({SIZE.x - 32, CARD.y}, horizontal(22)), {18, 54});
  members_->setSelects(ListView::Selects::Moment);
  members_->on(PICKED, this, [this] {
    if (const auto member = members_->selected()) choose(*member);
  });
}

void ArenaMember::updateInfo(bool freeChallenge, int challengeLeft, int challengeTimeLeft,
                             const List<ArenaMemberInfoData>& members) {
  isFree_ = freeChallenge;
  left_ = challengeLeft;
  showWait(challengeTimeLeft);
  count_->setText(StringUtil::substitute(localText(isFree_ ? "Arena.countArena" : "Arena.countBuy"),
                                         StringUtil::createHtmlText(textOf(left_), "#ff6600", 35)));
  members_->fill(members, Select::None);
}

void ArenaMember::showWait(int seconds) {
  countSeconds(waiting_, seconds, [this](int left) {
    time_->setVisible(left > 0);
    endWait_->setVisible(left > 0);
    time_->setText(localText("Arena.cdArena") + " " + NumberFormatter::formatTime(left * 1000LL));
    endWait_->setX(time_->x() + time_->width() + 8);
  });
}

void ArenaMember::choose(const ArenaMemberInfoData& member) {
  if (left_ == 0) {
    TipManager::tell(localText("Arena.countTip"));
  } else if (!isFree_) {
    pay(*members_, ConsumeType::ARENA_COUNT, {}, {.until = ApplicationCMD::GC_ARENA_PANEL});
  } else {
    ArenaCGMessage::CG_SELECT_ARENA_TARGET(member.charId);
  }
}
