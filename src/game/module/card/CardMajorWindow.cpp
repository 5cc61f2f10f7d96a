#include "game/module/card/CardMajorWindow.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/CardHeroManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/common/SimpleLabel.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/WindowType.h"
#include "game/module/card/CardHeroHeadItem.h"
#include "game/module/card/CardInfoBox.h"
#include "game/module/card/CombineSkillBox.h"

namespace {

constexpr int LEAST_QUALITY = 5;  // of heroes who take cards
constexpr Point SIDE{506, 10};

struct Total {
  int key;
  const char* title;
};
constexpr Total TOTALS[] = {{307, "card.attrSkillAtk"},
                            {308, "card.attrSkillDef"},
                            {301, "card.attrAtk"},
                            {302, "card.attrDef"},
                            {303, "card.attrHP"}};

CardHeroModelLocator& model() { return CardHeroModelLocator::instance(); }

}  // namespace

void CardMajorWindow::initialize() {
  TabWindow::initialize();
  nobody_ = add(label("black-24", localText("common.noChoiceHero"),
                      {.color = ColorUtil::LABEL_NORMAL, .align = Align::Center, .maxWidth = 893}),
                {24, 220});
  content_ = add(make<Container>());
  makeHero();
  makeTotals();
  skills_ = content_->add(make<CombineSkillBox>(), SIDE);
  cards_ = content_->add(make<CardInfoBox>(), SIDE);
  makeInvitation();
}

void CardMajorWindow::makeHero() {
  constexpr float HEIGHT = 380, HERO_SCALE = 0.78f, LEFT = 28, RIGHT = 387;
  const auto scene = content_->add(make<Container>(), {LEFT, 10});
  scene->setClip(Rect{0, 0, 468, HEIGHT});
  scene->add(image("5100/pray_effect_bg", {520, 520}), {-26, -60})->setAlpha(0.5f);
  picture_ = scene->add(make<GIcon>(), {78, 44});
  picture_->setScale(HERO_SCALE);
  picture_->on(TAPPED, this, [this] {
    if (takesTaps_) showSkills();
  });
  content_->add(image("namebg", {250, 44}), {137, 12});
  name_ =
      content_->add(label("black-24", "", {.align = Align::Center, .maxWidth = 140}), {192, 18});
  name_->setShrinks(true);
  content_->add(StyleManager::createButton("5100/arrow_left"), {138, 8})
      ->on(TRIGGERED, this, [this] { turn(-1); });
  content_->add(StyleManager::createButton("5100/arrow_right"), {334, 8})
      ->on(TRIGGERED, this, [this] { turn(1); });
  for (std::size_t column = 0; column < columns_.size(); ++column) {
    auto& slots = columns_[column];
    slots = content_->add(list<CardHeroHeadItem>({109, 376}, vertical(25)),
                          {column == 0 ? LEFT : RIGHT, 12});
    slots->setScrolling(ScrollArea::Scrolls::Never, ScrollArea::Scrolls::Never);
    slots->on(PICKED, this, [this, column] { choose(column); });
  }
}

void CardMajorWindow::makeTotals() {
  totals_ = content_->add(make<Container>(), {28, 392});
  totals_->add(image("5100/hero_attributes_bg", {468, 94}));
  totals_->add(label("black-20", localText("card.cardProps"),
                     {.color = ColorUtil::LABEL_TITLE, .align = Align::Center, .maxWidth = 468}),
               {0, 4});
  constexpr float X[] = {16, 244, 16, 172, 318}, Y[] = {32, 32, 59, 59, 59};
  for (std::size_t i = 0; i < std::size(TOTALS); ++i) {
    values_.push_back(totals_->add(make<SimpleLabel>(localText(TOTALS[i].title)), {X[i], Y[i]}));
  }
}

