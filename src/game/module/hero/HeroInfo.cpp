#include "game/module/hero/HeroInfo.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/CardHeroModelLocator.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/common/model/ItemModelLocator.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/GProgressBar.h"
#include "game/component/common/Menu.h"
#include "game/component/common/Panels.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/UINameType.h"
#include "game/constant/WindowType.h"
#include "game/module/hero/EquipWindow.h"
#include "game/module/hero/HeroAptitude.h"
#include "game/module/hero/IconSuit.h"

namespace {

constexpr float TOP = 300, RIM = 5, LEFT = 130, FACTS = 12, GAP = 8;
constexpr int GEAR_PLACES = 6, LEAST_QUALITY = 5;

}  // namespace

void HeroInfo::initialize() {
  constexpr float LIGHT = 480, SCALE = 0.72f;
  add(image("windowBox2", {SIZE.x, TOP}));
  portraitRoom_ = add(make<Container>(), {RIM, RIM});
  portraitRoom_->setClip(Rect{0, 0, SIZE.x - 2 * RIM, TOP - 2 * RIM});
  portraitRoom_->add(image("4/item_light", {LIGHT, LIGHT}), {-50, -80})->setAlpha(0.6f);
  portrait_ = portraitRoom_->add(make<GIcon>(), {46, 10});
  portrait_->setScaleX(SCALE), portrait_->setScaleY(SCALE);
  nameGround_ = add(image("namebg", {230, 38}), {RIM, 8});
  name_ = add(label("black-24", "", {.maxWidth = 210}), {18, 12});
  name_->setShrinks(true);
  gear_ = add(list<HeroEquipItem>({155, 240}, tiled(13)), {394, 14});
  gear_->setName(UINameType::RENDER_GENERAL_EQUIP);
  adornment_ = add(list<HeroEquipItem>({72, 72}), {311, 180});
  for (const auto& places : {gear_, adornment_}) {
    places->setScrolling(ScrollArea::Scrolls::Never, ScrollArea::Scrolls::Never);
    places->setSelects(ListView::Selects::Moment);
    places->on(PICKED, this, [this, places = places.get()] {
      if (const auto place = places->selected()) changeGear(place->position);
    });
  }
  suit_ = add(make<IconSuit>(), {394, 14});
  suit_->on(TAPPED, this, [this] { changeGear(ItemType::POSITION_ARMS); });
  train_ = add(StyleManager::createButton("train"), {14, 212});
  train_->on(TRIGGERED, this,
             [this] { WindowManager::showWindow(WindowType::WINDOW_TRAIN, hero_); });
  cards_ = add(make<Menu>(StyleManager::createButton("cardhero_enter")), {92, 212});
  cards_->displayButton()->on(TRIGGERED, this, &HeroInfo::openCards);
  addValues();
  adviser_ = add(make<NpcTalker>(), {16, 60});
  adviser_->setClip(Rect{-10, 0, SIZE.x - 20, TOP - 60 - RIM});
  adviser_->talk(localText("HeroWindow.heroRecruitGeneralsFirst"));

  auto& items = ItemModelLocator::instance();
  items.bind(&ItemModelLocator::equipMap, this, [this] { redraw_(); });
  NResponder::add(ApplicationCMD::GC_ITEM_UPDATE, this, [this](const Ptr<CommonItem>& item) {
    if (item->bagId == ItemType::ITEM_HERO_EQUIP) redraw_();
  });
}

void HeroInfo::addValues() {
  values_ = add(make<Container>(), {0, TOP + 6});
  values_->add(image("itemBox", {SIZE.x, SIZE.y - TOP - 6}));
  const auto title = [this](const char* key, float y) {
    values_
        ->add(label("black-20", localText(key), {.color = ColorUtil::LABEL_TITLE, .maxWidth = 108}),
              {16, y})
        ->setShrinks(true);
  };
  const auto value = [this](const char* key, float x) {
    return values_->add(make<SimpleLabel>(localText(key), SimpleLabelLook{.style = "black-20"}),
                        {x, FACTS});
  };
  const auto number = [this](const char* picture, float x) {
    values_->add(image(picture, {28, 28}), {x, 46});
    return values_->add(label("black-20", "", {.color = ColorUtil::WHITE}), {x + 36, 46});
  };
  title("HeroWindow.heroAttribute", 12);
  force_ = value("HeroWindow.heroForce", LEFT);
  commander_ = value("HeroWindow.heroCommander", LEFT + 104);
  const float skill = LEFT + 250 + value("HeroWindow.heroWarType", LEFT + 250)->width() + GAP,
              room = SIZE.x - skill - 12;
  skill_ = values_->add(label("black-20", "", {.color = ColorUtil::WHITE, .maxWidth = room}),
                        {skill, FACTS});
  skill_->setShrinks(true);
  attack_ = number("hero_attack", LEFT);
  defence_ = number("hero_defense", LEFT + 104);
  troops_ = number("hero_lead", LEFT + 250);
  title("HeroWindow.heroTerrain", 86);
  tactics_ = values_->add(make<HeroAptitude>(SIZE.x - LEFT - 12), {LEFT, 84});
  title("HeroWindow.heroExp", 130);
  experience_ = values_->add(StyleManager::createComponentByStyle<GProgressBar>(
                                 StyleManager::STYLE_PROGRESSBAR_NORMAL, {SIZE.x - LEFT - 16, 26}),
                             {LEFT, 131});
}

