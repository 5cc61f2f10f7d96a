// One request at a time: what sent it is off until the server has answered or refused, or nothing
// can come any more.
//
//   awaitAnswer(*claim_, AimCGMessage::CG_AIM_LEVEL_REWARD(id), ApplicationCMD::GC_AIM_LEVEL);
//   awaitAnswer({free_, gold_}, ItemCGMessage::CG_WASH_FREE(…), ApplicationCMD::GC_ITEM_UPDATE);
#pragma once

#include "framework/bus/NResponder.h"
#include "platform/control/Control.h"

// One, or several that are off together. A list that is off takes no taps on its rows.
class Controls {
 public:
  Controls(Control& one) : Controls({std::static_pointer_cast<Control>(one.shared_from_this())}) {}
  Controls(std::initializer_list<Ptr<Control>> several) : all_(several.begin(), several.end()) {}
  explicit Controls(const std::vector<Ptr<Control>>& several)
      : all_(several.begin(), several.end()) {}

  std::vector<Ptr<Control>> living() const;

 private:
  std::vector<std::weak_ptr<Control>> all_;
};

// While it lives they are off, whatever else switches them on.
class Hold {
 public:
  explicit Hold(Controls controls);
  Hold(const Hold&) = delete;
  Hold& operator=(const Hold&) = delete;
  ~Hold();

 private:
  Controls controls_;
};

// The event that brings it, or the first of several: {GC_ITEM_UPDATE, GC_WASH_UPDATE}.
class Answer {
 public:
  Answer() = default;
  template <typename... Args>
  Answer(const Event<Args...>& event)
      : listen_([name = event.name](Scope& scope, const std::function<void()>& answered) {
          NResponder::add(Event<Args...>(name), scope, answered);
        }) {}
  Answer(std::initializer_list<Answer> several)
      : listen_([all = std::vector(several)](Scope& scope, const std::function<void()>& answered) {
          for (const Answer& one : all) one.listen(scope, answered);
        }) {}

  explicit operator bool() const { return listen_ != nullptr; }
  void listen(Scope& scope, const std::function<void()>& answered) const {
    listen_(scope, answered);
  }

 private:
  std::function<void(Scope&, const std::function<void()>&)> listen_;
};

// `isSent` is what the request returned. `onRefused` runs when it can't be sent or nothing comes.
void awaitAnswer(const Controls& controls, bool isSent, const Answer& answer,
                 std::function<void()> onRefused = nullptr);

// Ends the scope and calls once the server refuses something, the link is lost, or 15 s are over.
void whenRefused(Scope& scope, std::function<void()> call);

// The same for an answer without an event of its own, such as news of a bag: who hears it ends the
// wait.
class Waiting {
 public:
  void begin(const Controls& controls, bool isSent);
  void end();

 private:
  std::optional<Hold> hold_;
  Scope refusal_;
};
