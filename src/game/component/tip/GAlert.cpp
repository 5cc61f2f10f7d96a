/*
 * Puts questions to the player in a single window that is used again. ask() stores the request and
 * shows the window, and onData() fills the controls from request_. A press ends in answer(), while
 * refuse() and dropQuestion() close the question from outside. The callbacks in request_ mark a
 * question as still open, so they are cleared as soon as it is settled.
 */
#include "game/component/tip/GAlert.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/AlertModelLocator.h"
#include "platform/display/Stage.h"

namespace {

constexpr float BOX_TOP = 154, ACCEPT_LEFT = 41;

std::string labelOf(const AlertButton& button, const char* usual) {
  return button.label.empty() ? LocaleManager::getString(usual) : button.label;
}

}  // namespace

void GAlert::initialize() {
  add(image("dialogBg", {400, 307}));
  scroller_ = add(make<ScrollArea>(), {40, 60});
  scroller_->setScrolling(ScrollArea::Scrolls::Never, ScrollArea::Scrolls::WhenLarger);
  text_ = label("black-22", "",
                {.color = ColorUtil::LABEL_NORMAL, .align = Align::Center, .maxWidth = 324});
  text_->setMarkup(true);
  text_->setBalanced(true);
  scroller_->inside().add(text_);
  never_ = add(make<CheckBox>(), {0, BOX_TOP});
  never_->setText(localText("common.notShowTip"));
  never_->setX((400 - never_->width()) / 2);
  never_->on(CHANGED, this, [this] {
    // onData() clears the tick while the box is hidden, and that must not be stored. What is
    // stored is whether the question still appears, the opposite of the tick.
    if (never_->visible())
      AlertModelLocator::instance().changeState(request_.alertID, !never_->isSelected());
  });
  accept_ = add(button(StyleManager::STYLE_BUTTON_GREEN, ""), {ACCEPT_LEFT, 222});
  refuse_ = add(button(StyleManager::STYLE_BUTTON_YELLOW, ""), {207, 222});
  accept_->on(TRIGGERED, this, [this] { answer(true); });
  refuse_->on(TRIGGERED, this, [this] { answer(false); });
  setViewPort(Rect{0, 0, 400, 307});
  setPlacement({.anchor = Anchor::Center});
  // Follows a change made elsewhere to the same question while it is open.
  NResponder::add(AlertModelLocator::CHANGED_STATE, scope(), [this](int alertID, bool shown) {
    if (isOpen() && alertID == request_.alertID) never_->setSelected(!shown);
  });
}

void GAlert::ask(const AlertRequest& request, Container& layer, std::function<void()> onClosed) {
  // Fetched before request_ is overwritten and called last, when the new question already stands.
  // A refusal that is a choice of its own is not called.
  const auto replaced = isOpen() && !request_.refuse.isChoice ? request_.refuse.callBack : nullptr;
  Stage::touches().cancel(*this);  // a press that was meant for the other question
  request_ = request;
  Window::show(layer, {}, nullptr, std::move(onClosed));
  layer.add(std::static_pointer_cast<Node>(shared_from_this()));  // above the others
  if (replaced) replaced();
}

void GAlert::onData() {
  const bool switchable = request_.alertID != AlertType::ALERT_ERROR;
  never_->setVisible(false);  // taking the tick away is no answer
  never_->setSelected(false);
  never_->setVisible(switchable);
  text_->setText(request_.text);
  // The text has 154 - 60 = 94 above the tick box, or 150 when there is no box.
  const float room = switchable ? BOX_TOP - 60 : 150;
  scroller_->setSize(324, room);
  scroller_->setScrollPosition({0, 0});
  // A text 40 high in a room of 94 starts at 27. One higher than the room starts at 0, so that
  // scrolling reaches its first line.
  text_->setPosition({0, std::max(0.f, std::floor((room - text_->height()) / 2))});
  accept_->setText(labelOf(request_.accept, "common.confirm.@text"));
  refuse_->setText(labelOf(request_.refuse, "common.cancel.@text"));
  refuse_->setVisible(request_.hasRefuse);
  accept_->setX(request_.hasRefuse ? ACCEPT_LEFT : (400 - accept_->width()) / 2);
}

// A refusal that is a choice is dropped without a call. A notice that has only an accept button
// with a callback stays open, since closing it would lose that call.
void GAlert::refuse() {
  if (request_.refuse.isChoice) return dropQuestion();
  if (request_.hasRefuse || !request_.accept.callBack) answer(false);
}

void GAlert::dropQuestion() {
  // Without callbacks it only tells something, or has been answered already.
  if (!request_.accept.callBack && !request_.refuse.callBack) return;
  request_.accept.callBack = request_.refuse.callBack = nullptr;
  hide();
}

void GAlert::answer(bool accepted) {
  const auto call = accepted ? request_.accept.callBack : request_.refuse.callBack;
  // Cleared before hide(), so that nothing set off by closing can answer twice. The call comes
  // last, so that it may ask a new question without having it hidden here.
  request_.accept.callBack = request_.refuse.callBack = nullptr;
  hide();
  if (call) call();
}