void HeroInfo::setHero(const Ptr<UserHeroData>& hero) {
  bound_.end();
  hero_ = hero && hero->heroID > 0 ? hero : nullptr;
  const bool isHero = hero_ != nullptr;
  for (const Ptr<Node>& part :
       {Ptr<Node>(portraitRoom_), nameGround_, Ptr<Node>(experience_), Ptr<Node>(adornment_)})
    part->setVisible(isHero);
  adviser_->setVisible(!isHero);
  tactics_->setHero(hero_.get());
  train_->setVisible(isHero && hero_->quality >= LEAST_QUALITY &&
                     GameFuncModelLocator::instance().openHeroTrain);
  const auto& cards = CardHeroModelLocator::instance().cardHeros;
  cards_->setVisible(isHero && hero_->quality >= LEAST_QUALITY &&
                     GameFuncModelLocator::instance().openCardHero);
  cards_->setShowShine(cards_->visible() && !hasSeenCards_ && cards.empty());
  showGear();
  if (isHero) return bind();
  for (const auto& words : {name_, skill_, attack_, defence_, troops_}) words->setText("");
  for (const auto& value : {force_, commander_}) value->setText("");
}

void HeroInfo::bind() {
  portrait_->setSource(ResourcePath::getHeroHalfImage(hero_->modelID));
  name_->setText(hero_->name);
  name_->setColor(ColorUtil::getColorByQuality(hero_->quality));
  const auto show = [this](auto field, auto write) { hero_->bind(field, bound_, write); };
  show(&UserHeroData::govern, [this](int value) { force_->setText(textOf(value)); });
  show(&UserHeroData::brave, [this](int value) { commander_->setText(textOf(value)); });
  show(&UserHeroData::skillName, [this](const std::string& name) {
    skill_->setText(name.empty() ? localText("HeroWindow.none") : name);
    skill_->setY(FACTS + std::trunc((force_->height() - skill_->height()) / 2));  // long ones shrink
  });
  show(&UserHeroData::atk, [this](int value) { attack_->setText("+" + textOf(value)); });
  show(&UserHeroData::defence, [this](int value) { defence_->setText("+" + textOf(value)); });
  show(&UserHeroData::matrixSoldier, [this](int value) { troops_->setText("+" + textOf(value)); });
  const auto grows = [this] {
    const double most = std::max(1, hero_->expMax);
    experience_->setValue(hero_->currentExp / most);
    experience_->setStateText(textOf(hero_->currentExp) + "/" + textOf(hero_->expMax));
  };
  show(&UserHeroData::currentExp, grows);
  show(&UserHeroData::expMax, grows);
}

void HeroInfo::showGear() {
  List<EquipPlace> places, last;
  std::string suit;
  if (hero_) {
    const auto suits =
        ItemModelLocator::instance().getEquipByPosition(hero_->heroUUID, ItemType::POSITION_SUIT);
    if (!suits.empty()) suit = ResourcePath::getSuitLargeIcon(suits.front()->icon);
    for (int i = 1; i <= GEAR_PLACES; ++i) places.push_back(HeroEquipItem::placeOf(hero_, i));
    last.push_back(HeroEquipItem::placeOf(hero_, ItemType::POSITION_ADORN));
  }
  suit_->setSource(suit);
  gear_->setVisible(suit.empty());
  gear_->fill(std::move(places), Select::None);
  adornment_->fill(std::move(last), Select::None);
}

void HeroInfo::changeGear(int place) {
  if (!hero_) return;
  WindowManager::showWindow(WindowType::WINDOW_CHANGING_EQUIP, EquipOpening{hero_, place},
                            WindowManager::Below::Kept);
}

void HeroInfo::openCards() {
  hasSeenCards_ = true;
  cards_->setShowShine(false);
  CardHeroModelLocator::instance().showHero(hero_->heroUUID);
  WindowManager::showWindow(WindowType::GROUP_CARD);
}
