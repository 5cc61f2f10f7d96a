// A row of a quest list: its title alone.
#pragma once

#include "game/common/managers/StyleManager.h"
#include "game/component/common/Panels.h"

template <typename Quest, std::string Quest::*title>
class TitleRow final : public SimpleListItem<Quest> {
 public:
  TitleRow() : SimpleListItem<Quest>({266, 70}) {}

  void setSelected(bool selected) override {
    SimpleListItem<Quest>::setSelected(selected);
    name_->setColor(selected ? rgb(0xffe377) : rgb(0xf0e1b6));
  }

 protected:
  void initialize() override {
    SimpleListItem<Quest>::initialize();
    name_ = this->add(
        label("black-22", "", {.color = rgb(0xf0e1b6), .align = Align::Center, .maxWidth = 266}),
        {0, 21});
    name_->setShrinks(true);
    name_->setTouchable(false);
  }
  void show(Quest* quest) override { name_->setText(quest ? quest->*title : ""); }

 private:
  Ptr<GLabel> name_;
};
