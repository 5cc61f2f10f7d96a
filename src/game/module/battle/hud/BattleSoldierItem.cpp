#include "game/module/battle/hud/BattleSoldierItem.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/constant/BattleType.h"
#include "game/module/battle/hud/BattleSoliderLayer.h"

namespace {

using namespace BattleType;

constexpr float PLAYER = 38, PLAYER_END = 204, HERO = 210, STATE = 334;

struct Look {
  int country;
  const char* name;
  int color;
  const char* divider;
};
constexpr const char *BLUE = "5/zd_fengexian_wei", *GREEN = "5/zd_fengexian_shu",
                     *RED = "5/zd_fengexian_wu";
constexpr Look LOOKS[] = {
    {COUNTRY_WEI, "common.countryWei", COUNTRY_COLOR_WEI, BLUE},
    {COUNTRY_SHU, "common.countryShu", COUNTRY_COLOR_SHU, GREEN},
    {COUNTRY_WU, "common.countryWu", COUNTRY_COLOR_WU, RED},
    {COUNTRY_BLUE, "common.countryBlue", COUNTRY_COLOR_BLUE, BLUE},
    {COUNTRY_RED, "common.countryRed", COUNTRY_COLOR_RED, RED},
    {COUNTRY_HEBEI, "common.countryHebei", COUNTRY_COLOR_BLUE, BLUE},
    {COUNTRY_SHUDI, "common.countryShudi", COUNTRY_COLOR_SHU, GREEN},
    {COUNTRY_JIANGDONG, "common.countryJiangdong", COUNTRY_COLOR_WU, RED},
    {COUNTRY_HUANGJIN, "common.countryHuangjin", COUNTRY_COLOR_YELLOW, RED},
};

}  // namespace

void BattleSoldierItem::initialize() {
  mine_ = add(image("5/zd-gaoliang_up", {WIDTH, HEIGHT}));
  rule_ = add(image("5/ck_xian", {WIDTH, 2}), {0, HEIGHT - 2});
  index_ = add(label("black-20", "", {.align = Align::Center, .maxWidth = 34}), {0, 6});
  country_ = add(label("black-20"), {PLAYER, 6});
  divider_ = add(make<Picture>());
  player_ = add(label("black-20"));
  hero_ = add(label("black-20", "", {.maxWidth = STATE - HERO - 6}), {HERO, 6});
  state_ = add(label("black-20", "", {.align = Align::Center, .maxWidth = WIDTH - STATE - 8}),
               {STATE, 6});
  for (const auto& text : {index_, player_, hero_, state_}) text->setShrinks(true);
}

void BattleSoldierItem::show(const HeroBattleInfoData* hero, int index) {
  setVisible(hero != nullptr);
  if (!hero) return;
  const auto& player = PlayerModelLocator::instance();
  mine_->setVisible(player.getUserHeroDataByHeroUUID(hero->heroUUID) != nullptr);
  rule_->setVisible(index % BattleQueueList::PAGE != 0);
  index_->setText(textOf(index));

  const auto look = std::ranges::find(LOOKS, static_cast<int>(hero->country), &Look::country);
  const bool hasCountry = look != std::end(LOOKS);
  country_->setVisible(hasCountry);
  divider_->setVisible(hasCountry);
  float x = PLAYER;
  if (hasCountry) {
    country_->setText(localText(look->name));
    country_->setColor(rgb(look->color));
    x += country_->width() + 5;
    divider_->setTexture(StyleManager::texture(look->divider));
    divider_->setPosition({x, 7});
    x += 7;
  }
  player_->setPosition({x, 6});
  player_->setMaxWidth(PLAYER_END - x);
  player_->setText(hero->name);
  player_->setColor(hasCountry ? rgb(look->color) : ColorUtil::LABEL_NORMAL);

  const bool isCopy = hero->roleType == HERO_TYPE_PHANTOM, fights = hero->heroState == 0;
  hero_->setText(hero->heroName + (isCopy ? localText("Battle.copySoldier") : ""));
  hero_->setColor(ColorUtil::getColorByQuality(hero->quality));
  state_->setText(localText(fights ? "Battle.stateBattle" : "Battle.stateWait"));
  state_->setColor(rgb(fights ? BATTLE_STATE_COLOR_FIGHT : BATTLE_STATE_COLOR_WAIT));
}
