// A button of the main screen with what draws the eye to it, and menus that open out of it. What
// differs is told to whoever lays it out: its group, or the menu it belongs to.
//
//   const auto quests = make<Menu>(button);
//   functions.bind(&GameFuncModelLocator::quest, quests.get(), &Menu::setVisible);
//   group->addMenu(3, quests);
#pragma once

#include <map>

#include "game/component/GButton.h"
#include "game/component/GLabel.h"
#include "game/component/common/Badge.h"
#include "platform/display/Movie.h"

class Menu : public Container {
 public:
  enum class Shine { Over, Under };
  enum class AfterTap { ShinesOn, Stops };
  enum class Opens { Below, Beside };

  explicit Menu(Ptr<GButton> button, Opens opens = Opens::Below)
      : opens_(opens), button_(std::move(button)) {}

  const Ptr<GButton>& displayButton() const { return button_; }

  void setVisible(bool visible) override;  // also whether it can be touched
  void setOpen(bool open);                 // its place is kept although it isn't there yet
  bool isOpen() const { return open_; }
  void setActive(bool active);  // whether it takes part at all
  bool isActive() const { return active_; }
  bool showAvailable() const { return active_ && (visible() || open_); }
  void reset();

  void setShineArgs(Shine place, AfterTap afterTap = AfterTap::ShinesOn);
  void setShowShine(bool shines);
  bool showShine() const { return shines_; }
  void setShowtip(bool shown);  // the small flag
  void setCount(int count);     // the number on it; none for 0

  // While it has children, it takes part and shines as they do.
  void addMenu(const Ptr<Menu>& child);
  const std::vector<Ptr<Menu>>& childrenMenus() const { return children_; }

  // Shows the children of a menu that was touched.
  static inline std::function<void(Menu& menu, Opens opens)> openChildren;

  std::function<void()> onStateChange;

 protected:
  void initialize() override;

 private:
  void changedState();
  void childChanged();
  void touched(Touch& touch);

  Opens opens_;
  Ptr<GButton> button_;
  std::vector<Ptr<Menu>> children_;
  Ptr<Movie> shine_;
  Ptr<Node> flag_;
  Ptr<Badge> count_;
  Shine shinePlace_ = Shine::Under;  // beneath its words
  AfterTap afterTap_ = AfterTap::ShinesOn;
  bool open_ = false, active_ = true, shines_ = false;
};

// Menus in a row or a column. Each place shows the first of its menus that is available; places
// without one take no room.
class MenuGroup : public Container {
 public:
  enum class Direction { Horizontal, Vertical };

  // A gap below 0 goes to the left, or up.
  explicit MenuGroup(float gap = 80, Direction direction = Direction::Horizontal)
      : gap_(gap), direction_(direction) {}

  void addMenu(int index, const Ptr<Menu>& menu);
  void setActives(const std::vector<int>& indexes, bool active);
  void resetState();
  void layout();
  const std::map<int, std::vector<Ptr<Menu>>>& indexMenus() const { return places_; }

  std::function<void()> onLayout;

 private:
  float gap_;
  Direction direction_;
  std::map<int, std::vector<Ptr<Menu>>> places_;
};
