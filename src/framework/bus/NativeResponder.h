#pragma once

#include "framework/bus/NResponder.h"
#include "platform/display/Node.h"

// Passes what a node raises on to those who listen to that node on the bus.
template <typename... Args>
struct Forwarder {
  Node* node;
  const Event<Args...>* event;
  bool operator==(const Forwarder&) const = default;
  void operator()(const Args&... args) const {
    NResponder::dispatchTo<Args...>(node, *event, args...);
  }
};

// A listener of the bus that hears the event only when that node raises it. With an order, the bus
// hears of it after the node's own listeners.
template <typename... Args, typename Object, typename Function>
Ptr<Responder> addNative(Node& target, const Event<Args...>& event, Object* owner,
                         Function function, Answering answering = {}) {
  target.on(event, &target, Forwarder<Args...>{&target, &event}, answering.order);
  answering.target = &target;
  return NResponder::add(event, owner, function, answering);
}
