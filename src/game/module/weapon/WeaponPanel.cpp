/*
 * Builds the frame that the weapon panels share and gives them helpers for lines, buttons and the
 * switch between panels. setData is the way in: it stores the weapon, updates the icon and then
 * calls the panel's own show.
 */
#include "game/module/weapon/WeaponPanel.h"

#include "framework/bus/NResponder.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/component/common/Panels.h"
#include "game/component/common/Showcase.h"
#include "game/component/item/ItemIcon.h"
#include "game/constant/ApplicationCMD.h"

void WeaponPanel::initialize() {
  add(make<WindowTile>(Point{WIDTH, HEIGHT}));
  showcase_ = add(make<Showcase>(Point{WIDTH, 218}));
  icon_ = showcase_->present(make<WeaponIcon>());
}

void WeaponPanel::setTitle(const std::string& title) { showcase_->setTitle(title); }

void WeaponPanel::setData(const Ptr<WeaponInfoData>& weapon) {
  // Stored before show is called, since panels read weapon() from there. The pointer must not be
  // null, as it is dereferenced here.
  weapon_ = weapon;
  icon_->setWeapon(textOf(weapon->icon));
  show(*weapon);
}

Ptr<SimpleLabel> WeaponPanel::addLine(const char* title, int row, const char* style) {
  const auto made =
      add(make<SimpleLabel>(localText(title), SimpleLabelLook{.style = style}), {LEFT, rowAt(row)});
  made->setTitleColor(ColorUtil::LABEL_TITLE);
  return made;
}

Ptr<GButton> WeaponPanel::addAction(const char* key) {
  return add(button(StyleManager::STYLE_BUTTON_GREEN, localText(key)),
             {(WIDTH - 152) / 2, HEIGHT - 58});
}

// Returns the container around button and words, so that a caller can hide both together. A click
// dispatches the detail, which WeaponWindow takes as its new panel type.
Ptr<Container> WeaponPanel::addSwitch(const char* picture, const char* key, int detail) {
  constexpr float SIDE = 70, WORDS = 96;
  const auto made = add(make<Container>(), {WIDTH - 90, 14});
  const auto change = made->add(StyleManager::createButton(picture));
  change->on(TRIGGERED, this,
             [detail] { NResponder::dispatch(ApplicationCMD::GC_WEAPON_CHANGE_TYPE, detail); });
  // The words are wider than the button: (70 - 96) / 2 shifts them 13 to the left, which centres
  // them beneath it.
  change->add(label("blackgrow-24", localText(key),
                    {.align = Align::Center, .maxWidth = WORDS, .size = 20}),
              {(SIDE - WORDS) / 2, SIDE});
  return made;
}