void CardMajorWindow::makeInvitation() {
  constexpr Point SIZE{408, 476};
  invitation_ = content_->add(make<Container>(), SIDE);
  invitation_->add(image("windowBox2", SIZE));
  invitation_->add(image("5100/card_back", {180, 250}), {(SIZE.x - 180) / 2, 60});
  invitation_
      ->add(label("black-22", localText("card.haveNoCard"),
                  {.color = ColorUtil::LABEL_NORMAL, .align = Align::Center, .maxWidth = 340}),
            {34, 336})
      ->setBalanced(true);
  invitation_
      ->add(button(StyleManager::STYLE_BUTTON_GREEN, localText("card.btnPrayNormal")), {128, 410})
      ->on(TRIGGERED, this, [] { WindowManager::showWindow(WindowType::WINDOW_CARD_GET); });
}

void CardMajorWindow::onOpen() {
  heroes_.clear();
  for (const auto& hero : PlayerModelLocator::instance().herosAll) {
    if (hero->quality >= LEAST_QUALITY) heroes_.push_back(hero);
  }
  const auto current = std::ranges::find(heroes_, model().currentHeroUuid, &UserHeroData::heroUUID);
  index_ = current == heroes_.end() ? 0 : static_cast<int>(current - heroes_.begin());
  model().setOnScreen(true);
  content_->setVisible(false);
  nobody_->setVisible(heroes_.empty());
  if (heroes_.empty()) return;
  whileOpen(ApplicationCMD::GC_CARDS_TOTAL_PROPS, &CardMajorWindow::showTotals);
  CardHeroManager::loadConfigs(whileShown(), [this] {
    whileOpen(ApplicationCMD::GC_CARD_HERO, [this] { turn(0); });
    content_->setVisible(true);
    turn(0);
  });
}

void CardMajorWindow::onClose() { model().setOnScreen(false); }

void CardMajorWindow::turn(int offset) {
  const int count = static_cast<int>(heroes_.size());
  index_ = (index_ + offset + count) % count;
  const auto& hero = heroes_[static_cast<std::size_t>(index_)];
  model().currentHeroUuid = hero->heroUUID;
  picture_->setSource(ResourcePath::getHeroHalfImage(hero->modelID));
  name_->setText(hero->name);
  name_->setColor(ColorUtil::getColorByQuality(hero->quality));
  std::array<List<CardSlot>, 2> columns;
  const auto slots = CardHeroManager::getCardHerosByHeroID(hero->heroUUID, hero->quality);
  for (std::size_t i = 0; i < slots.size(); ++i) columns[i % 2].push_back(slots[i]);
  for (std::size_t i = 0; i < columns.size(); ++i) columns_[i]->fill(columns[i], Select::None);
  takesTaps_ = !slots.empty() && !model().cardHeros.empty();
  if (!takesTaps_ || offset != 0) totals_->setVisible(false);
  if (slots.empty()) return showSide(nullptr);
  CardheroCGMessage::CG_CARDS_TOTAL_PROPS(hero->heroUUID);
  CardheroCGMessage::CG_CARD_HERO_SKILLS(hero->heroUUID);
  skills_->setHero(*hero);
  showSide(takesTaps_ ? Ptr<Node>(skills_) : invitation_);
}

void CardMajorWindow::showTotals(const Long& hero, const List<KeyValuePairIntData>& values) {
  if (hero != model().currentHeroUuid) return;
  totals_->setVisible(true);
  for (std::size_t i = 0; i < std::size(TOTALS); ++i) {
    const auto found = std::ranges::find(values, TOTALS[i].key, &KeyValuePairIntData::key);
    values_[i]->setText("+" + textOf(found == values.end() ? 0 : (*found)->value));
  }
}

void CardMajorWindow::showSide(const Ptr<Node>& side) {
  for (const Ptr<Node>& one : {Ptr<Node>(skills_), Ptr<Node>(cards_), Ptr<Node>(invitation_)})
    one->setVisible(one == side);
}

void CardMajorWindow::choose(std::size_t column) {
  auto& chosen = *columns_[column];
  if (!takesTaps_) return chosen.setSelectedIndex(-1);
  const auto slot = chosen.selected();
  if (!slot) return;
  columns_[1 - column]->setSelectedIndex(-1);
  const int place = 2 * chosen.selectedIndex() + static_cast<int>(column);
  slot->card ? cards_->setCard(slot->card) : cards_->getCard(place);
  showSide(cards_);
}

void CardMajorWindow::showSkills() {
  for (const auto& column : columns_) column->setSelectedIndex(-1);
  showSide(skills_);
}
