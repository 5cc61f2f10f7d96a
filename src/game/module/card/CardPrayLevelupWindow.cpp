/*
 * Shows a card that has grown: its picture, its experience towards the next level, and five
 * attributes now and one level further. initialize builds one row per entry of VALUES, and onData
 * fills the rows in the same order from the CardOpening that the window was opened with. The
 * callback of that opening goes to the base class, which calls it on closing.
 */
#include "game/module/card/CardPrayLevelupWindow.h"

#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/CardHeroManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/component/common/CardHeroInfo.h"
#include "game/component/common/SimpleLabel.h"

namespace {

// Pairs a text key with a pointer to the member of StarXmlData that holds the number, so one loop
// can serve different attributes.
struct Value {
  const char* title;
  int StarXmlData::*value;
};
// The order here is the order on screen, and rows_ is matched to it by index. The height of
// levelup_bg is reckoned for five rows, so a sixth entry needs more room.
constexpr Value VALUES[] = {{"card.attrAtk", &StarXmlData::atk},
                            {"card.attrDef", &StarXmlData::def},
                            {"card.attrHP", &StarXmlData::hp},
                            {"card.attrSkillAtk", &StarXmlData::skillAtk},
                            {"card.attrSkillDef", &StarXmlData::skillDef}};

}  // namespace

void CardPrayLevelupWindow::initialize() {
  constexpr float SCALE = 0.6f, LINE = 31, NEXT = 300;
  CardPopWindow::initialize();
  add(image("5100/pray_effect_bg", {300, 300}), {64, -6})->setAlpha(0.6f);
  face_ = add(make<CardHeroInfo>(), {(SIZE.x - SCALE * CardHeroInfo::SIZE.x) / 2, 14});
  face_->setScale(SCALE);
  extra_ = add(image("5100/extra"), {280, 220});
  add(image("windowBox2", {397, 270}), {16, 276});
  add(image("5100/levelup_bg", {377, 5 * LINE + 8}), {26, 344});
  progress_ = add(make<SimpleLabel>(localText("card.prayCurrentProgress")), {34, 286});
  add(label("black-20", localText("card.prayNextAttribute"), {.color = ColorUtil::LABEL_TITLE}),
      {NEXT, 316});
  // The rows begin at 348 and are 31 apart, so the fifth lies at 472, above the message at 512.
  float y = 348;
  for (const Value& value : VALUES) {
    const auto now = add(make<SimpleLabel>(localText(value.title)), {34, y});
    add(image("5100/level_arrow", {22, 22}), {NEXT - 34, y + 2});
    rows_.push_back({now, add(label("black-22", "", {.color = ColorUtil::GREEN}), {NEXT, y - 2})});
    y += LINE;
  }
  message_ = add(label("black-20", "",
                       {.color = ColorUtil::LABEL_NORMAL, .align = Align::Center, .maxWidth = 380}),
                 {24, 512});
  // The message carries the card's name in HTML colour, which needs markup.
  message_->setMarkup(true);
  addClose();
}

void CardPrayLevelupWindow::onData() {
  const auto* opening = data<CardOpening>();
  const auto card = opening->card;
  const auto row = CardHeroManager::getCardHeroXmlByID(card->id);
  // Kept before the early return below, so that closing tells the opener even if the card has no
  // row.
  onClosed = opening->onClosed;
  extra_->setVisible(opening->hasExtra);
  face_->setData(card.get());
  if (!row) return;
  const int level = card->cardHeroLevel, needed = CardHeroManager::getMaxExpByLevel(level);
  // A level that needs no more experience gets the text for a full card, without numbers.
  progress_->setText(needed > 0
                         ? StringUtil::substitute(localText("card.prayLevelupExp"), level,
                                                  card->cardHeroExp, needed)
                         : StringUtil::substitute(localText("card.prayLevelupExpFull"), level));
  // Reads one attribute from the row's list of stars, or gives the substitute text if the index
  // lies outside the list.
  const auto valueAt = [&](int star, int StarXmlData::*value, const std::string& otherwise) {
    const bool isThere = star >= 0 && star < static_cast<int>(row->star.size());
    return isThere ? textOf(row->star[static_cast<std::size_t>(star)].get()->*value) : otherwise;
  };
  for (std::size_t i = 0; i < rows_.size(); ++i) {
    // The list counts from 0 and levels from 1, so the present level is at level - 1 and the next
    // at level. With five stars, level 3 compares star[2] with star[3]; level 5 shows star[4]
    // beside the text for full, and level 0 shows "0" as its present value.
    rows_[i].now->setText(valueAt(level - 1, VALUES[i].value, "0"));
    rows_[i].next->setText(valueAt(level, VALUES[i].value, localText("card.full")));
  }
  message_->setText(StringUtil::substitute(
      localText("card.prayCompoundTip"),
      ColorUtil::addHtmlColor(ColorUtil::getColorByQualityHtml(row->quality), row->name)));
}
