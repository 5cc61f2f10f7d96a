// A bag of 500 items opens at once and scrolls without a dropped frame, also the first time, when
// none of its pictures has been read.
#include "../Compare.h"
#include "../Scene.h"
#include "platform/control/ImageLoader.h"
#include "platform/control/ListView.h"
#include "server/rules/Goods.h"
#include "support/City.h"
#include "support/ServerPlayer.h"

namespace {

constexpr int ITEMS = 500, CELLS_SEEN = 20, BAG = WindowType::WINDOW_BAG;
constexpr double OPENING = 100, FRAME = 1000. / 60;  // ms

// Some of everything there is, so that many pictures are needed.
void fillBag() {
  const ServerPlayer server;
  const Json& table = server.realm.script.table("goods")["goods"];
  Json items = Json::array();
  for (auto known = table.begin(); items.size() < ITEMS; ++known) {
    if (known == table.end()) known = table.begin();
    items.push_back(goodsOf(server.realm, std::stoi(known.key())));
    items.back().update(
        {{"bagId", 1}, {"index", items.size()}, {"uuid", std::to_string(items.size())}});
  }
  Talk::say("GC_BAG_UPDATE", {{"bagId", 1}, {"capacity", ITEMS}, {"items", items}});
}

template <typename Kind>
void collect(const Container& inside, std::vector<Ptr<Kind>>& found) {
  for (const auto& child : inside.children()) {
    if (!child->visible()) continue;
    if (auto one = std::dynamic_pointer_cast<Kind>(child)) found.push_back(std::move(one));
    if (const auto container = std::dynamic_pointer_cast<Container>(child))
      collect(*container, found);
  }
}

template <typename Kind>
std::vector<Ptr<Kind>> inBag() {
  std::vector<Ptr<Kind>> found;
  if (WindowManager::isOpen(BAG)) collect(*WindowManager::getWindow(BAG), found);
  return found;
}

bool isWhole() {
  auto pictures = inBag<ImageLoader>();
  std::erase_if(pictures, [](const auto& picture) { return picture->url().empty(); });
  return pictures.size() > CELLS_SEEN && std::ranges::all_of(pictures, &ImageLoader::isLoaded);
}

// From the tap until every picture is there.
double open() {
  const double start = processorTime();
  WindowManager::setCurrentWindow(BAG);
  do DeviceWindow::step(1ms);
  while (!isWhole() && processorTime() - start < 2 * OPENING);
  return processorTime() - start;
}

// What each frame takes on the way from the first item to the last, the slowest at the end.
std::vector<double> scroll() {
  std::vector<double> frames{0};
  const auto lists = inBag<ListView>();
  for (float y = 0; !lists.empty() && y < lists[0]->scrollLimit().y; y += 40) {
    const double start = processorTime();
    lists[0]->setScrollPosition({0, y});
    DeviceWindow::step(16ms);
    frames.push_back(processorTime() - start);
  }
  std::ranges::sort(frames);
  return frames;
}

bool bagOpensAndScrolls() {
  WindowManager::setWindowOpenList({BAG});
  fillBag();
  WindowManager::setCurrentWindow(WindowType::WINDOW_SETTING);  // brings what all windows share
  DeviceWindow::step();
  const double first = open();
  const std::vector<double> frames = scroll();
  WindowManager::hideAllWindow();
  DeviceWindow::step();
  const double again = open();
  const double middle = frames[frames.size() / 2], slowest = frames.back();
  const bool opens = judge("500 items open; bare: once more", {again, first}, "ms", first, OPENING);
  return judge("they scroll, slowest frame; bare: median", {middle, slowest}, "ms", slowest,
               frames.size() > 100 ? FRAME : 0) &&
         opens;
}

const Scene FULL_BAG{"bag", bagOpensAndScrolls, {.isRasterised = false}};

}  // namespace
