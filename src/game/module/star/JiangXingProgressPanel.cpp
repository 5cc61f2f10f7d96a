#include "game/module/star/JiangXingProgressPanel.h"

#include "game/common/managers/StyleManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/module/star/JiangXingProgressItem.h"

void JiangXingProgressPanel::initialize() {
  GListItemRenderer::initialize();
  setSize(BG_WIDTH, BG_HEIGHT);
  content_ = add(make<Container>());
}

void JiangXingProgressPanel::show(HeroStarChallenge::Page* page) {
  content_->removeAll();
  if (!page) return;
  const std::string pictures = "5003/barrier_" + textOf(page->info->icon);
  content_->add(image(pictures + "_bg", {BG_WIDTH, BG_HEIGHT}));
  std::vector<Ptr<JiangXingProgressItem>> items;
  std::optional<Point> from;
  for (const auto& point : page->points) {
    const Point to{static_cast<float>(point->heroStarPointInfo->pointX),
                   static_cast<float>(point->heroStarPointInfo->pointY)};
    items.push_back(make<JiangXingProgressItem>(from.value_or(to), to, point));
    content_->insert(items.back(), 1);  // its line passes beneath the former ball
    from = to;
  }
  content_->add(image(pictures + "_name"), {24, 12})->setTouchable(false);
  for (const auto& item : items) item->selectItself();
}

void StarMapPages::initialize() {
  constexpr Point SIZE{JiangXingProgressPanel::BG_WIDTH, JiangXingProgressPanel::BG_HEIGHT};
  pages_ = add(list<JiangXingProgressPanel>(SIZE, horizontal()));
  pages_->setPaged(true);
  pages_->setBar(ScrollArea::Bar::None);
  pages_->setSelects(ListView::Selects::Nothing);
  add(image("challenge_bg", SIZE, {18, 18, 24, 24}))->setTouchable(false);
  const auto back = add(StyleManager::createButton("4/arrow_left")),
             on = add(StyleManager::createButton("4/arrow_right"));
  const float y = (SIZE.y - back->height()) / 2;
  back->setPosition({4, y});
  on->setPosition({SIZE.x - on->width() - 4, y});
  pages_->setArrows(back, on);
}

void StarMapPages::showProgress(int finishedPoint, int nextPoint) {
  const auto map =
      PlayerModelLocator::instance().getJiangXingChallengeArr(finishedPoint, nextPoint);
  const int page = std::min(map.pageIndex, static_cast<int>(map.pages.size()) - 1);
  pages_->reset();
  pages_->fill(map.pages, Select::None);
  pages_->validate();
  pages_->setScrollPosition({static_cast<float>(page) * JiangXingProgressPanel::BG_WIDTH, 0});
}
