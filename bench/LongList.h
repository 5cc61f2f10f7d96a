// Measures how a window opens and scrolls whose list holds hundreds.
#pragma once

#include <cstddef>
#include <functional>

struct LongList {
  int window;
  std::size_t seen;                        // pictures that are there once it is whole, at least
  std::function<void()> answer = nullptr;  // what the server says once it is open
};

// From the tap until every picture is there, also the first time, when none has been read; then no
// frame may be dropped on the way to the end.
bool opensAndScrolls(const char* opening, const char* scrolling, const LongList& list);
