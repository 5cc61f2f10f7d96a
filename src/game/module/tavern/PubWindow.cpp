#include "game/module/tavern/PubWindow.h"

#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/model/SoundModelLocator.h"
#include "game/common/openings/Hero.h"
#include "game/common/world/WorldMediator.h"
#include "game/common/world/WorldModel.h"
#include "game/component/common/SimpleLabel.h"
#include "game/constant/HeroEvents.h"
#include "game/constant/UINameType.h"
#include "game/module/tavern/RaidHeroNamePanel.h"
#include "game/module/tavern/TsHeroInfoPanel.h"

namespace {

constexpr float LEFT = 28, TAB = 124;

// The hired ones first, then by their ids as texts. Empty cells fill whole rows, at least five.
template <typename Row>
void fill(GList<Row>& list, std::vector<typename Row::Entry> heros) {
  constexpr std::size_t LEAST = 10;
  std::erase(heros, nullptr);
  std::ranges::sort(heros, std::greater(), [](const auto& hero) {
    return std::pair(hero->hired != 0, textOf(hero->heroID));
  });
  heros.resize(std::max(LEAST, heros.size() + heros.size() % 2));
  list.fill(std::move(heros));
}

// Whoever comes here looks for somebody new, whom he can pay.
template <typename Row>
void chooseNew(GList<Row>& list) {
  typename Row::Entry cheapest;
  for (const auto& hero : list.all().entries()) {
    if (!hero || hero->hired != 0) continue;
    if (!cheapest || hero->hireCost < cheapest->hireCost) cheapest = hero;
  }
  if (cheapest) list.scrollTo([&](const auto& hero) { return hero == cheapest; });
}

template <typename Row>
void update(GList<Row>& list, const HeroGCMessage::GC_TAVERN_HERO_UPDATE& news) {
  auto heros = list.all().entries();
  for (const auto& hero : heros) {
    if (hero && hero->heroID == news.heroID) hero->hired = news.hired;
  }
  fill(list, std::move(heros));
  if (news.hired != 0)
    list.scrollTo([&](const auto& hero) { return hero && hero->heroID == news.heroID; });
}

}  // namespace

void PubWindow::initialize() {
  TabWindow::initialize();
  count_ = add(make<SimpleLabel>("", SimpleLabelLook{.style = "black-20"}), {LEFT + 3 * TAB, 20});
  heroes_ = addPage<PubWjItem>(HeroType::MILITARY, "jg_wj", UINameType::RENDER_PUB_HERO,
                               make<MilitaryInfoPanel>());
  advisors_ = addPage<PubWgItem>(HeroType::CIVIL, "jg_wg", UINameType::RENDER_PUB_CIVILIAN,
                                 make<CivilInfoPanel>());
  legendPanel_ = make<TsHeroInfoPanel>();
  legends_ =
      addPage<PubWjItem>(HeroType::SPECIAL, "jg_ts", UINameType::RENDER_PUB_HERO, legendPanel_);
  pages_[0].tab->setSelected(true);
  pages_[1].tab->setName(UINameType::BUTTON_CIVILIAN);
  pages_[2].tab->setName(UINameType::BUTTON_TESHU);
  GameFuncModelLocator::instance().bind(&GameFuncModelLocator::civilian, this, [this](bool isOpen) {
    pages_[1].tab->setVisible(isOpen);
    pages_[2].tab->setX(LEFT + TAB * (isOpen ? 2.f : 1.f));
  });
  names_ = add(make<RaidHeroNamePanel>(), {546, 10});
  names_->on(NAMES_CLOSED, this, &PubWindow::showPanel);

  using namespace ApplicationCMD;
  always(GC_TAVERN_MILITARY_HERO_LIST,
         [this](const List<MilitaryHeroAllInfoData>& heros, int hired, int most) {
           showPage(HeroType::MILITARY, hired, most);
           fill(*heroes_, heros);
           chooseNew(*heroes_);
         });
  always(GC_TAVERN_CIVIL_HERO_LIST,
         [this](const List<CivilHeroInfoData>& heros, int hired, int most) {
           showPage(HeroType::CIVIL, hired, most);
           fill(*advisors_, heros);
           chooseNew(*advisors_);
         });
  always(GC_TAVERN_SPECIAL_HERO_LIST,
         [this](const List<MilitaryHeroAllInfoData>& heros, int hired, int most) {
           showPage(HeroType::SPECIAL, hired, most);
           fill(*legends_, heros);
         });
  always(GC_TAVERN_HERO_UPDATE, &PubWindow::updated);
  always(GC_HERO_UNLOCK, &PubWindow::unlocked);
  always(GC_ALL_RAID_HERO_NAME_LIST, [this](int heroType, const List<HeroNameInfoData>& names) {
    for (const Page& page : pages_) page.panel->come(false);
    names_->updateView(heroType, names);
  });
}

