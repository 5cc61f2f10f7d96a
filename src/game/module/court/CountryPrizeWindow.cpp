#include "game/module/court/CountryPrizeWindow.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/GIcon.h"
#include "game/component/common/Answer.h"
#include "game/component/common/Burst.h"
#include "game/component/common/Countdown.h"
#include "game/component/common/Panels.h"
#include "game/component/common/SimpleLabel.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/CapitalType.h"

void CountryPrizeItem::initialize() {
  GListItemRenderer::initialize();
  dressAsItem(*this, {500, 84});
  name_ = add(label("black-22", "", {.color = ColorUtil::LABEL_TITLE, .maxWidth = 308}), {20, 14});
  name_->setShrinks(true);
  add(image("namebg", {110, 30}), {4, 46});  // a red time needs a dark ground
  time_ = add(countdown("black-20", {}, {.color = ColorUtil::RED}), {20, 48});
  get_ = add(button(StyleManager::STYLE_BUTTON_GREEN, localText("Quest.getRewards")), {340, 16});
  get_->on(TRIGGERED, this, [this] {
    awaitAnswer(*get_, PrizeCGMessage::CG_GET_KING_REWARD(data()->rewardID),
                ApplicationCMD::GC_GET_KING_REWARD_RESULT);
  });
}

void CountryPrizeItem::show(KingRewardModelData* reward) {
  if (!reward) return;
  name_->setText(reward->rewardName);
  time_->setClock(clockOf(*reward), [this] { time_->setText({}); });
}

void CountryPrizeWindow::initialize() {
  constexpr int FOUNDER = 100000;  // and the number of his country
  TabWindow::initialize();
  add(image("windowBox2", {350, 470}), {26, 14});
  const auto light = add(make<Container>(), {31, 19});
  light->setClip(Rect{0, 0, 340, 460});
  light->add(image("4/item_light", {560, 560}), {-110, -70})->setAlpha(0.5f);
  king_ = light->add(make<GIcon>(Point{300, 420}), {20, 40});
  light->add(image("namebg", {340, 40}), {0, 420});
  name_ = add(make<SimpleLabel>(localText("CountryPrize.slName"),
                                SimpleLabelLook{.maxWidth = 350, .align = Align::Center}),
              {26, 448});
  add(image("country_prize"), {486, 14});
  rewards_ = add(list<CountryPrizeItem>({500, 344}, vertical(4)), {404, 84});
  const LabelLook middle{.color = ColorUtil::LABEL_NORMAL, .align = Align::Center, .maxWidth = 500};
  nothing_ = add(label("black-24", localText("CountryPrize.lblNoPrize"), middle), {404, 230});
  nothing_->setVisible(false);
  add(label("black-20", localText("CountryPrize.lblMsg"), middle), {404, 448});
  always(ApplicationCMD::GC_KING_REWARDS,
         [this](const std::string& name, int icon, const List<KingRewardModelData>& rewards) {
           name_->setText(name);
           const float width = icon > FOUNDER ? 300 : 252;  // players' figures are slim
           king_->setX(170 - width / 2);
           king_->setWidth(width);
           king_->setSource(ResourcePath::getCharacterHalfImage(icon));
           for (const auto& reward : rewards) {
             TimerManager::addClock(CountryPrizeItem::clockOf(*reward),
                                    std::max(reward->leftTimeInSeconds, 0));
           }
           fill(rewards);
         });
  always(ApplicationCMD::ROLE_END, [this] { rewards_->reset(); });
  always(ApplicationCMD::GC_GET_KING_REWARD_RESULT, [this](const std::string& id) {
    auto left = rewards_->all().entries();
    if (std::erase_if(left, [&](const auto& reward) { return reward->rewardID == id; }) == 0)
      return;
    burst(*rewards_, {CapitalType::getIcon(CapitalType::TYPE_ITEM)},
          {.sound = SoundType::SOUND_TASKCOMPLETE});
    fill(left);
  });
}

void CountryPrizeWindow::fill(const List<KingRewardModelData>& rewards) {
  nothing_->setVisible(rewards.empty());
  rewards_->fill(rewards, Select::None);
}
