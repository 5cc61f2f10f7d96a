// A page of the web above a rectangle of the game's window. A program of its own shows it, so that
// nothing that a page does is ever inside the game.
#pragma once

#include <functional>
#include <string>

#include "platform/core/Clock.h"
#include "platform/display/Geometry.h"

class WebPage : public Owner {
 public:
  // Any number of locations, then one of the others. Failed: the page can't be shown here.
  enum class News { Location, Closed, Failed };
  using Listener = std::function<void(News news, const std::string& location)>;

  // In pixels of the window. Only web addresses are opened.
  WebPage(const Rect& place, const std::string& address, Listener listener);
  ~WebPage() override;

  void moveTo(const Rect& place);
  void open(const std::string& address);  // another page in its place

 protected:
  void initialize() override;

 private:
  void start(int socket);
  void tell(const std::string& message) const;
  void update();

  Rect place_;
  std::string address_;
  Listener listener_;
  int socket_ = -1;
  int helper_ = 0;  // its process; none: 0
};
