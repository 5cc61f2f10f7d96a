#include "game/module/tavern/PubInfoPanel.h"

#include "framework/util/NumberFormatter.h"
#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/common/Answer.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/CapitalType.h"
#include "game/constant/HeroType.h"
#include "game/constant/UINameType.h"
#include "platform/text/Markup.h"

void PubInfoPanel::initialize() {
  constexpr float HEAD = 150, FACTS = 182, RIM = 5, TOP = 174, LIGHT = 320;
  add(image("windowBox2", {WIDTH, TOP}));
  const auto room = add(make<Container>(), {RIM, RIM});
  room->setClip(Rect{0, 0, WIDTH - 2 * RIM, TOP - 2 * RIM});
  room->add(image("4/item_light", {LIGHT, LIGHT}), {88 - LIGHT / 2, 83 - LIGHT / 2})
      ->setAlpha(0.6f);
  add(image("namebg", {250, 42}), {WIDTH - 255, 12});  // a red name needs a dark ground
  add(image("itemIcon_bg", {HEAD, HEAD}, {4, 4, 72, 72}), {16, 13});
  head_ = add(make<GIcon>(Point{HEAD - 8, HEAD - 8}), {20, 17});
  name_ = add(label("black-24", "", {.maxWidth = 138}), {FACTS, 18});
  name_->setShrinks(true);
  for (int i = 0; i < 3; ++i) {
    facts_[i] = add(make<SimpleLabel>("", SimpleLabelLook{.style = "black-20"}),
                    {FACTS, 60 + 34.f * static_cast<float>(i)});
  }
  add(image("itemBox", {WIDTH, 208}), {0, TOP + 4});
  traits_ = add(make<HeroTraits>(Point{WIDTH - 28, 194}), {14, TOP + 11});
  price_ = add(make<SimpleLabel>(localText("pub.HeroZm"), SimpleLabelLook{.style = "black-24"}),
               {14, 390});
  hire_ = action(StyleManager::STYLE_BUTTON_GREEN, "pub.HiredHero", &PubInfoPanel::hire);
  fire_ = action(StyleManager::STYLE_BUTTON_YELLOW, "pub.FireHero", &PubInfoPanel::dismiss);
  add(StyleManager::createButton("btn_help"), {WIDTH - 52, 8})->on(TRIGGERED, this, [this] {
    HeroCGMessage::CG_REQUEST_ALL_RAID_HERO_NAME_LIST(heroType_);
  });
}

Point PubInfoPanel::placeOf(Slot slot) {
  constexpr float X[] = {26, 109.5f, 193};
  return {X[static_cast<int>(slot)], 426};
}

Ptr<GButton> PubInfoPanel::action(const char* style, const char* key, void (PubInfoPanel::*act)()) {
  const auto made = add(button(style, localText(key)));
  made->on(TRIGGERED, this, act);
  made->setVisible(false);
  return made;
}

void PubInfoPanel::present(int head, const std::string& name, int quality, int currency, int cost) {
  head_->setSource(head > 0 ? ResourcePath::getHeroHeadImage(head) : "");
  name_->setText(name);
  name_->setColor(ColorUtil::getColorByQuality(quality));
  price_->setVisible(head > 0);
  const bool isKnown = StyleManager::findTexture(CapitalType::getIcon(currency)) != nullptr;
  price_->setCapital(isKnown ? currency : CapitalType::TYPE_SILVER, cost, SimpleLabel::Side::Right);
}

void PubInfoPanel::showHiring(Slot slot) {
  for (const auto& [button, isShown] : {std::pair(hire_, !isHired_), {fire_, isHired_}}) {
    button->setVisible(isShown);
    button->setPosition(placeOf(slot));
  }
  price_->setVisible(!isHired_);
}

void PubInfoPanel::come(bool isShown) {
  setVisible(isShown);
  if (!isShown) return;
  hire_->setName(UINameType::BUTTON_PUB_COLLECT);
  fire_->setName(UINameType::BUTTON_PUB_FIRE);
}

void PubInfoPanel::hideHiring() {
  hire_->setVisible(false);
  fire_->setVisible(false);
}

void PubInfoPanel::hire() {
  awaitAnswer(*hire_, HeroCGMessage::CG_RECURIT_HERO(heroType_, heroID_),
              ApplicationCMD::GC_TAVERN_HERO_UPDATE);
}

MilitaryInfoPanel::MilitaryInfoPanel() : PubInfoPanel(HeroType::MILITARY) {}

void MilitaryInfoPanel::initialize() {
  PubInfoPanel::initialize();
  const char* titles[] = {"pub.HeroLv", "pub.HeroTc", "pub.HeroWl"};
  for (int i = 0; i < 3; ++i) fact(i).setTitle(localText(titles[i]));
}

void MilitaryInfoPanel::updateView(const Ptr<MilitaryHeroInfoData>& hero) {
  offer(hero.get());
  describe(hero.get());
  hero ? showHiring(Slot::Middle) : hideHiring();
}

void MilitaryInfoPanel::describe(const MilitaryHeroInfoData* hero) {
  present(hero);
  fact(0).setText(hero ? textOf(hero->level) : "");
  fact(1).setText(hero ? textOf(hero->brave) : "");
  fact(2).setText(hero ? textOf(hero->govern) : "");
  traits_->clear();
  traits_->addLine("pub.HeroBz", hero ? hero->soldierName : "");
  traits_->addHero(hero, {"pub.HeroZf", "pub.HeroDxzc", "pub.HeroDxtf", "pub.HeroWjtf"});
}

void MilitaryInfoPanel::dismiss() {
  if (GameFuncModelLocator::instance().fire) {
    return PlayerModelLocator::instance().fireHero(HeroType::MILITARY, heroID());
  }
  TipManager::bubble(localText("pub.AlertFireHeroUnlock"), fireButton(), {.size = 25});
}

CivilInfoPanel::CivilInfoPanel() : PubInfoPanel(HeroType::CIVIL) {}

void CivilInfoPanel::initialize() {
  PubInfoPanel::initialize();
  fact(0).setTitle(localText("pub.HeroLv"));
}

void CivilInfoPanel::updateView(const Ptr<CivilHeroInfoData>& hero) {
  offer(hero.get());
  present(hero.get());
  traits_->clear();
  fact(0).setText(hero ? textOf(hero->strategyLevel) : "");
  if (!hero) return hideHiring();
  const auto time = [](int seconds) { return NumberFormatter::formatTime(seconds * 1000ll); };
  traits_->addLine("pub.HeroJc", hero->strategy);
  traits_->addLine("pub.HeroCxsj", time(hero->strategyLastTime));
  traits_->addLine("pub.HeroLqsj", time(hero->strategyCDTime));
  traits_->addLine("pub.HeroJnxg", hero->strategyDescription);
  showHiring(Slot::Middle);
}

void CivilInfoPanel::dismiss() {
  const std::string question =
      StringUtil::substitute(localText("pub.AlertFireCivilHero"), escapeMarkup(heroName()));
  TipManager::ask(question, [this, advisor = heroID()] {
    awaitAnswer(*fireButton(), HeroCGMessage::CG_FIRE_HERO(HeroType::CIVIL, advisor),
                ApplicationCMD::GC_TAVERN_HERO_UPDATE);
  });
}