template <typename Item, typename Panel>
Ptr<GList<Item>> PubWindow::addPage(int heroType, const char* picture, const char* cells,
                                    Ptr<Panel> panel) {
  const auto tab = add(StyleManager::createButton(picture),
                       {LEFT + TAB * static_cast<float>(pages_.size()), 10});
  tab->setToggle(true);
  tab->on(TRIGGERED, this, [this, heroType] { choose(heroType); });
  const auto heros = add(list<Item>({504, 424}, tiled(10)), {LEFT, 66});
  heros->setName(cells);
  add(panel, {546, 10});
  heros->on(CHANGED, this, [this, heros = heros.get(), panel = panel.get()] {
    panel->updateView(heros->selected());
    showPanel();
  });
  heros->setVisible(false);
  panel->setVisible(false);
  pages_.push_back({heroType, tab, heros, panel});
  return heros;
}

void PubWindow::onData() {
  const auto* opening = data<TavernOpening>();
  choose(opening ? opening->heroType : HeroType::MILITARY);
}

void PubWindow::onOpen() {
  PlayerModelLocator::instance().currentWorldModel().mediator().closeSmallMap();
}

void PubWindow::choose(int heroType) {
  for (const Page& page : pages_) page.tab->setSelected(page.heroType == heroType);
  HeroCGMessage::CG_REQUEST_TAVERN_HERO_LIST(heroType);
}

void PubWindow::showPage(int heroType, int currentHired, int maxCanHire) {
  shown_ = heroType;
  for (const Page& page : pages_) {
    page.tab->setSelected(page.heroType == heroType);
    page.list->setVisible(page.heroType == heroType);
  }
  showCount(currentHired, maxCanHire);
}

void PubWindow::showCount(int currentHired, int maxCanHire) {
  count_->setTitle(localText(shown_ == HeroType::CIVIL ? "pub.CivilHero" : "pub.MilitaryHero"));
  count_->setText(textOf(currentHired) + "/" + textOf(maxCanHire));
}

void PubWindow::showPanel() {
  names_->setVisible(false);
  for (const Page& page : pages_) page.panel->come(page.heroType == shown_);
}

void PubWindow::updated(const HeroGCMessage::GC_TAVERN_HERO_UPDATE& hero) {
  if (hero.heroType == shown_) showCount(hero.currentHired, hero.maxCanHire);
  if (hero.heroType == HeroType::MILITARY) update(*heroes_, hero);
  if (hero.heroType == HeroType::CIVIL) update(*advisors_, hero);
  if (hero.heroType == HeroType::SPECIAL) update(*legends_, hero);
}

// The answer names nobody.
void PubWindow::unlocked(int succes) {
  if (isOpen())
    TipManager::bubble(localText(succes != 0 ? "pub.succMessage" : "pub.failMessage"), nullptr,
                       {.size = 25});
  if (succes == 0) return;
  if (isOpen()) SoundModelLocator::playSound(SoundType::SOUND_IDEASUCCEED);
  for (const auto& hero : legends_->all()) {
    if (hero && hero->heroID == legendPanel_->unlocking()) hero->unlock = true;
  }
  legendPanel_->updateView(legends_->selected());
}
