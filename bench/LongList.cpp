#include "LongList.h"

#include "game/constant/WindowType.h"

#include "Compare.h"
#include "platform/control/ImageLoader.h"
#include "platform/control/ListView.h"
#include "support/City.h"

namespace {

constexpr double OPENING = 100, FRAME = 1000. / 60;  // ms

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
std::vector<Ptr<Kind>> within(int window) {
  std::vector<Ptr<Kind>> found;
  if (WindowManager::isOpen(window)) collect(*WindowManager::getWindow(window), found);
  return found;
}

bool isWhole(const LongList& list) {
  auto pictures = within<ImageLoader>(list.window);
  std::erase_if(pictures, [](const auto& picture) { return picture->url().empty(); });
  return pictures.size() >= list.seen && std::ranges::all_of(pictures, &ImageLoader::isLoaded);
}

double open(const LongList& list) {
  const double start = processorTime();
  const auto isLate = [&] { return processorTime() - start > 5 * OPENING; };
  WindowManager::setCurrentWindow(list.window);
  while (!WindowManager::isOpen(list.window) && !isLate()) DeviceWindow::step(1ms);
  if (list.answer) list.answer();
  do DeviceWindow::step(1ms);
  while (!isWhole(list) && !isLate());
  return processorTime() - start;
}

// What each frame takes on the way from the first row to the last, the slowest at the end.
std::vector<double> scroll(const LongList& list) {
  std::vector<double> frames{0};
  auto views = within<ListView>(list.window);
  std::ranges::sort(views, std::greater(), [](const auto& view) { return view->scrollLimit().y; });
  for (float y = 0; !views.empty() && y < views[0]->scrollLimit().y; y += 40) {
    const double start = processorTime();
    views[0]->setScrollPosition({0, y});
    DeviceWindow::step(16ms);
    frames.push_back(processorTime() - start);
  }
  std::ranges::sort(frames);
  return frames;
}

}  // namespace

bool opensAndScrolls(const char* opening, const char* scrolling, const LongList& list) {
  WindowManager::setWindowOpenList({list.window});
  WindowManager::setCurrentWindow(WindowType::WINDOW_SETTING);  // brings what all windows share
  DeviceWindow::step();
  const double first = open(list);
  const std::vector<double> frames = scroll(list);
  WindowManager::hideAllWindow();
  DeviceWindow::step();
  const double again = open(list), middle = frames[frames.size() / 2], slowest = frames.back();
  const bool opens = judge(opening, {again, first}, "ms", first, OPENING);
  return judge(scrolling, {middle, slowest}, "ms", slowest, frames.size() > 50 ? FRAME : 0) &&
         opens;
}
