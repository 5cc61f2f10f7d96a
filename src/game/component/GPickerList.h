// A drop-down chooser whose list opens above its button.
//
//   city_ = add(make<GPickerList<City>>(&City::name), {20, 300});
//   city_->fill(cities);
#pragma once

#include "game/common/managers/Escape.h"
#include "game/common/managers/StyleManager.h"
#include "game/component/GList.h"
#include "platform/control/Picker.h"

// A cell of such a list.
class PickerItem : public GListRow {
 protected:
  void initialize() override;
};

// Shows a record as the text that a function makes of it. The cell keeps its own copy of that
// function, so it needs nothing from the picker.
template <typename Record>
class DefaultPickerItem : public PickerItem {
 public:
  using Entry = typename List<Record>::value_type;
  using Text = std::function<std::string(const Record&)>;

  explicit DefaultPickerItem(Text text) : text_(std::move(text)) {}

 protected:
  void fill() override {
    // Null if the list holds another kind of entry; the cell then shows an empty text, as it does
    // for an index outside the list.
    const auto* all = dynamic_cast<const Collection<Entry>*>(entries());
    const bool isThere = all && index() >= 0 && index() < all->size();
    setText(isThere ? text_(*all->at(index())) : "");
  }

 private:
  Text text_;
};

// Joins a picker with a typed list of shared records. One function turns a record into text, for
// the cells and for the picker itself.
template <typename Record>
class GPickerList : public Picker {
 public:
  using Entry = typename List<Record>::value_type;
  using Text = std::function<std::string(const Record&)>;

  explicit GPickerList(Text labelField, float listHeight = 200, float listGap = 0)
      : text_(std::move(labelField)), height_(listHeight), gap_(listGap) {}

  void fill(std::vector<Entry> entries, Select select = Select::First) {
    ListView& list = Picker::list();
    list.setEntries(make<Collection<Entry>>(std::move(entries)), select);
    // Lets go of the height fixed by the last fill; otherwise the next line would measure that one
    // and the list could never grow again.
    list.setHeight(NATURAL);
    // With a limit of 200, entries that need 159 get 159 and those that need 530 get 200.
    list.setHeight(std::min(height_, list.height()));  // fewer ones stand on the button too
  }
  void setTextFormat(const TextFormat& format) { button().setTextFormat(format); }
  Entry selected() const {
    const int index = chosen();
    const auto all = entries();
    // An empty entry if nothing is chosen or there is no list of this type.
    return index >= 0 && all ? all->at(index) : Entry();
  }

 protected:
  void initialize() override {
    Picker::initialize();
    setTextFormat(StyleManager::getTextStyle("black-22"));
    Picker::list().setRows([text = text_] { return make<DefaultPickerItem<Record>>(text); },
                           vertical(gap_));
    setText([this](int index) { return text_(*entries()->at(index)); });
    escapeCloses(scope(), Picker::list(), [this] { close(); });
  }

 private:
  int chosen() const { return Picker::list().selectedIndex(); }
  Ptr<Collection<Entry>> entries() const { return Picker::list().template entriesOf<Entry>(); }

  Text text_;
  float height_, gap_;
};
