/*
 * Shows a skill that several cards have together: its members, the effects active for the current
 * hero, and a box to choose it. show rebuilds members and effects on each fill and counts the worn
 * cards on the way, since their number decides what is active. The tick follows the hero's
 * cardSkillID: choose just sends the wish, and CARD_HERO_SKILL_CHANGE brings the box up to date.
 */
#include "game/module/card/SecdSkillItem.h"

#include "framework/bus/NResponder.h"
#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/CardHeroManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/UserHeroData.h"
#include "game/component/common/Answer.h"
#include "game/component/common/CardHeroInfo.h"
#include "game/constant/ApplicationCMD.h"
#include "platform/control/CheckBox.h"

namespace {

const Long& shownHero() { return CardHeroModelLocator::instance().currentHeroUuid; }

}  // namespace

void SecdSkillItem::initialize() {
  SimpleListItem::initialize();
  members_ = add(make<ScrollArea>(), {4, 8});
  members_->setSize(378, 96);
  members_->setScrolling(ScrollArea::Scrolls::WhenLarger, ScrollArea::Scrolls::Never);
  add(image("4/gz_cunse_di2", {374, 142}, {10, 10, 12, 12}), {8, 108});
  title_ =
      add(label("black-22", "", {.color = ColorUtil::LABEL_TITLE, .maxWidth = 250}), {18, 114});
  title_->setShrinks(true);
  effects_ = add(make<Container>(), {18, 146});
  tick_ = add(make<CheckBox>(), {280, 110});
  tick_->setText(localText("card.use"));
  tick_->setTextFormat(StyleManager::textFormat("black-20", {.color = ColorUtil::LABEL_NORMAL}));
  tick_->on(TRIGGERED, this, &SecdSkillItem::choose);
  // Each row listens, not just the touched one, so that the skill chosen before loses its tick
  // when another takes its place.
  NResponder::add(ApplicationCMD::CARD_HERO_SKILL_CHANGE, this,
                  [this] { tick_->setSelected(isChosen()); });
}

bool SecdSkillItem::isChosen() const {
  const auto hero = CardHeroManager::getHeroDataByID(shownHero());
  // An empty row or an unknown hero counts as not chosen.
  return data() && hero && hero->cardSkillID == *data();
}

// It stays as it is until the server agrees.
void SecdSkillItem::choose() {
  tick_->setSelected(isChosen());
  if (!data()) return;
  awaitAnswer(*tick_, CardheroCGMessage::CG_CHOOSE_CARD_HERO_SKILLS(shownHero(), *data()),
              ApplicationCMD::CARD_HERO_SKILL_CHANGE);
}

void SecdSkillItem::show(const int* id) {
  constexpr float HEAD = 66, PITCH = 76, LINE = 25;
  auto& members = members_->inside();
  // Cleared before the early return below, so that a reused row without a skill shows nothing of
  // its former one.
  members.removeAll();
  effects_->removeAll();
  title_->setText("");
  tick_->setSelected(isChosen());
  const auto skill = id ? CardHeroManager::getCardSkillsByCardID(*id) : nullptr;
  if (!skill) return;
  float x = 4;
  int worn = 0;
  for (const int member : skill->cards) {
    const auto row = CardHeroManager::getCardHeroXmlByID(member);
    // A member without a configuration row is left out and not counted as worn. As x stays put, it
    // leaves no gap either.
    if (!row) continue;
    const bool isWorn = CardHeroManager::getCardActiveFlag(member, shownHero());
    worn += isWorn;
    members.add(make<CardIcon>(Point{HEAD, HEAD}), {x, 0})->setCard(row.get());
    // Members that the hero doesn't wear are darkened by a layer over the portrait.
    if (!isWorn) members.add(make<ColorBox>(HEAD, HEAD, rgb(0, 0.6f)), {x, 0});
    members
        .add(label("black-20", row->name, {.align = Align::Center, .maxWidth = PITCH - 2}),
             {x - 4, HEAD + 2})
        ->setShrinks(true);
    x += PITCH;
  }
  const auto& effects = skill->cardskillEffect;
  // One worn card activates nothing, and each further one adds an effect, up to as many as there
  // are: 3 worn cards make 2 active. The inner max keeps 0 worn cards at 0, as -1 would turn into
  // a huge size_t and activate everything.
  const auto active = std::min(static_cast<std::size_t>(std::max(worn - 1, 0)), effects.size());
  title_->setText(StringUtil::substitute(localText("card.cardSkillName"), skill->name,
                                         textOf(active) + "/" + textOf(effects.size())));
  // Active effects are always the first ones of the skill. They stand 25 apart, so the third is at
  // 50.
  for (std::size_t i = 0; i < active; ++i) {
    const float y = LINE * static_cast<float>(i);
    effects_->add(image("5100/icon_skill", {22, 22}), {0, y});
    effects_->add(label("black-20", effects[i]->desc, {.color = ColorUtil::WHITE}), {28, y - 2});
  }
}
