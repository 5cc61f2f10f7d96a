// What the main screen and its views are given when they open.
#pragma once

struct ViewOpening {
  int viewType = 0;  // of the main screen
};

struct AreaOpening {
  int areaType = 0;
};
