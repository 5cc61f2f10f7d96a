#include "game/module/tower/ShiLianTaItem.h"

#include "framework/util/StringUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/net/protocol/Tower.h"

namespace {

constexpr int WON = 2;
constexpr Point STATION{116, 96};

// The middle of a landing's floor on the picture.
Point landing(int place) { return {place % 2 ? 276.f : 124.f, 434 - 78.f * place}; }

}  // namespace

void ShiLianTaItem::initialize() {
  GListItemRenderer::initialize();
  add(image("5000/slt_item_bg", SIZE));
  for (std::size_t place = 0; place < stations_.size(); ++place)
    stations_[place] = makeStation(static_cast<int>(place));
  player_ = add(image("5000/slt_player"));
  player_->setTouchable(false);
}

ShiLianTaItem::Station ShiLianTaItem::makeStation(int place) {
  const Point floor = landing(place);
  Station made;
  made.light = add(image("5000/slt_light"), floor - Point{45, 80});
  made.plate = add(image("5000/slt_gk_bg"), floor - Point{58, 96});
  made.name =
      add(label("black-20", "", {.align = Align::Center, .maxWidth = 86}), floor - Point{32, 95});
  made.button = add(StyleManager::createButton(place % 2 ? "5000/slt_c_2" : "5000/slt_c_1"),
                    floor - Point{STATION.x / 2, STATION.y});
  made.button->setAlpha(0.01f);
  made.button->on(TRIGGERED, this, [this, place] {
    const int gate = data() ? (*data())[static_cast<std::size_t>(place)].index : 0;
    if (gate > 0) TowerCGMessage::CG_ALTER_TOWER_BARRIER(gate);
  });
  return made;
}

void ShiLianTaItem::show(TowerStorey* storey) {
  player_->setVisible(false);
  for (std::size_t place = 0; place < stations_.size(); ++place) {
    const TowerGate gate = storey ? (*storey)[place] : TowerGate();
    const Station& station = stations_[place];
    station.light->setVisible(gate.data == WON);
    station.plate->setVisible(gate.index > 0);
    station.name->setText(
        gate.index > 0 ? StringUtil::substitute(localText("Tower.lblPass"), gate.index) : "");
    if (!gate.isPlayer) continue;
    const float towardsStairs = place % 2 ? -1 : 1;
    player_->setScaleX(towardsStairs);
    player_->setPosition(landing(static_cast<int>(place)) + Point{-64 * towardsStairs, -84});
    player_->setVisible(true);
  }
}
