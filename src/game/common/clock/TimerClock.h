// One countdown. Views are told of its progress and read what is left.
#pragma once

#include <string>

#include "platform/core/Event.h"
#include "platform/core/Scope.h"

// A number and its decimal text name the same clock.
struct ClockID {
  ClockID(int id) : text(std::to_string(id)) {}
  ClockID(std::string id) : text(std::move(id)) {}
  ClockID(const char* id) : text(id) {}
  ClockID(int kind, int number)  // one of several, by the server's number
      : text(std::to_string(kind) + "_" + std::to_string(number)) {}
  bool operator==(const ClockID&) const = default;
  std::string text;
};

class TimerClock : public Owner {
 public:
  explicit TimerClock(ClockID id, int updateDelay = 1000)
      : id_(std::move(id)), updateDelay_(updateDelay) {}

  const ClockID& id() const { return id_; }
  bool running() const { return running_; }

  // Told at once how things stand. They end with the scope.
  void registCallBack(Scope& scope, std::function<void()> onComplete,
                      std::function<void(double progress)> onProgress = nullptr);
  // A method that is given again still counts once.
  template <typename Object>
  void registCallBack(Object* owner, void (Object::*onComplete)(),
                      void (Object::*onProgress)(double) = nullptr);

  Callbacks<>& started() { return started_; }  // told of each start, also with nothing left

  // Counts down `seconds`, the rest of a cycle of `totalSeconds`. Without a total they are the
  // whole cycle.
  void start(double seconds, int repeatCount = 1, double totalSeconds = -1, double speedFactor = 1);
  void pause() { running_ = false; }
  void resume() { running_ = totalTime_ > 0; }
  void stop();
  void reset();  // nothing is left of it but its listeners
  void dispose();
  void update(double milliseconds, const std::function<void()>& onComplete = nullptr);

  double totalTime() const { return totalTime_; }
  double passedTime() const { return passedTime_; }
  void setPassedTime(double time) { passedTime_ = std::min(time, totalTime_); }
  double leftTime() const { return totalTime_ - passedTime_; }
  std::string leftTimeFormat() const;
  double progress() const { return totalTime_ > 0 ? passedTime_ / totalTime_ : 0; }
  int currentCount() const { return currentCount_; }

 private:
  ClockID id_;
  int updateDelay_, interval_ = 0, repeatCount_ = 1, currentCount_ = 1;
  std::int64_t counter_ = 0;  // milliseconds since the last report
  bool running_ = false;
  double totalTime_ = 0, passedTime_ = 0, speedFactor_ = 1;
  Callbacks<> started_, completed_;
  Callbacks<double> progressed_;
};

template <typename Object>
void TimerClock::registCallBack(Object* owner, void (Object::*onComplete)(),
                                void (Object::*onProgress)(double)) {
  const Method<Object, void (Object::*)()> complete{owner, onComplete};
  const Method<Object, void (Object::*)(double)> progress{owner, onProgress};
  if (const auto known = completed_.find(complete)) known->over = true;
  if (const auto known = progressed_.find(progress)) known->over = true;
  registCallBack(owner->scope(), onComplete ? std::function<void()>(complete) : nullptr,
                 onProgress ? std::function<void(double)>(progress) : nullptr);
}
