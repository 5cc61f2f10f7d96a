// The game's lists of records.
//
//   rows_ = add(list<PrivilegeRow>({893, 420}, vertical(5)), {24, 60});
//   rows_->fill(privileges, Select::None);
//
//   class PrivilegeRow : public GListItemRenderer<PrivilegeInfoData> {
//     void show(PrivilegeInfoData* privilege) override { name_->setText(privilege ? … : ""); }
//   };
#pragma once

#include "game/net/protocol/Wire.h"
#include "platform/control/ListView.h"

class Model;

// A cell that the tutorial can point at: it bears its list's name and its index.
class GListRow : public ListRow {
 protected:
  void placed() override;
  void enterStage() override;

 private:
  int named_ = -1;
};

template <typename Record>
class GListItemRenderer : public GListRow {
 public:
  using Entry = typename List<Record>::value_type;  // a number, a text, or a shared record
  static constexpr bool isShared = !std::is_same_v<Entry, Record>;
  using Shown = std::conditional_t<isShared, Record*, const Record*>;

  // None while it shows nothing.
  Shown data() const {
    if constexpr (isShared) {
      return data_.get();
    } else {
      return data_ ? &*data_ : nullptr;
    }
  }

 protected:
  virtual void show(Shown entry) = 0;

 private:
  void fill() final {
    const auto* all = dynamic_cast<const Collection<Entry>*>(entries());
    const bool isThere = all && index() >= 0 && index() < all->size();
    const auto before = std::exchange(data_, isThere ? Held(all->at(index())) : Held());
    if constexpr (std::is_base_of_v<Model, Record> && isShared) {
      if (before) before->unbind(this);  // `show` binds anew
    }
    show(data());
  }

  using Held = std::conditional_t<isShared, Entry, std::optional<Entry>>;
  Held data_{};
};

template <typename Row>
class GList : public ListView {
 public:
  using Entry = typename Row::Entry;

  // A list stays where it was scrolled to, unless its first entry is selected. Where it shows now
  // this and now that, `about` says what, such as a hero's id: another one begins at its top.
  void fill(std::vector<Entry> entries, Select select = Select::First,
            const std::string& about = {}) {
    if (std::exchange(about_, about) != about) setScrollPosition({});
    setEntries(make<Collection<Entry>>(std::move(entries)), select);
  }
  // Plain values are shared here.
  template <typename Record>
    requires(!std::is_same_v<Record, Entry>)
  void fill(const std::vector<Record>& records, Select select = Select::First,
            const std::string& about = {}) {
    std::vector<Entry> entries;
    for (const Record& record : records) entries.push_back(std::make_shared<Record>(record));
    fill(std::move(entries), select, about);
  }

  void reset() {
    fill({}, Select::None);
    validate();
  }

  Collection<Entry>& all() const { return static_cast<Collection<Entry>&>(*entries()); }

  // The first that is chosen, or an empty one.
  Entry selected() const { return selectedIndex() >= 0 ? all().at(selectedIndex()) : Entry(); }
  std::vector<Entry> allSelected() const {
    std::vector<Entry> chosen;
    for (const int index : selectedIndices()) chosen.push_back(all().at(index));
    return chosen;
  }

  // A record takes the place of the one with its id, or that one is changed where it stands. Choice
  // and scrolling stay, and nobody is told.
  //
  //   rows_->replace(technology, &TechnologyInfoData::techID);
  //   rows_->change(aimId, &AimInfoData::id, [=](AimInfoData& aim) { aim.getPrize = getPrize; });
  template <typename Member>
  void replace(const Entry& record, Member id) {
    const int index = indexOf(std::invoke(id, *record), id);
    if (index >= 0) all().replace(index, record);
  }
  template <typename Id, typename Member, typename Edit>
  void change(const Id& value, Member id, Edit edit) {
    const int index = indexOf(value, id);
    if (index < 0) return;
    edit(*all().at(index));
    all().redraw(index);
  }

  // Selects the first entry that is such, and brings it into sight.
  template <typename Matches>
  void scrollTo(Matches matches) {
    const auto found = std::ranges::find_if(all().entries(), matches);
    if (found == all().entries().end()) return;
    const int index = static_cast<int>(found - all().entries().begin());
    showIndex(index);
    setSelectedIndex(index);
  }

 protected:
  void initialize() override {
    ListView::initialize();
    setEntries(make<Collection<Entry>>(), Select::None);
  }

 private:
  template <typename Id, typename Member>
  int indexOf(const Id& value, Member id) const {
    const auto found = std::ranges::find_if(
        all(), [&](const Entry& known) { return known && std::invoke(id, *known) == value; });
    return found == all().end() ? -1 : static_cast<int>(found - all().begin());
  }

  std::string about_;
};

// What its rows are made with comes last.
template <typename Row, typename... Arguments>
Ptr<GList<Row>> list(Point size, ListLayout layout = vertical(), Arguments... arguments) {
  const auto made = make<GList<Row>>();
  made->setRows([=] { return make<Row>(arguments...); }, layout);
  made->setSize(size.x, size.y);
  return made;
}
