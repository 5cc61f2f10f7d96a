// One request at a time: what sent it is off until the server has answered or refused, or nothing
// can come any more.
//
//   awaitAnswer(*claim_, PrizeCGMessage::CG_GET_PRIZE(id), ApplicationCMD::GC_GET_PRIZE);
//   awaitAnswer({free_, gold_}, ItemCGMessage::CG_WASH_FREE(…), ApplicationCMD::GC_ITEM_UPDATE);
#pragma once

#include "framework/bus/NResponder.h"
#include "game/constant/Patience.h"
#include "platform/control/Control.h"

// One, or several that are off together. A list that is off takes no taps on its rows.
class Controls {
 public:
  Controls(Control& one) : Controls({std::static_pointer_cast<Control>(one.shared_from_this())}) {}
  Controls(std::initializer_list<Ptr<Control>> several) : all_(several.begin(), several.end()) {}
  explicit Controls(const std::vector<Ptr<Control>>& several)
      : all_(several.begin(), several.end()) {}

  std::vector<Ptr<Control>> living() const;
  std::string name() const;  // of the first, for the log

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
      : name_(event.name),
        listen_([name = event.name](Scope& scope, const std::function<void()>& answered) {
          NResponder::add(Event<Args...>(name), scope, answered);
        }) {}
  Answer(std::initializer_list<Answer> several);

  explicit operator bool() const { return listen_ != nullptr; }
  const std::string& name() const { return name_; }
  void listen(Scope& scope, const std::function<void()>& answered) const {
    if (listen_) listen_(scope, answered);
  }

 private:
  std::string name_ = "an answer";
  std::function<void(Scope&, const std::function<void()>&)> listen_;
};

// `isSent` is what the request returned. `onRefused` runs when it can't be sent or nothing comes.
void awaitAnswer(const Controls& controls, bool isSent, const Answer& answer,
                 std::function<void()> onRefused = nullptr);

// Ends the scope and calls once the server refuses something, the link is lost, or nothing has come
// for LONGEST_ANSWER. That is logged.
void whenRefused(Scope& scope, std::function<void()> call,
                 const std::string& late = "no answer has come in 15 s");

// The same for an answer that is shown for a while, such as a wheel that turns, or that has no
// event of its own, such as news of a bag. Who hears it says so, and what sent the request stays
// off until the player has seen the result.
//
//   waiting_.begin(buttons(), ItemCGMessage::CG_WASH_FREE(…), [this] { showCounters(); });
//   if (!waiting_.answered()) return refresh();  // it wasn't asked for
//   playEffect(…, [this] { waiting_.end(), refresh(); });
class Waiting {
 public:
  void begin(const Controls& controls, bool isSent, std::function<void()> onRefused = nullptr);
  bool answered();                      // whether it was awaited; nothing can refuse it any more
  void show(const Controls& controls);  // a result that may come unasked; off until its end
  bool isOn() const { return hold_.has_value(); }
  void end();

 private:
  std::optional<Hold> hold_;
  Scope refusal_;
};
