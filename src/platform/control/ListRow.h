// One entry of a list, as it is seen. The list makes as many as fit, and uses them again.
#pragma once

#include "platform/control/Button.h"
#include "platform/control/Collection.h"

class ListView;

class ListRow : public Button {
 public:
  int index() const { return index_; }  // -1 while it shows nothing
  ListView* ownerList() const { return list_; }

 protected:
  void initialize() override;
  Point arrange(Point wish) override;
  void trigger() override;

  virtual void fill() = 0;  // the entry at `index`, or nothing
  virtual void placed() {}  // after each layout of the list, also when it shows nothing any more
  virtual bool takesTap() { return true; }
  const AnyCollection* entries() const;

 private:
  friend class ListView;

  ListView* list_ = nullptr;
  int index_ = -1;
};

// A row for entries of one kind. It is shown none when its entry is gone.
template <typename T>
class RowOf : public ListRow {
 public:
  using Entry = T;

  const T* data() const {
    const auto* all = dynamic_cast<const Collection<T>*>(entries());
    return all && index() >= 0 && index() < all->size() ? &all->at(index()) : nullptr;
  }

 protected:
  virtual void show(const T* entry) = 0;

 private:
  void fill() final { show(data()); }
};
