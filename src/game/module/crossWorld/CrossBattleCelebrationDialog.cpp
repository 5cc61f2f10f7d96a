#include "game/module/crossWorld/CrossBattleCelebrationDialog.h"

#include "framework/util/NumberFormatter.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/GProgressBar.h"
#include "game/component/common/Countdown.h"
#include "game/component/common/SimpleLabel.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/CapitalType.h"
#include "game/module/crossWorld/BattleMatchScheduleDialog.h"

namespace {

constexpr Point SIZE{893, 412};
constexpr float LEFT = 300, ROOM = SIZE.x - LEFT - 24;
constexpr std::size_t STEPS = 6;

}  // namespace

void CrossBattleCelebrationDialog::initialize() {
  Container::initialize();
  add(image("windowBox2", SIZE));
  const auto scene = add(make<Container>(), {4, 4});
  scene->setClip(Rect{0, 0, SIZE.x - 8, SIZE.y - 8});
  scene->setTouchable(false);
  scene->add(image("4/item_light", {360, 360}), {-40, 10})->setAlpha(0.8f);
  const auto hero = scene->add(icon(ResourcePath::getHeroHalfImage("20035")), {-30, 20});
  hero->setScale(0.8f);

  const LabelLook centred{.align = Align::Center, .maxWidth = ROOM};
  title_ = add(label("black-30", "", centred), {LEFT, 14});
  title_->setColor(ColorUtil::LABEL_TITLE);
  server_ = add(label("black-22", "", centred), {LEFT, 56});
  const auto line = [this](const char* key, const char* sign, float y) {
    add(image(sign, {30, 30}), {LEFT, y});
    add(label("black-20", localText(key), {.color = ColorUtil::LABEL_TITLE, .maxWidth = 100}),
        {LEFT + 34, y})
        ->setShrinks(true);
  };
  line("CrossBattle.couponTotal", "4/coupon", 112);
  line("CrossBattle.cityTotal", "4/cityNum", 190);
  bar_ = add(make<GSeparateProgressBar>(ROOM - 146, 26.f), {LEFT + 140, 150});

  const auto value = [this](const char* key, float x) {
    return add(make<SimpleLabel>(localText(key), SimpleLabelLook{.maxWidth = 270}), {x, 262});
  };
  add(image("itemBox", {ROOM, 60}), {LEFT, 246});
  cities_ = value("CrossBattle.cityTotal", LEFT + 16);
  total_ = value("CrossBattle.couponCeleb", LEFT + 160);
  add(label("black-20", localText("CrossBattle.celebContent"), centred), {LEFT, 330});
  add(countdown("black-20", BattleMatchScheduleDialog::UNTIL_ROUND, centred), {LEFT, 362})
      ->setWords(localText("CrossBattle.claimWithin") + "{0}");
  claim_ = add(button(StyleManager::STYLE_BUTTON_GREEN, localText("CrossBattle.getRewardBtnName")),
               {LEFT + ROOM - 158, 251});
  claim_->setEnabled(false);
  claim_->on(TRIGGERED, this, [this] {
    prize_.claim(*claim_, CrossCGMessage::CG_CROSS_COUNTRY_BONUS_RECIEVE(),
                 ApplicationCMD::GC_CROSS_COUNTRY_BONUS);
  });
  NResponder::add(ApplicationCMD::GC_CROSS_COUNTRY_BONUS, this,
                  &CrossBattleCelebrationDialog::show);
}

void CrossBattleCelebrationDialog::show(const CrossGCMessage::GC_CROSS_COUNTRY_BONUS& news) {
  title_->setText(news.title);
  server_->setText(news.serverName + "(" + news.country + ")");
  std::vector<BarStep> steps;
  for (std::size_t i = 0; i < std::min({news.cityArr.size(), news.bonusArr.size(), STEPS}); ++i) {
    steps.push_back({.threshold = news.cityArr[i],
                     .above = NumberFormatter::formatRound(news.bonusArr[i]),
                     .below = "×" + textOf(news.cityArr[i])});
  }
  bar_->setSteps(std::move(steps));
  bar_->setValue(news.cityCount);
  cities_->setText(textOf(news.cityCount));
  total_->setCapital(CapitalType::TYPE_COUPON, news.totalBonus);
  claim_->setEnabled(news.status == 0);
  if (news.status != 0) prize_.arrive(*claim_, {CapitalType::getIcon(CapitalType::TYPE_COUPON)});
}
