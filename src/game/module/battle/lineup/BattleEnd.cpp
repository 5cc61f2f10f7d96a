#include "game/module/battle/lineup/BattleEnd.h"

#include "framework/model/Data.h"
#include "framework/util/NumberFormatter.h"
#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/BattleTypeManager.h"
#include "game/common/managers/Escape.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/SoundManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/BattleModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/model/SoundModelLocator.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/GIcon.h"
#include "game/component/common/Burst.h"
#include "game/component/tutorial/Talker.h"
#include "game/component/tutorial/TutorialModal.h"
#include "game/constant/CapitalType.h"
#include "platform/core/Loop.h"
#include "platform/motion/Tween.h"

namespace {

constexpr Point SIZE{960, 391}, TITLE{600, 52}, LIGHT{205, 130};
constexpr float FACE = -30, FIGURES = 350, LOSSES = 600, SPOILS = 470, SPOIL = 150;
constexpr Time LONGEST_WAIT = 30s;  // for a dialogue

BattleModelLocator& battle() { return BattleModelLocator::getInstance(); }

bool hasTakenCity() {
  const auto& city = battle().cityInfo;
  return battle().hasWon() && battle().isInAttrackSide == 1 && city &&
         Data::parse(city->extraInfo).has("cityID");
}

std::string signOf(const BonusInfoData& won) { return "5/bonus_" + textOf(won.bonusType); }

}  // namespace

void BattleEnd::initialize() {
  add(image("4/eventtip_bg", SIZE, {121, 5, 1, 381}));
  const auto light = add(make<Container>());
  light->setClip(Rect{0, 2, SIZE.x, SIZE.y - 4});
  rays_ = light->add(image("5/zd_xa"), LIGHT);
  rays_->setPivot({rays_->width() / 2, rays_->height() / 2});
  const auto faces = add(make<Container>(), {0, -60});
  faces->setClip(Rect{0, 0, 330, 60 + SIZE.y - 6});
  portrait_ = faces->add(make<GIcon>(Point{400, 560}), {FACE, 0});
  won_ = centred("5/zd_jg_1");
  lost_ = centred("5/zd_jg_2");
  taken_ = centred("5/zd_jg_3");

  add(label("black-20", localText("Battle.mostSlain"), {.color = ColorUtil::LABEL_TITLE}),
      {FIGURES, 108});
  kills_ = add(label("artNumber-60", "", {.maxWidth = 230}), {FIGURES, 128});
  kills_->setShrinks(true);
  enemy_ = figure("Battle.enemy", 108, ColorUtil::LABEL_TITLE);
  enemyLoss_ = figure("Battle.enemyLosses", 136, ColorUtil::WHITE);
  ownLoss_ = figure("Battle.ownLosses", 164, ColorUtil::RED);
  extras_ = add(label("black-20", "", {.color = ColorUtil::LABEL_NORMAL, .maxWidth = 390}),
                {FIGURES, 304});
  extras_->setMaxHeight(52);
  extras_->setShrinks(true);
  prompt_ = add(label("black-20", "",
                      {.color = ColorUtil::LABEL_NORMAL, .align = Align::Right, .maxWidth = 500}),
                {430, 356});
  prompt_->setShrinks(true);

  spoils_ = add(image("5/zd_shengli_wenzi"), {FIGURES, 214});
  float x = SPOILS + SPOIL / 2;
  for (Reward& reward : rewards_) {
    reward.row = add(make<Container>(), {x, 236});
    reward.light = reward.row->add(image("5/zd_xa", {130, 130}), {-65, -65});
    reward.icon = reward.row->add(make<Picture>(), {-40, -40});
    reward.amount = reward.row->add(
        label("blackgrow-30", "", {.align = Align::Center, .maxWidth = SPOIL}), {-SPOIL / 2, 28});
    reward.amount->setShrinks(true);
    x += SPOIL;
  }
  const auto confirm =
      add(button(StyleManager::STYLE_BUTTON_GREEN, localText("common.confirm")), {776, 308});
  confirm->on(TRIGGERED, this, &BattleEnd::confirm);
  escapePresses(*confirm);
  setViewPort(Rect{0, 0, SIZE.x, SIZE.y});  // whatever flies in
  confirm->setWary();                       // the heroes' skills were there
}

Ptr<Picture> BattleEnd::centred(const std::string& texture) {
  const auto made = add(image(texture), TITLE);
  made->setPivot({made->width() / 2, made->height() / 2});
  return made;
}

Ptr<GLabel> BattleEnd::figure(const char* captionKey, float y, Color color) {
  constexpr float CAPTION = 130;
  add(label("black-20", localText(captionKey), {.color = ColorUtil::LABEL_NORMAL}), {LOSSES, y});
  const auto made =
      add(label("black-22", "", {.color = color, .maxWidth = 200}), {LOSSES + CAPTION, y - 2});
  made->setShrinks(true);
  return made;
}

void BattleEnd::onOpen() {
  const bool hasWon = battle().hasWon();
  if (hasWon) SoundModelLocator::playSound(SoundType::SOUND_BATTLEWIN);
  rays_->setVisible(hasWon);
  won_->setVisible(hasWon && !hasTakenCity());
  taken_->setVisible(hasTakenCity());
  lost_->setVisible(!hasWon);
  portrait_->setSource(ResourcePath::getCharacterHalfImage(PlayerModelLocator::instance().photoId));
  const auto colours = hasWon ? ::Effect::None : ::Effect::Grey;
  for (Node* coloured : std::initializer_list<Node*>{portrait_.get(), kills_.get(), spoils_.get()})
    coloured->setEffect(colours);
  enemy_->setText(battle().resultEnemyName);
  prompt_->setText(battle().resultExtraPrompt);
  const auto won = spoils();
  extras_->setText(extras(won));
  showRewards(won);
  arrive(hasWon);
  if (hasTakenCity() && !won.empty()) cheer();
}

