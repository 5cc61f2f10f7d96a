/*
 * Lays a sheet with the hero's traits over his panel and hides the name label meanwhile. setHero()
 * only stores him; show() has to follow, as it alone reads him and writes the lines.
 */
#include "game/module/hero/HeroAttributes.h"

#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/component/common/HeroTraits.h"
#include "game/component/common/Panels.h"

void HeroAttributes::initialize() {
  constexpr Point SIZE{562, 300};
  add(image("4/shop_bg_open", SIZE));
  heading(*this, "HeroWindow.heroAttribute", {20, 12}, SIZE.x - 40);
  traits_ = add(make<HeroTraits>(Point{SIZE.x - 60, SIZE.y - 84}), {30, 56});
  setVisible(false);
}

void HeroAttributes::show(bool isShown) {
  const bool isHero = hero_ && hero_->heroID > 0;
  setVisible(isShown && isHero);
  // Goes by visible() and not by isShown: without a valid hero the sheet stays hidden, and the
  // label has to remain.
  heroNameLabel_->setVisible(!visible());
  traits_->clear();
  if (!visible()) return;
  traits_->addHero<HeroData>(
      hero_.get(), {"HeroWindow.heroLabelSkill", "HeroWindow.heroLabelTerrainTactics",
                    "HeroWindow.heroLabelTerrainTalent", "HeroWindow.heroLabelHeroTalent"});
  traits_->addLine("HeroWindow.heroLabelBrave", localText("HeroWindow.heroImpressSkillDef"));
  traits_->addLine("HeroWindow.heroLabelGovern", localText("HeroWindow.heroImpressAtkDef"));
}
