// A node made of others, painted in their order.
#pragma once

#include "platform/display/Node.h"

class Container : public Node {
 public:
  ~Container() override;

  // On top of the others, or at an index; past the end is the top. A child leaves its former
  // parent; one that is here already only changes its place in the order. Adding nothing does
  // nothing.
  template <typename T>
  Ptr<T> add(const Ptr<T>& child) {
    insert(child, children_.size());
    return child;
  }
  template <typename T>
  Ptr<T> add(const Ptr<T>& child, Point position) {
    if (child) child->setPosition(position);
    return add(child);
  }
  void insert(const Ptr<Node>& child, std::size_t index);
  void insertUnder(const Ptr<Node>& child, const Node& sibling);
  void insertOver(const Ptr<Node>& child, const Node& sibling);

  void remove(Ptr<Node> child);
  void removeAll();

  const std::vector<Ptr<Node>>& children() const { return children_; }
  int indexOf(const Node* child) const;           // -1 when it is not here
  Ptr<Node> find(const std::string& name) const;  // in the whole subtree

  // Touches inside are reported as its own, never as its children's.
  void setUnit(bool unit) { unit_ = unit; }

  Rect content() const override;

 protected:
  void paint(const Place& place, Canvas& canvas) const override;
  Ptr<Node> hitInside(Point own) override;
  void enterStage() override;
  void leaveStage() override;

 private:
  struct Kept;

  std::vector<Ptr<Node>> children_;
  mutable Ptr<Kept> kept_;  // what the children drew
  bool unit_ = false;
};

template <typename... Args>
void Node::raiseUp(const Event<Args...>& event, std::type_identity_t<Args>... args) {
  std::vector<Ptr<Node>> chain;  // fixed at the start: a listener may take the panel off
  for (Node* node = this; node; node = node->parent_) {
    chain.push_back(std::static_pointer_cast<Node>(node->shared_from_this()));
  }
  for (const auto& node : chain) node->raise(event, args...);
}
