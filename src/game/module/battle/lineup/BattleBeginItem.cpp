#include "game/module/battle/lineup/BattleBeginItem.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/BattleTypeManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/BattleModelLocator.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/GIcon.h"

namespace {

// The tactics that a ground helps.
constexpr std::pair<int, int> GROUNDS[] = {{1004, 1}, {1004, 5}, {1005, 2}, {1006, 3},
                                           {1007, 4}, {1007, 6}, {1008, 4}, {1008, 6}};

}  // namespace

struct BattleBeginItem::Face {
  int picture, count, level, quality, soldierType;
  std::string name, skill, state = {};
  bool isWeak = false, isFallen = false;
  std::vector<int> tactics = {};

  template <typename Role>
  static Face of(const Role& role, int count) {
    Face face{role.headIconID,  count,     role.level,    role.quality,
              role.soldierType, role.name, role.skillName};
    for (const auto& tactic : role.tacticInfos) face.tactics.push_back(tactic->icon);
    return face;
  }
};

void BattleBeginItem::initialize() {
  all_ = add(make<Container>());
  const auto line = [this](const char* style, Color color, float y) {
    const auto made = all_->add(
        label(style, "", {.color = color, .align = Align::Center, .maxWidth = WIDTH - 6}), {3, y});
    made->setShrinks(true);
    return made;
  };
  picture_ = all_->add(make<GIcon>(Point{110, 110}), {18, 30});
  kind_ = all_->add(make<Picture>(), {6, 28});
  stateBack_ = all_->add(image("5/state_bg", {WIDTH - 10, 30}), {5, 84});
  state_ = line("black-20", ColorUtil::YELLOW, 86);
  all_->add(image("namebg", {WIDTH + 10, 48}), {-5, 137});  // a red name needs a dark ground
  count_ = line("black-20", ColorUtil::GREEN, 4);
  name_ = line("black-20", ColorUtil::WHITE, 138);
  skill_ = line("black-20", ColorUtil::WHITE, 160);
  number_ = all_->add(label("blackgrow-30", "", {.color = ColorUtil::LABEL_TITLE}), {10, 104});
  unknown_ = all_->add(image("5/wenhao", {40, 40}), {4, 98});
  fallen_ = all_->add(image("5/zd_yizhenwang"), {44, 60});
  rest_ = all_->add(StyleManager::createButton("5/zdb_szb"), {100, 94});
  rest_->setToggle(true);
  rest_->on(PICKED, this, [this] {
    if (onRest) onRest();
  });
  all_->setVisible(false);
}

bool BattleBeginItem::isOnToggle(const Touch& touch) const {
  return rest_->visible() && touch.isOver(*rest_);
}

void BattleBeginItem::showHero(const LineUp::Slot& slot, int number) {
  const bool isCopy = BattleTypeManager::check(BattleTypeManager::CopyHeroBattle);
  all_->setVisible(slot.hero != nullptr);
  if (!slot.hero) return;
  const UserHeroData& hero = *slot.hero;
  Face face = Face::of(hero, isCopy ? hero.hpMax : hero.hp());
  face.isWeak = !LineUp::hasEnoughSoldiers(hero);
  face.state = LineUp::busyText(hero);
  show(face, slot.canBattle ? number : -1);
  rest_->setVisible(!isCopy && slot.canBattle);
  rest_->setSelected(slot.rests);
  setAlpha(slot.rests ? 0.6f : 1.f);
}

void BattleBeginItem::showOpponent(const BattleRoleInfoData* opponent, int number) {
  all_->setVisible(opponent != nullptr);
  if (!opponent) return;
  Face face = Face::of(*opponent, opponent->currentHp);
  face.isFallen = opponent->currentHp <= 0;
  show(face, number);
  rest_->setVisible(false);
}

void BattleBeginItem::show(const Face& face, int number) {
  picture_->setSource(ResourcePath::getSoldierIcon(face.picture));
  count_->setText(textOf(face.count));
  name_->setText("Lv. " + textOf(face.level) + " " + face.name);
  name_->setColor(ColorUtil::getColorByQuality(face.quality));
  skill_->setText(face.isWeak ? localText("Battle.notEnough") : face.skill);
  skill_->setColor(face.isWeak ? ColorUtil::RED : ColorUtil::WHITE);
  state_->setText(face.state);
  stateBack_->setVisible(!face.state.empty());
  number_->setText(number > 0 ? textOf(number) : "");
  unknown_->setVisible(number == HIDDEN);
  fallen_->setVisible(face.isFallen);
  const int kind = face.soldierType >= 1 && face.soldierType <= 4 ? face.soldierType : 1;
  kind_->setTexture(StyleManager::texture("5/zdb_bz_" + textOf(kind)));
  showGround(face.tactics);
}

void BattleBeginItem::showGround(const std::vector<int>& tactics) {
  const int terrain = BattleModelLocator::getInstance().terrain;
  std::size_t shown = 0;
  for (const int icon : tactics) {
    if (std::ranges::find(GROUNDS, std::pair(icon, terrain)) == std::end(GROUNDS)) continue;
    if (shown == tactics_.size()) {
      tactics_.push_back(all_->add(make<Picture>(), {112 - 35 * static_cast<float>(shown), 28}));
    }
    const auto& sign = tactics_[shown++];
    sign->setTexture(StyleManager::texture("tactic_" + textOf(icon)));
    sign->setSize(30, 30);
    sign->setVisible(true);
  }
  for (; shown < tactics_.size(); ++shown) tactics_[shown]->setVisible(false);
}
