#include "game/module/star/JiangXingChallengeWindow.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/BattleManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/HeroStarChallenge.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/component/common/SimpleLabel.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/CapitalType.h"
#include "game/constant/CardEvents.h"
#include "game/module/star/JiangXingProgressPanel.h"

void JiangXingChallengeWindow::initialize() {
  constexpr float SCALE = 0.9f, LEFT = 117, FOOT = 440;
  TabWindow::initialize();
  content_ = add(make<Container>());
  content_->add(label("black-22", localText("JiangXingChallenge.challengeDesc"),
                      {.color = ColorUtil::LABEL_NORMAL, .maxWidth = 600}),
                {LEFT, 12});
  luck_ = content_->add(make<SimpleLabel>("", SimpleLabelLook{.style = "black-24"}), {740, 10});
  pages_ = content_->add(make<StarMapPages>(), {LEFT, 46});
  pages_->setScale(SCALE);
  current_ = content_->add(label("black-22", "", {.maxWidth = 260}), {LEFT, FOOT});
  current_->setMarkup(true);
  reward_ = content_->add(make<SimpleLabel>(localText("JiangXingChallenge.challengeRewardDesc")),
                          {400, FOOT});
  challenge_ = content_->add(
      button(StyleManager::STYLE_BUTTON_GREEN, localText("JiangXingChallenge.challengeBtn")),
      {671, 434});
  challenge_->on(TRIGGERED, this, [] {
    BattleManager::checkSoliderFull([] { HerostarCGMessage::CG_HERO_STAR_CHALLENGE(); });
  });
  state_ = content_->add(
      label("black-22", "",
            {.color = ColorUtil::LABEL_NORMAL, .align = Align::Right, .maxWidth = 260}),
      {563, FOOT});
}

void JiangXingChallengeWindow::onOpen() {
  content_->setVisible(false);
  whileOpen(ApplicationCMD::GC_HERO_STAR_PANEL, &JiangXingChallengeWindow::fill);
  whileOpen(ApplicationCMD::GC_HERO_STAR_PERSONAL,
            [this](int finished, int next, const std::map<int, int>& rewards, const std::string&) {
              finishedPoint_ = finished;
              nextPoint_ = next;
              rewards_ = rewards;
              fill();
            });
  whileOpen(
      ApplicationCMD::JIANGXING_CLICK_ACTION,
      [this](int point, int state, const std::string& name, bool) { select(point, state, name); });
  if (PlayerModelLocator::instance().jiangxingChallengeCfg.empty())
    HerostarCGMessage::CG_HERO_STAR_PANEL();
  HerostarCGMessage::CG_HERO_STAR_PERSONAL();
}

void JiangXingChallengeWindow::fill() {
  const auto& player = PlayerModelLocator::instance();
  if (nextPoint_ <= 0 || player.jiangxingChallengeCfg.empty()) return;
  content_->setVisible(true);
  luck_->setCapital(CapitalType::TYPE_XINGYUN, player.star_luck);
  pages_->showProgress(finishedPoint_, nextPoint_);
}

void JiangXingChallengeWindow::select(int point, int state, const std::string& name) {
  const bool isNext = state == HeroStarPointEachInfo::Next;
  current_->setText(ColorUtil::addHtmlColor(ColorUtil::LABEL_NORMAL,
                                            localText("JiangXingChallenge.curChallengeDesc")) +
                    ColorUtil::addHtmlColor(ColorUtil::WHITE, escapeMarkup(name)));
  const auto reward = rewards_.find(point);
  if (reward != rewards_.end()) {
    reward_->setCapital(CapitalType::TYPE_XINGYUN, reward->second);
  } else {
    reward_->setText("");
    reward_->setIcon(Ptr<const Texture>());
  }
  challenge_->setVisible(isNext);
  state_->setText(isNext ? ""
                         : localText(state == HeroStarPointEachInfo::Done
                                         ? "JiangXingChallenge.hasChallengeDesc"
                                         : "JiangXingChallenge.cannotChallengeDesc"));
}
