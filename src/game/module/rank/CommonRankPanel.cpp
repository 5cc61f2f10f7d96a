#include "game/module/rank/CommonRankPanel.h"

#include "framework/model/Data.h"
#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/common/AwaitedPrize.h"
#include "game/component/common/HeroIcon.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/CapitalType.h"

namespace {

constexpr Point SIZE{419, 470}, HERO{125, 160};
constexpr std::size_t SHOWN = 3;

}  // namespace

class CommonHeroItem final : public GListItemRenderer<HeroSuccessCountData> {
 public:
  explicit CommonHeroItem(std::string title) : caption_(std::move(title)) {}

 protected:
  void initialize() override {
    GListItemRenderer::initialize();
    add(image("itemBox", HERO));
    head_ = add(make<HeroIcon>(Point{76, 76}), {25, 12});
    medal_ = add(make<GIcon>(Point{34, 32}), {4, 4});
    const auto line = [this](float y) {
      const auto made =
          add(label("black-20", "", {.align = Align::Center, .maxWidth = HERO.x - 8}), {4, y});
      made->setShrinks(true);
      return made;
    };
    name_ = line(94);
    wins_ = line(126);
    wins_->setColor(ColorUtil::LABEL_NORMAL);
  }
  void show(HeroSuccessCountData* hero) override {
    if (!hero) return;
    const struct {
      int heroID, headIconID, quality;
    } shown{-100000, hero->headIconId, hero->quality};
    head_->setHero(&shown);
    head_->setText("Lv. " + textOf(hero->level));
    name_->setText(hero->name);
    name_->setColor(ColorUtil::getColorByQuality(hero->quality));
    wins_->setText(caption_ + ": " + textOf(hero->successCount));
    medal_->setSource(ResourcePath::getKillRankImage(index() + 1));
  }

 private:
  std::string caption_;
  Ptr<HeroIcon> head_;
  Ptr<GIcon> medal_;
  Ptr<GLabel> name_, wins_;
};

std::string CommonRankPanel::text(const char* name) const { return localText(texts_ + name); }

void CommonRankPanel::initialize() {
  add(image("windowBox2", SIZE));
  const auto line = [this](const char* name, float y) {
    return add(make<SimpleLabel>(text(name)), {18, y});
  };
  const auto aside = [this](float y) {
    const auto made =
        add(label("black-20", "",
                  {.color = ColorUtil::LABEL_NORMAL, .align = Align::Right, .maxWidth = 200}),
            {SIZE.x - 216, y});
    made->setShrinks(true);
    return made;
  };
  header_ = add(label("black-24", "", {.color = ColorUtil::LABEL_TITLE}), {18, 14});
  place_ = line("labelRank", 56);
  rankUp_ = aside(58);
  title_ = line("labelNick", 90);
  reward_ = line("labelReward", 136);
  level_ = line("labelLevel", 170);
  tip_ = aside(172);
  tip_->setText(text("noIncreaseNum"));
  count_ = line("labelWinningNum", 204);
  all_ = line("tips", 170);
  all_->setText(text("hasGotAllReward"));
  claim_ = add(button(StyleManager::STYLE_BUTTON_GREEN, localText("playerKilling.receive")),
               {SIZE.x - 170, 206});
  claim_->on(TRIGGERED, this, [this] {
    awaitPrize(*claim_, RankCGMessage::CG_RECEIVE_COMMON_RANK_BONUS(type_),
               ApplicationCMD::GC_RECEIVE_COMMON_RANK_BONUS_SUCCESS,
               {CapitalType::getIcon(currency_)});
  });
  heroes_ = add(list<CommonHeroItem>({3 * HERO.x + 16, HERO.y}, horizontal(8), text("labelNumber")),
                {14, 292});
  heroes_->setSelects(ListView::Selects::Nothing);
  heroes_->setScrolling(ScrollArea::Scrolls::Never, ScrollArea::Scrolls::Never);
}

void CommonRankPanel::onNum(const std::string& extraInfo) {
  constexpr const char* MARK = "hasReceivedBonus";
  const Data extra = Data::parse(extraInfo);
  if (!extra.has(MARK)) return;
  claim_->setText(
      localText(extra.flag(MARK) ? "playerKilling.hadReceive" : "playerKilling.receive"));
}

void CommonRankPanel::updateView(const RankGCMessage::GC_COMMON_RANK& ranking) {
  wins_ = ranking.successCount;
  header_->setText(text("winningNum") + ": " + textOf(wins_));
  place_->setText(ranking.currentRoundRank == 0 ? "50+" : textOf(ranking.currentRoundRank));
  title_->setText(ranking.title);
  rankUp_->setText(StringUtil::substitute(text("rankIncreaseNeed"), ranking.rankupNeedSuccess));
  rankUp_->setVisible(ranking.rankupNeedSuccess != 0);
  showReward(ranking);
  auto heroes = ranking.heros;
  std::ranges::stable_sort(heroes, std::greater(), &HeroSuccessCountData::successCount);
  heroes.resize(std::min(heroes.size(), SHOWN));
  heroes_->fill(heroes, Select::None);
}

void CommonRankPanel::updateReceiveCommonRankBouns(
    const RankGCMessage::GC_RECEIVE_COMMON_RANK_BONUS_SUCCESS& claimed) {
  showReward(claimed);
}

template <typename Message>
void CommonRankPanel::showReward(const Message& message) {
  onNum(message.extraInfo);
  const bool isLeft = message.receivedAllBonus == 0;
  for (const Ptr<Node>& part :
       {Ptr<Node>(reward_), Ptr<Node>(level_), Ptr<Node>(count_), Ptr<Node>(claim_)}) {
    part->setVisible(isLeft);
  }
  all_->setVisible(!isLeft);
  currency_ = message.bonusType;
  reward_->setText(CapitalType::getAmount(currency_, message.bonusValue));
  const bool isStuck = PlayerModelLocator::instance().level <= message.bonusNeedLevel &&
                       wins_ == message.bonusNeedCount;
  level_->setText(textOf(message.bonusNeedLevel));
  level_->setContentColor(isStuck ? ColorUtil::RED : ColorUtil::WHITE);
  tip_->setVisible(isLeft && isStuck);
  count_->setText(textOf(message.bonusNeedCount));
  claim_->setEnabled(message.rankBonusReceived != 0);
}
