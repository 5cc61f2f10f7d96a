#include "game/module/arena/ArenaScreen.h"

#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/StageManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/model/UIModelLocator.h"
#include "game/common/openings/Battle.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/GIcon.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/WindowType.h"
#include "game/module/arena/ArenaMember.h"
#include "game/module/arena/ArenaMessage.h"
#include "game/module/arena/ArenaRank.h"

namespace {

constexpr int EARTH = 1;
constexpr float WIDTH = 960, BAND = 200, HEAD = 76, OPPONENT = 950;

}  // namespace

void ArenaScreen::initialize() {
  Screen::initialize();
  setBackGround(ResourcePath::getWarBackgroundImage(3));
  character_ = add(icon(""));
  character_->setTouchable(false);
  opponent_ = add(icon(""));
  opponent_->setTouchable(false);
  opponent_->setScaleX(-1);
  band_ = add(image("4/arena_bg3"));
  rank_ = add(make<ArenaRank>());
  messages_ = add(make<ArenaMessage>());
  members_ = add(make<ArenaMember>());
  makeHead();
  always(ApplicationCMD::GC_ARENA_PANEL, &ArenaScreen::updatePanel);
  opensOn(ApplicationCMD::GC_ARENA_PANEL, &ArenaCGMessage::CG_ARENA);
}

void ArenaScreen::makeHead() {
  help_ = add(StyleManager::createButton("btn_help"), {16, 16});
  corner_ = add(make<Container>());
  corner_->add(image("4/arena_title"));
  badge_ = corner_->add(image("4/bang1_selected"), {316, 8});
  corner_->add(button(StyleManager::STYLE_BUTTON_GREEN, localText("Arena.topMember")), {416, 8})
      ->on(TRIGGERED, this, [this] {
        WindowManager::showWindow(WindowType::WINDOW_TOPMEMBER, TopMemberOpening{grade_});
      });
  const auto close = corner_->add(StyleManager::createButton("close"), {580, 8});
  close->on(TRIGGERED, this, [] { ScreenManager::setCurrentScreen(ScreenType::GAMEWORLD_SCREEN); });
  UIModelLocator::addUI("btn_windowClose_8", *close);
}

void ArenaScreen::onResize() {
  if (!band_) return;
  const auto width = static_cast<float>(StageManager::stageLayoutWidth),
             height = static_cast<float>(StageManager::stageLayoutHeight);
  const float foot = height - BAND;
  const auto& ground = backGroundContent();
  const Rect picture = ground->content();
  if (picture.width > 0) StageManager::cover(*ground, picture.width, picture.height);
  const float left = (width - WIDTH) / 2 - 40;
  character_->setPosition({left, height - 600});
  opponent_->setPosition({left + OPPONENT, height - 505});  // below the news
  band_->setSize(width, BAND);
  band_->setPosition({0, foot});
  rank_->setPosition({0, foot});
  members_->setPosition({width - ArenaMember::SIZE.x - 8, foot + 6});
  corner_->setPosition({width - 636, 4});
  messages_->setPosition({width - ArenaMessage::WIDTH - 8, HEAD});
}

void ArenaScreen::updatePanel(const ArenaGCMessage::GC_ARENA_PANEL& panel) {
  grade_ = panel.grade;
  TipManager::registTip(
      *help_, [desc = panel.desc] { return std::any(desc); },
      Placement{.anchor = Anchor::TopLeft, .offset = {50, 0}, .space = help_});
  character_->setSource(ResourcePath::getCharacterHalfImage(PlayerModelLocator::instance().icon));
  const auto next = std::ranges::max_element(panel.targets, {}, &ArenaMemberInfoData::rank);
  opponent_->setSource(next == panel.targets.end()
                           ? ""
                           : ResourcePath::getCharacterHalfImage(textOf((*next)->hairImg)));
  badge_->setTexture(
      StyleManager::texture(grade_ == EARTH ? "4/bang2_selected" : "4/bang1_selected"));
  messages_->updateInfo(panel.battleRecords);
  rank_->updateInfo(panel.rewardPrefer, panel.bonuses, panel.settleTimeLeft, panel.rank);
  members_->updateInfo(panel.freeChallenge > 0, panel.challengeLeft, panel.challengeTimeLeft,
                       panel.targets);
}
