/*
 * Shows one weapon as a row, with its level, the value it raises, its stars and its gem, or the
 * raid that unlocks it. show sets the socket's state first, then showGem reads the gem and stores
 * its bonus, which both the texts and socketTouched use. A touch on the socket takes the gem out,
 * opens the inlay window or explains why it is locked.
 */
#include "game/module/weapon/WeaponRender.h"

#include "framework/model/Data.h"
#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/component/common/Capital.h"
#include "game/component/common/SimpleLabel.h"
#include "game/component/tip/TipRenderer.h"
#include "game/constant/WindowType.h"
#include "game/module/weapon/WeaponParts.h"
#include "game/net/protocol/Gem.h"

namespace {

constexpr float LEFT = 126, WIDTH = 270, STAR = 18;
constexpr Point SOCKET{407, 10};

}  // namespace

void WeaponRender::initialize() {
  SimpleListItem::initialize();
  icon_ = add(make<WeaponIcon>(Point{108, 108}), {4, 4});
  grade_ = add(make<WeaponStarModule>(), {4, 88});
  name_ =
      add(label("black-22", "", {.color = ColorUtil::LABEL_TITLE, .maxWidth = WIDTH}), {LEFT, 8});
  name_->setShrinks(true);
  add(image("1600/zy_xian", {WIDTH, 0}), {LEFT, 40});
  const SimpleLabelLook look{.style = "black-20"};
  level_ = add(make<SimpleLabel>(localText("WeaponWindow.weaponLevel"), look), {LEFT, 47});
  level_->setHtml(true);
  value_ = add(make<SimpleLabel>("", look), {LEFT, 78});
  value_->setHtml(true);
  condition_ =
      add(label("black-20", "", {.color = ColorUtil::LABEL_NORMAL, .maxWidth = WIDTH}), {LEFT, 62});
  socket_ = add(make<WeaponGemButton>(), SOCKET);
  socket_->on(TOUCHED, this, [this](Touch& touch) {
    // Counts only when the finger is lifted over the socket, so that dragging off it does nothing.
    if (touch.phase() == Phase::Ended && touch.isOver(*socket_)) socketTouched();
  });
  refineLevel_ = add(make<Picture>(), SOCKET + Point{52, 2});
  // The badge lies over the socket's corner and would otherwise catch touches meant for it.
  refineLevel_->setTouchable(false);
  gemStars_ = add(make<Star>("1600/ws_star", STAR), {0, 92});
}

void WeaponRender::show(WeaponInfoData* weapon) {
  const bool isOpen = weapon && weapon->unlocked == 1;
  const auto& player = PlayerModelLocator::instance();
  icon_->setWeapon(weapon ? textOf(weapon->icon) : "");
  grade_->setData(weapon);
  name_->setText(weapon ? weapon->name : "");
  condition_->setVisible(weapon && !isOpen);
  level_->setVisible(isOpen);
  value_->setVisible(isOpen);
  // A socket opens only for a weapon that is unlocked and forged, and when the player may inlay
  // gems.
  socket_->setEnabled(isOpen && weapon->level > 0 && player.canInlay);
  if (!weapon) return;
  condition_->setText(
      StringUtil::substitute(localText("WeaponWindow.weaponUnlock"), weapon->unlockRaidName));
  // Has to follow setEnabled, which shows the gem regardless of its picture, and to precede the
  // texts below, which need gemAddition_.
  showGem(*weapon);
  value_->setTitle(localText("WeaponWindow.weaponAllHero") + propertyOf(*weapon));
  const Data extra = Data::parse(weapon->extraInfo);
  // Level and grade values are added up, but the gem's bonus stays apart: 100 and 20 with a gem of
  // 15 read +120(+15).
  const int value = weapon->effectPropertyValue + extra.integer("effectPropertyValues");
  const int raised = extra.integer("gemRaises");  // perhaps not what the weapon raises
  // A gem that raises another property can't stand beside this value. Its bonus then goes to the
  // level line with the property's name, as in 5 (+15 name), and the value line stays without it.
  const bool isOther = raised != 0 && raised != weapon->effectPropertyType;
  const std::string what = isOther ? " " + localText("EquipmentAttrs.a" + textOf(raised)) : "";
  const std::string gem =
      gemAddition_ > 0
          ? ColorUtil::addHtmlColor("#2ebe00", "(+" + textOf(gemAddition_) + what + ")")
          : "";
  level_->setText(textOf(weapon->level) + (isOther ? " " + gem : ""));
  value_->setText("+" + textOf(value) + (isOther ? "" : gem));
}

void WeaponRender::showGem(const WeaponInfoData& weapon) {
  const Data extra = Data::parse(weapon.extraInfo);
  // Zero stands for no gem, and values below it are treated alike.
  gemAddition_ = std::max(extra.integer("gemAddition"), 0);
  socket_->setSource(extra.text("iconId"));
  const bool isRefined = extra.has("showStar") && extra.has("refineLevel");
  gemStars_->setStar(isRefined ? extra.integer("showStar") : 0);
  // Aligns the stars to the right, 8 from the edge: three begin at 499 - 8 - 54 = 437. The count
  // is capped so that the row doesn't start too far left.
  gemStars_->setX(SIZE.x - 8 - STAR * static_cast<float>(std::min(gemStars_->star(), Star::MOST)));
  const int level = isRefined ? extra.integer("refineLevel") : 0;
  // Without a level above 0, or without a texture for it, the badge is hidden.
  const auto badge =
      level > 0 ? StyleManager::texture("1600/gemnew_" + textOf(level)) : Ptr<const Texture>();
  refineLevel_->setVisible(badge != nullptr);
  if (badge) refineLevel_->setTexture(badge);
}

void WeaponRender::socketTouched() {
  const auto* weapon = data();
  const bool canInlay = PlayerModelLocator::instance().canInlay;
  // A bonus above 0 means that a gem is in the socket, so this case comes before the one for an
  // empty socket. The id is copied, as the row may show another weapon by the time the player
  // answers.
  if (weapon && canInlay && gemAddition_ > 0) {
    TipManager::ask(localText("Gem.dialogUnload"),
                    [id = weapon->weaponID] { GemCGMessage::CG_GEM_TEARDOWN(id); });
  } else if (weapon && canInlay && socket_->isEnabled()) {
    WindowManager::showWindow(WindowType::WINDOW_WEAPON_INLAY, *weapon, WindowManager::Below::Kept);
  } else {
    TipManager::show(make<SimpleTipRenderer>(), localText("WeaponWindow.lockTip"), {});
  }
}
