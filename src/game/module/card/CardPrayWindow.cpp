/*
 * Lets the player pray for cards in three ways and shows what came. prayFree and pray both lead to
 * await, which hides the news and hands the buttons to praying_. The answer GC_CARD_HERO_GET
 * starts the scene in effects_; when that raises CHANGED, showResult opens a window for the
 * result, and closing it calls restore, which brings buttons and news back. Prices and the free
 * item are kept from the panel messages and read when a button is pressed.
 */
#include "game/module/card/CardPrayWindow.h"

#include "framework/logger/Log.h"
#include "framework/model/Data.h"
#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/CardHeroManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/ItemModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/model/SoundModelLocator.h"
#include "game/component/GProgressBar.h"
#include "game/component/common/CardHeroInfo.h"
#include "game/component/common/Countdown.h"
#include "game/component/common/Payment.h"
#include "game/component/common/SimpleLabel.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/CardEvents.h"
#include "game/constant/ClockType.h"
#include "game/constant/ConsumeType.h"
#include "game/constant/WindowType.h"
#include "game/module/card/CardPopWindow.h"
#include "game/module/card/CardPrayEffects.h"
#include "game/module/card/ItemMaterialPopWindow.h"

namespace {

constexpr float COLUMN = 206, LEFT = 28, BUTTON = 152;
// New, LevelUp and AutoSold are 0, 1 and 2 and serve as indices into KINDS in showResult, so both
// must keep the same order.
enum Status { Error = -1, New, LevelUp, AutoSold };

// The left edge of a column counted from 0: column 2 starts at 28 + 2 * 206 = 440.
float columnX(int column) { return LEFT + COLUMN * static_cast<float>(column); }

// What came in place of a hero.
std::optional<CardItem> itemOf(const PrayerResult& result) {
  const Data extra = Data::parse(result.extraInfo);
  // One of the two keys is enough to make it an item; with neither, the result is taken for a
  // hero.
  if (!extra.has("specialCardType") && !extra.has("name")) return {};
  return CardItem{extra.integer("specialCardType"), extra.text("icon"), extra.text("name")};
}

Ptr<Node> faceOf(const PrayerResult& result) {
  // The item is asked for first, so it wins over cardHeroID; showResult decides in the same order,
  // and so the turned card and the window agree.
  if (const auto item = itemOf(result)) {
    const auto face = make<ItemCard>();
    face->setItem(*item);
    return face;
  }
  const auto face = make<CardHeroInfo>();
  face->setData(CardHeroManager::getCardHeroDataByID(result.cardHeroID).get());
  return face;
}

}  // namespace

void CardPrayWindow::initialize() {
  TabWindow::initialize();
  makeScene();
  makePrayers();
  add(image("windowBox2", {270, 476}), {648, 10});
  add(label("black-22", localText("card.prayWorldList"),
            {.color = ColorUtil::LABEL_TITLE, .align = Align::Center, .maxWidth = 270}),
      {648, 18});
  world_ = makeNews(50, 180);
  own_ = makeNews(240, 226);
  none_ = add(label("black-20", localText("card.noPrayers"),
                    {.color = ColorUtil::LABEL_NORMAL, .align = Align::Center, .maxWidth = 210}),
              {678, 320});
  none_->setBalanced(true);
}

void CardPrayWindow::makeScene() {
  effects_ = add(make<CardPrayEffects>(), {LEFT, 10});
  effects_->on(CHANGED, this, &CardPrayWindow::showResult);
  add(image("namebg", {300, 36}), {LEFT, 14});
  rule_ = add(label("black-20", "", {.color = ColorUtil::LABEL_NORMAL, .maxWidth = 290}),
              {LEFT + 10, 20});
  tip_ = add(image("5100/event_tentimes_tip"));
  // Centred on the scene, which needs the image's own width and so happens after it is made.
  tip_->setPosition({LEFT + (CardPrayEffects::SIZE.x - tip_->width()) / 2, 264});
  add(label("black-20", localText("card.prayProgressTip"),
            {.color = ColorUtil::LABEL_TITLE, .align = Align::Center, .maxWidth = 610}),
      {LEFT, 312});
  luck_ = add(StyleManager::createComponentByStyle<GProgressBar>(
                  StyleManager::STYLE_PROGRESSBAR_NORMAL, {420, 24}),
              {LEFT + 95, 342});
}

