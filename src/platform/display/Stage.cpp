#include "platform/display/Stage.h"

#include "platform/control/Control.h"
#include "platform/core/Loop.h"
#include "platform/core/Report.h"
#include "platform/display/Painter.h"

namespace {

struct Root final : Container {
  void enter() { enterStage(); }
};

struct Scene {
  Ptr<Root> root = make<Root>();
  Ptr<Container> game = root->add(make<Container>());
  Ptr<Container> overlay = root->add(make<Container>());
  std::unique_ptr<Painter> painter;
  int width = 0, height = 0;
  Stage::Drawn drawn;
  Callbacks<> resized;
  TouchScreen touches;
  std::vector<Node*> advancing;  // who stops leaves an empty place until the next frame
  Scope frames;
};

Scene& scene() {
  static Scene& scene = *new Scene;  // windows may outlive other statics
  return scene;
}

void advance(Time passed) {
  auto& nodes = scene().advancing;
  const std::size_t count = nodes.size();  // who starts now has his turn in the next frame
  for (std::size_t i = 0; i < count; ++i) {
    if (Node* const node = nodes[i]) guarded([&] { node->advance(passed); });
  }
  std::erase(nodes, nullptr);
}

}  // namespace

Container& Stage::root() { return *scene().root; }
Container& Stage::game() { return *scene().game; }
Container& Stage::overlay() { return *scene().overlay; }
float Stage::width() { return static_cast<float>(scene().width); }
float Stage::height() { return static_cast<float>(scene().height); }
Callbacks<>& Stage::resized() { return scene().resized; }
TouchScreen& Stage::touches() { return scene().touches; }
Ptr<Node> Stage::hit(Point position) { return root().hit(position); }
void Stage::refresh() { Node::allChangedIn_ = Node::frame_; }

void Stage::open(int width, int height) {
  if (!root().isOnStage()) {
    scene().root->enter();
    scene().frames.end();
    Loop::frames().add(scene().frames, [](Time passed) { advance(passed); });
  }
  scene().width = width;
  scene().height = height;
  scene().painter = std::make_unique<Painter>(width, height);
  refresh();
  scene().resized.call();
}

void Stage::close() { scene().painter.reset(); }

bool Stage::draw() {
  Control::validateAll();
  if (!scene().painter || root().isSameSince(Node::frame_)) return false;
  ++Node::frame_;
  if (!scene().painter->update(root())) return false;
  ++scene().drawn.frames;
  scene().drawn.quads = scene().painter->quadCount();
  return true;
}

bool Stage::drawAgain() {
  if (draw()) return true;  // the last frame may have lost a texture since
  if (!scene().painter || scene().painter->quadCount() == 0) return false;
  scene().painter->copyToWindow();
  return true;
}

const Stage::Drawn& Stage::drawn() { return scene().drawn; }

Bitmap Stage::picture() { return scene().painter ? scene().painter->picture() : Bitmap{}; }

void Stage::startAdvancing(Node& node) { scene().advancing.push_back(&node); }
void Stage::stopAdvancing(Node& node) { std::ranges::replace(scene().advancing, &node, nullptr); }
