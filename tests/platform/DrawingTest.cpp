/*
 * Compares two drawings of the same random scene: one that may use what containers have kept, and
 * one made after everything kept was thrown away. Between comparisons a few random changes are
 * made to nodes, and frames are stepped so that containers have something to keep. The seed is
 * fixed, so a failing round comes again on the next run.
 */
#include <gtest/gtest.h>

#include <random>
#include <string_view>

#include "platform/device/DeviceWindow.h"
#include "platform/display/Picture.h"
#include "platform/display/Stage.h"
#include "platform/text/Label.h"

namespace {

// Draws the whole tree into a canvas of its own and returns the quads, so the comparison needs no
// pixels.
std::vector<Quad> drawn() {
  const Lens lens{{0, 0, Stage::width(), Stage::height()}};
  Canvas canvas;
  Stage::root().draw({{}, 1, &lens}, canvas);
  return canvas.quads;
}

// Comparing bytes is stricter than comparing numbers: the order of the quads counts, and so does 0
// against -0.
bool areSame(const std::vector<Quad>& one, const std::vector<Quad>& other) {
  const auto bytes = [](const std::vector<Quad>& quads) {
    return std::string_view(reinterpret_cast<const char*>(quads.data()),
                            quads.size() * sizeof(Quad));
  };
  return bytes(one) == bytes(other);
}

// Containers keep what they drew. Whatever changes, it must look as if they didn't.
TEST(Drawing, ShowsNothingThatHasChangedSince) {
  std::mt19937 random(7);
  const auto below = [&](std::size_t count) { return random() % count; };
  const auto part = [&] { return static_cast<float>(below(100)) / 100; };
  std::vector<Ptr<Container>> containers{Stage::game().add(make<Container>())};
  std::vector<Ptr<Node>> nodes;
  std::vector<Ptr<Label>> labels;
  const auto anyContainer = [&] { return containers[below(containers.size())]; };
  for (int i = 0; i < 60; ++i) {
    if (i % 4 == 0) nodes.push_back(containers.emplace_back(make<Container>()));
    if (i % 4 == 1) nodes.push_back(labels.emplace_back(make<Label>()));
    if (i % 4 > 1) nodes.push_back(make<ColorBox>(40, 30, rgb(0x123456)));
    // A new container is already in the list here, so it may be picked as its own parent. The test
    // relies on add to cope with that.
    containers[below(containers.size())]->add(nodes.back());
  }
  // Some changes ask for the impossible, such as an index past the end or a container put inside
  // its own child, and must leave a tree that can still be drawn.
  const std::vector<std::function<void(Node&)>> changes{
      [&](Node& node) {
        node.setPosition({part() * 300, part() * 200});
      },
      [&](Node& node) { node.setScale(0.5f + part()); },
      [&](Node& node) { node.setRotation(part() < 0.5f ? 0 : part()); },
      [&](Node& node) { node.setAlpha(0.1f + part()); },
      [&](Node& node) { node.setVisible(part() < 0.8f); },
      [&](Node& node) { node.setEffect(part() < 0.5f ? Effect::None : Effect::Grey); },
      [&](Node& node) {
        const bool isClipped = part() < 0.3f;
        node.setClip(isClipped ? std::optional(Rect{0, 0, part() * 300, part() * 300})
                               : std::nullopt);
      },
      [&](Node& node) {
        if (part() < 0.2f) node.removeFromParent();
      },
      [&](Node&) { anyContainer()->insert(nodes[below(nodes.size())], below(5)); },
      [&](Node&) { labels[below(labels.size())]->setText(std::to_string(below(1000))); },
      [&](Node&) { drawn(); },
  };
  std::size_t quads = 0;
  for (int round = 0; round < 5'000; ++round) {
    for (std::size_t i = below(4); i > 0; --i) {
      changes[below(changes.size())](*nodes[below(nodes.size())]);
    }
    DeviceWindow::step();
    // This must come before refresh(), after which nothing kept is left to compare.
    const auto kept = drawn();
    Stage::refresh();
    ASSERT_TRUE(areSame(kept, drawn())) << "in round " << round;
    quads += kept.size();
    if (round % 3 == 0) continue;
    // Moves only the outermost container, so what is inside can be reused at a new place.
    for (std::size_t i = below(3); i > 0; --i)
      Stage::game().setPosition({part(), 0}), DeviceWindow::step();
  }
  // Guards against a scene that has become empty, in which all comparisons would hold.
  EXPECT_GT(quads, 20'000u);
  Stage::game().setPosition({});
  Stage::game().removeAll();
}

}  // namespace
