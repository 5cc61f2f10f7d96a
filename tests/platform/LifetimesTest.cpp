/*
 * Checks when callbacks run and when they stop: listeners on the bus, callbacks bound to a Scope,
 * coroutines, work from other threads and work gathered into one turn. Time passes just when a
 * test turns or steps the Loop, so the order of events is fixed.
 */
#include <gtest/gtest.h>

#include "framework/bus/NResponder.h"
#include "platform/core/OncePerTurn.h"
#include "platform/core/Sequence.h"

namespace {

constexpr Event<int, std::string> MOVED{"MOVED"};

struct Listener : Owner {
  // The event carries a string as well; a listener may take fewer arguments than there are.
  void moved(int city) { heard.push_back(city); }
  std::vector<int> heard;
};

TEST(Lifetimes, AListenerHearsAsMuchAsItWantsOnceAndOnlyWhileItLives) {
  auto listener = make<Listener>();
  NResponder::add(MOVED, listener.get(), &Listener::moved);
  // Adding the same method of the same listener again changes nothing: the 7 is heard once.
  NResponder::add(MOVED, listener.get(), &Listener::moved);
  NResponder::dispatch(MOVED, 7, "Wei");
  EXPECT_EQ(listener->heard, std::vector{7});
  listener.reset();
  NResponder::dispatch(MOVED, 8, "Shu");
}

TEST(Lifetimes, WhoIsRemovedIsNotCalledAnyMoreAndWhoIsAddedOnlyNextTime) {
  Callbacks<> callbacks;
  Scope first, second, third;
  std::string calls;
  // In the first call a ends the scope of b before b's turn, and the c it adds has to wait: "a".
  // The second call runs a and that c, while the c added now waits again: "aac".
  callbacks.add(first, [&] {
    calls += 'a';
    second.end();
    callbacks.add(third, [&] { calls += 'c'; });
  });
  callbacks.add(second, [&] { calls += 'b'; });
  callbacks.call();
  EXPECT_EQ(calls, "a");
  callbacks.call();
  EXPECT_EQ(calls, "aac");
}

struct Suicidal : Owner {
  explicit Suicidal(Ptr<Suicidal>& holder) : holder_(holder) {}
  ~Suicidal() override { ++deaths; }
  void end() {
    // Drops the last pointer that the test holds, so whoever runs the callback must keep the
    // object until it returns.
    holder_.reset();
    alive = 42;  // still its own memory
    EXPECT_EQ(deaths, 0);
  }
  int alive = 1;
  static inline int deaths = 0;

 private:
  Ptr<Suicidal>& holder_;
};

TEST(Lifetimes, AnObjectMayLetGoOfItselfInItsOwnCallback) {
  Ptr<Suicidal> holder;
  holder = make<Suicidal>(holder);
  // Captures a bare pointer, as a shared one would keep the object alive and hide what is tested.
  Loop::clock().after(holder->scope(), 1ms, [object = holder.get()] { object->end(); });
  Loop::turn(2ms);
  EXPECT_EQ(Suicidal::deaths, 1);
}

// Has no end of its own. It writes to the caller's vector, which must outlive the sequence.
Sequence count(std::vector<int>& numbers) {
  for (int i = 0;; ++i) {
    numbers.push_back(i);
    co_await after(100ms);
  }
}

TEST(Lifetimes, ASequenceEndsWithItsScope) {
  std::vector<int> numbers;
  Scope scope;
  start(scope, Loop::clock(), count(numbers));
  // The numbers come at 0, 100 and 200 ms, so 250 ms give three.
  Loop::turn(250ms);
  EXPECT_EQ(numbers, (std::vector{0, 1, 2}));
  scope.end();
  Loop::turn(1s);
  EXPECT_EQ(numbers.size(), 3u);
}

TEST(Lifetimes, WorkOfAnotherThreadComesBackIntoTheLoop) {
  Scope scope;
  int result = 0;
  Loop::work(
      scope, [] { return 6 * 7; }, [&](int answer) { result = answer; });
  // The answer may not arrive before the Loop steps, however quickly the other thread was done.
  EXPECT_EQ(result, 0);
  Loop::step();
  EXPECT_EQ(result, 42);
}

TEST(Lifetimes, MuchNewsAtOnceIsWorkForOneTurn) {
  int done = 0;
  OncePerTurn work([&] { ++done; });
  // Two calls before the turn make one run, and a call after it makes another.
  work(), work();
  EXPECT_EQ(done, 0);
  Loop::step();
  EXPECT_EQ(done, 1);
  work();
  Loop::step();
  EXPECT_EQ(done, 2);
}

}  // namespace
