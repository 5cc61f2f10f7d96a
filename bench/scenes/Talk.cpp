// A lively channel: ten lines in one frame are laid out together.
#include "../Compare.h"
#include "../Scene.h"
#include "game/constant/ApplicationCMD.h"
#include "support/City.h"

namespace {

void frameWith(int lines, int frame) {
  for (int line = 0; line < lines; ++line) {
    Talk::say("GC_CHAT_MSG", {{"content", "天下英雄，唯使君与操耳 " + std::to_string(frame)},
                              {"fromRoleName", "曹操"},
                              {"fromRoleUUID", "9"},
                              {"scope", 2}});
  }
  DeviceWindow::step();
}

bool costsLessThanTwo() {
  NResponder::dispatch(ApplicationCMD::CHAT_SWITCH, true, true);
  until([] { return false; }, 5ms, 1s);
  for (int frame = 0; frame < 5; ++frame) frameWith(10, frame);  // the panel is full
  const Cost cost = measure(
      60, threadTime, [](int frame) { frameWith(1, frame); },
      [](int frame) { frameWith(10, frame); });
  return judgeRatio("ten lines in the open chat, against one", cost, 2);
}

const Scene TALK{"talk", costsLessThanTwo};

}  // namespace
