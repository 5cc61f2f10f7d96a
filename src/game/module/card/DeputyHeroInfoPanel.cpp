/*
 * Shows one card in detail: picture, experience, attributes at its level, the heroes it suits and
 * the skills it shares with other cards. acts_ must be set before initialize, since it decides the
 * height of the scrolled part and whether the buttons exist at all. setData keeps the card, looks
 * up its row once and passes it on to showValues and showBonds. With Acts::Itself, offer then
 * decides between putting on, taking off and naming the wearer, and each button raises CHANGED
 * after its press.
 */
#include "game/module/card/DeputyHeroInfoPanel.h"

#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/CardHeroManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/model/UserHeroData.h"
#include "game/component/common/CardHeroInfo.h"
#include "game/component/common/SimpleLabel.h"
#include "game/module/card/DeputyInfoHeroItem.h"
#include "platform/control/ScrollArea.h"

namespace {

constexpr float WIDTH = 404, GAP = 4, FACE_SCALE = 0.45f;

struct Value {
  const char* title;
  int StarXmlData::*value;
};
// Row i of this table fills values_[i + 1], because the first label on screen holds the
// experience.
constexpr Value VALUES[] = {{"card.lblAttack", &StarXmlData::atk},
                            {"card.lblDefence", &StarXmlData::def},
                            {"card.lblSolider", &StarXmlData::hp},
                            {"card.lblCommander", &StarXmlData::skillAtk},
                            {"card.lblForce", &StarXmlData::skillDef}};

// Joins the heroes named in the card's boosts with the local comma, leaving out those without a
// name; if no name is left, the text for none is given.
std::string suitedHeroes(const CardheroXmlData& card) {
  std::string names;
  for (const CardBoost& boost : card.boosts) {
    if (!boost.heroName.empty())
      names += (names.empty() ? "" : localText("card.comma")) + boost.heroName;
  }
  return names.empty() ? localText("card.lblNone")
                       : StringUtil::substitute(localText("card.txtPrimHeroTitle"), names);
}

// One line for each effect, with the number of cards it takes and what it brings. The lines are
// parted by <br>, so the label that shows them needs markup.
std::string effectsOf(const CardSkillShare& skill) {
  std::string lines;
  for (const auto& effect : skill.efts) {
    lines += (lines.empty() ? "" : "<br>") +
             StringUtil::substitute(localText("card.txtInfo"), effect->count, effect->desc);
  }
  return lines;
}

}  // namespace

void DeputyHeroInfoPanel::initialize() {
  const bool isOffered = acts_ == Acts::Itself;
  face_ = add(make<CardHeroInfo>(), {14, 6});
  face_->setScale(FACE_SCALE);
  // Runs one step beyond VALUES, as step 0 is the experience: six labels, at heights from 8 to
  // 163.
  for (std::size_t i = 0; i <= std::size(VALUES); ++i) {
    const char* title = i == 0 ? "card.lblPrg" : VALUES[i - 1].title;
    values_.push_back(add(make<SimpleLabel>(localText(title), SimpleLabelLook{.maxWidth = 240}),
                          {166, 8 + 31 * static_cast<float>(i)}));
    values_.back()->setTitleColor(ColorUtil::LABEL_TITLE);
  }
  bonds_ = add(make<ScrollArea>(), {16, 196});
  // With buttons beneath, the part is 282 high; otherwise it is 208 for Members and 264 for the
  // rest.
  bonds_->setSize(WIDTH - 24, isOffered ? 282 : acts_ == Acts::Members ? 208 : 264);
  bonds_->setScrolling(ScrollArea::Scrolls::Never, ScrollArea::Scrolls::WhenLarger);
  // From here on the members exist only with Acts::Itself, so offer, which uses them, may be
  // called in that case alone.
  if (!isOffered) return;
  putOn_ = add(button(StyleManager::STYLE_BUTTON_GREEN, localText("card.btnPutOn")), {236, 486});
  putOn_->on(TRIGGERED, this, [this] {
    // The hero is worked out again at the press, so a change since the card was shown is taken
    // into account; without one nothing is sent.
    if (const auto hero = lord())
      CardheroCGMessage::CG_LEAD_CARD_HERO(card_->id, hero->heroUUID, CardHeroManager::ANY_PLACE);
    raise(CHANGED);
  });
  lord_ = add(label("black-22", "",
                    {.color = ColorUtil::LABEL_NORMAL, .align = Align::Right, .maxWidth = 214}),
              {10, 496});
  lord_->setShrinks(true);
  putOff_ = add(button(StyleManager::STYLE_BUTTON_YELLOW, localText("card.btnPutOff")), {128, 486});
  putOff_->on(TRIGGERED, this, [this] {
    CardheroCGMessage::CG_UNLEAD_CARD_HERO(card_->id);
    raise(CHANGED);
  });
  // Shares its line with the buttons; offer leaves the text empty whenever one of them is shown.
  wearer_ =
      add(label("black-22", "",
                {.color = ColorUtil::LABEL_NORMAL, .align = Align::Center, .maxWidth = WIDTH}),
          {0, 496});
}

void DeputyHeroInfoPanel::setData(const Ptr<CardHeroData>& card) {
  card_ = card;
  // Without a card the old picture and texts stay, but card_ is null.
  if (!card) return;
  face_->setData(card.get());
  const auto row = CardHeroManager::getCardHeroXmlByID(card->id);
  // An empty row stands in for a missing one, so both methods below clear what the card before
  // left behind.
  const CardheroXmlData none;
  showValues(row ? *row : none);
  showBonds(row ? *row : none);
  if (acts_ == Acts::Itself) offer();
}

