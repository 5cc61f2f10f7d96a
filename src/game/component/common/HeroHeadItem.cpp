#include "game/component/common/HeroHeadItem.h"

#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/component/common/HeroIcon.h"
#include "game/component/core/StyleWather.h"

namespace {
constexpr Point SIZE{109, 95}, HEAD{13, 6};  // a page has room for five
}

void HeroHeadItem::initialize() {
  GListItemRenderer::initialize();
  StyleWather::styleButton(*this, &StyleManager::findTexture, "hero_switch_btn", SIZE);
  head_ = add(make<HeroIcon>(), HEAD);
  soldiers_ = add(make<Picture>(), HEAD + Point{52, -2});
  waiting_ = add(image("hero_flag_waiting"), HEAD);
}

bool HeroHeadItem::takesTap() {
  return data() && (data()->heroID > 0 || data()->heroID == HeroIcon::PLAYER_BAG_HEROID);
}

void HeroHeadItem::show(UserHeroData* hero) {
  const bool isHero = hero && hero->heroID > 0;
  head_->setHero(hero);
  head_->setText("");
  waiting_->setVisible(false);
  soldiers_->setVisible(isHero && hero->soldierType > 0);
  offerTip(hero ? hero->heroID : 0);
  if (!isHero) return;
  if (soldiers_->visible()) {
    soldiers_->setTexture(StyleManager::texture("soldierType_" + textOf(hero->soldierType)));
  }
  hero->bind(&UserHeroData::level, this,
             [this](int level) { head_->setText("Lv. " + textOf(level)); });
  hero->bind(&UserHeroData::isWaiting, this,
             [this](bool isWaiting) { waiting_->setVisible(isWaiting); });
}

// A closed place has its number in place of a hero's, below zero, and says when it opens.
void HeroHeadItem::offerTip(int heroID) {
  if (heroID < -5 || heroID > -3) return TipManager::unRegistTip(*this);
  TipManager::registTip(*this,
                        [heroID] { return localText("HeroWindow.heroOpen" + textOf(-heroID)); });
}

void showMore(GList<HeroHeadItem>& heads) {
  constexpr float GAP = 4, SCALE = 0.85f;
  const auto up = StyleManager::createButton("xl_jiantoushang"),
             down = StyleManager::createButton("xl_jiantouxia");
  const float middle = heads.x() + heads.width() / 2, foot = heads.y() + heads.height();
  for (const auto& arrow : {up, down}) arrow->setScale(SCALE);
  heads.parent()->add(up, {middle - up->width() - GAP, foot});
  heads.parent()->add(down, {middle + GAP, foot});
  heads.setArrows(up, down);
}
