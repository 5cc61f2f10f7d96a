#include "game/module/hero/HeroWindow.h"

#include "game/common/managers/BattleManager.h"
#include "game/common/managers/Escape.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/model/SlaveModelLocator.h"
#include "game/common/openings/Hero.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/UINameType.h"
#include "game/module/hero/ForcesInfo.h"
#include "game/module/hero/HeroAttributes.h"
#include "game/module/hero/HeroInfo.h"
#include "game/module/hero/HeroSlave.h"

void HeroWindow::initialize() {
  constexpr float LEFT = 146;
  TabWindow::initialize();
  heads_ = add(list<HeroHeadItem>({109, 479}, vertical(1)), {28, 10});
  heads_->setName(UINameType::RENDER_GENERAL_HERO);
  showMore(*heads_);
  info_ = add(make<HeroInfo>(), {LEFT, 10});
  forces_ = add(make<ForcesInfo>(), {LEFT + HeroInfo::SIZE.x + 8, 10});
  attributes_ = add(make<HeroAttributes>(info_->heroNameLabel()), {LEFT, 10});
  escapeCloses(scope(), *attributes_, [this] { attributes_->show(false); });
  captive_ = add(make<HeroSlave>(), {LEFT, 10});
  captive_->setVisible(false);
  heads_->on(CHANGED, this, &HeroWindow::showHero);
  on(TOUCHED, this, [this](Touch& touch) { touched(touch); });
  always(ApplicationCMD::SLAVE_LIST_CHANGE, &HeroWindow::showHero);
  auto& player = PlayerModelLocator::instance();
  player.bind(&PlayerModelLocator::heros, this, &HeroWindow::fill);
  player.bind(&PlayerModelLocator::heroCountMax, this, &HeroWindow::fill);
}

void HeroWindow::fill() { heads_->fill(PlayerModelLocator::instance().getShowHeros()); }

void HeroWindow::showHero() {
  const auto hero = heads_->selected();
  if (!hero) return;
  const bool isHero = hero->heroID > 0;
  const bool isCaptive = isHero && SlaveModelLocator::instance().getHeroEscapeClock(
                                       *hero, PlayerModelLocator::instance().world());
  info_->setVisible(!isCaptive);
  forces_->setVisible(!isCaptive);
  captive_->setVisible(isCaptive);
  info_->setHero(hero);
  forces_->setHero(hero);
  attributes_->setHero(hero);
  attributes_->show(false);
  captive_->setHero(isCaptive ? hero : nullptr);
}

void HeroWindow::onOpen() {
  const auto lacking = data<TroopsOpening>() ? BattleManager::whoLacksTroops() : nullptr;
  heads_->setScrollPosition({});
  heads_->setSelectedIndex(0);
  if (lacking) heads_->scrollTo([&](const auto& hero) { return hero == lacking; });
  showHero();
}

void HeroWindow::onClose() {
  heads_->setSelectedIndex(-1);
  attributes_->show(false);
}

// His values tell more when they are touched, until something else is.
void HeroWindow::touched(const Touch& touch) {
  if (touch.phase() != Phase::Ended || touch.target()->isInside(*attributes_)) return;
  attributes_->show(touch.target()->isInside(*info_->values()) && !attributes_->visible());
}
