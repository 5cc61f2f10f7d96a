// Buys something whose price only the server knows: the player is told it and may refuse.
//
//   refresh_->on(TRIGGERED, this, [this] { pay(*refresh_, ConsumeType::SHOP_REFRESH_CD); });
//
//   pay({carve_, change_}, ConsumeType::ADORN_CARVE_ATTR, parameters,
//       {.currency = CapitalType::TYPE_ADORN, .isStillThere = [this, uuid] { … },
//        .until = ApplicationCMD::GC_ITEM_UPDATE});
#pragma once

#include "game/component/common/Answer.h"
#include "game/constant/CapitalType.h"
#include "game/net/protocol/Wire.h"

struct Payment {
  int currency = CapitalType::TYPE_GOLD_CHARGE;
  // Whether the player still gets what he saw. Asked right before he pays; if not, he is told.
  std::function<bool()> isStillThere = nullptr;
  std::function<void()> onPaid = nullptr;
  std::function<void()> onUnpaid = nullptr;  // refused, too dear, not there any more, no answer
  Answer until = {};                         // what it brings: the controls stay off for that too
};

// The controls are off until the player or the server has decided, or nothing more can come. What
// was bought arrives with a message of its own.
void pay(const Controls& controls, int consumeType, const List<int>& parameters = {},
         Payment payment = {});

// A price that was asked for. Whoever hears it looks here what it is to be compared with.
class Purchase : public Activity {
 public:
  Purchase() = default;  // in gold, and nobody waits for it
  Purchase(Controls controls, int consumeType, List<int> parameters, Payment payment);

  // The one that waits for this price, if any.
  static Ptr<Purchase> find(int consumeType, const List<int>& parameters);
  // That one, or one that nobody waits for. From now on only the player decides.
  static Ptr<Purchase> priced(int consumeType, const List<int>& parameters);

  int currency() const { return payment_.currency; }
  bool isStillThere() const;
  void decided(bool isPaid);

 private:
  void asksPlayer();
  void refuse();

  std::optional<Controls> controls_;
  std::optional<Hold> hold_;
  int consumeType_ = 0;
  List<int> parameters_;
  Payment payment_;
  Scope waiting_;
};
