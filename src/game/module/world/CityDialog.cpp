#include "game/module/world/CityDialog.h"

#include "framework/util/NumberFormatter.h"
#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/BattleManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/managers/WorldMessageManager.h"
#include "game/common/model/BattleModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/world/WorldMediator.h"
#include "game/constant/BattleType.h"
#include "game/constant/WindowType.h"

namespace {

constexpr Point SIZE{544, 410};
constexpr float LEFT = 28, ROOM = 488;
constexpr const char* EMBLEMS[] = {"mei",  "wei",   "shu",   "wu",        "man",  "lan",
                                   "hong", "hebei", "shudi", "jiangdong", "huang"};
constexpr float COLUMN = 222;  // each side's

constexpr struct {
  const char *texture, *name;
} TERRAINS[] = {{"guancheng", "City"}, {"pingyuan", "Plane"}, {"shui", "River"},
                {"shan", "Hill"},      {"guancheng", "City"}, {"guancheng", "Forest"}};

template <std::size_t Count, typename Entry>
const Entry& at(const Entry (&table)[Count], int index) {
  return table[index > 0 && index < static_cast<int>(Count) ? index : 0];
}

}  // namespace

std::string CityDialog::getCountryTexture(int country) {
  return std::string("shili_") + at(EMBLEMS, country);
}
Ptr<const Texture> CityDialog::getCityPicture(int terrain) {
  const auto own = StyleManager::findTexture("7/terrain" + textOf(terrain));
  return own ? own : StyleManager::texture("7/terrain4");
}
std::string CityDialog::getTerrainTexture(int terrain) {
  return std::string("sj_dx_") + at(TERRAINS, terrain).texture;
}
std::string CityDialog::getTerrainName(int terrain) {
  return localText(std::string("World.terrain") + at(TERRAINS, terrain).name);
}

void CityInfoItem::initialize() {
  GListItemRenderer::initialize();
  text_ = add(make<SimpleLabel>());
  text_->addGround();
  setSize(COLUMN, 30);
}

void CityInfoItem::show(CityTroops* side) {
  if (!side) return text_->reset();
  text_->setTitle(localText(side->isAttrack ? "World.attrackSide" : "World.defanceSide"));
  const auto& player = PlayerModelLocator::instance();
  const auto& city = player.currentWorldModel().currentCityInfoData;
  const int country = side->troops->country;
  const bool isSecret = city && city->fighting <= 0 && city->country != player.astarCountry();
  text_->setContentColor(ColorUtil::getColorByCountry(country));
  text_->setText(BattleType::getCountryName(country) +
                 (isSecret
                      ? localText("World.secret")
                      : StringUtil::substitute(localText("World.heroCount"), side->troops->heros)));
  text_->setScale(std::min(1.f, COLUMN / text_->content().width));
}

CityDialog::CityDialog() : Dialog({}, SIZE.x, SIZE.y) {
  setTextures("world", "7", Memory::GivenBack);
}

WorldModel& CityDialog::map() { return PlayerModelLocator::instance().currentWorldModel(); }

bool CityDialog::isFighting() {
  const auto& city = map().currentCityInfoData;
  return city && city->fighting > 0;
}

void CityDialog::initialize() {
  Dialog::initialize();
  emblem_ = add(make<Picture>(), {LEFT - 4, 58});
  output = add(make<SimpleLabel>(localText("World.output")), {LEFT + 80, 66});
  output->setContentColor(rgb(0x18ce00));
  terrain = add(make<SimpleLabel>("", SimpleLabelLook{.maxWidth = 160, .align = Align::Right}),
                {LEFT + ROOM - 160, 66});
  terrain->setContentColor(ColorUtil::LABEL_NORMAL);
}

void CityDialog::onData() {
  if (isOpen()) onOpen();
}

// A siege that begins or ends while the player reads changes all that stands here.
void CityDialog::follow(const WorldCityInfoData& city) {
  following_.end();
  const auto stateOf = [](const WorldCityInfoData& one) {
    return std::pair(one.country, one.fighting > 0);
  };
  map().bind(&WorldModel::cityInfos, following_, [=, this, shown = stateOf(city)] {
    const auto& now = map().currentCityInfoData;
    if (!isOpen() || !now || stateOf(*now) == shown) return;
    following_.end();
    WorldMessageManager::CG_REQUEST_WORLD_CITY_EXTRA_INFO(map().world(), now->cityID);
  });
}

void CityDialog::showCity() {
  if (const auto& told = map().currentCityInfoData) follow(*told);
  const auto& city = map().currentCityData;
  setTitle(city ? city->name : "");
  output->setText(NumberFormatter::formatRound(map().output));
  terrain->reset();
  if (!city) return;
  terrain->setText(getTerrainName(city->terrain));
  terrain->setIcon(StyleManager::texture("7/" + getTerrainTexture(city->terrain)),
                   SimpleLabel::Side::Left, 30);
}

void CityDialog::showOwner(const std::string& emblem) {
  emblem_->setTexture(StyleManager::findTexture("7/" + emblem));
}

void CityDialog::addTroops(float y, Collects collects) {
  collects_ = collects;
  add(image("dialog_line", {ROOM, 0}), {LEFT, y});
  state_ = add(make<SimpleLabel>(localText("World.troopInfo")), {LEFT, y + 14});
  view_ = add(StyleManager::createButton("7/sj_guan"), {LEFT + ROOM - 124, y + 4});
  view_->on(TRIGGERED, this, &CityDialog::viewBattle);
  collect_ = add(StyleManager::createButton("7/zj_guan"), {LEFT + ROOM - 60, y + 4});
  collect_->on(TRIGGERED, this, [this] {
    if (!BattleManager::haveIdleHeros()) {
      return TipManager::bubble(localText("Battle.tipNoCollectHero"), collect_);
    }
    const auto& city = map().currentCityInfoData;
    if (!city) return;
    BattleModelLocator::getInstance().countryBattleCityID = city->cityID;
    WindowManager::showWindow(WindowType::WINDOW_COLLECT_SOLDIER);
  });
  const auto column = [&](float x) {
    const auto made = add(list<CityInfoItem>({COLUMN, 65}, vertical(5)), {x, y + 58});
    made->setSelects(ListView::Selects::Nothing);
    return made;
  };
  left_ = column(LEFT);
  right_ = column(LEFT + ROOM - COLUMN);
  versus_ = add(image("7/sj_VS"), {LEFT + COLUMN - 10, y + 58});
  versus_->setScale(0.6f);
}

void CityDialog::showTroops() {
  const bool isWar = isFighting();
  state_->setText(localText(isWar ? "World.inBattle" : "World.inPeace"));
  view_->setVisible(isWar);
  collect_->setVisible(isWar || collects_ == Collects::Always);

  const auto side = [](const List<BattleCityTroopInfoData>& all, bool isAttrack) {
    std::vector<CityTroops> present;
    for (const auto& troops : all) {
      if (troops->heros > 0) present.push_back({troops, isAttrack});
    }
    return present;
  };
  const auto attackers = side(map().attackers, true), defencers = side(map().defencers, false);
  const bool isSiege = !attackers.empty();
  left_->fill(isSiege ? attackers : defencers, Select::None);
  right_->fill(isSiege ? defencers : std::vector<CityTroops>(), Select::None);
  versus_->setVisible(isSiege && !defencers.empty());
}

void CityDialog::viewBattle() {
  const auto& city = map().currentCityInfoData;
  if (!city) return;
  map().mediator().viewBattle(city->cityID);
  hide();
}
