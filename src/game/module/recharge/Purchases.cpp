#include "game/module/recharge/Purchases.h"

#include "framework/bus/NResponder.h"
#include "framework/util/SingletonFactory.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/component/common/Burst.h"
#include "game/constant/ApplicationCMD.h"
#include "game/module/recharge/Orders.h"
#include "platform/core/Loop.h"

namespace {

constexpr Time LOGIN = 3s;  // which tells of all that was ever bought

class Purchases final : public Owner {
  void initialize() override {
    auto& player = PlayerModelLocator::instance();
    player.bind(&PlayerModelLocator::goldOfCharge, this, [this] { compareSoon(); });
    player.bind(&PlayerModelLocator::totalChargePoint, this, [this] { compareSoon(); });
    NResponder::add(ApplicationCMD::ON_GAME_ENTER, this,
                    [this] { known_ = Loop::clock().now() + LOGIN; });
    NResponder::add(ApplicationCMD::ON_DISCONNECT, this, [this] { known_ = Time::max(); });
  }

  // The two numbers come one after the other.
  void compareSoon() {
    comparing_.end();
    Loop::clock().after(comparing_, 100ms, [this] {
      const auto& player = PlayerModelLocator::instance();
      const std::int64_t gold = player.goldOfCharge - std::exchange(gold_, player.goldOfCharge),
                         total = player.totalChargePoint -
                                 std::exchange(total_, player.totalChargePoint);
      if (gold <= 0 || total <= 0 || Loop::clock().now() < known_) return;
      celebrate(goldLabel(gold), {"capital_1"});
    });
  }

  std::int64_t gold_ = 0, total_ = 0;
  Time known_ = Time::max();
  Scope comparing_;
};

}  // namespace

void celebratePurchases() { singleton<Purchases>(); }
