/*
 * Explains the call for the far army and sends it with the battle's city; a second window lets a
 * banner ride by and then closes itself. The first builds its labels once and fills them from
 * three sources: the period from a server message requested on each opening, the number of calls
 * from the bound battle state, and the help text from HelpManager. Neither window calls the other.
 */
#include "game/module/crossWorld/FarArmyDialogs.h"

#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/HelpManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StageManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/BattleModelLocator.h"
#include "game/component/common/MarchBanner.h"
#include "game/component/common/ScrollText.h"
#include "game/component/common/SimpleLabel.h"
#include "game/constant/ApplicationCMD.h"
#include "game/net/protocol/Cross.h"
#include "platform/core/Loop.h"

namespace {

constexpr float WIDTH = 560, HEIGHT = 440, LEFT = 28, ROOM = WIDTH - 2 * LEFT;

}  // namespace

FarArmyStartDialog::FarArmyStartDialog()
    : Dialog(localText("CrossBattle.callExpedition"), WIDTH, HEIGHT) {}

void FarArmyStartDialog::initialize() {
  Dialog::initialize();
  const LabelLook centred{.align = Align::Center, .maxWidth = ROOM};
  add(label("black-22", localText("CrossBattle.callDesc"), centred), {LEFT, 70})->setShrinks(true);
  help_ = add(make<ScrollText>(Point{ROOM, 150}, "black-20", LabelLook{.color = ColorUtil::WHITE}),
              {LEFT, 110});
  add(image("4/rw_xian2", {ROOM, 0}), {LEFT, 268});
  orders_ = add(make<SimpleLabel>(), {LEFT + 120, 282});
  orders_->setIcon(StyleManager::texture("4/order_2"), SimpleLabel::Side::Left, 34);
  add(label("black-20", localText("CrossBattle.callLimit"), centred), {LEFT, 324});

  constexpr float Y = HEIGHT - 74, BUTTON = 152;
  // The two buttons stand 7 on either side of the middle: 280 - 7 - 152 = 121 for this one, 287
  // for the other.
  add(button(StyleManager::STYLE_BUTTON_GREEN, localText("CrossBattle.call")),
      {WIDTH / 2 - 7 - BUTTON, Y})
      ->on(TRIGGERED, this, &FarArmyStartDialog::call);
  add(button(StyleManager::STYLE_BUTTON_GREEN, localText("common.cancel")), {WIDTH / 2 + 7, Y})
      ->on(TRIGGERED, this, &Window::hide);

  // The label has two writers: this one sets only its title, the binding below only its text, so
  // either may come first.
  always(ApplicationCMD::GC_CROSS_PERIOD, [this](int period) {
    orders_->setTitle(StringUtil::substitute(localText("CrossBattle.crossPioried"), period));
  });
  BattleModelLocator::getInstance().bind(&BattleState::farArmyCount, this, [this](int count) {
    orders_->setText(StringUtil::substitute(localText("CrossBattle.callTime"), count));
  });
}

void FarArmyStartDialog::onOpen() {
  CrossCGMessage::CG_CROSS_REQUEST_PERIOD();
  // Clears the text of the last opening until the new lines arrive.
  help_->setText("");
  HelpManager::callHelpMessage(whileShown(), HelpType::FARARMY_HELP,
                               [this](const HelpManager::Texts& lines) {
                                 std::string text;
                                 for (const auto& line : lines) text += line + "<br>";
                                 help_->setText(text);
                               });
}

void FarArmyStartDialog::call() {
  // The city is read at the touch, not when the window opened; the window then closes without
  // waiting for an answer.
  CrossCGMessage::CG_CROSS_OPEN_EXPEDITION_TOKENS(
      BattleModelLocator::getInstance().countryBattleCityID);
  hide();
}

void FarArmyStartAletDialog::initialize() {
  // Spans the stage but is at least 960 wide: a stage of 800 gives 960, one of 1280 gives 1280.
  const Point SIZE{std::max(960.f, static_cast<float>(StageManager::stageLayoutWidth)), 160};
  march_ = add(make<MarchBanner>(SIZE, image("yz-wz")));
  setViewPort(Rect{0, 0, SIZE.x, SIZE.y});
  setTouchable(false);
}

void FarArmyStartAletDialog::onOpen() {
  constexpr Time SHOWN = 2s;
  // The ride and the closing share one time, so that the window goes as the banner finishes.
  march_->ride(whileShown(), SHOWN);
  Loop::clock().after(whileShown(), SHOWN, [this] { hide(); });
}
