/*
 * Shows a list of events beside the details of the selected one. Lists arrive through onData, and
 * by message while the window is open; both go to fill, which selects the first row. A selection
 * asks the server for the event's details, and its answer goes on to content_.
 */
#include "game/module/activities/OpenServerEventWindow.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/GIcon.h"
#include "game/constant/ApplicationCMD.h"
#include "game/module/activities/FestiveScene.h"
#include "game/module/activities/OpenServerEventContent.h"

void OpenServerEventWindow::initialize() {
  constexpr float LEFT = 24, TOP = 26, HEAD = 40;
  SimpleWindow::initialize();
  windowContainer->add(festiveScene("", {650, 200}), {LEFT, 14});
  windowContainer->add(icon(ResourcePath::getHeroHalfImage("20012"), {243, 340}), {552, 84});
  windowContainer->add(image("4/excitingevent_title"), {260, -60});
  windowContainer->add(image("itemBox", {EVENT.size.x + 16, 464}), {LEFT + 4, TOP - 4});
  windowContainer->add(image("4/pl_top_title", {EVENT.size.x, HEAD}), {LEFT + 12, TOP});
  windowContainer->add(
      label("black-22", localText("ExcitingEventWindow.eventList"),
            {.color = ColorUtil::LABEL_TITLE, .align = Align::Center, .maxWidth = EVENT.size.x}),
      {LEFT + 12, TOP + 6});
  // The view is five rows high: 5 * 73 = 365.
  events_ = windowContainer->add(list<OpenServerEventRender<IntentionBriefInfoData>>(
                                     {EVENT.size.x, 5 * EVENT.size.y}, vertical(), EVENT),
                                 {LEFT + 12, TOP + HEAD + 6});
  events_->on(CHANGED, this, [this] {
    // Nothing may be selected, as after fill with an empty list, and then nothing is asked.
    if (const auto event = events_->selected())
      IntentionCGMessage::CG_INTENTION_OPEN_SERVER_DETAIL(event->intentionType);
  });
  content_ = windowContainer->add(make<OpenServerEventContent>(), {LEFT + 309, TOP});
  // The handler writes to content_, so the panel is made before it.
  always(ApplicationCMD::GC_INTENTION_DETAIL,
         [this](int intentionType, const std::string& name, const std::string& desc, int state) {
           content_->setData(intentionType, name, desc, state);
         });
}

void OpenServerEventWindow::onData() {
  if (const auto* events = data<List<IntentionBriefInfoData>>()) fill(*events);
}

void OpenServerEventWindow::onOpen() {
  whileOpen(ApplicationCMD::GC_INTENTION_GROUP_OPEN_SERVER, &OpenServerEventWindow::fill);
}

void OpenServerEventWindow::fill(const List<IntentionBriefInfoData>& events) {
  // Without rows no selection will ask for new details, so the old ones are cleared here. Type 0
  // also keeps the button from sending a claim for an event that is gone.
  if (events.empty()) content_->setData(0, "", "", 0);
  events_->fill(events, events.empty() ? Select::None : Select::First);
}