void CardPrayWindow::makePrayers() {
  // The indent centres a button in its column: (206 - 152) / 2 = 27.
  constexpr float TOP = 384, BOTTOM = 426, INDENT = (COLUMN - BUTTON) / 2;
  const auto prayer = [this](int column, const char* key) {
    return add(button(StyleManager::STYLE_BUTTON_GREEN, localText(key)),
               {columnX(column) + INDENT, BOTTOM});
  };
  const LabelLook centred{.color = ColorUtil::WHITE, .align = Align::Center, .maxWidth = COLUMN};
  free_ = prayer(0, "card.btnPrayNormal");
  free_->on(TRIGGERED, this, &CardPrayWindow::prayFree);
  wait_ = add(countdown("black-24", {}, centred), {columnX(0), TOP});
  int column = 0;
  // The two paid prayers take columns 1 and 2; column 0 belongs to the free one.
  for (auto* each : {&advanced_, &tenTimes_}) {
    ++column;
    each->button = prayer(column, column == 1 ? "card.btnPrayAdvanced" : "card.btnPrayTenTimes");
    each->price =
        add(make<SimpleLabel>("", SimpleLabelLook{.align = Align::Center, .style = "black-24"}),
            {columnX(column) + COLUMN / 2, TOP});
  }
  // Lies in the same place as the price of the advanced prayer; showItems sees to it that just one
  // of them is seen.
  items_ = add(label("black-22", "", centred), {columnX(1), TOP});
  // Price and item count are read at the press, so an update that came after the window was built
  // counts.
  advanced_.button->on(TRIGGERED, this, [this] {
    pray(ConsumeType::CARD_PRAY_ADVANCED, advancedGold_, itemCount_ > 0);
  });
  tenTimes_.button->on(TRIGGERED, this,
                       [this] { pray(ConsumeType::CARD_PRAY_TENTIMES, tenTimesGold_, false); });
}

Ptr<CardPrayScrollText> CardPrayWindow::makeNews(float y, float height) {
  constexpr std::size_t LINES = 20;
  add(image("5100/pray_chat_bg", {250, height}), {658, y});
  return add(make<CardPrayScrollText>(Point{226, height - 24}, "black-20", LINES,
                                      CardPrayScrollText::Mode::Message),
             {670, y + 12});
}

void CardPrayWindow::onOpen() {
  // The effects are stopped before restore, because cover leaves the cards alone while a run is
  // marked as playing.
  effects_->stop();
  restore();
  whileOpen(ApplicationCMD::GC_CARD_HERO_PANEL, &CardPrayWindow::showPanel);
  whileOpen(
      ApplicationCMD::GC_CARD_HERO_PANEL_UPDATE,
      [this](const CardheroGCMessage::GC_CARD_HERO_PANEL_UPDATE& update) { showPrices(update); });
  // Makes a handler for one list: a message with the whole list replaces the lines, and one
  // without it adds its single line.
  const auto follow = [](const Ptr<CardPrayScrollText>& list) {
    return [list = list.get()](const News& all, const std::string& one) {
      if (!all) return list->appendMsg(one);
      std::vector<std::string> lines;
      for (const auto& line : *all) lines.push_back(line->news);
      list->setMessages(lines);
    };
  };
  whileOpen(ApplicationCMD::GC_CARD_HERO_WORLD, follow(world_));
  whileOpen(ApplicationCMD::GC_CARD_HERO_PERSON, follow(own_));
  // A second handler for the same command, which shows the note about no prayers if the list, or
  // the single line, is empty.
  whileOpen(ApplicationCMD::GC_CARD_HERO_PERSON, [this](const News& all, const std::string& one) {
    none_->setVisible(all ? all->empty() : one.empty());
  });
  whileOpen(ApplicationCMD::GC_CARD_HERO_GET,
            [this](int card, int status, int extraGet, const std::string& extraInfo) {
              // The news is hidden here too, so that a line about this result isn't read before
              // the card is turned.
              showNews(false);
              praying_.show(prayers());
              SoundModelLocator::playSound(SoundType::SOUND_SACRIFICE);
              const PrayerResult result{card, status, extraGet == 1, extraInfo};
              effects_->play(result, faceOf(result));
            });
  CardHeroManager::loadConfigs(whileShown());
  // Asked for after the handlers above are set, so that the answer finds them.
  CardheroCGMessage::CG_CARD_HERO_PANEL();
}

void CardPrayWindow::onClose() {
  effects_->stop();
  restore();
}

void CardPrayWindow::showPanel(const Panel& panel) {
  constexpr double HOUR = 3600;
  // Must be known before showPrices, which ends in showItems and counts this item in the bag.
  freeItem_ = Data::parse(panel.extraInfo).integer("freeItemId");
  // The division is in double, so parts of an hour are kept: 5400 gives 1.5.
  rule_->setText(StringUtil::substitute(localText("card.freeToPrayCD"), panel.freeCDDesc / HOUR));
  showPrices(panel);
}

