// A list's row for entries of one kind. It is shown none when its entry is gone.
#pragma once

#include "platform/control/ListRow.h"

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
