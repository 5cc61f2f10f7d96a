/*
 * Puts a button that sends the extra box request under an animated light that can be switched on
 * and off.
 */
#include "game/module/drill/ShineBox.h"

#include "game/common/managers/StyleManager.h"
#include "game/net/protocol/Achievement.h"
#include "platform/display/Movie.h"

void ShineBox::initialize() {
  box_ = add(StyleManager::createButton("4/qipao"));
  box_->on(TRIGGERED, this, [] { AchievementCGMessage::CG_ACHIEVEMENT_EXTRA_BOX_SHOW(); });
}

void ShineBox::showShine(bool shines) {
  if (!shines) {
    if (shine_) shine_->removeFromParent();
    return;
  }
  if (!shine_) {
    shine_ = make<Movie>(StyleManager::textures("effect_shine"), 12.f);
    // The light lies over the button, so it has to let touches through.
    shine_->setTouchable(false);
  }
  if (shine_->parent()) return;
  add(shine_, {std::floor((box_->width() - shine_->width()) / 2),
               std::floor((box_->height() - shine_->height()) / 2)});
}
