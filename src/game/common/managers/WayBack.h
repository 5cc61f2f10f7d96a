// The login leads a player whose link broke back to the map and the window where he was.
#pragma once

class WayBack {
 public:
  static void remember();  // before all of it closes
  static void forget();
  static void follow();  // once nothing else waits for him
};
