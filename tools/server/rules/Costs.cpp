// What costs gold or another currency: the price is told, then the player consents.
#include "../Rules.h"

namespace {

const std::string CLOSED = "[此功能尚未开放|Not open yet]";

// What is refused after all has not happened: the role is as before, and nothing was said.
class Attempt {
 public:
  explicit Attempt(Visitor& whose) : player_(whose), send_(whose.send), before_(whose.role()) {
    player_.send = [this](int id, const std::string& body) { said_.emplace_back(id, body); };
  }
  Attempt(const Attempt&) = delete;
  Attempt& operator=(const Attempt&) = delete;
  ~Attempt() {
    player_.send = send_;
    if (!isGood_) player_.role() = std::move(before_);
  }
  void succeed() {
    isGood_ = true;
    for (const auto& [id, body] : said_) send_(id, body);
  }

 private:
  Visitor& player_;
  const std::function<void(int, const std::string&)> send_;
  Json before_;
  std::vector<std::pair<int, std::string>> said_;
  bool isGood_ = false;
};

std::string tellCost(Visitor& player, const Json& asked) {
  const PaidAction* paid = PaidActions::find(asked["consumeType"]);
  if (!paid) return CLOSED;
  Json answer = asked;
  const Price price = paid->price(player, asked["consumeParameters"]);
  answer.update({{"cost", price.amount}, {"extraInfo", price.extraInfo}});
  player.say("GC_CONSUME_COST", answer);
  if (const std::string lacking = player.lacks(price); !lacking.empty()) player.bubble(lacking);
  return {};
}

std::string pay(Visitor& player, const Json& asked) {
  const PaidAction* paid = PaidActions::find(asked["consumeType"]);
  if (!paid) return CLOSED;
  const Json& parameters = asked["consumeParameters"];
  const Price price = paid->price(player, parameters);
  Attempt attempt(player);
  std::string refusal = player.pay(price);
  if (refusal.empty()) refusal = paid->act(player, parameters);
  if (refusal.empty()) attempt.succeed();
  return refusal;
}

const Requests REQUESTS{{"CG_REQUEST_CONSUME", tellCost}, {"CG_CONFIRM_CONSUME", pay}};

}  // namespace
