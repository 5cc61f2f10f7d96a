#include "game/module/weaponSoul/WeaponSoulRender.h"

#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/openings/Hero.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/common/HeroIcon.h"
#include "game/constant/WindowType.h"

void WeaponSoulIcon::setSoul(const WeaponSoul& soul) {
  setSource(ResourcePath::getWeaponSoulIcon(soul.icon()));
}

void WeaponSoulButton::initialize() {
  constexpr float SIDE = 90;
  lock_ = add(image("1600/bq_lock", {SIDE, SIDE}));
  hero_ = add(make<HeroIcon>(Point{SIDE, SIDE}));
}

void WeaponSoulButton::setLock(bool isLock) {
  lock_->setVisible(isLock);
  hero_->setVisible(!isLock);
}

void WeaponSoulButton::setSource(const UserHeroData* hero) { hero_->setHero(hero); }

void WeaponSoulRender::initialize() {
  constexpr float LEFT = 126, WIDTH = 260;
  SimpleListItem::initialize();
  icon_ = add(make<WeaponSoulIcon>(Point{108, 108}), {4, 4});
  name_ =
      add(label("black-22", "", {.color = ColorUtil::LABEL_TITLE, .maxWidth = WIDTH}), {LEFT, 14});
  name_->setShrinks(true);
  add(image("1600/zy_xian", {WIDTH, 0}), {LEFT, 50});
  effect_ = add(label("black-20", "", {.color = ColorUtil::WHITE, .maxWidth = WIDTH}), {LEFT, 66});
  effect_->setShrinks(true);
  bearer_ = add(make<WeaponSoulButton>(), {SIZE.x - 106, 13});
  bearer_->on(TOUCHED, this, [this](Touch& touch) {
    if (touch.phase() == Phase::Ended && touch.isOver(*bearer_)) chooseBearer();
  });
}

void WeaponSoulRender::show(WeaponSoul* soul) {
  if (!soul) return;
  icon_->setSoul(*soul);
  bearer_->setLock(soul->open == nullptr);
  if (!soul->open) {
    name_->setText(soul->locked->equipSoulDesc);
    return effect_->setText("");
  }
  const auto& open = *soul->open;
  name_->setText(open.equipSoulLvl == 0
                     ? open.equipSoulname
                     : StringUtil::substitute(localText("WeaponSoulWindow.named"),
                                              open.equipSoulLvl, open.equipSoulname));
  effect_->setText(open.equipSoulEffectName + open.equipSoulDesc);
  const auto bearer =
      open.heroTemplateId == 0
          ? nullptr
          : PlayerModelLocator::instance().getUserHeroDataByHeroID(open.heroTemplateId);
  bearer_->setSource(bearer.get());
}

void WeaponSoulRender::chooseBearer() {
  const auto* soul = data();
  if (!soul || !soul->open) return;
  WindowManager::showWindow(WindowType::WINDOW_SELECT_HERO,
                            SelectHeroOpening{soul->id(), SelectHeroOpening::Purpose::WearSoul},
                            WindowManager::Below::Kept);
}
