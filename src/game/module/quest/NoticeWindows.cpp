#include "game/module/quest/NoticeWindows.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/QuestManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/LoginModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/model/WorldModelLocator.h"
#include "game/common/openings/Quest.h"
#include "game/component/common/HeroScene.h"
#include "game/component/common/ScrollText.h"
#include "game/component/common/TitleRow.h"
#include "game/net/MessageManager.h"
#include "platform/device/Device.h"

namespace {

constexpr int HOT = 0, NEW = 1, PROMOTION = 4;

TitleMark markOf(const GameNoticeData& notice) {
  return notice.tag == HOT ? TitleMark::Hot : notice.tag == NEW ? TitleMark::New : TitleMark::None;
}

}  // namespace

class EventTipRender final : public TitleRow<GameNoticeData, &GameNoticeData::briefTitle, &markOf> {
 public:
  EventTipRender()
      : TitleRow({.size = {297, 66}, .plain = rgb(0xbe9656), .chosen = rgb(0xfff662)}) {}
};

void EventTipWindow::initialize() {
  TextureWindow::initialize();
  add(image("dialogBg", {900, 560}));
  setViewPort(Rect{0, 0, 900, 560});
  add(label("black-30", localText("Quest.notices"),
            {.color = ColorUtil::LABEL_TITLE, .align = Align::Center, .maxWidth = 900}),
      {0, 20});
  tabs_ = add(list<EventTipRender>({297, 432}, vertical(14)), {40, 64});
  tabs_->on(CHANGED, this, &EventTipWindow::showNotice);
  add(image("windowBox", {510, 432}), {352, 64});  // clear of the corners
  scene_ = add(make<HeroScene>(Point{502, 424}, "20038", Rect{236, 98, 236, 330}), {356, 68});
  title_ =
      add(label("black-24", "", {.color = rgb(0xffe377), .align = Align::Center, .maxWidth = 470}),
          {372, 78});
  title_->setMarkup(true);
  add(image("dialog_line", {430, 0}), {392, 118});
  text_ = add(make<ScrollText>(Point{466, 346}), {374, 134});
  addCloseButton("eventtip_close", {858, -12});
}

// News may come while it is open.
void EventTipWindow::onData() {
  const auto& fresh = LoginModelLocator::instance().notices;
  if (isOpen() && fresh == notices_) return;
  notices_ = fresh;
  tabs_->fill(notices_);
}

void EventTipWindow::showNotice() {
  const auto notice = tabs_->selected();
  title_->setText(notice ? notice->title : "");
  text_->setText(notice ? notice->content : "");
  scene_->makeRoom(*text_);
}

void EventTipWindow::onClose() {
  tabs_->reset();
  LoginModelLocator::instance().dataEventtip.reset();
  if (data<NoticeOpening>()) QuestManager::instance().executeTutorial();
}

void ActivityWindow::initialize() {
  TextureWindow::initialize();
  add(image("dialogBg", {510, 240}));
  setViewPort(Rect{0, 0, 510, 240});
  scene_ = add(make<Container>(), {8, 8});
  scene_->setClip(Rect{0, 0, 494, 224});
  scene_->add(image("4/item_light", {420, 420}), {37, -155})->setAlpha(0.6f);
  scene_->add(image("4/js-baoxiangda", {96, 96}), {199, 2});
  text_ = add(make<ScrollText>(Point{420, 120}, "black-22", LabelLook{.align = Align::Center}));
  link_ = add(StyleManager::createButton("act_btn"), {181, 168});
  link_->on(TRIGGERED, this, &ActivityWindow::follow);
  addCloseButton("close", {472, -14});
}

void ActivityWindow::onData() {
  const auto& world = WorldModelLocator::instance();
  text_->setText(world.activityMsg);
  // Beneath the chest, unless it needs the whole room.
  const bool isShort = text_->inside().height() <= 64;
  scene_->setVisible(isShort);
  text_->setPosition({45, isShort ? 108.f : 34.f});
  text_->setSize(420, isShort ? 64 : 120);
  link_->setText(world.activityBtnLabel);
}

// Whatever closes it, what waits behind it goes on. With the link lost it comes again.
void ActivityWindow::onClose() {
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
