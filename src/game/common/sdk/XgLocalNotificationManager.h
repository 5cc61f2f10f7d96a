// What the server wants the player to be reminded of while he is away, and when each is due.
#pragma once

#include "game/common/sdk/Adapter.h"
#include "game/net/protocol/Xingpush.h"
#include "platform/core/Clock.h"

class XgLocalNotificationManager : public Adapter {
 public:
  static XgLocalNotificationManager& getInstance() { return of<XgLocalNotificationManager>(); }

  void request();                                            // a new plan, at each entry
  List<TimeIntervalModelData> getLocalNotifMessage() const;  // what is still to come

 protected:
  void initialize() override;

 private:
  struct Reminder {
    Ptr<TimeIntervalModelData> message;
    Time due;
  };
  std::map<int, Reminder> plan_;  // by their numbers; goes on after a return to the login
};
