/*
 * Keeps the child list and each child's parent_ in step, and passes painting, touches and stage
 * changes on to the children. Listeners may change the tree while it is being walked, so lists are
 * copied and parents checked again after calls that can reach them. Painting keeps the quads of a
 * calm subtree and copies them in later frames, for which it relies on changed() being called with
 * each change of the list.
 */
#include "platform/display/Container.h"

// What the children drew. As long as nothing changes they would draw the same.
struct Container::Kept {
  // The quads are in stage coordinates with alpha and clip worked in, so any difference in these
  // makes them useless.
  bool isFor(const Place& place) const {
    return matrix == place.matrix && alpha == place.alpha && lens == *place.lens;
  }
  std::uint32_t frame;
  Matrix matrix;
  float alpha;
  Lens lens;
  std::vector<Quad> quads;
};

Container::~Container() {
  // Children that others still hold live on and must not point to a parent that is gone.
  for (const auto& child : children_) child->parent_ = nullptr;
}

void Container::insert(const Ptr<Node>& child, std::size_t index) {
  if (!child || child.get() == this || isInside(*child)) return;
  const Ptr<Node> added = child;  // the caller's may be the one in a list that changes now
  if (added->parent_ == this) {
    std::erase(children_, added);
    // The index counts in the list without the child, and is held to its end.
    children_.insert(children_.begin() + std::min(index, children_.size()), added);
    return changed();
  }
  if (added->parent_) added->parent_->remove(added);
  added->parent_ = this;
  children_.insert(children_.begin() + std::min(index, children_.size()), added);
  changed();
  // Comes last, so that listeners find the child in its place with its parent set.
  if (isOnStage()) added->enterStage();
}

void Container::insertUnder(const Ptr<Node>& child, const Node& sibling) {
  const int own = indexOf(child.get()), index = indexOf(&sibling);
  // Taking out a child that stands before the sibling moves the sibling down by one. To put A
  // under C in A B C, index 2 becomes 1, which gives B A C.
  if (index >= 0) insert(child, own >= 0 && own < index ? index - 1 : index);
}

void Container::insertOver(const Ptr<Node>& child, const Node& sibling) {
  const int own = indexOf(child.get()), index = indexOf(&sibling);
  // The same shift: A over B in A B C goes to index 1, which gives B A C, while C over A goes to 0
  // + 1.
  if (index >= 0) insert(child, own >= 0 && own < index ? index : index + 1);
}

// Taken by value: the caller's pointer may be the list's own entry, as in removeAll, and the child
// must outlive its erasure.
void Container::remove(Ptr<Node> child) {
  if (!child || child->parent_ != this) return;
  changed();
  if (child->onStage_) child->leaveStage();
  if (child->parent_ != this) return;  // its own handler was faster
  child->parent_ = nullptr;
  std::erase(children_, child);
}

void Container::removeAll() {
  while (!children_.empty()) remove(children_.back());
}

int Container::indexOf(const Node* child) const {
  const auto found = std::ranges::find(children_, child, &Ptr<Node>::get);
  return found == children_.end() ? -1 : static_cast<int>(found - children_.begin());
}

// Depth first: all that lies in a child is searched before the next child. The container itself
// isn't compared.
Ptr<Node> Container::find(const std::string& name) const {
  for (const auto& child : children_) {
    if (child->name() == name) return child;
    const auto* container = dynamic_cast<const Container*>(child.get());
    if (const auto found = container ? container->find(name) : nullptr) return found;
  }
  return nullptr;
}

Rect Container::content() const {
  std::optional<Box> all;
  for (const auto& child : children_) {
    const Box box = ::bounds(child->matrix_ * Box(child->content()));
    // Children without an area are left out, or an empty one far away would stretch the result.
    if (box.area() > 0) all = all ? all->joinedWith(box) : box;
  }
  return all.value_or(Box{}).rect();
}

void Container::paint(const Place& place, Canvas& canvas) const {
  std::vector<Quad>& quads = canvas.quads;
  const bool isCalm = isSameSince(frame_ - 1);
  // Kept quads serve only while nothing has changed since they were drawn and the place is the
  // same.
  if (isCalm && kept_ && isSameSince(kept_->frame) && kept_->isFor(place)) {
    quads.insert(quads.end(), kept_->quads.begin(), kept_->quads.end());
    return;
  }
  // Quads before this one were drawn by others and don't belong to what is kept. An index stays
  // valid when the list grows.
  const auto start = static_cast<std::ptrdiff_t>(quads.size());
  for (const auto& child : children_) child->draw(place, canvas);
  // Lenses compare `turned` by pointer, which says nothing about the corners behind it, so nothing
  // is kept under a turned clip.
  if (!isCalm || place.lens->turned) return;  // what changes in each frame is kept in vain
  if (!kept_) kept_ = std::make_shared<Kept>();
  *kept_ = {frame_, place.matrix, place.alpha, *place.lens, std::move(kept_->quads)};
  kept_->quads.assign(quads.begin() + start, quads.end());
}

Ptr<Node> Container::hitInside(Point own) {
  // From the last child to the first, as later ones are painted on top.
  for (std::size_t i = children_.size(); i-- > 0;) {
    const Ptr<Node> found = children_[i]->hit(own);
    // A unit too is hit only where one of its children is, not in the gaps between them.
    if (found) return unit_ ? std::static_pointer_cast<Node>(shared_from_this()) : found;
  }
  return nullptr;
}

void Container::enterStage() {
  Node::enterStage();
  const auto children = children_;  // a listener may add or remove some
  for (const auto& child : children) {
    // Skips children that a listener has taken away or that have entered already, and all the rest
    // once this container itself has left the stage.
    if (child->parent_ == this && isOnStage() && !child->onStage_) child->enterStage();
  }
}

// The reverse of entering: children leave before their container does.
void Container::leaveStage() {
  const auto children = children_;
  for (const auto& child : children) {
    if (child->parent_ == this && child->onStage_) child->leaveStage();
  }
  Node::leaveStage();
}
