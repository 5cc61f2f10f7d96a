// What the tutorial does next: it points, talks, jumps, opens a function, closes a window or
// fights.
#pragma once

#include <functional>
#include <string>

#include "game/net/protocol/Newbie.h"

class TutorialGraphics;

class TutorialStep : public Owner {
 public:
  // An unknown kind ends at once, so that the server goes on.
  static Ptr<TutorialStep> create(Ptr<NewbieStepInfoData> record, int questID);

  int questID() const { return questID_; }
  int stepID() const { return record_->stepID; }
  void execute();
  bool isOver() const { return over_; }
  // Back to where it goes on, for who has lost his way. It tells whether it knows one.
  virtual bool leadOn() { return false; }
  // The same for a step that is over: points where it did, if that is in sight.
  static bool pointBack(const NewbieStepInfoData& record);

  // It only points, at whatever is seen: no window has to close for it.
  static bool needsNoRoom(const NewbieStepInfoData& record);

  static bool onlyPoints(const NewbieStepInfoData& record);
  static bool jumps(const NewbieStepInfoData& record);
  // Its battle is fought already, by who has left the game in it.
  static bool isBegun(const NewbieStepInfoData& record);

  static void hideTalk();  // the dialogue that a step has begun

 protected:
  virtual void run() = 0;
  virtual bool showsPicture() const { return true; }  // from its beginning to its end
  void end();                                         // at the latest after the record's time
  std::string parameter(std::size_t place) const;
  bool hasModal() const;

 private:
  Ptr<NewbieStepInfoData> record_;
  int questID_ = 0;
  bool over_ = false;
  Ptr<TutorialGraphics> picture_;
};

// Shows that a function opens; whoever has its button says how.
class OpenFuncStep final : public TutorialStep {
 public:
  using Effect = std::function<void(std::function<void()> onComplete, const std::string& tip)>;

  static void registOpenEffect(int openID, Effect effect);  // the later one holds
  static void playOpenEffect(int openID, std::function<void()> onComplete, const std::string& tip);

 private:
  void run() override;
};
