// Fits the game's layout, made for 960 by 640 units, to whatever window there is.
#pragma once

#include <functional>

#include "platform/display/Node.h"

class StageManager {
 public:
  static constexpr int UNLIMITED = 1 << 30;

  static void prepare(int width, int height, int minWidth = 0, int minHeight = 0,
                      int maxWidth = UNLIMITED, int maxHeight = UNLIMITED);
  static void startup(std::function<void()> onReady = nullptr);

  static inline float scaleFactor = 1;  // from layout units to pixels
  static inline int fullScreenWidth = 0, fullScreenHeight = 0;
  static inline int stageLayoutWidth = 0,
                    stageLayoutHeight = 0;  // what views lay themselves out in
  static Rect stageLayoutBounds();
  static Rect screen();  // the part of the window that is used, in pixels

  // Makes a node of that size fill the stage; what is too much is cut off at two sides.
  static void cover(Node& node, float width, float height);

  // Lies under a dialog and keeps touches from what is beneath.
  static Ptr<Node> createStageModalBlocker(std::function<void()> onTouch = nullptr,
                                           Color color = rgb(0), float alpha = 0.7f);

 private:
  static void resize();
};
