#include "game/module/card/CardInfoBox.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/CardHeroManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/UserHeroData.h"
#include "game/component/common/Answer.h"
#include "game/component/common/Capital.h"
#include "game/component/common/CardHeroInfo.h"
#include "game/component/common/Panels.h"
#include "game/constant/ApplicationCMD.h"
#include "game/module/card/DeputyHeroInfoPanel.h"
#include "game/module/card/DeputyHeroInfoPopWindow.h"

namespace {

struct CardChoice : Model {
  Ptr<CardHeroData> card;
  int to = CardHeroManager::ANY_PLACE;  // on the hero whose cards are shown
};

}  // namespace

class ChangeCardItem final : public SimpleListItem<CardChoice> {
 public:
  ChangeCardItem() : SimpleListItem({390, 98}) {}

 protected:
  void initialize() override {
    SimpleListItem::initialize();
    add(image("namebg", {190, 86}), {46, 6});
    head_ = add(make<CardIcon>(), {8, 8});
    head_->on(TAPPED, this, [this] {
      if (data()) showCard(data()->card->id);
    });
    name_ = add(label("black-22", "", {.maxWidth = 130}), {98, 10});
    wearer_ =
        add(label("black-20", "", {.color = ColorUtil::LABEL_NORMAL, .maxWidth = 130}), {98, 38});
    for (const auto& line : {name_, wearer_}) line->setShrinks(true);
    stars_ = add(cardStars(), {98, 70});
    putOn_ = add(button(StyleManager::STYLE_BUTTON_GREEN, localText("card.btnPutOn")), {232, 24});
    putOn_->on(TRIGGERED, this, [this] {
      if (!data()) return;
      awaitAnswer(
          *putOn_,
          CardheroCGMessage::CG_LEAD_CARD_HERO(
              data()->card->id, CardHeroModelLocator::instance().currentHeroUuid, data()->to),
          ApplicationCMD::GC_CARD_HERO);
    });
    putOff_ =
        add(button(StyleManager::STYLE_BUTTON_YELLOW, localText("card.btnPutOff")), {232, 24});
    putOff_->on(TRIGGERED, this, [this] {
      if (!data()) return;
      awaitAnswer(*putOff_, CardheroCGMessage::CG_UNLEAD_CARD_HERO(data()->card->id),
                  ApplicationCMD::GC_CARD_HERO);
    });
  }
  void show(CardChoice* choice) override {
    if (!choice) return;
    const CardHeroData& card = *choice->card;
    const auto row = CardHeroManager::getCardHeroXmlByID(card.id);
    const auto hero = CardHeroManager::getHeroDataByID(card.heroUuid);
    head_->setCard(row.get());
    name_->setText(row ? row->name : "");
    name_->setColor(ColorUtil::getColorByQuality(card.quality));
    wearer_->setText(hero ? localText("card.cardWith") + hero->name : "");
    stars_->setStar(card.cardHeroLevel);
    putOn_->setVisible(card.post < 0);
    putOff_->setVisible(card.post >= 0);
  }

 private:
  Ptr<CardIcon> head_;
  Ptr<GLabel> name_, wearer_;
  Ptr<Star> stars_;
  Ptr<GButton> putOn_, putOff_;
};

void CardInfoBox::initialize() {
  constexpr Point SIZE{408, 476};
  add(image("windowBox2", SIZE));
  details_ = add(make<Container>());
  panel_ = details_->add(make<DeputyHeroInfoPanel>(DeputyHeroInfoPanel::Acts::Members), {2, 4});
  details_
      ->add(button(StyleManager::STYLE_BUTTON_GREEN, localText("card.btnChangeCard")), {128, 420})
      ->on(TRIGGERED, this, [this] { showList(true); });
  choice_ = add(make<Container>());
  count_ = choice_->add(label("black-22", "", {.color = ColorUtil::LABEL_TITLE}), {22, 12});
  cards_ = choice_->add(list<ChangeCardItem>({394, 420}, vertical(7)), {8, 46});
  cards_->setSelects(ListView::Selects::Nothing);
}

void CardInfoBox::setCard(const Ptr<CardHeroData>& card) {
  panel_->setData(card);
  prepare(card->post);
  showList(false);
}

void CardInfoBox::getCard(int place) {
  prepare(place);
  showList(true);
}

void CardInfoBox::prepare(int place) {
  List<CardChoice> choices;
  for (const auto& card : CardHeroManager::sortCards()) {
    choices.push_back(std::make_shared<CardChoice>());
    choices.back()->card = card, choices.back()->to = place;
  }
  count_->setText(localText("card.cardCount") + textOf(choices.size()));
  cards_->setScrollPosition({});
  cards_->fill(std::move(choices), Select::None);
}

void CardInfoBox::showList(bool isList) {
  details_->setVisible(!isList);
  choice_->setVisible(isList);
}
