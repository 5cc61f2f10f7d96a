#include "game/module/recharge/PlatformPanel.h"

#include <deque>

#include "framework/bus/NResponder.h"
#include "framework/managers/SystemManager.h"
#include "game/component/common/Answer.h"
#include "game/constant/ApplicationCMD.h"

namespace {

constexpr int URL_WEB = 1, URL_WAP = 2;

// Who has asked for one kind of thing, the present question first.
class Queue {
 public:
  explicit Queue(bool (*ask)(int platform)) : ask_(ask) {}

  void add(const Ptr<PlatformPanel>& panel, int platform) {
    const auto isIt = [&](const Question& known) { return known.panel.lock() == panel; };
    if (std::ranges::any_of(questions_, isIt)) return;
    questions_.push_back({panel, platform});
    if (questions_.size() == 1) next();
  }

  // Who asked what is answered now.
  Ptr<PlatformPanel> answered() {
    if (questions_.empty()) return nullptr;
    const auto asker = questions_.front().panel.lock();
    end();
    return asker;
  }

  void forget() {  // what the last link owes never comes
    waiting_.end();
    questions_.clear();
  }

 private:
  struct Question {
    std::weak_ptr<PlatformPanel> panel;
    int platform;
  };

  void next() {
    std::erase_if(questions_, [](const Question& one) { return one.panel.expired(); });
    if (questions_.empty()) return;
    if (!ask_(questions_.front().platform)) return questions_.clear();  // there is no link
    whenRefused(waiting_, [this] { end(); });
  }
  void end() {
    waiting_.end();
    if (!questions_.empty()) questions_.pop_front();
    next();
  }

  bool (*ask_)(int platform);
  std::deque<Question> questions_;
  Scope waiting_;
};

struct Desk {
  Desk() {
    NResponder::add(ApplicationCMD::GC_CHARGE_LIST, life,
                    [this](const List<ChargeInfoData>& charges) {
                      if (const auto panel = asker(offers)) panel->takeOffers(charges);
                    });
    NResponder::add(ApplicationCMD::GC_ACCOUNT_BALANCE, life, [this](int amount) {
      if (const auto panel = asker(balance)) panel->takeBalance(amount);
    });
    NResponder::add(ApplicationCMD::GC_PAY_URL_RESPONSE, life, [this](const std::string& url) {
      if (const auto panel = asker(page)) panel->takePage(url);
    });
    NResponder::add(ApplicationCMD::ROLE_END, life, [this] {
      for (Queue* queue : {&offers, &balance, &page}) queue->forget();
    });
  }

  Ptr<PlatformPanel> asker(Queue& queue) {
    if (auto asker = queue.answered()) return asker;
    for (const auto& known : panels) {
      if (auto panel = known.lock(); panel && panel->isOnStage()) return panel;
    }
    return nullptr;
  }

  Queue offers{[](int platform) { return ChargeCGMessage::CG_REQUEST_CHARGE_LIST(platform); }};
  Queue balance{[](int platform) { return ChargeCGMessage::CG_GET_ACCOUNT_BALANCE(platform); }};
  Queue page{[](int platform) {
    return ChargeCGMessage::CG_REQUEST_PAY_URL(
        SystemManager::isNativeApplication ? URL_WAP : URL_WEB, platform);
  }};
  std::vector<std::weak_ptr<PlatformPanel>> panels;
  Scope life;
};

Desk& desk() {
  static auto& desk = *new Desk;
  return desk;
}

}  // namespace

void PlatformPanel::initialize() {
  std::erase_if(desk().panels, [](const auto& known) { return known.expired(); });
  desk().panels.push_back(std::static_pointer_cast<PlatformPanel>(shared_from_this()));
}

void PlatformPanel::askForOffers() {
  desk().offers.add(std::static_pointer_cast<PlatformPanel>(shared_from_this()), platform_);
}
void PlatformPanel::askForBalance() {
  desk().balance.add(std::static_pointer_cast<PlatformPanel>(shared_from_this()), platform_);
}
void PlatformPanel::askForPage() {
  desk().page.add(std::static_pointer_cast<PlatformPanel>(shared_from_this()), platform_);
}