// Serves the panel and its update alike, which need to share just the fields read here.
template <typename Prices>
void CardPrayWindow::showPrices(const Prices& prices) {
  const bool isFree = prices.freeCD <= 0;
  // The clock is set before wait_ is bound to it below; a negative time counts as zero.
  TimerManager::addClock(ClockType::CLOCK_CARDHERO_PRAY, std::max(prices.freeCD, 0));
  free_->setEnabled(isFree);
  wait_->setVisible(!isFree);
  if (!isFree) {
    // When the clock runs out the button is freed here, without waiting for another message.
    wait_->setClock(ClockType::CLOCK_CARDHERO_PRAY, [this] {
      free_->setEnabled(true);
      wait_->setVisible(false);
    });
  }
  advancedGold_ = prices.advancedGold;
  tenTimesGold_ = prices.tenTimesGold;
  advanced_.price->setCapital(CapitalType::TYPE_GOLD_CHARGE, advancedGold_);
  tenTimes_.price->setCapital(CapitalType::TYPE_GOLD_CHARGE, tenTimesGold_);
  // The bar takes a fraction and the text a percentage: a luck of 45 gives 0.45 and "45%".
  luck_->setValue(prices.lucky / 100.);
  luck_->setStateText(textOf(prices.lucky) + "%");
  tip_->setVisible(prices.hasTenTimePray == 0);
  showItems();
}

void CardPrayWindow::showItems() {
  itemCount_ =
      freeItem_ > 0 ? ItemModelLocator::instance().getItemNumberByTemplateIdAndBagId(freeItem_) : 0;
  advanced_.price->setVisible(itemCount_ == 0);
  items_->setText(itemCount_ > 0 ? StringUtil::substitute(localText("card.prayUseItem"), itemCount_)
                                 : "");
}

void CardPrayWindow::prayFree() { await(CardheroCGMessage::CG_CARD_HERO_FREE()); }

void CardPrayWindow::pray(int kind, int price, bool hasItem) {
  // A price of 0, which the fields hold until the first panel has come, is refused even with an
  // item. Otherwise an item makes the gold unimportant: at a price of 100 and 80 gold, the player
  // is asked to recharge only if he has no item.
  if (price == 0 || (!hasItem && PlayerModelLocator::instance().gold() < price)) {
    TipManager::ask(localText("dialog.dialogGoldNotEnough"),
                    {localText("Recharge.btnRecharge"),
                     [] { WindowManager::setCurrentWindow(WindowType::WINDOW_RECHARGE); }});
    return;
  }
  // The waiting starts from onPaid, so a payment that isn't made leaves the news as it was.
  pay(prayers(), kind, {}, {.onPaid = [this] { await(true); }});
}

// Until its result has been seen nothing else can be asked for, and no news tells it before.
void CardPrayWindow::await(bool isSent) {
  // Hidden before begin, so that the news ends up shown even if the callback is called at once.
  showNews(false);
  praying_.begin(prayers(), isSent, [this] { showNews(true); });
}

// Called on opening, on closing and after a result has been seen; while a card is being turned,
// cover leaves the scene as it is.
void CardPrayWindow::restore() {
  effects_->cover();
  praying_.end();
  showNews(true);
}

void CardPrayWindow::showNews(bool isShown) {
  for (const auto& news : {world_, own_}) news->setVisible(isShown);
}

void CardPrayWindow::showResult() {
  const PrayerResult& result = effects_->result();
  // hasExtra is copied because effects_ may hold another result by the time the window is closed.
  // The weak pointer guards against this window being gone by then.
  const auto onClosed = [this, life = weak_from_this(), hasExtra = result.hasExtra] {
    if (life.expired()) return;
    restore();
    // The panel is asked for again only after an extra, and not if this window has been closed
    // meanwhile.
    if (hasExtra && isOpen()) CardheroCGMessage::CG_CARD_HERO_PANEL();
  };
  if (const auto item = itemOf(result)) {
    return WindowManager::showWindow(WindowType::WINDOW_CARD_ITEM_MATERIAL,
                                     ItemMaterialOpening{*item, onClosed},
                                     WindowManager::Below::Kept);
  }
  auto card = CardHeroManager::getCardHeroDataByID(result.cardHeroID);
  // Keeps the status within 0 to 2, the range in which KINDS may be indexed below.
  const bool isKnown = result.status >= New && result.status <= AutoSold;
  if (!card || !isKnown) {
    Log::error(this, card ? "RESULT_STATUS_ERROR" : "can't find CardHeroData");
    // Nothing opens that could be closed, so the callback is called directly; without it the
    // buttons would go on waiting.
    return onClosed();
  }
  if (result.status == AutoSold) {  // only one copy of it was
    // The level is changed on a copy, since the card found by its id is shared with others.
    card = std::make_shared<CardHeroData>(*card);
    card->cardHeroLevel = 1;
  }
  constexpr CardOpening::Kind KINDS[] = {CardOpening::Kind::New, CardOpening::Kind::Grown,
                                         CardOpening::Kind::Sold};
  // Growth has a window of its own, and the other two kinds share one. Both get onClosed, on which
  // the return to the normal state depends.
  WindowManager::showWindow(result.status == LevelUp ? WindowType::WINDOW_CARD_LEVELUP
                                                     : WindowType::CardHeroInfoPopWindow,
                            CardOpening{KINDS[result.status], card, result.hasExtra, onClosed},
                            WindowManager::Below::Kept);
}
