/*
 * Runs the prize wheel from the server's messages. Each message reaches onData, which fills the
 * ring and the button, then either starts the spin or settles at once. A press sends a turn or a
 * claim and holds the turn and close buttons until rest or onClose gives them back.
 */
#include "game/module/activities/LuckyRotaryWindow.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/SoundModelLocator.h"
#include "game/component/common/AwaitedPrize.h"
#include "game/module/activities/LuckyRotaryTurnButton.h"
#include "platform/data/Text.h"
#include "platform/device/Device.h"
#include "platform/motion/Tween.h"

namespace {
constexpr float SIZE = 511, MIDDLE = SIZE / 2;
}

LuckyRotaryWindow::LuckyRotaryWindow() { setTextures("luckyRotary", "4200", Memory::GivenBack); }

void LuckyRotaryWindow::initialize() {
  add(image("luckyrotary_bg"));
  // A scale of -1 draws leftwards from the picture's x, so the mirrored copy is placed at the
  // right edge.
  add(image("luckyrotary_bg"), {SIZE, 0})->setScaleX(-1);
  ring_ = add(make<CircleList<LuckyRotaryRender>>(), {MIDDLE, MIDDLE});
  turn_ = add(make<LuckyRotaryTurnButton>());
  turn_->setPosition({MIDDLE - turn_->width() / 2, MIDDLE - turn_->height() / 2});
  turn_->on(TRIGGERED, this, &LuckyRotaryWindow::press);
  close_ = add(StyleManager::createButton("close"), {SIZE - 30, 0});
  close_->on(TRIGGERED, this, &LuckyRotaryWindow::hide);
  add(image("jiugong-buff", {SIZE, 44}), {0, SIZE + 6});
  notice_ = add(label("black-20", "",
                      {.color = ColorUtil::WHITE, .align = Align::Center, .maxWidth = SIZE - 20}),
                {10, SIZE + 14});
  notice_->setShrinks(true);
  setViewPort(Rect{0, 0, SIZE, SIZE + 50});
}

void LuckyRotaryWindow::onData() {
  const auto* wheel = data<IntentionGCMessage::GC_ROULETTE_INTENTION>();
  pressed_.answered();
  // A spin left from an earlier message would go on moving the light over the new prizes.
  spinning_.end();
  // This has to be worked out before state_ is overwritten: the prize counts as just taken when an
  // open window comes back to STATE_BEGIN from another state.
  const bool isReceived = isOpen() && wheel->state == STATE_BEGIN && state_ != STATE_BEGIN;
  state_ = wheel->state;
  ring_->setData(wheel->rewardDetails);
  turn_->setData(wheel->goldCost, wheel->freeCount);
  // An empty wheel doesn't spin, since spin takes a remainder by the number of prizes.
  if (state_ == STATE_RECEIVE_ANIMATE && !wheel->rewardDetails.empty()) {
    return start(spinning_, spin(wheel->post, static_cast<int>(wheel->rewardDetails.size())));
  }
  pressed_.end();
  if (state_ < STATE_BEGIN || state_ > STATE_RECEIVE) return;
  ring_->setLightIndex(wheel->post);
  rest(state_);
  // A negative post becomes a huge unsigned number, so the one comparison below turns away both
  // ends.
  const auto post = static_cast<std::size_t>(wheel->post);
  if (!isReceived || post >= wheel->rewardDetails.size()) return;
  burst(*this, {MIDDLE, MIDDLE}, {pictureOf(*wheel->rewardDetails[post])},
        {.count = 26, .height = 200});
}

// At rest: what the button does next, and everything can be pressed.
void LuckyRotaryWindow::rest(int state) {
  pressed_.end();
  turn_->setState(state);
  notice_->setText(data<IntentionGCMessage::GC_ROULETTE_INTENTION>()->notice);
}

void LuckyRotaryWindow::press() {
  enum { TURN = 1, RECEIVE };
  const auto* wheel = data<IntentionGCMessage::GC_ROULETTE_INTENTION>();
  const int option = state_ == STATE_BEGIN ? TURN : RECEIVE;
  pressed_.begin({turn_, close_}, IntentionCGMessage::CG_ROULETTE(wheel->intentionId, option));
}

void LuckyRotaryWindow::onClose() {
  // Closed in the middle of a spin, the wheel won't reach rest, so the buttons are given back
  // here.
  spinning_.end();
  pressed_.end();
}

Sequence LuckyRotaryWindow::spin(int post, int prizes) {
  constexpr int STARTS = 12;
  ring_->setLightIndex(static_cast<int>(randomPart() * STARTS));
  SoundModelLocator::playSound(SoundType::SOUND_SHOPREFRESH);
  co_await runLight(static_cast<int>(Device::frameRate()), 1s, Ease::linear);
  // Three rounds and the way to post: with 12 prizes, post 5 and the light at 8 it is 36 + 5 - 8 =
  // 33 steps, and 8 + 33 = 41 is place 5 again.
  const int steps = 3 * prizes + post - ring_->lightIndex() % prizes;
  co_await runLight(steps, 2500ms, Ease::out);
  rest(STATE_RECEIVE_ANIMATE);
  SoundModelLocator::playSound(SoundType::SOUND_TASKCOMPLETE);
  if (const auto prize = ring_->at(post)) prize->celebrate();
}

Wait LuckyRotaryWindow::runLight(int steps, Time time, double (*ease)(double)) {
  return Wait([=, this](Clock&, Scope& scope, std::function<void()> done) {
    // Read when the wait runs, not when it is made, so each run goes on from where the light
    // stands.
    const int from = ring_->lightIndex();
    tween(scope, from, from + steps, time,
          [this](double index) { ring_->setLightIndex(static_cast<int>(index)); },
          {.ease = ease, .done = std::move(done)});
  });
}
