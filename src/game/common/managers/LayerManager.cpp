/*
 * Keeps one container for each layer for the whole run. getLayer makes a layer that isn't there
 * yet, so things can be added before initialize, which keeps such layers and hangs them under the
 * root.
 */
#include "game/common/managers/LayerManager.h"

namespace {

// In the order of Layer, whose value is the index; its length also sets the number of containers.
constexpr const char* NAMES[] = {"background", "screen", "ui", "window", "top", "tip"};

std::array<Ptr<Container>, std::size(NAMES)>& layers() {
  static auto& layers = *new std::array<Ptr<Container>, std::size(NAMES)>;
  return layers;
}

}  // namespace

void LayerManager::initialize(Container& root) {
  for (std::size_t i = 0; i < layers().size(); ++i) {
    auto& layer = layers()[i];
    if (!layer) layer = make<Container>();
    layer->setName(NAMES[i]);
    root.add(layer);
  }
}

Container& LayerManager::getLayer(Layer layer) {
  auto& found = layers()[static_cast<std::size_t>(layer)];
  if (!found) found = make<Container>();
  return *found;
}

void LayerManager::addToLayer(const Ptr<Node>& target, Layer layer) { getLayer(layer).add(target); }

void LayerManager::removeFromLayer(const Ptr<Node>& target, Layer layer) {
  getLayer(layer).remove(target);
}
