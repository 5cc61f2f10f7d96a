#include "game/module/weaponSoul/WeaponAndSoulPanel.h"

#include "framework/util/NumberFormatter.h"
#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/component/GProgressBar.h"
#include "game/component/common/Answer.h"
#include "game/component/common/Showcase.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/CapitalType.h"

namespace {

constexpr float LEFT = 24, FOOT = 386;

Ptr<SimpleLabel> line(Container& where, const char* title, Point place) {
  const auto made =
      where.add(make<SimpleLabel>(localText(title), SimpleLabelLook{.style = "black-20"}), place);
  made->setTitleColor(ColorUtil::LABEL_TITLE);
  return made;
}

}  // namespace

void WeaponAndSoulPanel::initialize() {
  add(make<WindowTile>(Point{WIDTH, HEIGHT}));
  showcase_ = add(make<Showcase>(Point{WIDTH, 218}));
  icon_ = showcase_->present(make<WeaponSoulIcon>());
  add(image("1600/ws_soulImg", {60, 60}), {26, 112});
  addFeeding();
  locked_ = add(make<Container>());
  needed_ = line(*locked_, "WeaponSoulWindow.activating", {LEFT, 0});
  current_ = line(*locked_, "WeaponSoulWindow.weaponLevel", {LEFT, 290});
  const auto owned = line(*this, "WeaponWindow.ironCurrency", {LEFT + 158, FOOT});
  PlayerModelLocator::instance().bind(&PlayerModelLocator::purifySteel, owned.get(),
                                      [owned = owned.get()](int amount) {
                                        owned->setCapital(CapitalType::TYPE_PURIFY_STEEL, amount);
                                      });
  setData(nullptr);
}

void WeaponAndSoulPanel::addFeeding() {
  constexpr float BAR = 104;
  open_ = add(make<Container>());
  now_ = line(*open_, "WeaponSoulWindow.currAttr", {LEFT, 232});
  next_ = line(*open_, "WeaponSoulWindow.nextAttr", {LEFT, 266});
  open_->add(label("black-20", localText("WeaponSoulWindow.addSoulNum"),
                   {.color = ColorUtil::LABEL_TITLE, .maxWidth = BAR}),
             {LEFT, 322});
  experience_ =
      open_->add(StyleManager::createComponentByStyle<GProgressBar>(
                     StyleManager::STYLE_PROGRESSBAR_NORMAL, {WIDTH - 2 * LEFT - BAR, 26}),
                 {LEFT + BAR, 322});
  price_ = line(*open_, "WeaponSoulWindow.addSoulspent", {LEFT, FOOT});
  feed_ =
      open_->add(button(StyleManager::STYLE_BUTTON_GREEN, localText("WeaponSoulWindow.addSoul")),
                 {(WIDTH - 152) / 2, HEIGHT - 58});
  feed_->on(TRIGGERED, this, &WeaponAndSoulPanel::feed);
}

void WeaponAndSoulPanel::setData(const Ptr<WeaponSoul>& soul) {
  soul_ = soul;
  open_->setVisible(soul && soul->open);
  locked_->setVisible(soul && soul->locked);
  if (!soul) {
    showcase_->setTitle("");
    return icon_->setSource("");
  }
  icon_->setSoul(*soul);
  soul->open ? showOpen(*soul->open) : showLocked(*soul->locked);
}

void WeaponAndSoulPanel::showOpen(const EquipSoulUnLockInfoData& soul) {
  const bool isTop = soul.equipSoulDesc == soul.nextEquipSoulDesc;
  const int experience = isTop ? soul.updateNeedExp : soul.curExp;
  showcase_->setTitle(soul.equipSoulname + ": " + soul.equipSoulEffectName);
  now_->setText(soul.equipSoulDesc);
  next_->setText(isTop ? localText("WeaponSoulWindow.soulhighest") : soul.nextEquipSoulDesc);
  experience_->setValue(isTop ? 1 : 1. * experience / std::max(soul.updateNeedExp, 1));
  experience_->setStateText(textOf(experience) + "/" + textOf(soul.updateNeedExp));
  price_->setCapital(CapitalType::TYPE_PURIFY_STEEL, soul.needPurifySteel);
  feed_->setEnabled(!isTop);
}

void WeaponAndSoulPanel::showLocked(const EquipSoulLockInfoData& soul) {
  const bool isKnown = stars_ != -1;
  showcase_->setTitle(soul.equipSoulDesc);
  needed_->setText(localText("WeaponSoulWindow.needLvTxt") + textOf(soul.needStarNum));
  needed_->setY(isKnown ? 254 : 272);
  current_->setVisible(isKnown);
  current_->setText(textOf(stars_));
}

void WeaponAndSoulPanel::feed() {
  const auto& soul = *soul_->open;
  if (!CapitalType::haveEnough(CapitalType::TYPE_PURIFY_STEEL, soul.needPurifySteel)) {
    return TipManager::bubble(localText("dialog.weaponSoulFail"), feed_, {.size = 25});
  }
  awaitAnswer(*feed_, EquipsoulCGMessage::CG_EQUIP_SOUL_ADD_EXP(soul.equipSoulId),
              ApplicationCMD::GC_EQUIP_SOUL_ADDEXP);
}

void WeaponAndSoulPanel::updataSoulSucces(int exp, int multiple, int color) {
  const std::string text = multiple > 1
                               ? StringUtil::substitute(localText("WeaponSoulWindow.bojiSucces"),
                                                        multiple, NumberFormatter::formatRound(exp))
                               : StringUtil::substitute(localText("WeaponSoulWindow.addSoulSucces"),
                                                        NumberFormatter::formatRound(exp));
  if (isOnStage())
    TipManager::bubble(text, feed_, {.size = 25, .color = rgb(static_cast<std::uint32_t>(color))});
}
