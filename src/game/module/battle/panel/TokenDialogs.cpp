#include "game/module/battle/panel/TokenDialogs.h"

#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/BattleManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/managers/WorldMessageManager.h"
#include "game/common/model/BattleModelLocator.h"
#include "game/constant/BattleType.h"
#include "game/constant/CapitalType.h"
#include "platform/text/Markup.h"

namespace {

using namespace BattleType;

BattleModelLocator& battle() { return BattleModelLocator::getInstance(); }
WorldType world() { return PlayerModelLocator::instance().world(); }

bool canMarch(const UserHeroData& hero) {
  constexpr int HELD =
      SOLDIER_STATE_SLAVE | SOLDIER_STATE_BATTLE | SOLDIER_STATE_BLOC | SOLDIER_STATE_DUTY;
  return (hero.heroState() & HELD) == 0;
}

std::string green(const std::string& name) {
  return ColorUtil::addHtmlColor(ColorUtil::GREEN, escapeMarkup(name));
}

}  // namespace

void TokenDialog::initialize() {
  constexpr float LEFT = 30, BUTTON = 152, GAP = 14;
  Dialog::initialize();
  words_ = add(label("black-20", "", {.maxWidth = 440}), {LEFT, 66});
  words_->setMarkup(true);
  time_ =
      add(label("black-22", "", {.color = ColorUtil::WHITE, .align = Align::Right, .maxWidth = 90}),
          {600 - LEFT - 90, 66});
  heros_ = add(make<GAllHerosSelector>(&canMarch), {LEFT, 128});
  const auto award = add(label("black-22", localText("Battle.troopAward")), {LEFT, 296});
  bonus_ = add(make<SimpleLabel>(), {LEFT + award->width() + 4, 296});
  everyHero_ = add(label("black-22", localText("Battle.everyHero")), {LEFT, 296});

  const float middle = 600 / 2, y = 430 - 74;
  add(button(StyleManager::STYLE_BUTTON_GREEN, localText("Battle.fight")),
      {middle - BUTTON - GAP / 2, y})
      ->on(TRIGGERED, this, &TokenDialog::fight);
  add(button(StyleManager::STYLE_BUTTON_YELLOW, localText("Battle.drop")), {middle + GAP / 2, y})
      ->on(TRIGGERED, this, [this] { hide(); });
}

void TokenDialog::onOpen() {
  auto summons = first();
  if (!summons) {
    TipManager::bubble(localText(finished_));
    return hide();
  }
  summons_ = std::move(*summons);
  setTitle(summons_.title);
  words_->setText(summons_.words);
  heros_->chooseAll();
  bonus_->setCapital(CapitalType::TYPE_FOOD, summons_.bonus, SimpleLabel::Side::Right);
  everyHero_->setX(bonus_->x() + bonus_->width() + 8);
  time_->setText("");
  Loop::clock().every(whileShown(), 1s, [this](int) { showTime(); });
  showTime();
}

void TokenDialog::showTime() {
  const int left = summons_.leftTime();
  if (left > 0) return time_->setText(BattleManager::getTimeString(left));
  missed(summons_.tokenID);
  TipManager::bubble(localText("Battle.callOver"));
  hide();
}

void TokenDialog::fight() {
  const auto heros = heros_->chosen(&HeroData::heroID);
  if (heros.empty() && needsHeros())
    return TipManager::bubble(localText("CrossBattle.nocard"),
                              std::static_pointer_cast<Node>(shared_from_this()));
  answer(summons_.tokenID, heros);
  hide();
}

std::optional<TokenDialog::Summons> OfficalTokenDialog::first() const {
  const auto& tokens = battle().officalTokens(world());
  if (tokens.empty()) return {};
  const auto entry = tokens.front();
  const auto& token = *entry.token;
  return Summons{
      token.tokenID, token.bonus,
      token.publisherOfficialName + " (" + token.publisherPlayerName + ")" +
          localText("Battle.sendOfficial"),
      StringUtil::substitute(localText("Battle.officialCollect"), escapeMarkup(token.cityName)),
      [entry] { return entry.leftTime(); }};
}

void OfficalTokenDialog::answer(int tokenID, const List<int>& heroIDs) {
  WorldMessageManager::CG_RECEIVE_OFFICIAL_TOKEN(tokenID, heroIDs);
  missed(tokenID);
}

void OfficalTokenDialog::missed(int tokenID) { battle().officalTokens(world()).remove(tokenID); }

std::optional<TokenDialog::Summons> PersonalTokenDialog::first() const {
  const auto& tokens = battle().personalTokens(world());
  if (tokens.empty()) return {};
  const auto entry = tokens.front();
  const auto& token = *entry.token;
  return Summons{token.tokenID, token.bonus, localText("Battle.personalTitle"),
                 green(token.publisherPlayerName) + localText("Battle.personalInfo1") +
                     green(token.cityName) + localText("Battle.personalPause") +
                     localText("Battle.personalInfo2"),
                 [entry] { return entry.leftTime(); }};
}

void PersonalTokenDialog::answer(int tokenID, const List<int>& heroIDs) {
  PersonaltokenCGMessage::CG_RECEIVE_PERSONAL_TOKEN(tokenID, heroIDs, world() == WorldType::Cross);
  missed(tokenID);
}

void PersonalTokenDialog::missed(int tokenID) { battle().personalTokens(world()).remove(tokenID); }

std::optional<TokenDialog::Summons> BarBarianKingTokenDialog::first() const {
  const auto& tokens = battle().barBarianKingTokens;
  if (tokens.empty()) return {};
  const auto& token = *tokens.front().content;
  return Summons{
      token.tokenID, token.bonus, localText("Battle.tribeTitle"),
      StringUtil::substitute(localText("Battle.tribeAttack"), escapeMarkup(token.cityName)),
      [clock = tokens.front().clock] {
        return clock ? static_cast<int>(clock->leftTime() / 1000) : 0;
      }};
}

// It stays: whoever has heroes left may send them later.
void BarBarianKingTokenDialog::answer(int tokenID, const List<int>& heroIDs) {
  ActivityCGMessage::CG_RECEIVE_BARBARIAN_KING_TOKEN(tokenID, heroIDs);
}

void BarBarianKingTokenDialog::missed(int tokenID) {
  std::erase_if(battle().barBarianKingTokens,
                [tokenID](const auto& token) { return token.content->tokenID == tokenID; });
}