// What has a sign is shown, as far as there is room; the rest is told in words.
List<BonusInfoData> BattleEnd::spoils() const {
  auto won = battle().rewards;
  for (const auto& bonus : battle().resultExtraBonus) {
    const bool isPlain = Data::parse(bonus->extraInfo).text("name").empty();
    if (isPlain && bonus->bonusValue > 0 && StyleManager::findTexture(signOf(*bonus)))
      won.push_back(bonus);
  }
  std::erase_if(won, [](const auto& reward) { return reward->bonusValue == 0; });
  if (won.size() > std::size(rewards_)) won.resize(std::size(rewards_));
  return won;
}

void BattleEnd::showRewards(const List<BonusInfoData>& won) {
  spoils_->setVisible(!won.empty());
  for (std::size_t i = 0; i < std::size(rewards_); ++i) {
    const Reward& reward = rewards_[i];
    reward.row->setVisible(i < won.size());
    if (i >= won.size()) continue;
    reward.icon->setTexture(StyleManager::texture(signOf(*won[i])));
    reward.amount->setText("+" + NumberFormatter::formatRound(won[i]->bonusValue));
  }
}

// The player steps in, the outcome strikes beside him, losses are counted, and what was won comes
// piece by piece. Who has lost is told so quietly.
void BattleEnd::arrive(bool hasWon) {
  const auto count = [&](GLabel& label, int to) {
    if (!hasWon) return label.setText(textOf(to));
    tween(whileShown(), 0, to, 700ms,
          [&label](double part) { label.setText(textOf(static_cast<int>(part))); });
  };
  count(*kills_, battle().resultHighKill);
  count(*enemyLoss_, battle().resultEnemyLossTotalHp);
  count(*ownLoss_, battle().resultFriendFossTotalHp);
  portrait_->setX(hasWon ? FACE - 200 : FACE);
  portrait_->setAlpha(0);
  tween(*portrait_, {.x = FACE, .alpha = 1}, 300ms);
  const auto& title = hasTakenCity() ? taken_ : hasWon ? won_ : lost_;
  title->setScale(hasWon ? 2.6f : 1);
  title->setAlpha(0);
  tween(*title, {.alpha = 1, .scale = 1}, hasWon ? 250ms : 800ms,
        {.delay = 150ms, .ease = hasWon ? Ease::backOut : Ease::out});
  rays_->setScale(0.2f);
  rays_->setAlpha(0);
  rays_->setRotation(0);
  tween(*rays_, {.alpha = 0.8f, .scale = 1.35f}, 500ms, {.delay = 150ms});
  tween(*rays_, {.rotation = 0.5f}, 8s);
  Time delay = 500ms;
  for (const Reward& reward : rewards_) {
    reward.light->setVisible(hasWon);
    reward.row->setScale(hasWon ? 0 : 1);
    reward.row->setAlpha(0);
    tween(*reward.row, {.alpha = 1, .scale = 1}, 250ms, {.delay = delay, .ease = Ease::backOut});
    delay += 150ms;
  }
}

void BattleEnd::cheer() {
  Loop::stageClock().after(whileShown(), 400ms, [this] {
    burst(*this, TITLE, {"capital_3", "5/zdb_dx_cc", "capital_1"},
          {.count = 40, .size = 36, .height = 220, .sound = SoundType::SOUND_DRUMS});
  });
}

std::string BattleEnd::extras(const List<BonusInfoData>& shown) const {
  std::string text;
  for (const auto& bonus : battle().resultExtraBonus) {
    if (std::ranges::find(shown, bonus) != shown.end()) continue;
    const std::string name =
        Data::parse(bonus->extraInfo).text("name", CapitalType::getName(bonus->bonusType));
    if (name.empty() || bonus->bonusValue <= 0) continue;
    text += localText("Battle.extraAward") + name + " +" +
            NumberFormatter::formatRound(bonus->bonusValue) + "\n";
  }
  for (const auto& item : battle().resultItems)
    text += StringUtil::substitute(localText("Battle.extraTool"), item->count, item->name) + "\n";
  if (!battle().resultRewardName.empty())
    text += localText("Battle.extraOfficial") + battle().resultRewardName;
  if (battle().baizhanAnger > 0) {
    text += (text.empty() ? "" : "\n") +
            StringUtil::substitute(localText("BaiZhan.angerValueDesc"), battle().baizhanAnger);
  }
  return text;
}

// When the stage is free again before the dialogue has come, the next one is the tutorial's own.
void BattleEnd::confirm() {
  hide();
  BattleTypeManager::battleEndConfirm([this] {
    answer_.end();
    NResponder::add(ApplicationCMD::GC_DIALOGUE_LIST, answer_,
                    [this](const List<DialogueStepInfoData>& steps) { talk(steps); });
    Loop::clock().after(answer_, LONGEST_WAIT, [this] { answer_.end(); });
  });
}

void BattleEnd::talk(const List<DialogueStepInfoData>& steps) {
  answer_.end();
  TutorialModal::instance().unlockStage();
  if (!talker_) talker_ = make<Talker>();
  talker_->play(steps);
}
