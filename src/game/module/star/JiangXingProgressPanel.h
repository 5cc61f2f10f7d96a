// A page of the star map. Its next point, or the very last one when all are done, selects itself
// each time the page is drawn: JIANGXING_CLICK_ACTION tells of that as of a tap.
#pragma once

#include "game/common/model/HeroStarChallenge.h"
#include "game/component/GList.h"

class JiangXingProgressPanel final : public GListItemRenderer<HeroStarChallenge::Page> {
 public:
  static constexpr float BG_WIDTH = 785, BG_HEIGHT = 425;

 protected:
  void initialize() override;
  void show(HeroStarChallenge::Page* page) override;
  bool takesTap() override { return false; }

 private:
  Ptr<Container> content_;
};

// All pages, with a frame around them and arrows that turn them.
class StarMapPages final : public Container {
 public:
  void showProgress(int finishedPoint, int nextPoint);  // from the page with the next point on

 protected:
  void initialize() override;

 private:
  Ptr<GList<JiangXingProgressPanel>> pages_;
};
