#include "game/component/common/Payment.h"

#include "framework/bus/NResponder.h"
#include "game/constant/ApplicationCMD.h"
#include "game/net/protocol/Common.h"
#include "game/net/protocol/Player.h"
#include "platform/control/Button.h"
#include "platform/core/Loop.h"

namespace {

constexpr Time LONGEST_WAIT = 15s;

struct Payment : Activity {
  Scope answers, price;  // the player may think about the price as long as he likes
};

}  // namespace

void pay(Button& button, int consumeType, const List<int>& parameters,
         std::function<void()> onPaid) {
  if (!CommonCGMessage::CG_REQUEST_CONSUME(consumeType, parameters)) return;
  const auto payment = std::make_shared<Payment>();
  button.scope().add(payment);
  button.setEnabled(false);
  const auto decided = [&button, payment = payment.get()] {
    payment->over = true;
    payment->answers.end();
    payment->price.end();
    button.setEnabled(true);
  };
  const auto outcome = [&](const char* name, std::function<void()> call) {
    const std::string event = name + std::to_string(consumeType);
    NResponder::add(Event<>(event.c_str()), payment->answers, std::move(call));
  };
  outcome("GC_CONSUME_COST_CANCEL", decided);
  outcome("GC_CONSUME_COST_OK", [decided, onPaid = std::move(onPaid)] {
    decided();
    if (onPaid) onPaid();
  });
  NResponder::add(ApplicationCMD::GC_FAILED_MSG, payment->answers, decided);
  NResponder::add(ApplicationCMD::ON_DISCONNECT, payment->answers, decided);
  Loop::clock().after(payment->price, LONGEST_WAIT, decided);
  NResponder::add(ApplicationCMD::GC_CONSUME_COST, payment->answers,
                  [consumeType, payment = payment.get()](int kind) {
                    if (kind == consumeType) payment->price.end();
                  });
}
