#include "game/module/hero/HeroSlave.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/model/SlaveModelLocator.h"
#include "game/common/resource/ResourcePath.h"
#include "game/common/world/HangupMediator.h"
#include "game/component/common/Payment.h"
#include "game/component/common/SimpleLabel.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/ConsumeType.h"
#include "game/net/protocol/Slave.h"

void HeroSlave::initialize() {
  constexpr float RIM = 5, FOOT = 96;
  add(image("windowBox2", SIZE));
  const auto room = add(make<Container>(), {RIM, RIM});
  room->setClip(Rect{0, 0, SIZE.x - 2 * RIM, SIZE.y - 2 * RIM});
  room->add(image("4/item_light", {760, 760}), {0, -140})->setAlpha(0.4f);
  portrait_ = room->add(make<GIcon>(), {190, 8});
  room->add(image("namebg", {SIZE.x, FOOT}), {-RIM, SIZE.y - FOOT - 2 * RIM});
  add(image("gen_qiu", {76, 76}), {536, 40});
  const float middle = SIZE.y - FOOT + 18;
  const auto action = [this](const Ptr<Container>& where, const char* style, const char* key,
                             void (HeroSlave::*act)()) {
    const auto made = where->add(button(style, localText(key)), {SIZE.x - 176, 0});
    made->on(TRIGGERED, this, act);
    return made;
  };
  offer_ = add(make<Container>(), {0, middle});
  offer_->add(label("black-22", localText("Slave.runAlert"),
                    {.color = ColorUtil::LABEL_NORMAL, .maxWidth = SIZE.x - 220}),
              {28, 8});
  flee_ = action(offer_, StyleManager::STYLE_BUTTON_GREEN, "Slave.run", &HeroSlave::flee);
  flight_ = add(make<Container>(), {0, middle});
  time_ = flight_->add(make<SimpleLabel>(localText("Slave.running")), {28, 10});
  speedUp_ =
      action(flight_, StyleManager::STYLE_BUTTON_YELLOW, "Slave.speedRun", &HeroSlave::speedUp);
  NResponder::add(ApplicationCMD::UPDATE_SLAVE_TIME, this, &HeroSlave::refresh);
}

void HeroSlave::setHero(const Ptr<UserHeroData>& hero) {
  hero_ = hero;
  running_.end();
  flight_->setVisible(false);
  portrait_->setSource(hero ? ResourcePath::getHeroHalfImage(hero->modelID) : "");
  if (!hero) return;
  const auto clock = SlaveModelLocator::instance().getHeroEscapeClock(
      *hero, PlayerModelLocator::instance().world());
  if (clock) clock->registCallBack(running_, nullptr, [this](double) { refresh(); });
  refresh();
}

void HeroSlave::refresh() {
  if (!hero_) return;
  const auto clock = SlaveModelLocator::instance().getHeroEscapeClock(
      *hero_, PlayerModelLocator::instance().world());
  const double left = clock ? clock->leftTime() : 0;
  flight_->setVisible(left > 0 || (flight_->visible() && clock && clock->totalTime() > 0));
  offer_->setVisible(!flight_->visible());
  time_->setText(textOf(static_cast<int>(left / 1000)) + localText("AreaCity.areaCitySce"));
}

bool HeroSlave::obeys() const {
  if (!HangupMediator::checkSoldierInHangup(hero_->heroID)) return true;
  TipManager::bubble(localText("Hangup.escapeAlert"));
  return false;
}

void HeroSlave::flee() {
  if (!obeys()) return;
  awaitAnswer(*flee_, SlaveCGMessage::CG_SLAVE_ESCAPE(hero_->heroUUID),
              ApplicationCMD::UPDATE_SLAVE_TIME);
}

void HeroSlave::speedUp() {
  if (obeys()) pay(*speedUp_, ConsumeType::SLAVE_RUN, {hero_->heroID});
}
