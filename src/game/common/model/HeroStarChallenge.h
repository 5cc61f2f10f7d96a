// The star map as a player has walked it.
#pragma once

#include "game/net/protocol/Herostar.h"

struct HeroStarPointEachInfo : Model {
  enum State { Ahead, Next, Done };

  Ptr<HeroStarPointInfo> heroStarPointInfo;
  State state = Done;
  bool isEnd = false;  // the last of all
};

struct HeroStarChallenge {
  struct Page {
    Ptr<HeroStarMapInfo> info;
    List<HeroStarPointEachInfo> points;
  };
  std::vector<Page> pages;
  int pageIndex = 0;  // of the page with the next point; the number of pages when all are done
};
