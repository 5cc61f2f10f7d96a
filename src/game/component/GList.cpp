/*
 * Registers each list cell for lookup under its list's name and its index; cells of an unnamed
 * list stay unregistered.
 */
#include "game/component/GList.h"

#include "game/common/model/UIModelLocator.h"
#include "platform/data/Numbers.h"

void GListRow::placed() {
  const std::string& list = ownerList()->name();
  if (list.empty()) return;
  if (std::exchange(named_, index()) != index()) {
    // Must come before `setName`, while `name()` still gives the old entry.
    UIModelLocator::removeUI(name(), *this);
    setName(index() < 0 ? "" : list + "_" + textOf(index()));
  }
  if (index() >= 0 && UIModelLocator::getUI(name()).get() != this)
    UIModelLocator::addUI(name(), *this);
}

// Lists may share a name: the one in sight bears it.
void GListRow::enterStage() {
  ListRow::enterStage();
  if (index() >= 0) placed();
}
