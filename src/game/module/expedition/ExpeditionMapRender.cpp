/*
 * Draws one stop of the road as a button which, when touched, asks the server for a chest or a
 * fight, depending on the stop's type. The current stop also gets an arrow and reports its centre,
 * so that the window can scroll to it.
 */
#include "game/module/expedition/ExpeditionMapRender.h"

#include "framework/bus/NResponder.h"
#include "framework/logger/Log.h"
#include "game/common/managers/StyleManager.h"
#include "game/constant/ApplicationCMD.h"
#include "platform/data/Numbers.h"

void ExpeditionMapRender::initialize() {
  Button::initialize();
  // Only the current stop can be touched; passed ones can't be entered again.
  setTouchable(bar_->passState == EXPEDITION_MAPSTATE_CURRENT);
  on(TRIGGERED, this, &ExpeditionMapRender::enter);
}

void ExpeditionMapRender::show() {
  const bool isKnown = bar_->passState >= EXPEDITION_MAPSTATE_NOPASS &&
                       bar_->passState <= EXPEDITION_MAPSTATE_PASSED;
  // Passed stops have their own pictures: icon 3 is "terrains3" once passed and "terrain3" before.
  // With an unknown state or no texture, the stop stays without skin and place.
  const std::string name =
      (bar_->passState == EXPEDITION_MAPSTATE_PASSED ? "terrains" : "terrain") +
      textOf(bar_->barIcon);
  const auto texture = isKnown ? StyleManager::findTexture("7/" + name) : nullptr;
  if (!texture) return Log::error(this, "Can't find the Texture: " + name);
  const Point size{texture->width(), texture->height()},
      corner{static_cast<float>(bar_->positionX), static_cast<float>(bar_->positionY)};
  setSkin(State::Up, make<Picture>(texture));
  setPosition(corner);
  if (bar_->passState != EXPEDITION_MAPSTATE_CURRENT) return;
  const auto arrow = add(image("7/expd_curr_arrow"));
  arrow->setPosition({(size.x - arrow->width()) / 2, 10 - arrow->height()});
  NResponder::dispatch(ApplicationCMD::EXPEDITION_UPDATE_POSITION, corner.x + size.x / 2,
                       corner.y + size.y / 2);
}

void ExpeditionMapRender::stateChanged() {
  // There is no skin if show found no texture.
  if (skin()) skin()->setAlpha(state() == State::Down ? 0.5f : 1);
}

void ExpeditionMapRender::enter() {
  bar_->barType == EXPEDITION_MAP_GIFTBOX ? ExpeditionCGMessage::CG_OPEN_CHESTS(bar_->id)
                                          : ExpeditionCGMessage::CG_CHALLENGE(bar_->id);
}
