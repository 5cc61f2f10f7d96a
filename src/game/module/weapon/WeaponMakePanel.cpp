/*
 * Shows what it takes to forge a weapon: blueprints, silver and wood. show counts the blueprints
 * in the bag and then calls showCosts, which alone decides whether forging is enabled; changes of
 * silver or wood call showCosts directly. Blueprints that are lacking can be bought, or sought in
 * the stage that drops them.
 */
#include "game/module/weapon/WeaponMakePanel.h"

#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/BattleManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/ItemModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/model/SoundModelLocator.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/CapitalType.h"
#include "game/constant/WindowType.h"

void WeaponMakePanel::initialize() {
  constexpr float BUTTON = WIDTH - 64;
  WeaponPanel::initialize();
  const SimpleLabelLook look{.style = "black-24"};
  blueprints_ = addLine("WeaponWindow.weaponMakeElements", 0);
  blueprints_->setHtml(true);
  price_ = add(make<SimpleLabel>("", look), {BUTTON - 80, rowAt(0) - 2});
  buy_ = add(StyleManager::createButton("1600/bq_button_2"), {BUTTON, rowAt(0) - 6});
  buy_->on(TRIGGERED, this, &WeaponMakePanel::buy);
  stage_ = add(label("black-20", "", {.color = ColorUtil::LABEL_NORMAL, .maxWidth = BUTTON - 30}),
               {LEFT, rowAt(2) - 14});
  stage_->setMarkup(true);
  goto_ = add(StyleManager::createButton("1600/bq_button_1"), {BUTTON, rowAt(2) - 20});
  goto_->on(TRIGGERED, this, &WeaponMakePanel::gotoStage);
  add(image("dialog_line", {WIDTH - 2 * LEFT, 0}), {LEFT, rowAt(3) + 6});
  const auto title = addLine("WeaponWindow.weaponMakePrice", 4);
  // The line serves as a title only; the amounts of silver and wood are separate labels placed
  // beside it in the same row, because each has its own colour.
  title->setText(" ");
  silver_ = add(make<SimpleLabel>("", look), {LEFT + 110, rowAt(4) - 2});
  wood_ = add(make<SimpleLabel>("", look), {LEFT + 230, rowAt(4) - 2});
  forge_ = addAction("WeaponWindow.weaponMake");
  forge_->on(TRIGGERED, this, [this] {
    SoundModelLocator::playSound(SoundType::SOUND_WEAPON);
    awaitAnswer(*forge_, WeaponCGMessage::CG_START_MAKE_WEAPON(weapon()->weaponID),
                ApplicationCMD::GC_WEAPON_INFO_UPDATE);
  });
  auto& player = PlayerModelLocator::instance();
  // Silver and wood can change while the panel is in view, so each redraws the costs without
  // counting the blueprints again.
  player.bind(&PlayerModelLocator::silver, this, [this] { showCosts(); });
  player.bind(&PlayerModelLocator::wood, this, [this] { showCosts(); });
}

void WeaponMakePanel::show(const WeaponInfoData& weapon) {
  // New data ends the wait that buy began; WeaponWindow brings it here after news of items or the
  // bag.
  purchase_.end();
  const int owned =
      ItemModelLocator::instance().getItemNumberByTemplateIdAndBagId(weapon.blueprintItemID);
  // Must be known before showCosts runs below, which reads it for the forge button.
  hasBlueprints_ = owned >= weapon.blueprintCount;
  const std::string count = textOf(owned);
  setTitle(weapon.name);
  // With 3 of 5 blueprints the text is 3/5 with a red 3; from 5 on it is plain, and both buying
  // and going to the stage are disabled.
  blueprints_->setText((hasBlueprints_ ? count : ColorUtil::addHtmlColor("#ff0000", count)) + "/" +
                       textOf(weapon.blueprintCount));
  price_->setCapital(CapitalType::TYPE_GOLD_CHARGE, weapon.blueprintItemGoldCost);
  buy_->setEnabled(!hasBlueprints_);
  goto_->setEnabled(!hasBlueprints_);
  // The label reads markup, so the name of the raid is escaped before the colour is put around it.
  stage_->setText(StringUtil::substitute(
      localText("WeaponWindow.weaponDropProbability"),
      ColorUtil::addHtmlColor("#00ff00", escapeMarkup(weapon.blueprintDropRaidName))));
  showCosts();
}

void WeaponMakePanel::showCosts() {
  // The bindings are made in initialize, before the first setData, so a change may come while
  // there is no weapon.
  if (!weapon()) return;
  const auto show = [](SimpleLabel& label, int type, int cost) {
    const bool isEnough = CapitalType::haveEnough(type, cost);
    label.setCapital(type, cost);
    label.setContentColor(isEnough ? ColorUtil::WHITE : ColorUtil::RED);
    return isEnough;
  };
  // What makeSteelCost holds is charged in wood here, in keeping with the binding to the player's
  // wood.
  const bool hasSilver = show(*silver_, CapitalType::TYPE_SILVER, weapon()->makeSilverCost),
             hasWood = show(*wood_, CapitalType::TYPE_WOOD, weapon()->makeSteelCost);
  forge_->setEnabled(hasBlueprints_ && hasSilver && hasWood);
}

void WeaponMakePanel::buy() {
  // Room in the bag is checked first, then gold, and only then is the player asked, so that no
  // question is put that couldn't lead to a purchase.
  if (!ItemModelLocator::instance().baghasEmpty()) {
    return TipManager::bubble(localText("dialog.dialogBagFull"),
                              std::static_pointer_cast<Node>(shared_from_this()), {.size = 24});
  }
  const int price = weapon()->blueprintItemGoldCost;
  if (!CapitalType::haveEnough(CapitalType::TYPE_GOLD_CHARGE, price)) {
    TipManager::tell(localText("dialog.dialogGoldNotEnough"));
    return;
  }
  const std::string question = StringUtil::substitute(localText("WeaponWindow.dialogBuyElements"),
                                                      price, escapeMarkup(weapon()->name));
  // Holds the id rather than reading weapon() later, so that the order stays with the weapon named
  // in the question even if another is chosen meanwhile.
  const auto order = [this, id = weapon()->weaponID] {
    purchase_.begin(*buy_, WeaponCGMessage::CG_BUY_WEAPON_BLUEPRINT(id));
  };
  // When alert returns false the order is placed at once; otherwise it is left to the callback.
  if (!TipManager::alert(AlertType::ALERT_CONSUME, question, {.callBack = order})) order();
}

void WeaponMakePanel::gotoStage() {
  BattleManager::gotoChapterByID(0, weapon()->blueprintDropRaidID);
  WindowManager::hideWindow(WindowType::GROUP_WEAPONS);
}
