// What is on the screen, by name: the tutorial points at these, icons fly to them.
#pragma once

#include <string>

#include "platform/display/Node.h"

class UIModelLocator {
 public:
  // Takes the name over from whoever had it, and tells ON_UI_CHANGED.
  static void addUI(const std::string& name, Node& node);
  static void removeUI(const std::string& name, const Node& node);  // only its own
  static Ptr<Node> getUI(const std::string& name);
};
