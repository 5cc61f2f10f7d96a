#include "game/module/battle/lineup/BattleBeginBase.h"

#include "game/common/ColorUtil.h"
#include "game/common/GameConfig.h"
#include "game/common/managers/BattleTypeManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StageManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/model/BattleModelLocator.h"
#include "game/component/common/SimpleLabel.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/HeroEvents.h"
#include "game/module/battle/lineup/BattleBeginItem.h"
#include "game/module/battle/lineup/BoundHeros.h"
#include "platform/display/Touch.h"
#include "platform/motion/Tween.h"
#include "platform/text/Language.h"

namespace {

constexpr float ROW = 940, ROW_HEIGHT = 190, PITCH = 145, FIRST_OWN = 635, FIRST_OPPONENT = 160;
constexpr float TITLE_HEIGHT = 76, GAP = 10;
constexpr const char* TERRAINS[] = {"zdb_dx_sj", "zdb_dx_py", "zdb_dx_sy", "zdb_dx_sd",
                                    "zdb_dx_cc", "zdb_dx_sl", "zdb_dx_cc"};

BattleModelLocator& battle() { return BattleModelLocator::getInstance(); }
float stageWidth() { return static_cast<float>(StageManager::stageLayoutWidth); }
float ownPlace(int index) { return FIRST_OWN - PITCH * static_cast<float>(index); }

// Beside a stage that is too narrow, the row's better half stays on it.
float restOf(bool isOwn) {
  const float room = stageWidth() - ROW;
  return isOwn ? std::min(0.f, room) : std::max(0.f, room);
}

}  // namespace

void BattleBeginBase::initialize() {
  setViewPort(Rect{0, 0, ROW, 2 * ROW_HEIGHT});  // wherever its rows fly in from
  titleBar = add(make<Container>());
  titleGround_ = titleBar->add(image("5/zdb_tt_1", {420, 66}), {0, 4});
  terrain_ = titleBar->add(make<Picture>(), {30, 20});
  titleLabel = titleBar->add(label("black-30", "",
                                   {.color = ColorUtil::LABEL_TITLE,
                                    .align = Align::Center,
                                    .maxWidth = 280,
                                    .size = Language::of(GameConfig::language).letters.titles}),
                             {70, 18});
  titleLabel->setShrinks(true);
  costGroup = titleBar->add(make<Container>(), {430, 22});
  costGroup->add(label("black-22", localText("Battle.cost"), {.color = ColorUtil::LABEL_TITLE}));
  costs_ = costGroup->add(make<Container>(), {70, -4});
  description_ = add(label(
      "black-20", "", {.color = ColorUtil::LABEL_NORMAL, .align = Align::Right, .maxWidth = 395}));
  makeRow(Row::Own);
  makeRow(Row::Opponent);
  versus_ = add(image("5/zdb_vs"));
  versus_->setPivot({versus_->width() / 2, versus_->height() / 2});
  versus_->setTouchable(false);
  initComponents();
  always(ApplicationCMD::GC_ENTER_BATTLEFIELD, [this] { hide(); });
}

void BattleBeginBase::makeRow(Row row) {
  const bool isOwn = row == Row::Own;
  const auto group = add(make<Container>());
  (isOwn ? attackGroup : defanceGroup) = group;
  group->add(image("5/zdb_dk_1_up", {ROW, ROW_HEIGHT}));
  for (int i = 0; i < LineUp::SLOTS; ++i) {
    const float x = isOwn ? ownPlace(i) : FIRST_OPPONENT + PITCH * static_cast<float>(i);
    const auto item = group->add(make<BattleBeginItem>(), {x, 2});
    (isOwn ? own_ : opponents_)[i] = item;
    if (!isOwn) continue;
    item->on(TOUCHED, this, [this, item = item.get()](Touch& touch) { drag(*item, touch); });
    item->onRest = [this, item = item.get()] {
      const bool comesBack = lineUp_.at(placeOf(*item)).rests;
      lineUp_.toggleRest(placeOf(*item));
      showSlots();
      if (!comesBack) TipManager::bubble(localText("Battle.heroRests"), attackGroup, {.size = 25});
    };
    item->on(TAPPED, this, [this, item = item.get()](Touch& touch) {
      if (lineUp_.at(placeOf(*item)).rests && !item->isOnToggle(touch)) item->onRest();
    });
  }
}

