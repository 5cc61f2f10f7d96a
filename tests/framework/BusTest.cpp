/*
 * Checks the bus that carries events to listeners: how often and in which order they are called,
 * how targets narrow them, and how they are removed. Most tests add listeners that write a letter
 * into calls, dispatch NEWS and compare the letters, so the text shows both who was called and in
 * which order. The last two tests cover nodes, whose events reach the bus too.
 */
#include <gtest/gtest.h>

#include "framework/bus/NativeResponder.h"
#include "platform/core/Loop.h"
#include "platform/display/Picture.h"

namespace {

constexpr Event<int> NEWS{"NEWS"};
constexpr Event<> OTHER_NEWS{"OTHER_NEWS"};

struct BusTest : testing::Test {
  // The responder is returned so that a test can change its answering later or call it directly.
  Ptr<Responder> listen(char name, const Answering& answering = {}) {
    return NResponder::add(
        NEWS, scope, [this, name] { calls += name; }, answering);
  }
  std::string dispatched(const void* target = nullptr) {
    // Cleared first, so the result holds the calls of this dispatch alone.
    calls.clear();
    NResponder::dispatchTo(target, NEWS, 1);
    return calls;
  }
  std::string calls;
  Scope scope;
};

TEST_F(BusTest, RepliesAndDelaysCountOnlyRealCalls) {
  listen('a', {.replies = 2});
  const auto paused = listen('p', {.replies = 1, .paused = true});
  listen('d', {.delay = 1s});
  // The first dispatch uses one of the two replies of "a" and starts the delay of "d". The second
  // uses up "a", and the third finds nobody. The paused "p" has kept its single reply, so it
  // answers once it is released, together with "d", whose second is over.
  EXPECT_EQ(dispatched(), "ad");
  EXPECT_EQ(dispatched(), "a");
  EXPECT_EQ(dispatched(), "");
  Loop::turn(1s);
  EXPECT_FALSE(NResponder::currentNResponder());
  paused->answering.paused = false;
  EXPECT_EQ(dispatched(), "pd");
  EXPECT_EQ(dispatched(), "");
}

TEST_F(BusTest, AListenerCanBeCalledOutOfTurn) {
  const auto listener = listen('a', {.replies = 2, .delay = 1s, .paused = true});
  // Being paused stops this call but not perform(). The delay holds for perform() too, which is
  // why the second one fails until a second has passed.
  EXPECT_FALSE(listener->performUnlessPaused(1));
  EXPECT_TRUE(listener->perform(1));
  EXPECT_FALSE(listener->perform(1));
  Loop::turn(1s);
  EXPECT_TRUE(listener->perform(1));
  EXPECT_EQ(calls, "aa");
  // Calls made directly use up replies as well, so after two the listener is gone.
  EXPECT_FALSE(NResponder::has(NEWS));
}

TEST_F(BusTest, AListenerAddedAgainIsAsGoodAsNew) {
  struct Reader : Owner {
    void read() { ++times; }
    int times = 0;
  };
  const auto reader = make<Reader>();
  for (int i = 0; i < 2; ++i) {
    // The second round comes within the delay of the first. Its first dispatch is heard only
    // because adding again starts the delay anew: 1 + 1 = 2.
    NResponder::add(NEWS, reader.get(), &Reader::read, {.delay = 1s});
    dispatched();
    dispatched();
  }
  EXPECT_EQ(reader->times, 2);
}

TEST_F(BusTest, TheOrderOfEqualsIsTheOneThatSortingLeft) {
  listen('a', {.order = 5});
  listen('b', {.order = 5});
  listen('c', {.order = 1});
  // Lower orders come first, and of equals the one added later. Dispatching again must not turn
  // the equals round.
  EXPECT_EQ(dispatched(), "cba");
  EXPECT_EQ(dispatched(), "cba");
}

TEST_F(BusTest, ATargetHearsOnlyWhatIsMeantForIt) {
  int one = 0;
  listen('a');
  listen('t', {.target = &one});
  EXPECT_EQ(dispatched(), "a");
  EXPECT_EQ(dispatched(&one), "t");
  EXPECT_TRUE(NResponder::remove(NEWS, &one));
  EXPECT_FALSE(NResponder::has(NEWS, &one));
  EXPECT_EQ(dispatched(), "a");
  listen('t', {.target = &one});
  // Without a target, remove() takes all listeners of the event, those with a target included.
  EXPECT_TRUE(NResponder::remove(NEWS));
  EXPECT_FALSE(NResponder::has(NEWS));
  EXPECT_EQ(dispatched(&one), "");
}

TEST_F(BusTest, AListenerCanBeRemovedFromAllEventsAtOnce) {
  struct Reader : Owner {
    void read() { ++times; }
    int times = 0;
  };
  const auto reader = make<Reader>(), other = make<Reader>();
  const auto readAll = [](const Ptr<Reader>& who, const void* target) {
    NResponder::add(NEWS, who.get(), &Reader::read, {.target = target});
    NResponder::add(OTHER_NEWS, who.get(), &Reader::read);
  };
  readAll(reader, this);
  readAll(other, this);
  // A listener is known by its owner and method, so one call removes it from both events. The same
  // method of another owner stays.
  EXPECT_TRUE(NResponder::remove(reader.get(), &Reader::read));
  EXPECT_FALSE(NResponder::has(reader.get(), &Reader::read));
  dispatched(this);
  NResponder::dispatch(OTHER_NEWS);
  EXPECT_EQ(reader->times, 0);
  // One call from NEWS, sent to this target, and one from OTHER_NEWS.
  EXPECT_EQ(other->times, 2);
  // Removes by target alone: only the NEWS listener has this one, so the one for OTHER_NEWS is
  // still found below.
  EXPECT_TRUE(NResponder::remove(this));
  EXPECT_FALSE(NResponder::has(this));
  EXPECT_TRUE(NResponder::has(other.get(), &Reader::read));  // without a target
  // Null doesn't stand for the listeners without a target; nothing is removed.
  EXPECT_FALSE(NResponder::remove(nullptr));
}

TEST_F(BusTest, NestedDispatchesKnowWhereTheyAre) {
  std::vector<std::string> actions;
  const auto note = [&] { actions.push_back(NResponder::currentAction()); };
  NResponder::add(NEWS, scope, [&] {
    note();
    NResponder::dispatch(OTHER_NEWS);
    note();
    // Stops the outer event, although another was dispatched in between, so "z" is never called.
    NResponder::stopPropagate();
  });
  NResponder::add(OTHER_NEWS, scope, note);
  listen('z');
  EXPECT_EQ(dispatched(), "");
  // The third entry shows that the outer name comes back when the inner dispatch is done.
  EXPECT_EQ(actions, (std::vector<std::string>{"NEWS", "OTHER_NEWS", "NEWS"}));
  EXPECT_EQ(NResponder::currentAction(), "");
}

TEST_F(BusTest, AListenerThatThrowsEndsTheDispatchAndNothingElse) {
  const auto angry = NResponder::add(NEWS, scope, [] { throw std::runtime_error("no"); });
  listen('a');
  EXPECT_THROW(dispatched(), std::runtime_error);
  // The exception reaches the caller, yet the bus no longer believes itself inside a dispatch.
  EXPECT_EQ(NResponder::currentAction(), "");
  // Marked as over, it is passed by, and the next dispatch gets as far as "a".
  angry->over = true;
  EXPECT_EQ(dispatched(), "a");
}

TEST_F(BusTest, TextsMadeAtRunTimeAndCommandsWorkToo) {
  struct Count {
    void execute(int by) { total() += by; }
    // Static, because the test never holds the object whose execute() is called.
    static int& total() {
      static int total = 0;
      return total;
    }
  };
  const std::string text = "NEWS_OF_" + std::to_string(7);
  const Event<int> event("NEWS_OF_7");
  // This text lies at another address than the literal above, so the two events match only if
  // their characters are compared.
  NResponder::addCommand<Count>(Event<int>(text.c_str()), scope);
  NResponder::dispatch(event, 3);
  EXPECT_FALSE(NResponder::removeCommand(event, this));  // it has no target
  EXPECT_TRUE(NResponder::removeCommand(event));
  EXPECT_FALSE(NResponder::removeCommand(event));
  NResponder::dispatch(event, 3);
  // Still 3, not 6: the second dispatch came after the removal.
  EXPECT_EQ(Count::total(), 3);
}

TEST_F(BusTest, WhatANodeRaisesReachesItsListenersOnTheBusOnce) {
  const auto node = make<ColorBox>(1.f, 1.f, Color{});
  int heard = 0;
  // Two listeners of the same owner and event are both kept. Each must hear the 5 once, which
  // makes 10; a second delivery would make 20.
  for (int i = 0; i < 2; ++i) addNative(*node, NEWS, node.get(), [&](int by) { heard += by; });
  node->raise(NEWS, 5);
  EXPECT_EQ(heard, 10);
}

TEST_F(BusTest, AListenerOnTheBusCanComeAfterTheNodesOwn) {
  const auto node = make<ColorBox>(1.f, 1.f, Color{});
  const auto listener = [this](char name) { return [this, name] { calls += name; }; };
  addNative(*node, OTHER_NEWS, node.get(), listener('z'), {.order = 1});
  node->on(OTHER_NEWS, node.get(), listener('a'));
  node->on(OTHER_NEWS, node.get(), listener('b'));
  node->raise(OTHER_NEWS);
  // Though added first, "z" comes last because of its order 1, after the node's own listeners in
  // the order they were added.
  EXPECT_EQ(calls, "abz");
}

}  // namespace
