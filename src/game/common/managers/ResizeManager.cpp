/*
 * Works out where a node belongs at a side, a corner or the middle of the screen or of another
 * node's area, and moves it there. add() hangs a Registration on the target's scope and notes it
 * in a map of weak pointers, so the map keeps no target alive. Entering the stage and both forms
 * of refresh() lead to countPosition(), which finds the point on the stage and converts it for the
 * parent.
 */
#include "game/common/managers/ResizeManager.h"

#include <unordered_map>

#include "framework/bus/NResponder.h"
#include "game/common/managers/StageManager.h"
#include "platform/display/Container.h"

namespace {

struct Registration : Activity {
  std::weak_ptr<Owner> target;
  Placement placement;
  Ptr<Activity> entering;
};

// Each hangs on the scope of its target.
std::unordered_map<const Node*, std::weak_ptr<Registration>>& registrations() {
  // Never freed, so that nodes destroyed late at exit still find it.
  static auto& known = *new std::unordered_map<const Node*, std::weak_ptr<Registration>>;
  return known;
}

Ptr<Registration> find(const Node& target) {
  const auto found = registrations().find(&target);
  const auto known = found == registrations().end() ? nullptr : found->second.lock();
  // A removed registration can still be in the map, so its flag is checked as well.
  return known && !known->over ? known : nullptr;
}

int whole(float value) { return static_cast<int>(value); }

// Left or top, the middle rounded down, right or bottom.
float aligned(int part, float room) {
  if (part == 0) return 0;
  // A room of 101 gives 50. It is negative when the target is larger than the area: -3 gives -2.
  return part == 1 ? static_cast<float>(whole(room) >> 1) : room;
}

// Cuts off the fraction at each step: offset 10.7, start 2.5 and scale 1.5 give 10, then 7, then
// 10.
int shifted(float offset, float start, float scale) {
  return whole(static_cast<float>(whole(static_cast<float>(whole(offset)) - start)) * scale);
}

}  // namespace

void ResizeManager::add(const Ptr<Node>& target, Placement placement) {
  if (!target || find(*target)) return;
  const auto known = std::make_shared<Registration>();
  known->target = target;
  known->placement = std::move(placement);
  target->scope().add(known);
  // Dead entries go only here, which keeps the map from growing as nodes come and go.
  std::erase_if(registrations(), [](const auto& entry) { return entry.second.expired(); });
  registrations()[target.get()] = known;
  // Holds a bare pointer, since a shared one in the target's own listener would keep the target
  // alive.
  known->entering =
      target->on(ADDED_TO_STAGE, target.get(), [node = target.get()] { refresh(*node); });
  refresh(*target);
}

void ResizeManager::replace(const Ptr<Node>& target, Placement placement) {
  if (const auto known = target ? find(*target) : nullptr) {
    known->placement = std::move(placement);
    return refresh(*target);
  }
  add(target, std::move(placement));
}

void ResizeManager::remove(const Node& target) {
  // Ends the stage listener too, and find() no longer returns the registration, so add() can
  // register the target anew.
  if (const auto known = find(target)) known->over = known->entering->over = true;
}

bool ResizeManager::hasResize(const Node& target) { return find(target) != nullptr; }

Callbacks<>& ResizeManager::resizeListeners() {
  static auto& listeners = *new Callbacks<>;
  return listeners;
}

void ResizeManager::refresh() {
  // Works on a copy, because a placed callback may add registrations and so change the map during
  // the loop.
  const auto all = registrations();
  for (const auto& [node, registration] : all) {
    const auto known = registration.lock();
    const auto target = known ? known->target.lock() : nullptr;
    if (target) refresh(static_cast<Node&>(*target));
  }
  resizeListeners().call();
  NResponder::dispatch(RESIZED);
}

void ResizeManager::refresh(Node& target) {
  const auto known = find(target);
  const auto position = known ? countPosition(target, known->placement) : std::nullopt;
  if (!position) return;
  target.setPosition(*position);
  if (known->placement.placed) known->placement.placed();
}

std::optional<Point> ResizeManager::countPosition(const Node& target, const Placement& placement) {
  if (!target.isOnStage()) return std::nullopt;
  const auto space = std::static_pointer_cast<Node>(placement.space.lock());
  const Rect room = space ? space->bounds(nullptr) : StageManager::screen();
  const Rect own = target.content(), shown = target.bounds(nullptr);
  const float usual = StageManager::scaleFactor;
  // The scale at which the target is seen: 100 units shown 150 wide give 1.5. An empty target has
  // none, so the usual one stands in.
  const float across = own.width > 0 && shown.width > 0 ? shown.width / own.width : usual;
  const float down = own.height > 0 && shown.height > 0 ? shown.height / own.height : usual;
  Rect area{own.x, own.y, shown.width, shown.height};
  if (const auto& port = target.viewPort()) {
    area = {port->x * across, port->y * down, port->width * across, port->height * down};
  }
  // Counts from 0, so that the remainder gives the column and the quotient the row: BottomCenter
  // is 8, so 7, column 1 and row 2.
  const int anchor = static_cast<int>(placement.anchor) - 1;
  // With a room 800 wide from 0, a target 200 wide in the middle column, offset 10 and scale 1, x
  // is 300 + 10 = 310.
  const Point stage{room.x + aligned(anchor % 3, room.width - area.width) +
                        static_cast<float>(shifted(placement.offset.x, area.x, across)),
                    room.y + aligned(anchor / 3, room.height - area.height) +
                        static_cast<float>(shifted(placement.offset.y, area.y, down))};
  return static_cast<const Node*>(target.parent())->fromStage(stage);
}