Ptr<GButton> BattleBeginBase::addButton(Row row, const std::string& texture, Point position,
                                        std::function<void()> react) {
  const auto made = (row == Row::Own ? attackGroup : defanceGroup)
                        ->add(StyleManager::createButton("5/" + texture), position);
  made->on(TRIGGERED, this, std::move(react));
  return made;
}

void BattleBeginBase::makeHeader() {
  costGroup->setVisible(false);
  for (int i = 0; i < 2; ++i) {
    header_[i] = titleBar->add(make<SimpleLabel>("", SimpleLabelLook{.style = "black-22"}),
                               {440, 8 + 30 * static_cast<float>(i)});
    header_[i]->setTitleColor(ColorUtil::WHITE);
    header_[i]->setContentColor(ColorUtil::YELLOW);
  }
  help_ = add(StyleManager::createButton("btn_help"));
  TipManager::registTip(
      *help_, [] { return battle().arenaDesc; },
      Placement{.anchor = Anchor::TopRight, .offset = {-50, 0}, .space = help_});
}

void BattleBeginBase::showHeader(const std::string& first, const std::string& second) {
  header_[0]->setTitle(localText(first));
  header_[0]->setText(textOf(battle().arenaPriorSelf));
  header_[1]->setTitle(localText(second));
  header_[1]->setText(textOf(battle().arenaPriorOpp));
  help_->setVisible(!battle().arenaDesc.empty());
}

void BattleBeginBase::onOpen() {
  dragged_ = nullptr;
  setPlacement({.anchor = Anchor::TopLeft});
  setData();
  titleGround_->setVisible(!titleLabel->text().empty());
  onResize();
  start(whileShown(), arrive());
}

void BattleBeginBase::onResize() {
  const auto height = static_cast<float>(StageManager::stageLayoutHeight);
  const float top = TITLE_HEIGHT + (height - TITLE_HEIGHT - 2 * ROW_HEIGHT - GAP) / 2;
  attackGroup->setPosition({restOf(true), top});
  defanceGroup->setPosition({restOf(false), top + ROW_HEIGHT + GAP});
  const float costsEnd = costGroup->visible() ? costGroup->x() + costGroup->width() : 0,
              room = std::min(395.f, stageWidth() - 30 - costsEnd);
  description_->setMaxWidth(room);
  description_->setPosition({stageWidth() - 15 - room, 8});
  versus_->setPosition({stageWidth() / 2, height / 2});
  if (help_) help_->setPosition({stageWidth() - 50, 16});
}

void BattleBeginBase::setData() {
  titleLabel->setText(battle().raidName);
  description_->setText(battle().description);
  const int terrain = battle().terrain;
  const bool isKnown = terrain >= 0 && terrain < static_cast<int>(std::size(TERRAINS));
  terrain_->setTexture(isKnown ? StyleManager::texture("5/" + std::string(TERRAINS[terrain]))
                               : nullptr);
  showCosts();
  fillOpponents(Row::Opponent, battle().npcs);
}

void BattleBeginBase::showCosts() {
  costs_->removeAll();
  float x = 0;
  for (const auto& cost : battle().costArr) {
    const auto shown =
        costs_->add(make<SimpleLabel>("", SimpleLabelLook{.style = "black-22"}), {x, 0});
    shown->setCapital(cost.type, cost.value);
    if (cost.value <= 0) shown->setText("");
    x += 120;
  }
  costGroup->setVisible(x > 0 && !header_[0]);
}

void BattleBeginBase::fillHeros(const List<UserHeroData>& heros) {
  heros_ = heros;
  lineUp_.fill(heros);
  showSlots();
}

