#include "framework/bus/NResponder.h"

#include "platform/core/Loop.h"

namespace {

using Chain = std::vector<std::weak_ptr<Responder>>;

struct Hash {
  using is_transparent = void;
  std::size_t operator()(std::string_view text) const {
    return std::hash<std::string_view>()(text);
  }
};

struct Bus {
  // By an event's name, and what stands for its arguments.
  std::unordered_map<std::string, std::map<const void*, Chain>, Hash, std::equal_to<>> chains;
  std::unordered_map<std::string, std::weak_ptr<Responder>> commands;
  std::vector<Responder*> running;
  bool stopped = false;
};

Bus& bus() {
  static Bus& bus = *new Bus;
  return bus;
}

// Names what is called just now, also when a listener throws.
struct Running {
  explicit Running(Responder* responder) { bus().running.push_back(responder); }
  ~Running() { bus().running.pop_back(); }
};

// By selection, as the order of equals that it leaves is relied on. Tells whether anything moved.
bool sort(std::vector<Ptr<Responder>>& listeners) {
  const auto order = [](const auto& listener) { return listener->answering.order; };
  if (std::ranges::is_sorted(listeners, {}, order)) return false;
  for (auto place = listeners.begin(); place != listeners.end(); ++place) {
    std::iter_swap(place, std::ranges::min_element(place, listeners.end(), {}, order));
  }
  return true;
}

}  // namespace

bool Responder::isDue() const {
  return !lastCall_ || Loop::clock().now() - *lastCall_ >= answering.delay;
}

void Responder::answered() {
  lastCall_ = Loop::clock().now();
  if (answering.replies == 1) over = true;
  if (answering.replies > 1) --answering.replies;
}

bool Responder::performWith(const void* arguments) {
  if (over || !isDue()) return false;
  const Running running(this);
  call_(arguments);
  answered();
  return true;
}

Ptr<Responder> NResponder::put(const char* name, const void* kind, Scope& scope,
                               const Answering& answering, Responder::Call call,
                               const AnyMethod& method) {
  if (method.object) {
    for (const auto& listener : matching(name, kind, answering.target, method)) {
      if (listener->answering.target != answering.target) continue;
      listener->renew(answering);
      return listener;
    }
  }
  auto& [action, kinds] = *bus().chains.try_emplace(name).first;
  const auto listener =
      std::make_shared<Responder>(action, kind, answering, std::move(call), method);
  scope.add(listener);
  keep(kinds[kind], std::weak_ptr(listener), [](const auto& known) { return known.expired(); });
  return listener;
}

NResponder::Listeners NResponder::matching(const char* name, const void* kind, const void* toTarget,
                                           const AnyMethod& method) {
  Listeners listeners;
  const auto kinds = bus().chains.find(std::string_view(name));
  if (kinds == bus().chains.end()) return listeners;
  const auto chain = kinds->second.find(kind);
  if (chain == kinds->second.end()) return listeners;
  for (const auto& known : chain->second) {
    auto listener = known.lock();
    if (!listener || listener->over) continue;
    if (toTarget && listener->answering.target != toTarget) continue;
    if (method.object && !(listener->method_ == method)) continue;
    listeners.push_back(std::move(listener));
  }
  return listeners;
}

NResponder::Listeners NResponder::ofAllEvents(const void* toTarget, const AnyMethod& method) {
  Listeners listeners;
  if (!toTarget && !method.object) return listeners;
  for (const auto& [name, kinds] : bus().chains) {
    for (const auto& [kind, chain] : kinds) {
      std::ranges::move(matching(name.c_str(), kind, toTarget, method),
                        std::back_inserter(listeners));
    }
  }
  return listeners;
}

void NResponder::send(const void* target, const char* name, const void* kind,
                      const void* arguments) {
  auto listeners = matching(name, kind, target);
  bus().stopped = false;
  if (sort(listeners) && !target) {
    auto& kinds = bus().chains.find(std::string_view(name))->second;
    kinds[kind] = {listeners.begin(), listeners.end()};
  }
  const Dispatch dispatch;
  for (const auto& listener : listeners) {
    if (listener->answering.target != target || listener->answering.paused) continue;
    if (listener->performWith(arguments) && bus().stopped) break;
  }
}

bool NResponder::end(const Listeners& listeners) {
  for (const auto& listener : listeners) listener->over = true;
  return !listeners.empty();
}

void NResponder::stopPropagate() { bus().stopped = true; }

Responder* NResponder::currentNResponder() {
  return bus().running.empty() ? nullptr : bus().running.back();
}

const std::string& NResponder::currentAction() {
  static const std::string none;
  const Responder* running = currentNResponder();
  return running ? running->action() : none;
}

const void* NResponder::currentTarget() {
  const Responder* running = currentNResponder();
  return running ? running->answering.target : nullptr;
}

Ptr<Responder> NResponder::keepCommand(const char* name, Ptr<Responder> command) {
  bus().commands[name] = command;
  return command;
}

bool NResponder::endCommand(const char* name, const void* toTarget) {
  const auto command = bus().commands[name].lock();
  return command && (!toTarget || command->answering.target == toTarget) &&
         !command->over.exchange(true);
}
