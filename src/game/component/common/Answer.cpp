#include "game/component/common/Answer.h"

#include "game/constant/ApplicationCMD.h"
#include "game/net/protocol/Player.h"
#include "platform/core/Loop.h"

namespace {

constexpr Time LONGEST_WAIT = 15s;

struct Wait : Activity {
  explicit Wait(const Controls& controls) : hold(std::in_place, controls) {}
  std::optional<Hold> hold;
  Scope answers;

  void end() {
    over = true;
    answers.end();
    hold.reset();
  }
};

}  // namespace

std::vector<Ptr<Control>> Controls::living() const {
  std::vector<Ptr<Control>> living;
  for (const auto& known : all_) {
    if (auto control = known.lock()) living.push_back(std::move(control));
  }
  return living;
}

Hold::Hold(Controls controls) : controls_(std::move(controls)) {
  for (const auto& control : controls_.living()) control->hold();
}

Hold::~Hold() {
  for (const auto& control : controls_.living()) control->release();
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
  whenRefused(wait->answers, [wait = wait.get(), onRefused = std::move(onRefused)] {
    wait->end();
    if (onRefused) onRefused();
  });
}

void whenRefused(Scope& scope, std::function<void()> call) {
  const auto refused = [&scope, call = std::move(call)] {
    scope.end();
    call();
  };
  NResponder::add(ApplicationCMD::GC_FAILED_MSG, scope, refused);
  NResponder::add(ApplicationCMD::ON_DISCONNECT, scope, refused);
  Loop::clock().after(scope, LONGEST_WAIT, refused);
}

void Waiting::begin(const Controls& controls, bool isSent) {
  end();
  if (!isSent) return;
  hold_.emplace(controls);
  whenRefused(refusal_, [this] { hold_.reset(); });
}

void Waiting::end() {
  refusal_.end();
  hold_.reset();
}
