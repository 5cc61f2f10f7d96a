// A sequence that lists and tab bars follow.
#pragma once

#include <vector>

#include "platform/core/Scope.h"

// What happened to it. All entries were exchanged when it is a refill.
struct Change {
  enum class Kind { Inserted, Removed, Replaced, Refilled };
  Kind kind;
  int index = 0;
};

class AnyCollection : public Owner {
 public:
  virtual int size() const = 0;
  bool isEmpty() const { return size() == 0; }
  Callbacks<const Change&>& changes() { return changes_; }

 private:
  Callbacks<const Change&> changes_;
};

template <typename T>
class Collection : public AnyCollection {
 public:
  Collection() = default;
  explicit Collection(std::vector<T> entries) : entries_(std::move(entries)) {}

  int size() const override { return static_cast<int>(entries_.size()); }
  const std::vector<T>& entries() const { return entries_; }
  const T& at(int index) const { return entries_.at(static_cast<std::size_t>(index)); }
  auto begin() const { return entries_.begin(); }
  auto end() const { return entries_.end(); }

  int indexOf(const T& entry) const {
    const auto found = std::ranges::find(entries_, entry);
    return found == entries_.end() ? -1 : static_cast<int>(found - entries_.begin());
  }

  void refill(std::vector<T> entries) {
    entries_ = std::move(entries);
    changes().call({Change::Kind::Refilled});
  }
  void clear() { refill({}); }
  void add(T entry) { insert(size(), std::move(entry)); }
  void insert(int index, T entry) {
    index = std::clamp(index, 0, size());
    entries_.insert(entries_.begin() + index, std::move(entry));
    changes().call({Change::Kind::Inserted, index});
  }
  void remove(int index) {
    if (index < 0 || index >= size()) return;
    entries_.erase(entries_.begin() + index);
    changes().call({Change::Kind::Removed, index});
  }
  void replace(int index, T entry) {
    if (index < 0 || index >= size()) return;
    entries_[static_cast<std::size_t>(index)] = std::move(entry);
    redraw(index);
  }
  void redraw(int index) { changes().call({Change::Kind::Replaced, index}); }

 private:
  std::vector<T> entries_;
};
