#include "game/module/quest/NoticeWindows.h"

#include "game/common/Openings.h"
#include "game/common/managers/QuestManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/LoginModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/model/WorldModelLocator.h"
#include "game/component/common/Panels.h"
#include "game/net/MessageManager.h"
#include "platform/device/Device.h"

namespace {

constexpr int HOT = 0, NEW = 1, PROMOTION = 4;

// A text that scrolls when it is long.
Ptr<ScrollArea> scrolling(Container& where, const Rect& box, const Ptr<GLabel>& text) {
  const auto area = where.add(make<ScrollArea>(), {box.x, box.y});
  area->setSize(box.width, box.height);
  area->setScrolling(ScrollArea::Scrolls::Never, ScrollArea::Scrolls::WhenLarger);
  area->inside().add(text);
  text->setMarkup(true);
  return area;
}

}  // namespace

class EventTipRender final : public SimpleListItem<GameNoticeData> {
 public:
  EventTipRender() : SimpleListItem({297, 66}) {}

  void setSelected(bool selected) override {
    SimpleListItem::setSelected(selected);
    title_->setColor(selected ? rgb(0xfff662) : rgb(0xbe9656));
  }

 protected:
  void initialize() override {
    SimpleListItem::initialize();
    title_ = add(
        label("black-22", "", {.color = rgb(0xbe9656), .align = Align::Center, .maxWidth = 297}),
        {0, 19});
    title_->setMarkup(true);
    title_->setTouchable(false);
    hot_ = add(image("eventtip_hot"), {0, 0});
    new_ = add(image("eventtip_new"), {0, 0});
  }
  void show(GameNoticeData* notice) override {
    title_->setText(notice ? notice->briefTitle : "");
    hot_->setVisible(notice && notice->tag == HOT);
    new_->setVisible(notice && notice->tag == NEW);
  }

 private:
  Ptr<GLabel> title_;
  Ptr<Node> hot_, new_;
};

void EventTipWindow::initialize() {
  TextureWindow::initialize();
  add(image("dialogBg", {900, 560}));
  setViewPort(Rect{0, 0, 900, 560});
  tabs_ = add(list<EventTipRender>({297, 500}, vertical(14)), {24, 30});
  tabs_->on(CHANGED, this, &EventTipWindow::showNotice);
  add(image("windowBox", {548, 506}), {330, 27});
  title_ =
      add(label("black-24", "", {.color = rgb(0xffe377), .align = Align::Center, .maxWidth = 500}),
          {354, 44});
  title_->setMarkup(true);
  add(image("dialog_line", {460, 0}), {374, 84});
  text_ = label("black-20", "", {.color = rgb(0xf0e1b6), .maxWidth = 500});
  area_ = scrolling(*this, {354, 100, 500, 416}, text_);
  addCloseButton("eventtip_close", {858, -12});
}

// News may come while it is open.
void EventTipWindow::onData() {
  const auto& fresh = LoginModelLocator::instance().dataEventtip;
  if (isOpen() && (!fresh || *fresh == notices_)) return;
  if (fresh) notices_ = *fresh;
  tabs_->fill(notices_);
}

void EventTipWindow::showNotice() {
  const auto notice = tabs_->selected();
  title_->setText(notice ? notice->title : "");
  text_->setText(notice ? notice->content : "");
  area_->setScrollPosition({0, 0});
}

void EventTipWindow::onClose() {
  TextureWindow::onClose();
  tabs_->reset();
  LoginModelLocator::instance().dataEventtip.reset();
  if (data<NoticeOpening>()) QuestManager::instance().executeTutorial();
}

void ActivityWindow::initialize() {
  TextureWindow::initialize();
  add(image("dialogBg", {510, 240}));
  setViewPort(Rect{0, 0, 510, 240});
  text_ = label("black-22", "", {.color = rgb(0xf0e1b6), .align = Align::Center, .maxWidth = 420});
  area_ = scrolling(*this, {45, 34, 420, 120}, text_);
  link_ = add(StyleManager::createButton("act_btn"), {181, 168});
  link_->on(TRIGGERED, this, &ActivityWindow::follow);
  addCloseButton("close", {472, -14});
}

void ActivityWindow::onData() {
  const auto& world = WorldModelLocator::instance();
  text_->setText(world.activityMsg);
  link_->setText(world.activityBtnLabel);
  area_->setScrollPosition({0, 0});
}

// Whatever closes it, what waits behind it goes on. With the link lost it comes again.
void ActivityWindow::onClose() {
  TextureWindow::onClose();
  if (!MessageManager::instance().connected()) return;
  if (std::exchange(PlayerModelLocator::instance().outActivity_OpenEbale, false)) {
    QuestManager::instance().executeTutorial();
  }
}

void ActivityWindow::follow() {
  CommonCGMessage::CG_ALERT_BOX_CLICK(PROMOTION);
  Device::browse(WorldModelLocator::instance().activityUrl);
  hide();
}
