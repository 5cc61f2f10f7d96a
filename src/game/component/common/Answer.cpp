#include "game/component/common/Answer.h"

#include "framework/logger/Log.h"
#include "game/common/managers/WindowManager.h"
#include "game/component/common/LateAnswer.h"
#include "game/constant/ApplicationCMD.h"
#include "game/net/protocol/Player.h"
#include "platform/control/Button.h"
#include "platform/core/Loop.h"

namespace {

struct Wait : Activity, std::enable_shared_from_this<Wait> {
  explicit Wait(const Controls& controls) : hold(std::in_place, controls) {}
  std::optional<Hold> hold;
  Scope answers;

  void end() {
    const auto self = shared_from_this();  // a button that is on again may forget what is over
    over = true;
    answers.end();
    hold.reset();
  }
};

// Those whose controls are off.
std::vector<std::pair<const Hold*, Controls>>& holds() {
  static auto& all = *new std::vector<std::pair<const Hold*, Controls>>;
  return all;
}

void release(const Controls& controls) {
  for (const auto& control : controls.living()) control->release();
}

}  // namespace

bool isLateAnswer(int windowID) {
  if (!WindowManager::hasWindow(windowID) || WindowManager::isOpen(windowID)) return false;
  const auto window = WindowManager::getWindow(windowID);
  return std::erase_if(holds(), [&](const auto& hold) {
           const auto controls = hold.second.living();
           const bool isMeant = std::ranges::any_of(
               controls, [&](const auto& control) { return control->isInside(*window); });
           if (isMeant) release(hold.second);
           return isMeant;
         }) > 0;
}

bool isAnswerAwaited() {
  return std::ranges::any_of(holds(), [](const auto& hold) {
    return std::ranges::any_of(hold.second.living(), &Node::isOnStage);
  });
}

std::vector<Ptr<Control>> Controls::living() const {
  std::vector<Ptr<Control>> living;
  for (const auto& known : all_) {
    if (auto control = known.lock()) living.push_back(std::move(control));
  }
  return living;
}

std::string Controls::name() const {
  const auto all = living();
  if (all.empty()) return "a view that is gone";
  const auto button = std::dynamic_pointer_cast<Button>(all.front());
  const bool isNamed = !all.front()->name().empty() || !button;
  return isNamed ? all.front()->name() : "\"" + button->text() + "\"";
}

Hold::Hold(Controls controls) : controls_(std::move(controls)) {
  for (const auto& control : controls_.living()) control->hold();
  holds().emplace_back(this, controls_);
}

Hold::~Hold() {
  const auto isThis = [this](const auto& hold) { return hold.first == this; };
  if (std::erase_if(holds(), isThis) > 0) release(controls_);
}

Answer::Answer(std::initializer_list<Answer> several)
    : listen_([all = std::vector(several)](Scope& scope, const std::function<void()>& answered) {
        for (const Answer& one : all) one.listen(scope, answered);
      }) {
  name_.clear();
  for (const Answer& one : several) name_ += (name_.empty() ? "" : " or ") + one.name_;
}

void awaitAnswer(const Controls& controls, bool isSent, const Answer& answer,
                 std::function<void()> onRefused) {
  if (!isSent) {
    if (onRefused) onRefused();
    return;
  }
  const auto wait = std::make_shared<Wait>(controls);
  controls.living().front()->scope().add(wait);
  answer.listen(wait->answers, [wait = wait.get()] { wait->end(); });
  const auto refused = [wait = wait.get(), onRefused = std::move(onRefused)] {
    wait->end();
    if (onRefused) onRefused();
  };
  whenRefused(wait->answers, refused, controls.name() + " waited 15 s for " + answer.name());
}

void whenRefused(Scope& scope, std::function<void()> call, const std::string& late) {
  const auto refused = [&scope, call = std::move(call)] {
    scope.end();
    call();
  };
  NResponder::add(ApplicationCMD::GC_FAILED_MSG, scope, refused);
  NResponder::add(ApplicationCMD::ON_DISCONNECT, scope, refused);
  Loop::clock().after(scope, LONGEST_ANSWER, [refused, late] {
    if (!late.empty()) Log::warn(nullptr, late);
    refused();
  });
}

void Waiting::begin(const Controls& controls, bool isSent, std::function<void()> onRefused) {
  end();
  const auto refused = [this, onRefused = std::move(onRefused)] {
    hold_.reset();
    if (onRefused) onRefused();
  };
  if (!isSent) return refused();
  hold_.emplace(controls);
  whenRefused(refusal_, refused, controls.name() + " waited 15 s for an answer");
}

bool Waiting::answered() {
  refusal_.end();
  return isOn();
}

void Waiting::show(const Controls& controls) {
  end();
  hold_.emplace(controls);
}

void Waiting::end() {
  refusal_.end();
  hold_.reset();
}
