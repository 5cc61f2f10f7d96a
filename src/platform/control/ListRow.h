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
