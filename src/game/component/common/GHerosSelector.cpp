#include "game/component/common/GHerosSelector.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/constant/BattleType.h"
#include "game/constant/WindowType.h"
#include "platform/display/Picture.h"

void GHerosSelectorRender::initialize() {
  constexpr float WIDTH = 82;
  GListItemRenderer::initialize();
  head_ = add(make<HeroIcon>());
  add(image("namebg", {WIDTH + 16, 26}), {-8, 91});  // a red name needs a dark ground
  name_ = add(label("black-bf-20", "", {.align = Align::Center, .maxWidth = WIDTH}), {0, 92});
  name_->setShrinks(true);
  check_ = add(make<GIcon>(Point{22, 22}), {60, 60});
  check_->setTouchable(false);
  strip_ = add(make<ColorBox>(WIDTH - 8, 22.f, rgb(0, 0.85f)), {4, 4});  // inside the frame
  reason_ = add(label("black-bf-20", "",
                      {.color = ColorUtil::RED, .align = Align::Center, .maxWidth = WIDTH}),
                {0, 0});
  reason_->setShrinks(true);
  setSize(WIDTH, 117);
}

void GHerosSelectorRender::show(HeroChoice* choice) {
  if (!choice) return head_->setHero<HeroData>(nullptr);
  head_->setHero(choice->hero.get());
  head_->setEffect(choice->isValid ? Effect::None : Effect::Unsaturated);
  name_->setText(choice->hero->name);
  name_->setColor(ColorUtil::getColorByQuality(choice->hero->quality));
  reason_->setText(
      choice->isValid ? "" : BattleType::getHeroTypeName(*choice->hero, BattleType::Hangup::First));
  strip_->setVisible(!reason_->text().empty());
  check_->setVisible(choice->isValid && choice->canSelect);
}

void GHerosSelectorRender::setSelected(bool selected) {
  GListItemRenderer::setSelected(selected);
  if (check_)
    check_->setSource(StyleManager::texture(isSelected() ? "check_selected" : "check_up"));
}

void GHerosSelector::initialize() {
  nobody_ = add(label("black-bf-22", localText("common.noChoiceHero")), {0, 48});
  list_ = add(list<GHerosSelectorRender>({505, 117}, horizontal(19)));
  list_->setElastic(false);
  list_->setSelects(selects_ == Selects::One ? ListView::Selects::One : ListView::Selects::Several);
  list_->setVisible(false);
  if (fills_ == Fills::AtOnce) updateList();
}

void GHerosSelector::setValidPredicate(HeroPredicate isValid) {
  isValid_ = std::move(isValid);
  updateList();
}

void GHerosSelector::updateList() {
  const auto& player = PlayerModelLocator::instance();
  const auto& heros = kind_ == Kind::Fighting  ? player.heros
                      : kind_ == Kind::Waiting ? player.herosWaiting
                                               : player.herosAll;
  std::vector<Ptr<HeroChoice>> choices;
  for (const auto& hero : heros) {
    choices.push_back(std::make_shared<HeroChoice>(
        HeroChoice{hero, !isValid_ || isValid_(*hero), checks_ == Checks::Shown}));
  }
  nobody_->setVisible(choices.empty());
  list_->setVisible(!choices.empty());
  list_->fill(std::move(choices), Select::None);
  selectFirstValidItem();
}

int GHerosSelector::selectFirstValidItem() {
  const auto& choices = list_->all().entries();
  const auto first = std::ranges::find_if(choices, &HeroChoice::isValid);
  list_->setSelectedIndex(first == choices.end() ? -1 : static_cast<int>(first - choices.begin()));
  return list_->selectedIndex();
}

Ptr<UserHeroData> GHerosSelector::selectedItem() const {
  const auto choice = list_->selected();
  return choice ? choice->hero : nullptr;
}

std::vector<Ptr<UserHeroData>> GHerosSelector::selectedItems() const {
  std::vector<Ptr<UserHeroData>> heros;
  for (const auto& choice : list_->allSelected()) heros.push_back(choice->hero);
  return heros;
}

void GHerosSelector::selectAll() {
  std::vector<int> valid;
  for (int i = 0; i < list_->all().size(); ++i) {
    if (list_->all().at(i)->isValid) valid.push_back(i);
  }
  list_->setSelectedIndices(std::move(valid));
}

void GHerosSelector::selectLast(Troops troops) {
  const auto& choices = list_->all().entries();
  const auto isReady = [=](const auto& choice) {
    return choice->isValid &&
           (troops == Troops::Any || choice->hero->hp() * 2 >= choice->hero->hpMax);
  };
  auto last = std::ranges::find_if(choices.rbegin(), choices.rend(), isReady);
  if (last == choices.rend())
    last = std::ranges::find_if(choices.rbegin(), choices.rend(), &HeroChoice::isValid);
  list_->setSelectedIndex(static_cast<int>(choices.rend() - last) - 1);
}

bool GHerosSelector::isSelectAll() const {
  const auto& choices = list_->all().entries();
  const auto valid = std::ranges::count_if(choices, &HeroChoice::isValid);
  return !choices.empty() && static_cast<long>(list_->selectedIndices().size()) >= valid;
}

void GHerosSelectorGroup::initialize() {
  const auto title = [this](const char* key, float y) {
    return add(label("black-bf-22", LocaleManager::getString(key)), {0, y});
  };
  const auto row = [this](GHerosSelector::Kind kind, float y) {
    return add(make<GHerosSelector>(kind, GHerosSelector::Selects::One,
                                    GHerosSelector::Checks::Shown, GHerosSelector::Fills::Later),
               {0, y});
  };
  title("common.fightingHeros.@text", 0);
  fighting_ = row(GHerosSelector::Kind::Fighting, 31);
  waitingTitle_ = title("common.waitingHeros.@text", 154);
  waiting_ = row(GHerosSelector::Kind::Waiting, 185);
  fighting_->heroList().on(CHANGED, this, [this] { choose(*fighting_, *waiting_); });
  waiting_->heroList().on(CHANGED, this, [this] { choose(*waiting_, *fighting_); });
}

void GHerosSelectorGroup::setValidPredicate(HeroPredicate isValid) {
  const bool hasWaiting =
      GameFuncModelLocator::instance().getWindowTabOpen(WindowType::WINDOW_DIANJIANG);
  waitingTitle_->setVisible(hasWaiting);
  waiting_->setVisible(hasWaiting);
  hero_ = nullptr;
  // The row that is filled last gives the choice: at first those who fight, later those who wait.
  std::vector<GHerosSelector*> rows{waiting_.get(), fighting_.get()};
  if (std::exchange(opened_, true)) std::ranges::reverse(rows);
  for (GHerosSelector* row : rows) {
    if (row != waiting_.get() || hasWaiting) row->setValidPredicate(isValid);
  }
  if (!hero_) raise(CHANGED);
}

void GHerosSelectorGroup::leaveStage() {
  Container::leaveStage();
  opened_ = false;
}

void GHerosSelectorGroup::choose(GHerosSelector& from, GHerosSelector& other) {
  const auto hero = from.selectedItem();
  if (!hero) return;
  other.selectNone();
  if (std::exchange(hero_, hero) != hero) raise(CHANGED);
}
