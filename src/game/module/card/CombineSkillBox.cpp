/*
 * Shows two pages for one hero: the cards that combine with him, and the shared skills. setHero
 * fills the first page at once and clears the second, which showSkills fills when
 * GC_CARD_HERO_SKILLS comes. Both showSkills and markChosen go by currentHeroUuid of the model, so
 * that must name the hero before setHero is called, or the skills of the hero before him stay.
 */
#include "game/module/card/CombineSkillBox.h"

#include "framework/bus/NResponder.h"
#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/constant/ApplicationCMD.h"
#include "game/module/card/MajorSkillItem.h"
#include "game/module/card/SecdSkillItem.h"
#include "platform/control/TabBar.h"

void CombineSkillBox::initialize() {
  constexpr float HEAD = 46;
  add(image("windowBox2", {408, 476 - HEAD}), {0, HEAD});
  tabs_ = add(tabs({"5100/tab_major_skill", "5100/tab_card_skill"}), {10, 0});
  tabs_->on(CHANGED, this, &CombineSkillBox::showTab);
  major_ = add(make<Container>(), {0, HEAD});
  title_ =
      major_->add(label("black-22", "",
                        {.color = ColorUtil::LABEL_TITLE, .align = Align::Center, .maxWidth = 390}),
                  {8, 8});
  title_->setShrinks(true);
  cards_ = major_->add(list<MajorSkillItem>({394, 380}, vertical(7)), {8, 42});
  cards_->setSelects(ListView::Selects::Nothing);
  together_ = add(make<Container>(), {0, HEAD});
  skills_ = together_->add(list<SecdSkillItem>({394, 402}, vertical(7)), {8, 18});
  skills_->setSelects(ListView::Selects::Nothing);
  none_ = together_->add(
      label("black-22", localText("card.haveNoSkillCard"),
            {.color = ColorUtil::LABEL_NORMAL, .align = Align::Center, .maxWidth = 340}),
      {34, 180});
  NResponder::add(ApplicationCMD::GC_CARD_HERO_SKILLS, this, &CombineSkillBox::showSkills);
  NResponder::add(ApplicationCMD::CARD_HERO_SKILL_CHANGE, this, &CombineSkillBox::markChosen);
  showTab();
}

void CombineSkillBox::showTab() {
  // An index of -1, with no tab chosen, counts as the first page, so one of the two is always
  // shown.
  major_->setVisible(tabs_->selectedIndex() <= 0);
  together_->setVisible(tabs_->selectedIndex() > 0);
}

void CombineSkillBox::setHero(const UserHeroData& hero) {
  cards_->fill(CardHeroManager::getCombineCardsByHeroID(hero.heroID, hero.heroUUID), Select::None,
               hero.name);
  title_->setText(StringUtil::substitute(localText("card.majorSkill"), hero.name));
  // An empty list clears the skills of the hero before; the real ones come with the message.
  showSkills(hero.heroUUID, {});
  // Must follow showSkills, which has just shown this note because the list was empty.
  none_->setVisible(false);  // until it is known
  tabs_->setSelectedIndex(0);
}

void CombineSkillBox::showSkills(const Long& hero, List<int> skills) {
  // An answer about a hero who is no longer the current one is dropped, so it can't overwrite the
  // list of another.
  if (hero != CardHeroModelLocator::instance().currentHeroUuid) return;
  // The highest skill numbers come first.
  std::ranges::sort(skills, std::greater());
  none_->setVisible(skills.empty());
  skills_->fill(std::move(skills), Select::None, hero.toString());
  markChosen();
}

void CombineSkillBox::markChosen() {
  const auto hero =
      CardHeroManager::getHeroDataByID(CardHeroModelLocator::instance().currentHeroUuid);
  // The skill in use is found by its number in the filled list, so this has to run after fill; an
  // unknown hero leaves nothing chosen.
  skills_->setSelectedIndex(hero ? skills_->all().indexOf(hero->cardSkillID) : -1);
}
