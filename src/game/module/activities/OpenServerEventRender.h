// A row that names an activity or an event, marked where it is new or much wanted.
//
//   using Row = OpenServerEventRender<IntentionBriefInfoData>;
//   events_ = add(list<Row>({283, 420}, vertical(), EVENT));
#pragma once

#include "game/component/common/TitleRow.h"
#include "game/net/protocol/Intention.h"

template <typename Event>
TitleMark markOf(const Event& event) {
  constexpr int TYPE_NEW = 1, TYPE_HOT = 2;
  return event.markId == TYPE_NEW   ? TitleMark::New
         : event.markId == TYPE_HOT ? TitleMark::Hot
                                    : TitleMark::None;
}

template <typename Event>
using OpenServerEventRender = TitleRow<Event, &Event::name, &markOf<Event>>;

inline constexpr TitleLook EVENT{.size = {283, 73}, .picture = "activitybtn"};
