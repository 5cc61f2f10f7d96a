// A row that is only a title, marked where it is new or much wanted.
//
//   using Article = TitleRow<StrategyInfoData, &StrategyInfoData::title>;
//   articles_ = add(list<Article>({266, 420}), {20, 62});
//
// A look of its own comes last: list<Article>({297, 500}, vertical(), TitleLook{.size = {297, 66}}).
#pragma once

#include "game/common/ColorUtil.h"
#include "game/component/GList.h"

class GLabel;

struct TitleLook {
  Point size{266, 70};
  Color plain = ColorUtil::LABEL_NORMAL, chosen = ColorUtil::LABEL_TITLE;
  const char* picture = "item";
};
enum class TitleMark { None, Hot, New };

// What stands on such a row.
class TitleOfRow : public Container {
 public:
  explicit TitleOfRow(TitleLook look) : look_(look) {}

  void dress(Button& row) const;
  void show(const std::string& title, TitleMark mark);  // with markup
  void setChosen(bool chosen);

 protected:
  void initialize() override;

 private:
  TitleLook look_;
  Ptr<GLabel> name_;
  Ptr<Node> hot_, new_;
};

template <typename Record, std::string Record::*title, TitleMark (*markOf)(const Record&) = nullptr>
class TitleRow : public GListItemRenderer<Record> {
 public:
  explicit TitleRow(TitleLook look = {}) : title_(make<TitleOfRow>(look)) {}

  void setSelected(bool selected) override {
    GListItemRenderer<Record>::setSelected(selected);
    title_->setChosen(selected);
  }

 protected:
  void initialize() override {
    GListItemRenderer<Record>::initialize();
    title_->dress(*this);
    this->add(title_);
  }
  void show(Record* record) override {
    TitleMark mark = TitleMark::None;
    if constexpr (markOf != nullptr) {
      if (record) mark = markOf(*record);
    }
    title_->show(record ? record->*title : "", mark);
  }

 private:
  Ptr<TitleOfRow> title_;
};
