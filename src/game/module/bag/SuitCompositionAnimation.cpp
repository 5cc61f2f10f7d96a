#include "game/module/bag/SuitCompositionAnimation.h"

#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/EffectManager.h"
#include "game/common/managers/Escape.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/ItemModelLocator.h"
#include "game/common/model/SoundModelLocator.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/GIcon.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/WindowType.h"
#include "platform/display/Touch.h"

namespace {

constexpr const char *FORGED = "suitEquipSucceed", *LIGHT = "suitEquipLight";

}  // namespace

void SuitCompositionAnimation::checkSuitAnimation(const Ptr<CommonItem>& item) {
  if (!needAnimation || ItemModelLocator::getItemType(item->itemType) != ItemType::TYPE_SUIT)
    return;
  WindowManager::showWindow(WindowType::WINDOW_SUIT_COM_ANIMATION, item,
                            WindowManager::Below::Kept);
  needAnimation = false;
}

void SuitCompositionAnimation::listen() {
  static Scope life;
  life.end();
  NResponder::add(ApplicationCMD::ITEM_STORED, life, &checkSuitAnimation);
  NResponder::add(ApplicationCMD::ROLE_END, life, [] { needAnimation = false; });
}

void SuitCompositionAnimation::initialize() {
  add(make<ColorBox>(640.f, 480.f, rgb(0, 0)));  // a touch on it isn't one on the veil
  light_ = add(image("4/item_light", {440, 440}), {100, 20});
  picture_ = add(make<GIcon>(Point{155, 234}), {242, 123});
  text_ = add(
      label("black-22", "", {.color = ColorUtil::GREEN, .align = Align::Center, .maxWidth = 400}),
      {120, 400});
  on(TOUCHED, this, [this](Touch& touch) {
    if (text_->visible() && touch.phase() == Phase::Ended) hide();
  });
  escapeCloses(scope(), *picture_, [this] { hide(); });
}

void SuitCompositionAnimation::onData() {
  const auto* item = data<Ptr<CommonItem>>();
  SoundModelLocator::playSound(SoundType::SOUND_WEAPON);
  for (const Ptr<Node>& shown : {light_, Ptr<Node>(picture_), Ptr<Node>(text_)})
    shown->setVisible(false);
  picture_->setSource(ResourcePath::getSuitLargeIcon((*item)->icon));
  text_->setText(
      StringUtil::substitute(localText("EquipmentWindow.bagSuitAnimation"), (*item)->name));
  EffectManager::playEffect(*this, {320, 160}, FORGED, FORGED, 1, [this] { celebrate(); });
}

void SuitCompositionAnimation::celebrate() {
  if (!isOpen()) return;
  for (const Ptr<Node>& shown : {light_, Ptr<Node>(picture_), Ptr<Node>(text_)})
    shown->setVisible(true);
  EffectManager::playEffect(*this, {320, 240}, LIGHT, LIGHT, EffectManager::FOR_EVER);
}

void SuitCompositionAnimation::onClose() { picture_->setSource(""); }
