/*
 * Builds the strip along the top: country, name, level and experience at the left, the player's
 * means at the right, and a tiled picture that stretches between them. Bindings to the player
 * model keep the left part current, and layout() fits the strip to the stage at the start and
 * after each resize. A tap on the left part leads to the recharge window by way of the quick
 * account check, one on the right to the resources.
 */
#include "game/module/main/Header.h"

#include "game/common/GameConfig.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/LoginManager.h"
#include "game/common/managers/StageManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/CrossCountryModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/model/UIModelLocator.h"
#include "game/component/GProgressBar.h"
#include "game/component/common/Capital.h"
#include "game/constant/UINameType.h"
#include "game/constant/WindowType.h"
#include "platform/display/SlicedPicture.h"

namespace {
constexpr int SOCIAL_NETWORK = 2;  // a kind of platform

PlayerModelLocator& player() { return PlayerModelLocator::instance(); }
}  // namespace

void Header::initialize() {
  // Added before the two ends, whose inner edges overlap it by a pixel each.
  middle_ = add(make<TiledPicture>(StyleManager::texture("zm_top_2")));
  left_ = add(make<Container>());
  left_->add(image("zm_top_1"));
  country_ = left_->add(make<Picture>(), {5, 0});
  const auto name = left_->add(
      label("black-22", "", {.color = rgb(0xffffff), .align = Align::Center, .maxWidth = 153}),
      {60, 7});
  // A long name is made smaller to fit into its 153 pixels.
  name->setShrinks(true);
  experience_ = StyleManager::createComponentByStyle<GProgressBar>(
      StyleManager::STYLE_PROGRESSBAR_EXP, {200, 15});
  left_->add(experience_, {83, 39});
  const auto level = left_->add(
      label("blackgrow-24", "", {.color = rgb(0xffffff), .align = Align::Center, .maxWidth = 24}),
      {60, 31});
  level->setMaxHeight(30);
  level->setShrinks(true);
  left_->setUnit(true);

  right_ = add(make<Container>());
  right_->add(image("zm_top_3"));
  right_->add(make<Capital>(), {15, 2});
  right_->setUnit(true);

  player().bind(&PlayerModelLocator::name, name.get(), &GLabel::setText);
  // The level is a number, so it is turned into text first, while the name can go straight to
  // setText().
  player().bind(&PlayerModelLocator::level, level.get(),
                [level = level.get()](int value) { level->setText(textOf(value)); });
  // The bar shows a fraction, so a change of either number has to redraw it.
  player().bind(&PlayerModelLocator::currentExp, this, [this] { showExperience(); });
  player().bind(&PlayerModelLocator::expMax, this, [this] { showExperience(); });
  // The flag depends on the home country and on whether the player is abroad. crossCountry is not
  // bound itself, so it has to be set before isInCrossCountryScreen turns true.
  player().bind(&PlayerModelLocator::country, this, [this] { showCountry(); });
  CrossCountryModelLocator::getInstance().bind(&CrossCountryModelLocator::isInCrossCountryScreen,
                                               this, [this] { showCountry(); });
  left_->on(TAPPED, this, [](Touch&) {
    // The window is handed over as a callback, which leaves it to the account check when to open
    // it.
    LoginManager::checkQuickUser(localText("login.quickUserTipTwo"),
                                 [] { WindowManager::showWindow(WindowType::GROUP_RECHARGE); });
  });
  right_->on(TAPPED, this, [](Touch&) { WindowManager::showWindow(WindowType::WINDOW_RES_INFO); });
  // The platform is looked at only here, so it must be set before the header is made.
  if (GameConfig::platform == SOCIAL_NETWORK) {
    add(StyleManager::createButton("qq_zhuan"), {100, 40})->on(TRIGGERED, this, [] {
      WindowManager::showWindow(WindowType::WINDOW_QQ_VIP);
    });
  }
  UIModelLocator::addUI(UINameType::BUTTON_PAY, *left_);
  UIModelLocator::addUI(UINameType::BUTTON_CAPITAL, *right_);
  NResponder::add(ResizeManager::RESIZED, this, &Header::layout);
  // The event comes only with a resize, so the first layout is done by hand.
  layout();
}

void Header::layout() {
  const auto width = static_cast<float>(StageManager::stageLayoutWidth);
  right_->setX(width - right_->width());
  middle_->setX(left_->width() - 1);
  // The 2 makes up for the overlap at both ends. On a stage 1000 wide with ends of 300 and 400 the
  // middle starts at 299 and is 302 wide, so it reaches 601, a pixel past the start of the right
  // end. Ends too wide for the stage give 0, not a negative width.
  middle_->setWidth(std::max(0.f, width - left_->width() - right_->width() + 2));
  setViewPort(Rect{0, 0, width, 61});
}

void Header::showExperience() {
  // As a double it keeps the division from dropping the fraction: 50 of 200 gives 0.25. While
  // expMax is still 0 the bar is empty and nothing is divided.
  const double most = player().expMax;
  experience_->setValue(most > 0 ? player().currentExp / most : 0);
}

void Header::showCountry() {
  const bool isAbroad = CrossCountryModelLocator::getInstance().isInCrossCountryScreen;
  const int country = isAbroad ? player().crossCountry : player().country;
  // The number is part of the texture name, so country 3 needs a texture "countryType_3".
  country_->setTexture(StyleManager::texture("countryType_" + textOf(country)));
}
