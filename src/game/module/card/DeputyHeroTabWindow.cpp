/*
 * Lists the player's cards beside a panel about the selected one, or invites to get cards when
 * there are none. Opening the window, GC_CARD_HERO and the callback of loadConfigs lead to
 * refresh, which refills the list, while CARD_HERO_DELETE takes out a single row. Both paths end
 * in show, which chooses between the two containers and sets the title, the selection and the
 * panel. A row offers either to sell its card or to dismiss it from its hero.
 */
#include "game/module/card/DeputyHeroTabWindow.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/CardHeroManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/common/Answer.h"
#include "game/component/common/Capital.h"
#include "game/component/common/CardHeroInfo.h"
#include "game/component/common/Panels.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/UINameType.h"
#include "game/constant/WindowType.h"
#include "game/module/card/CardPopWindow.h"
#include "game/module/card/DeputyHeroInfoPanel.h"

class DeputyHeroItem final : public SimpleListItem<CardHeroData> {
 public:
  DeputyHeroItem() : SimpleListItem({470, 98}) {}

 protected:
  void initialize() override {
    SimpleListItem::initialize();
    add(image("namebg", {250, 86}), {46, 6});
    head_ = add(make<CardIcon>(), {10, 8});
    name_ = add(label("black-22", "", {.maxWidth = 190}), {106, 20});
    name_->setShrinks(true);
    stars_ = add(cardStars(), {106, 58});
    sell_ = add(button(StyleManager::STYLE_BUTTON_GREEN, localText("card.btnSell")), {306, 24});
    sell_->on(TRIGGERED, this, [this] {
      if (!card_) return;
      WindowManager::showWindow(WindowType::CardHeroInfoPopWindow,
                                CardOpening{CardOpening::Kind::Sale, card_},
                                WindowManager::Below::Kept);
    });
    dismiss_ =
        add(button(StyleManager::STYLE_BUTTON_YELLOW, localText("card.btnDismiss")), {306, 24});
    dismiss_->on(TRIGGERED, this, [this] {
      if (!card_) return;
      // Nothing in the row changes here. The answer, GC_CARD_HERO, also makes the open window
      // refresh, and that brings the new state of the card into the row.
      awaitAnswer(*dismiss_, CardheroCGMessage::CG_UNLEAD_CARD_HERO(card_->id),
                  ApplicationCMD::GC_CARD_HERO);
    });
  }
  void show(CardHeroData* card) override {
    // The row is handed a bare pointer, so the card is looked up by its id to get a Ptr that the
    // button handlers can keep. An empty row clears it, and both handlers then do nothing.
    card_ = card ? CardHeroManager::getCardHeroDataByID(card->id) : nullptr;
    if (!card) return;
    const auto row = CardHeroManager::getCardHeroXmlByID(card->id);
    head_->setCard(row.get());
    name_->setText(row ? row->name : "");
    name_->setColor(ColorUtil::getColorByQuality(card->quality));
    stars_->setStar(card->cardHeroLevel);
    // A post of 0 or more means that the card serves a hero, a negative one that it is free. The
    // two buttons share one spot, and the opposite conditions let just one be seen: post -1 shows
    // the sale, post 0 the dismissal.
    sell_->setVisible(card->post < 0);
    dismiss_->setVisible(card->post >= 0);
  }

 private:
  Ptr<CardHeroData> card_;
  Ptr<CardIcon> head_;
  Ptr<GLabel> name_;
  Ptr<Star> stars_;
  Ptr<GButton> sell_, dismiss_;
};

void DeputyHeroTabWindow::initialize() {
  TabWindow::initialize();
  makeInvitation();
  content_ = add(make<Container>());
  title_ = content_->add(label("black-22", "", {.color = ColorUtil::LABEL_TITLE}), {34, 14});
  cards_ = content_->add(list<DeputyHeroItem>({474, 436}, vertical(7)), {28, 50});
  cards_->setName(UINameType::RENDER_PUB_HERO);
  cards_->on(PICKED, this, [this] { panel_->setData(cards_->selected()); });
  content_->add(image("windowBox2", {408, 476}), {510, 10});
  panel_ = content_->add(make<DeputyHeroInfoPanel>(DeputyHeroInfoPanel::Acts::Nothing), {512, 14});
}

void DeputyHeroTabWindow::makeInvitation() {
  invitation_ = add(make<Container>());
  const auto scene = invitation_->add(make<Container>(), {28, 10});
  // The backdrop reaches from -90 to 470 across and from -40 to 520 down, so without the clip it
  // would stick out on the left, at the top and at the bottom.
  scene->setClip(Rect{0, 0, 885, 476});
  scene->add(image("5100/pray_effect_bg", {560, 560}), {-90, -40})->setAlpha(0.5f);
  scene->add(icon(ResourcePath::getHeroHalfImage("20038")), {0, 6});
  invitation_->add(image("5100/imgDialogue", {400, 150}), {440, 110});
  invitation_->add(label("black-22", localText("card.lblBuyCardHero"),
                         {.color = rgb(0x3b321c), .maxWidth = 340}),
                   {470, 146});
  invitation_
      ->add(button(StyleManager::STYLE_BUTTON_GREEN, localText("card.btnBuyCardHero")), {564, 290})
      ->on(TRIGGERED, this, [] { WindowManager::showWindow(WindowType::WINDOW_CARD_GET); });
}

void DeputyHeroTabWindow::onOpen() {
  whileOpen(ApplicationCMD::GC_CARD_HERO, [this] { refresh(); });
  whileOpen(ApplicationCMD::CARD_HERO_DELETE, &DeputyHeroTabWindow::remove);
  refresh();
  CardHeroManager::loadConfigs(whileShown(), [this] { refresh(); });
}

void DeputyHeroTabWindow::refresh() {
  // The earlier selection isn't kept: the list is filled with none, and show(0) picks the first
  // row.
  cards_->fill(CardHeroManager::sortCards(), Select::None);
  show(0);
}

void DeputyHeroTabWindow::remove(int card) {
  const auto& all = cards_->all().entries();
  const auto gone = std::ranges::find(all, card, [](const auto& each) { return each->id; });
  if (gone == all.end()) return;
  // The index is taken before the removal, after which the iterator can't be used any more.
  const int index = static_cast<int>(gone - all.begin());
  cards_->all().remove(index);
  // The row above the removed one is selected: after row 3 it is row 2, after row 0 the new row 0.
  // If that was the last card, show finds a count of 0 and ignores the index.
  show(std::max(index - 1, 0));
}

void DeputyHeroTabWindow::show(int index) {
  const int count = cards_->all().size();
  invitation_->setVisible(count == 0);
  content_->setVisible(count > 0);
  // Without cards there is no row to select. The panel keeps its last card, unseen inside the
  // hidden content_.
  if (count == 0) return;
  title_->setText(localText("card.lblDeputyHeroTitle2") + textOf(count));
  cards_->setSelectedIndex(index);
  cards_->showIndex(index);
  panel_->setData(cards_->selected());
}
