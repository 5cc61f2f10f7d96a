// The six layers under the game's root, from the lowest to the highest.
#pragma once

#include "platform/display/Container.h"

enum class Layer { Background, Screen, Ui, Window, Top, Tip };

class LayerManager {
 public:
  static void initialize(Container& root);

  static Container& getLayer(Layer layer);
  static void addToLayer(const Ptr<Node>& target, Layer layer);  // on top of the others there
  static void removeFromLayer(const Ptr<Node>& target, Layer layer);
  static void showLayer(Layer layer) { getLayer(layer).setVisible(true); }
  static void hideLayer(Layer layer) { getLayer(layer).setVisible(false); }
};