void BattleBeginBase::fillOpponents(Row row, const List<BattleRoleInfoData>& roles) {
  const bool isSecret = row == Row::Opponent && BattleTypeManager::check(BattleTypeManager::Arena);
  for (int i = 0; i < LineUp::SLOTS; ++i) {
    const auto place = static_cast<std::size_t>(i);
    const auto* role = place < roles.size() ? roles[place].get() : nullptr;
    (row == Row::Own ? own_ : opponents_)[i]->showOpponent(
        role, isSecret ? BattleBeginItem::HIDDEN : i + 1);
  }
}

void BattleBeginBase::showSlots() {
  for (int i = 0; i < LineUp::SLOTS; ++i) {
    own_[i]->showHero(lineUp_.at(i), i + 1);
    own_[i]->setPosition({ownPlace(i), 2});
  }
}

int BattleBeginBase::placeOf(const BattleBeginItem& item) const {
  return static_cast<int>(std::ranges::find(own_, &item, &Ptr<BattleBeginItem>::get) - own_);
}

void BattleBeginBase::setCanMove(bool can) {
  canMove_ = can;
  if (!can && std::exchange(dragged_, nullptr)) showSlots();
}

// The hero follows the finger; whoever can fight makes room for him at once.
void BattleBeginBase::drag(BattleBeginItem& item, Touch& touch) {
  const Phase phase = touch.phase();
  const float finger = touch.in(*attackGroup).x;
  const int place = placeOf(item);
  if (phase == Phase::Began) {
    const bool isFree = canMove_ && !isArriving_ && lineUp_.at(place).isActive();
    if (!isFree || item.isOnToggle(touch)) return;
    dragged_ = &item;
    grip_ = finger - item.x();
    attackGroup->add(own_[place]);  // above the others
    item.setAlpha(0.4f);
  } else if (dragged_ != &item) {
    return;
  } else if (phase == Phase::Moved) {
    item.setX(finger - grip_);
    makeRoom(place, LineUp::SLOTS - 1 - static_cast<int>((finger - ownPlace(4)) / PITCH));
  } else {
    dragged_ = nullptr;
    showSlots();
  }
}

void BattleBeginBase::makeRoom(int from, int to) {
  if (!lineUp_.exchange(from, to)) return;
  std::swap(own_[from], own_[to]);
  own_[from]->showHero(lineUp_.at(from), from + 1);
  tween(*own_[from], {.x = ownPlace(from)}, 120ms);
}

Sequence BattleBeginBase::arrive() {
  struct Arriving {
    bool& isOn;
    explicit Arriving(bool& on) : isOn(on) { isOn = true; }
    ~Arriving() { isOn = false; }
  } const arriving(isArriving_);
  attackGroup->setX(-ROW);
  defanceGroup->setX(stageWidth());
  versus_->setAlpha(0);
  tween(*attackGroup, {.x = restOf(true)}, 600ms);
  co_await tweened(*defanceGroup, {.x = restOf(false)}, 600ms);
  onResize();  // the stage may have changed its size meanwhile
  versus_->setScale(5);
  co_await tweened(*versus_, {.alpha = 1, .scale = 1}, 400ms, {.ease = Ease::backOut});
  co_await after(300ms);
  co_await tweened(*versus_, {.alpha = 0}, 300ms);
}

void BattleBeginBase::tellNobody() {
  const auto refresh = [this] {
    if (!BattleTypeManager::check(BattleTypeManager::CopyHeroBattle)) heros_ = LineUp::ownHeros();
    lineUp_.fill(heros_);
    if (!dragged_) showSlots();
  };
  for (int i = 0; i < LineUp::SLOTS; ++i) {
    if (lineUp_.at(i).canBattle)
      return TipManager::bubble(localText("Battle.battleBeginAlert"), attackGroup, {.size = 25});
  }
  tellWhatBindsHeros(attackGroup, [this, refresh] {
    NResponder::add(ApplicationCMD::ON_HERO_STATE_CHANGE, whileShown(), refresh);
    NResponder::add(ApplicationCMD::ON_WINDOW_CLOSE, whileShown(), refresh);
  });
}
