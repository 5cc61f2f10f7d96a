#include "game/module/battle/hud/BattleUI.h"

#include "framework/bus/NResponder.h"
#include "game/common/GameConfig.h"
#include "game/common/managers/BattleTypeManager.h"
#include "game/common/managers/ResizeManager.h"
#include "game/common/managers/StageManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/ChatModelLocator.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/HeroEvents.h"
#include "game/module/battle/hud/BattleCommands.h"
#include "game/module/battle/hud/BattleHeroPanel.h"
#include "game/module/battle/hud/YuanZhengTips.h"
#include "platform/core/Loop.h"

namespace {

constexpr float TITLE = 260, TITLE_ROOM = 180;
constexpr Time TIPS = 5s, KING = 3s;

}  // namespace

void BattleUI::initialize() {
  left_ = add(make<BattleHeroPanel>(BattleType::LOCATION_ATTRACK));
  right_ = add(make<BattleHeroPanel>(BattleType::LOCATION_DEFANCE));
  title_ = add(make<Container>());
  title_->setTouchable(false);
  title_->add(image("zd-name-1", {TITLE, 47}));
  titleText_ =
      title_->add(label("black-22", "", {.align = Align::Center, .maxWidth = TITLE_ROOM}), {40, 9});
  titleText_->setShrinks(true);
  commands_ = add(make<BattleCommands>());
  makeChat();
  add(make<YuanZhengTips>());
  tips_ = add(make<SoldierTipBox>());
  tips_->setVisible(false);

  NResponder::add(ApplicationCMD::BATTLE_SHOW_CURRENT_HEROS, this, [this] {
    left_->showHero();
    right_->showHero();
  });
  NResponder::add(ApplicationCMD::BATTLE_RESET_FLOOD, this, [this](const Long&, int) {
    left_->showStrength();
    right_->showStrength();
  });
  NResponder::add(ApplicationCMD::GC_HEROBATTLE_TIPS, this, [this](const Long& heroUUID) {
    for (const auto& panel : {left_, right_}) {
      if (panel->shows(heroUUID)) panel->showBuffs();
    }
  });
  NResponder::add(ApplicationCMD::GC_HEROBATTLE_DETAILTIPS, this, &BattleUI::showDetails);
  NResponder::add(ResizeManager::RESIZED, this, &BattleUI::place);
  setVisible(false);
  place();
}

// Phones have no room for the chat itself.
void BattleUI::makeChat() {
  if (GameConfig::platform >= 1) return;
  chat_ = add(make<Container>());
  chat_->add(StyleManager::createButton("chatbubble"), {8, 76})->on(TRIGGERED, this, [] {
    NResponder::dispatch(ApplicationCMD::CHAT_SWITCH, true, true);
  });
  kingSays_ = chat_->add(make<Container>(), {8, 0});
  kingSays_->setTouchable(false);
  kingSays_->add(image("gz_chatkuang", {421, 65}, {13, 12, 15, 14}));
  kingSays_->add(image("gz_chatjian"), {16, 60});
  kingText_ =
      kingSays_->add(label("black-20", "", {.color = rgb(0xf0e1b6), .maxWidth = 400}), {12, 7});
  kingText_->setMaxHeight(50);
  kingText_->setShrinks(true);
  kingText_->setMarkup(true);
  kingSays_->setVisible(false);
  NResponder::add(ApplicationCMD::GC_CHAT_MSG, this, &BattleUI::updateMsg);
}

void BattleUI::place() {
  const auto width = static_cast<float>(StageManager::stageLayoutWidth),
             height = static_cast<float>(StageManager::stageLayoutHeight);
  right_->setX(width - BattleHeroPanel::WIDTH);
  title_->setX(std::trunc((width - TITLE) / 2));
  if (chat_) chat_->setY(height - 136);
}

void BattleUI::init() {
  setVisible(true);
  titleText_->setText(BattleTypeManager::getBattleNameByType());
  commands_->show();
}

void BattleUI::clear() {
  setVisible(false);
  left_->forget();
  right_->forget();
  tips_->setVisible(false);
  if (kingSays_) kingSays_->setVisible(false);
}

void BattleUI::showDetails(const Long& heroUUID, const List<BattleTipInfoData>& tips) {
  if (heroUUID.isEmpty() || tips.empty()) return;
  const auto width = static_cast<float>(StageManager::stageLayoutWidth);
  tips_->setPosition({left_->shows(heroUUID) ? 110 : width - 510, 70});
  tips_->show(tips);
  tips_->setVisible(true);
  tipsTime_.end();
  Loop::clock().after(tipsTime_, TIPS, [this] { tips_->setVisible(false); });
}

void BattleUI::updateMsg(const ChatLine& line) {
  if (line.king != 1) return;
  kingText_->setText(ChatUtils::formatMessage(line));
  kingSays_->setVisible(true);
  kingTime_.end();
  Loop::clock().after(kingTime_, KING, [this] { kingSays_->setVisible(false); });
}
