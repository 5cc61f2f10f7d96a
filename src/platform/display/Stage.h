// The one window's content. Coordinates are pixels; the game scales its roots itself.
#pragma once

#include "platform/display/Bitmap.h"
#include "platform/display/Container.h"
#include "platform/display/Touch.h"

class Stage {
 public:
  static Container& root();
  static Container& game();     // everything the game shows
  static Container& overlay();  // above it, and touched first: the opening screen

  static float width();
  static float height();
  static Callbacks<>& resized();

  static Ptr<Node> hit(Point position);  // the topmost node there
  static TouchScreen& touches();

  // A picture changed though no node did.
  static void refresh();

  // For the device that owns the window.
  static void open(int width, int height);  // also after a change of size
  static void close();
  static bool draw();       // whether there is a new picture to show
  static bool drawAgain();  // the last one, when the window has lost it
  static Bitmap picture();

  // Frames since the start, and how many quads the last one took.
  struct Drawn {
    int frames = 0;
    std::size_t quads = 0;
  };
  static const Drawn& drawn();

 private:
  friend class Node;
  static void startAdvancing(Node& node);
  static void stopAdvancing(Node& node);
};
