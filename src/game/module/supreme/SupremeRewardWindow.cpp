/*
 * Shows two lists of tournament rewards, the player's and the country's, behind a pair of tabs
 * with one shared claim button. Panel data fills both lists and stores a state and a set of
 * pictures for each kind; the selected tab then decides which list is visible and whether the
 * button is enabled. A claim goes to the server, and its answer updates the stored state before
 * the prize arrives. Own and Country index the tabs, lists, states and pictures alike, so all four
 * must keep the same order.
 */
#include "game/module/supreme/SupremeRewardWindow.h"

#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/SupremeModelLocator.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/GIcon.h"
#include "game/component/common/HelpButton.h"
#include "game/module/supreme/SupremeRewardItem.h"
#include "platform/control/TabBar.h"

namespace {

constexpr Point SIZE{960, 581}, BOARD{530, 406}, AT{215, 108};
constexpr int CLAIMABLE = 1, CLAIMED = 2;

}  // namespace

SupremeRewardWindow::SupremeRewardWindow() { setTextures("supreme", "10", Memory::GivenBack); }

void SupremeRewardWindow::initialize() {
  setViewPort(Rect{0, 0, SIZE.x, SIZE.y});
  const auto curtain = add(make<BackgroundCurtain>(Point{SIZE.x, SIZE.y}));
  curtain->setTouchable(false);
  makeHeroes();
  const auto title = add(image("supreme_title_reward"));
  title->setPosition({(SIZE.x - title->width()) / 2, 0});
  makeLists();
  claim_ = add(button(StyleManager::STYLE_BUTTON_GREEN, localText("Supreme.getReward")),
               {(SIZE.x - 152) / 2, SIZE.y - 58});
  claim_->on(TRIGGERED, this, &SupremeRewardWindow::claim);
  help_ = add(make<HelpButton>(localText("Supreme.supremeHelpWordsTitle"), HelpButton::Box::Right),
              {20, 12});
  addCloseButton("close", {SIZE.x - 62, 8});
  always(ApplicationCMD::GC_CROSS_SUPREME_REWARDS_GET, &SupremeRewardWindow::claimed);
}

// On either side of the board, which hides their arms.
void SupremeRewardWindow::makeHeroes() {
  // 560 * 0.72 = 403.2, so both heroes start at y = 177.8 and a picture 560 high ends on the
  // window's lower edge.
  constexpr float SCALE = 0.72f, HEIGHT = 560 * SCALE, EDGE = 28;
  const auto left = add(icon(ResourcePath::getHeroHalfImage("20062")), {EDGE, SIZE.y - HEIGHT});
  const auto right =
      add(icon(ResourcePath::getHeroHalfImage("20074")), {SIZE.x - EDGE, SIZE.y - HEIGHT});
  left->setScale(SCALE);
  // The negative x scale mirrors the right hero about its origin, so it reaches leftward from x =
  // 932 while the left one reaches rightward from 28.
  right->setScaleX(-SCALE), right->setScaleY(SCALE);
}

void SupremeRewardWindow::makeLists() {
  tabs_ = add(tabs({"10/supreme_tab_self", "10/supreme_tab_country"}), {AT.x + 10, AT.y - 50});
  tabs_->on(CHANGED, this, &SupremeRewardWindow::showTab);
  add(image("windowBox", BOARD), AT);
  const Point inside{SupremeRewardItem::SIZE.x, BOARD.y - 16};
  // Both lists stand at the same spot, (225, 116), and showTab leaves one of them visible.
  lists_ = {add(list<SupremeRewardItem>(inside, vertical(5)), AT + Point{10, 8}),
            add(list<SupremeCountryRewardItem>(inside, vertical(5)), AT + Point{10, 8})};
}

void SupremeRewardWindow::onData() {
  const auto* panel = data<CrosssupremeclientGCMessage::GC_CROSS_SUPREME_REWARDS_PANEL>();
  // With fewer than two entries the window stays as it was. The pair may come in either order: if
  // the first is not Own, the second is taken to be.
  if (panel->rewards.size() < 2) return;
  const bool isOwnFirst = panel->rewards[0]->type == Own;
  showReward(*panel->rewards[isOwnFirst ? 0 : 1], *panel->rewards[isOwnFirst ? 1 : 0]);
}

void SupremeRewardWindow::showReward(const ParticipantRewardsInfoData& own,
                                     const ParticipantRewardsInfoData& country) {
  // A claim that moves the state from CLAIMABLE to CLAIMED leaves this true, so claimed() need not
  // touch it.
  SupremeModelLocator::instance().isCanFitchCountryReward =
      country.state == CLAIMABLE || country.state == CLAIMED;
  std::static_pointer_cast<GList<SupremeRewardItem>>(lists_[Own])
      ->fill(own.rewardLevelInfo, Select::None);
  std::static_pointer_cast<GList<SupremeCountryRewardItem>>(lists_[Country])
      ->fill(country.rewardLevelInfo, Select::None);
  states_ = {own.state, country.state};
  // Takes the pictures of the last tier alone; without tiers there are none.
  const auto ofLastPlace = [](const ParticipantRewardsInfoData& rewards) {
    const auto& places = rewards.rewardLevelInfo;
    return places.empty() ? std::vector<std::string>() : picturesOf(places.back()->rewardList);
  };
  spoils_ = {ofLastPlace(own), ofLastPlace(country)};
  showTab();
}

void SupremeRewardWindow::onOpen() {
  help_->setLines({localText("Supreme.supremeHelpWords1"), localText("Supreme.supremeHelpWords2"),
                   localText("Supreme.supremeHelpWords3")});
  help_->close();
  tabs_->setSelectedIndex(Own);
  showTab();
}

void SupremeRewardWindow::showTab() {
  // A negative index, with no tab selected, counts as Own, so that states_ is not read out of
  // range.
  const int kind = std::max(0, tabs_->selectedIndex());
  lists_[Own]->setVisible(kind == Own);
  lists_[Country]->setVisible(kind == Country);
  claim_->setEnabled(states_[kind] == CLAIMABLE);
}

void SupremeRewardWindow::claim() {
  prize_.claim(*claim_,
               CrosssupremeclientCGMessage::CG_CROSS_SUPREME_REWARDS_GET(tabs_->selectedIndex()),
               ApplicationCMD::GC_CROSS_SUPREME_REWARDS_GET);
}

void SupremeRewardWindow::claimed(int kind, int state) {
  // The kind comes from the server and indexes the arrays below, so other values are dropped
  // first.
  if (kind != Own && kind != Country) return;
  states_[kind] = state;
  showTab();
  // Goes by the kind in the answer, as the player may have changed tabs since the claim.
  if (state == CLAIMED) prize_.arrive(*claim_, spoils_[kind]);
}

// The tree comes back with the answer, but not over a battle.
void SupremeRewardWindow::onClose() {
  if (ScreenManager::currentScreen() == ScreenType::SUPREME_SCREEN)
    CrosssupremeclientCGMessage::CG_CROSS_SUPREME_SCHEDULE();
}
