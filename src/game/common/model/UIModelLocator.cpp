/*
 * Maps names to nodes through weak pointers, so being listed keeps no node alive, and getUI gives
 * null once the node is gone.
 */
#include "game/common/model/UIModelLocator.h"

#include <map>

#include "framework/bus/NResponder.h"
#include "game/constant/ApplicationCMD.h"

namespace {

std::map<std::string, std::weak_ptr<Owner>>& known() {
  static auto& known = *new std::map<std::string, std::weak_ptr<Owner>>;
  return known;
}

}  // namespace

void UIModelLocator::addUI(const std::string& name, Node& node) {
  known()[name] = node.weak_from_this();
  NResponder::dispatch(ApplicationCMD::ON_UI_CHANGED, name);
}

void UIModelLocator::removeUI(const std::string& name, const Node& node) {
  // A view that leaves after another took over its name must not remove the newcomer, so the nodes
  // are compared.
  if (getUI(name).get() == &node) known().erase(name);
}

Ptr<Node> UIModelLocator::getUI(const std::string& name) {
  const auto found = known().find(name);
  return found == known().end() ? nullptr : std::static_pointer_cast<Node>(found->second.lock());
}
