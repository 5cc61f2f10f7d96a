#include "game/module/tech/TechWindow.h"

#include "game/module/tech/TechItem.h"

void TechWindow::initialize() {
  TabWindow::initialize();
  technologies_ = add(list<TechItem>({893, 480}, vertical(5)), {26, 10});
  always(ApplicationCMD::GC_TECH_LIST, &TechWindow::fill);
  always(ApplicationCMD::GC_TECH_ITEM_UPDATE, [this](const Ptr<TechnologyInfoData>& technology) {
    TechItem::startClock(*technology);
    technologies_->replace(technology, &TechnologyInfoData::techID);
  });
}

// Those under research first, those that are done last.
void TechWindow::fill(const List<TechnologyInfoData>& technologies) {
  if (!isOpen()) return;
  auto sorted = technologies;
  const auto text = [](int value) { return textOf(value); };
  std::ranges::stable_sort(sorted, [&](const auto& one, const auto& other) {
    if (one->researched != other->researched) return one->researched < other->researched;
    const auto keys = [&](const TechnologyInfoData& tech) {
      return std::tuple(text(tech.leftResearchTime), text(tech.unlocked), text(tech.investStep));
    };
    return keys(*one) > keys(*other);
  });
  for (const auto& technology : sorted) TechItem::startClock(*technology);
  technologies_->fill(std::move(sorted), Select::None);
  choose();
}

void TechWindow::onClose() { technologies_->reset(); }

void TechWindow::onData() {
  if (isOpen()) choose();
}

// The one that a link has named, and nothing when there is no such.
void TechWindow::choose() {
  const int* wanted = data<int>();
  if (wanted && *wanted != 0) {
    technologies_->setSelectedIndex(-1);
    return technologies_->scrollTo([id = *wanted](const auto& tech) { return tech->techID == id; });
  }
  if (technologies_->all().size() > 0) technologies_->setSelectedIndex(0);
}
