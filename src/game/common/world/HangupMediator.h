// Heroes who march and fight by themselves for a while, in one of the two worlds.
#pragma once

#include "game/common/clock/TimerClock.h"
#include "game/common/world/WorldModel.h"
#include "game/net/protocol/World.h"

class HangupMediator : public Model {
 public:
  explicit HangupMediator(WorldType world);
  static HangupMediator& of(WorldType world);
  // Whether that hero obeys nobody now, where the player is.
  static bool checkSoldierInHangup(int heroID);

  // As the server tells it. The map's icon binds to it, and is hidden at `None`.
  enum State { None = 0, Running = 1, Stopped = 2 };
  int state = None;
  bool isInHangup() const { return state == Running; }
  const ClockID clockName;  // of the time left; none runs before the panel has been asked for

  bool isAttrack = false;          // or they defend
  bool canUseGoldRecruit = false;  // for new troops, once the player says so
  int goalCityId = 0;
  Ptr<WorldCity> cityData() const;  // the goal, if the map knows it

  void openHangupBeginPanel(bool attack);  // for the city whose window is open
  void startHangup(const std::vector<int>& heroIDs);
  void openHangupPanel();  // asks for it
  // The panel's news, which may have been asked for without the player. True when he wants to see
  // them.
  bool takePanel(const WorldGCMessage::GC_AUTO_HANGUP_PANEL_INFO& panel);
  void doStartHangup(double seconds);  // heroes begin to act
  void stopHangup();                   // by the player, or when the time is up
  void callOff();                      // also while nobody has told of it, but heroes are on duty
  void doStopHangup();                 // the server knows

 private:
  using Turns = std::map<int, int>;  // how often each hero still waits
  static bool checkDo(Turns& turns, int heroID, int period = 3);

  WorldModel& model() const;
  void askPanel() const;
  void goOn();
  void told(int newState);
  void pass();
  void act(const UserHeroData& hero);
  void recruit(const UserHeroData& hero);
  void march(const UserHeroData& hero) const;
  void clear();

  WorldType world_;
  Turns slaveFlags_, recruitFlags_, idleFlags_;
  bool opensPanel_ = true, lacksFood_ = false;
  Scope life_, running_;
};
