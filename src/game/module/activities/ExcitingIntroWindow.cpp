/*
 * Lets the player choose a group of events. Each opening asks the server for the groups, and the
 * answer fills the list; a picked row sends its groupId and hides the window.
 */
#include "game/module/activities/ExcitingIntroWindow.h"

#include "game/common/managers/StyleManager.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/GIcon.h"
#include "game/module/activities/FestiveScene.h"

class ExcitingIntroWindow::ExcitingIntroRender final
    : public GListItemRenderer<IntentionGroupInfoData> {
 public:
  static constexpr Point SIZE{482, 124};

 protected:
  void initialize() override {
    GListItemRenderer::initialize();
    setSize(SIZE.x, SIZE.y);
    picture_ = add(make<GIcon>(Point{120, 120}), {0, 0});
    desc_ = add(label("black-22", "", {.maxWidth = SIZE.x - 144}), {136, 4});
    // The text may be 100 high before it shrinks, which keeps it above the line drawn at 110.
    desc_->setMaxHeight(SIZE.y - 24);
    desc_->setShrinks(true);
    add(::image("dialog_line", {SIZE.x, 0}), {0, SIZE.y - 14});
  }
  void show(IntentionGroupInfoData* group) override {
    // A row without a group is blanked, or it would still show the one before.
    picture_->setSource(group ? ResourcePath::getExcitingEventImage(integerOf(group->iconId)) : "");
    desc_->setText(group ? group->desc : "");
  }

 private:
  Ptr<GIcon> picture_;
  Ptr<GLabel> desc_;
};

void ExcitingIntroWindow::initialize() {
  // Room for three rows of 124, so 372 high.
  constexpr Point LIST{482, 3 * 124};
  constexpr float LEFT = 230, TOP = 68;
  SimpleWindow::initialize();
  addFestiveGround(*windowContainer, "4/excitingevent_title");
  windowContainer->add(image("itemBox", LIST + Point{16, 12}), {LEFT - 8, TOP - 6});
  groups_ = windowContainer->add(list<ExcitingIntroRender>(LIST), {LEFT, TOP});
  groups_->setSelects(ListView::Selects::Moment);
  groups_->on(PICKED, this, &ExcitingIntroWindow::enter);
}

void ExcitingIntroWindow::onOpen() {
  whileOpen(ApplicationCMD::GC_INTENTION_PANEL, [this](const List<IntentionGroupInfoData>& groups) {
    groups_->fill(groups, Select::None);
  });
  IntentionCGMessage::CG_INTENTION_PANEL();
}

void ExcitingIntroWindow::onClose() { groups_->reset(); }

void ExcitingIntroWindow::enter() {
  // Runs on a pick, so there is a selection. It is read before hiding, since onClose resets the
  // list.
  IntentionCGMessage::CG_INTENTION_GROUP(groups_->selected()->groupId);
  hide();
}
