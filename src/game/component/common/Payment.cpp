#include "game/component/common/Payment.h"

#include "game/constant/ApplicationCMD.h"
#include "game/net/protocol/Common.h"

namespace {

std::vector<std::weak_ptr<Purchase>>& purchases() {
  static auto& all = *new std::vector<std::weak_ptr<Purchase>>;
  return all;
}

// A copy, since what it does may end the purchase.
void tell(const std::function<void()> call) {
  if (call) call();
}

}  // namespace

void pay(const Controls& controls, int consumeType, const List<int>& parameters, Payment payment) {
  if (!CommonCGMessage::CG_REQUEST_CONSUME(consumeType, parameters)) return tell(payment.onUnpaid);
  if (const auto former = Purchase::find(consumeType, parameters)) former->decided(false);
  const auto purchase =
      std::make_shared<Purchase>(controls, consumeType, parameters, std::move(payment));
  controls.living().front()->scope().add(purchase);
  keep(purchases(), std::weak_ptr(purchase), [](const auto& known) { return known.expired(); });
}

Purchase::Purchase(Controls controls, int consumeType, List<int> parameters, Payment payment)
    : controls_(std::move(controls)),
      hold_(std::in_place, *controls_),
      consumeType_(consumeType),
      parameters_(std::move(parameters)),
      payment_(std::move(payment)) {
  whenRefused(
      waiting_, [this] { refuse(); }, controls_->name() + " waited 15 s for a price");
}

Ptr<Purchase> Purchase::find(int consumeType, const List<int>& parameters) {
  for (const auto& known : purchases()) {
    auto purchase = known.lock();
    if (purchase && !purchase->over && purchase->consumeType_ == consumeType &&
        purchase->parameters_ == parameters) {
      return purchase;
    }
  }
  return nullptr;
}

Ptr<Purchase> Purchase::priced(int consumeType, const List<int>& parameters) {
  const auto purchase = find(consumeType, parameters);
  if (!purchase) return std::make_shared<Purchase>();
  purchase->asksPlayer();
  return purchase;
}

// Also when the price comes late.
void Purchase::asksPlayer() {
  waiting_.end();
  if (!hold_) hold_.emplace(*controls_);
  NResponder::add(ApplicationCMD::ON_DISCONNECT, waiting_, [this] { refuse(); });
}

bool Purchase::isStillThere() const {
  const bool hasLostLink = controls_ && !hold_;  // while the player thought
  if (hasLostLink) return false;
  if (!payment_.isStillThere) return true;
  const bool isViewGone = over;  // nobody could say any more
  return !isViewGone && payment_.isStillThere();
}

void Purchase::decided(bool isPaid) {
  if (over.exchange(true)) return;
  waiting_.end();
  if (!hold_) return;
  if (isPaid && payment_.until) awaitAnswer(*controls_, true, payment_.until);
  hold_.reset();
  tell(isPaid ? payment_.onPaid : payment_.onUnpaid);
}

void Purchase::refuse() {
  waiting_.end();
  hold_.reset();
  tell(payment_.onUnpaid);
}