void DeputyHeroInfoPanel::showValues(const CardheroXmlData& row) {
  const int needed = CardHeroManager::getMaxExpByLevel(card_->cardHeroLevel);
  // A need of 0 means that the card can't grow further.
  values_[0]->setText(needed == 0 ? "MAX" : textOf(card_->cardHeroExp) + "/" + textOf(needed));
  // Level 3 reads star[2]. For level 0 the unsigned subtraction wraps to the largest number, which
  // fails the size check below, so the values stay empty.
  const auto level = static_cast<std::size_t>(card_->cardHeroLevel) - 1;
  const StarXmlData* star = level < row.star.size() ? row.star[level].get() : nullptr;
  for (std::size_t i = 0; i < std::size(VALUES); ++i)
    values_[i + 1]->setText(star ? textOf(star->*VALUES[i].value) : "");
}

void DeputyHeroInfoPanel::showBonds(const CardheroXmlData& row) {
  Container& inside = bonds_->inside();
  inside.removeAll();
  float y = 0;
  // Puts a part beneath the last one and moves y on by the given height and the gap.
  const auto below = [&](const Ptr<Node>& part, float height) {
    inside.add(part, {0, y});
    y += height + GAP;
  };
  const auto text = [&](const std::string& words, Color color) {
    // The label is made empty and gets its words after markup is turned on; its height is read
    // last, when the lines are known.
    const auto made = label("black-20", "", {.color = color, .maxWidth = WIDTH - 28});
    made->setMarkup(true);
    made->setText(words);
    below(made, made->height());
  };
  const auto title =
      label("black-22", localText("card.lblTitle"), {.color = ColorUtil::LABEL_TITLE});
  // The gap is taken off here because below adds it again, so the line lies right under the title.
  below(title, title->height() - GAP);
  below(image("dialog_line", {WIDTH - 28, 0}), 10);
  text(suitedHeroes(row), ColorUtil::LABEL_NORMAL);
  const auto skills = CardHeroManager::getCardskillList(row.id);
  // With no skills this is the text for none, and the loop below adds nothing.
  text(localText(skills.empty() ? "card.lblNone" : "card.txtDeputyHeroTitle"),
       ColorUtil::LABEL_TITLE);
  for (const CardSkillShare& skill : skills) {
    constexpr Point MEMBERS{375, 108};
    constexpr float SMALLER = 0.88f;
    const auto members = list<DeputyInfoHeroItem>(MEMBERS, horizontal(10), acts_ == Acts::Members);
    members->setScrolling(ScrollArea::Scrolls::Never, ScrollArea::Scrolls::Never);
    members->setSelects(ListView::Selects::Nothing);
    members->fill(skill.skill, Select::None);
    members->setScale(SMALLER);
    // Scaling doesn't change the given size, so the height is reckoned by hand: 108 * 0.88 is
    // about 95.
    below(members, MEMBERS.y * SMALLER);
    text(effectsOf(skill), ColorUtil::LABEL_NORMAL);
  }
  // Back to the top, since the card before may have been scrolled down.
  bonds_->setScrollPosition({});
}

bool DeputyHeroInfoPanel::hasPlaceOn(const UserHeroData& hero) const {
  const auto slots = CardHeroManager::getCardHerosByHeroID(hero.heroUUID, hero.quality);
  return std::ranges::any_of(slots, [&](const auto& slot) {
    // A filled slot counts only if this very card is in it, and an empty one if the hero has
    // reached its level: a slot with value 30 is closed at level 29 and open at 30.
    return slot->card ? slot->card->id == card_->id : slot->value <= hero.level;
  });
}

// Whom the card would serve: the hero whose cards are on screen, else one whom it names and who has
// a place for it, else the one whose cards were seen last.
Ptr<UserHeroData> DeputyHeroInfoPanel::lord() const {
  const auto& cards = CardHeroModelLocator::instance();
  const auto row = CardHeroManager::getCardHeroXmlByID(card_->id);
  // With a hero's cards on screen, or without a row for the card, the search is left out and the
  // current hero is taken.
  if (row && !cards.isOnScreen()) {
    for (const CardBoost& boost : row->boosts) {
      // The order of the boosts decides: the first named hero whom the player has and who has a
      // place is taken. It is null for a hero he doesn't have.
      const auto named = PlayerModelLocator::instance().getUserHeroDataByHeroID(boost.heroId);
      if (named && hasPlaceOn(*named)) return named;
    }
  }
  return CardHeroManager::getHeroDataByID(cards.currentHeroUuid);
}

// Cards that the player doesn't have are only shown.
void DeputyHeroInfoPanel::offer() {
  const auto next = lord();
  // A post of 0 or more means that the card is worn. Ownership is checked first, so the post of a
  // card that is merely shown isn't looked at.
  const bool isOwned = CardHeroManager::getCardHeroDataByID(card_->id) != nullptr,
             isWorn = isOwned && card_->post >= 0;
  const auto hero = isWorn ? CardHeroManager::getHeroDataByID(card_->heroUuid) : nullptr;
  // Compared by the hero's own id, so a card worn by someone other than the one found by lord()
  // can't be taken off here.
  const bool isHis = isWorn && next && card_->heroUuid == next->heroUUID;
  // A card that isn't worn can be put on if there is a hero for it; a card worn by that hero can
  // be taken off; one worn by another just names him.
  putOn_->setVisible(isOwned && !isWorn && next);
  // Reads the visibility set on the line above, so the order of the two matters.
  lord_->setText(putOn_->visible() ? StringUtil::substitute(localText("card.lord"), next->name)
                                   : "");
  putOff_->setVisible(isHis);
  // Stays empty too if the wearer can't be found by his id.
  wearer_->setText(hero && !isHis ? localText("card.equipTo") + hero->name : "");
}
