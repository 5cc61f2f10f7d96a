#include "game/module/crossWorld/BattleScheduleRecordRender.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/StyleManager.h"

void BattleScheduleRecordRender::initialize() {
  SimpleListItem::initialize();
  const auto versus = add(image("4/cross_battle_VS"));
  versus->setPosition({(SIZE.x - versus->width()) / 2, (SIZE.y - versus->height()) / 2});
  first_ = makeSide(Align::Right);
  second_ = makeSide(Align::Left);
}

// The flag stands at the outer edge, the name beside the middle.
BattleScheduleRecordRender::Side BattleScheduleRecordRender::makeSide(Align align) {
  constexpr float FLAG = 52, EDGE = 20, ROOM = 300, GAP = 56;
  const bool isLeft = align == Align::Right;
  const float text = isLeft ? SIZE.x / 2 - GAP - ROOM : SIZE.x / 2 + GAP;
  const auto flag =
      add(make<Picture>(), {isLeft ? EDGE : SIZE.x - EDGE - FLAG, (SIZE.y - FLAG) / 2});
  const auto name = [&](const char* style, Color color, float y) {
    const auto made =
        add(label(style, "", {.color = color, .align = align, .maxWidth = ROOM}), {text, y});
    made->setShrinks(true);
    return made;
  };
  const auto ground = add(image("namebg", {ROOM, 50}), {text, 13});  // a red name needs a dark one
  return {flag, ground, name("black-24", ColorUtil::WHITE, 21),
          name("black-30", ColorUtil::RED, 17)};
}

void BattleScheduleRecordRender::Side::show(const std::string& server, int country,
                                            bool isOwn) const {
  flag->setTexture(StyleManager::findTexture("countryType_" + textOf(country)));
  name->setText(isOwn ? "" : server);
  ownName->setText(isOwn ? server : "");
  ownGround->setVisible(isOwn);
}

void BattleScheduleRecordRender::show(ScheduleRecord* record) {
  using Own = ScheduleRecord::Own;
  const CrossVSDataData pair = record ? *record->pair : CrossVSDataData();
  const Own own = record ? record->own : Own::None;
  first_.show(pair.serverName1, pair.countryType1, own == Own::First);
  second_.show(pair.serverName2, pair.countryType2, own == Own::Second);
}
