#include "platform/device/DeviceWindow.h"

#include <GLES3/gl3.h>
#include <SDL.h>

#include <csignal>
#include <nlohmann/json.hpp>

#include "platform/control/Control.h"
#include "platform/core/Loop.h"
#include "platform/core/Report.h"
#include "platform/device/Device.h"
#include "platform/display/Gpu.h"
#include "platform/display/Stage.h"
#include "platform/files/Store.h"
#include "platform/text/Keyboard.h"

namespace {

SDL_Window* window = nullptr;
SDL_GLContext context = nullptr;
Uint32 wakeEvent = 0;
bool running = false, offscreen = false;
Time pointed = -1s;  // when the mouse's place was last told
volatile std::sig_atomic_t isToldToEnd = 0;
constexpr SDL_Rect LEAST{0, 0, 480, 320};
constexpr Uint32 STATES = SDL_WINDOW_FULLSCREEN_DESKTOP | SDL_WINDOW_MAXIMIZED;
constexpr auto PLACE = "window";  // the store in which it stays as it was left

void show(bool isDrawn) {
  if (!isDrawn) return;
  SDL_GL_SwapWindow(window);
  if (offscreen) glFinish();  // or the driver may never come to an end
}

Point pixels(int x, int y) {
  int across = 1, down = 1;
  SDL_GetWindowSize(window, &across, &down);
  return {static_cast<float>(x) * Stage::width() / static_cast<float>(across),
          static_cast<float>(y) * Stage::height() / static_cast<float>(down)};
}

void measureScreen() {
  SDL_DisplayMode mode{};
  if (SDL_GetDesktopDisplayMode(SDL_GetWindowDisplayIndex(window), &mode) != 0) return;
  Device::facts().screenWidth = mode.w;
  Device::facts().screenHeight = mode.h;
}

// As it was left; at first as often as it fits, on a display of many small pixels.
void placeAsBefore(SDL_Rect& place, Uint32& flags) {
  constexpr int WIDTH = 1280, HEIGHT = 800, BORDERS = 10, TITLE = 40;  // no desktop has larger ones
  SDL_Rect room{0, 0, WIDTH, HEIGHT};
  SDL_GetDisplayUsableBounds(0, &room);
  const int times = std::max(1, std::min(room.w / WIDTH, room.h / HEIGHT));
  room.w -= BORDERS * times;
  room.h -= TITLE * times;
  const auto left = Store::read(PLACE);
  const auto number = [&](const char* name, int otherwise) {
    const auto found = left.find(name);
    return found != left.end() && found->is_number_integer() ? found->get<int>() : otherwise;
  };
  place.w = std::clamp(number("width", WIDTH * times), LEAST.w, std::max(LEAST.w, room.w));
  place.h = std::clamp(number("height", HEIGHT * times), LEAST.h, std::max(LEAST.h, room.h));
  place.x = room.x + std::max(0, room.w - place.w) / 2;
  place.y = room.y + std::max(0, room.h - place.h) / 2;
  flags |= static_cast<Uint32>(number("state", 0)) & STATES;
}

// The size is the one to which a window returns that fills the screen now.
void rememberPlace() {
  auto place = Store::read(PLACE);
  const Uint32 state = SDL_GetWindowFlags(window) & STATES;
  if (state == 0) {
    int width = 0, height = 0;
    SDL_GetWindowSize(window, &width, &height);
    place["width"] = width;
    place["height"] = height;
  }
  place["state"] = state;
  Store::write(PLACE, place);
}

void toggleFullScreen() {
  const bool isFull = (SDL_GetWindowFlags(window) & SDL_WINDOW_FULLSCREEN) != 0;
  if (!isFull) rememberPlace();  // to return to, also after the next start
  SDL_SetWindowFullscreen(window, isFull ? 0 : SDL_WINDOW_FULLSCREEN_DESKTOP);
}

void resize() {
  int width = 0, height = 0;
  SDL_GL_GetDrawableSize(window, &width, &height);
  if (width > 0 && height > 0) Stage::open(width, height);
}

// By its place on the keyboard where the layout has no Latin letters.
char letterOf(const SDL_Keysym& key) {
  if (key.sym >= 'a' && key.sym <= 'z') return static_cast<char>(key.sym);
  const bool isForeign = key.sym > 127 && (key.sym & SDLK_SCANCODE_MASK) == 0;
  const int place = key.scancode - SDL_SCANCODE_A;
  return isForeign && place >= 0 && place < 26 ? static_cast<char>('a' + place) : '\0';
}

KeyPress keyPress(const SDL_Keysym& key) {
  constexpr std::pair<SDL_Keycode, Key> KEYS[] = {
      {SDLK_RETURN, Key::Enter}, {SDLK_KP_ENTER, Key::Enter},      {SDLK_ESCAPE, Key::Escape},
      {SDLK_TAB, Key::Tab},      {SDLK_BACKSPACE, Key::Backspace}, {SDLK_DELETE, Key::Delete},
      {SDLK_LEFT, Key::Left},    {SDLK_RIGHT, Key::Right},         {SDLK_UP, Key::Up},
      {SDLK_DOWN, Key::Down},    {SDLK_HOME, Key::Home},           {SDLK_END, Key::End}};
  KeyPress press{key.sym, Key::Other, (key.mod & KMOD_SHIFT) != 0, (key.mod & KMOD_CTRL) != 0, 0};
  for (const auto& [code, known] : KEYS) {
    if (code == key.sym) press.key = known;
  }
  press.letter = letterOf(key);
  return press;
}

void offerKeyboard() {
  Keyboard::device() = {[](const SoftKeyboard* wanted) {
                          // What an input method still composes belongs to the field before.
                          if (!wanted || !SDL_HasScreenKeyboardSupport()) SDL_StopTextInput();
                          if (wanted) SDL_StartTextInput();
                        },
                        [](const Rect& cursor) {
                          const Point part = pixels(1, 1);
                          const SDL_Rect place{static_cast<int>(cursor.x / part.x),
                                               static_cast<int>(cursor.y / part.y),
                                               static_cast<int>(cursor.width / part.x),
                                               static_cast<int>(cursor.height / part.y)};
                          SDL_SetTextInputRect(&place);
                        },
                        [] {
                          char* text = SDL_GetClipboardText();
                          std::string result = text ? text : "";
                          SDL_free(text);
                          return result;
                        },
                        [](const std::string& text) { SDL_SetClipboardText(text.c_str()); },
                        SDL_HasScreenKeyboardSupport() == SDL_TRUE};
  SDL_StopTextInput();
}

void touch(const SDL_MouseButtonEvent& event) {
  if (event.button != SDL_BUTTON_LEFT) return;
  const Point finger = pixels(event.x, event.y);
  event.type == SDL_MOUSEBUTTONDOWN ? Stage::touches().press(finger)
                                    : Stage::touches().release(finger);
}

void move(const SDL_MouseMotionEvent& event) {
  const Point pointer = pixels(event.x, event.y);
  Stage::touches().move(pointer);
  // A fast mouse tells of a thousand movements a second.
  const Time now = Loop::clock().now();
  if (event.which == SDL_TOUCH_MOUSEID || now - pointed < 100ms) return;
  pointed = now;
  Stage::touches().point(pointer);
}

void pressKey(const SDL_KeyboardEvent& event) {
  const SDL_Keysym& key = event.keysym;
  if (key.sym == SDLK_F12 && key.mod & KMOD_CTRL) {
    Gpu::lose();  // for testers: as when a phone takes the context away
    return resize();
  }
  if (key.sym == SDLK_F11 && !event.repeat) return toggleFullScreen();
  KeyPress press = keyPress(key);
  press.repeated = event.repeat != 0;
  if (DeviceWindow::press(press) || event.repeat) return;
  constexpr std::pair<SDL_Keycode, DeviceKey> KEYS[] = {{SDLK_AC_BACK, DeviceKey::Back},
                                                        {SDLK_AC_SEARCH, DeviceKey::Search},
                                                        {SDLK_MENU, DeviceKey::Menu}};
  for (const auto& [code, known] : KEYS) {
    if (code == key.sym) Device::press(known);
  }
}

void changeWindow(int change) {
  switch (change) {
    case SDL_WINDOWEVENT_SIZE_CHANGED:
      return resize();
    case SDL_WINDOWEVENT_EXPOSED:
      return show(Stage::drawAgain());
    case SDL_WINDOWEVENT_MINIMIZED:
    case SDL_WINDOWEVENT_HIDDEN:
      Stage::touches().cancel();  // its end would never be told
      return Device::setActive(false);
    case SDL_WINDOWEVENT_RESTORED:
    case SDL_WINDOWEVENT_SHOWN:
      return Device::setActive(true);
  }
}

void handle(const SDL_Event& event) {
  switch (event.type) {
    case SDL_QUIT:
      return Device::quit();
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
      return touch(event.button);
    case SDL_MOUSEMOTION:
      return move(event.motion);
    case SDL_MOUSEWHEEL:
      return Stage::touches().turnWheel(pixels(event.wheel.mouseX, event.wheel.mouseY),
                                        {event.wheel.preciseX, -event.wheel.preciseY});
    case SDL_KEYDOWN:
      return pressKey(event.key);
    case SDL_KEYUP:
      Keyboard::release(keyPress(event.key.keysym));
      return;
    case SDL_TEXTINPUT:
      return Keyboard::type(event.text.text);
    case SDL_TEXTEDITING:
      return Keyboard::compose(event.edit.text);
    case SDL_TEXTEDITING_EXT: {  // a long one
      const std::unique_ptr<char, decltype(&SDL_free)> text(event.editExt.text, SDL_free);
      return Keyboard::compose(text.get());
    }
    case SDL_WINDOWEVENT:
      return changeWindow(event.window.event);
  }
}

bool isEnlarged() {
  const auto probe =
      SDL_CreateWindow("", 0, 0, 100, 100, SDL_WINDOW_HIDDEN | SDL_WINDOW_ALLOW_HIGHDPI);
  int width = 0, pixels = 0;
  SDL_GetWindowSize(probe, &width, nullptr);
  SDL_GetWindowSizeInPixels(probe, &pixels, nullptr);
  SDL_DestroyWindow(probe);
  return pixels > width;
}

// SDL prefers X11, whose windows are blurred where the desktop enlarges them.
bool startVideo() {
  if (std::getenv("WAYLAND_DISPLAY") && !std::getenv("SDL_VIDEODRIVER")) {
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "wayland");
    if (SDL_Init(SDL_INIT_VIDEO) == 0 && isEnlarged()) return true;
    SDL_Quit();
    SDL_ResetHint(SDL_HINT_VIDEODRIVER);
  }
  return SDL_Init(SDL_INIT_VIDEO) == 0;
}

void tellOfSoftKeyboard() {
  if (!SDL_HasScreenKeyboardSupport()) return;
  Keyboard::setSoftKeyboard(SDL_IsScreenKeyboardShown(window) == SDL_TRUE);
}

// A second one ends the program at once, should it hang.
void endWithSignals() {
  isToldToEnd = 0;
  struct sigaction end {};
  end.sa_handler = [](int) { isToldToEnd = 1; };
  end.sa_flags = static_cast<int>(SA_RESETHAND);
  for (const int signal : {SIGINT, SIGTERM, SIGHUP}) sigaction(signal, &end, nullptr);
}

// How long the computer has slept since it was switched on.
Time timeAsleep() {
  const auto read = [](clockid_t watch) {
    timespec time{};
    ::clock_gettime(watch, &time);
    return std::chrono::seconds(time.tv_sec) + Time(time.tv_nsec / 1000);
  };
  const Time all = read(CLOCK_BOOTTIME);
  return all - read(CLOCK_MONOTONIC);
}

}  // namespace

bool DeviceWindow::open(const std::string& title, int width, int height) {
  SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
  SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");
  SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");  // the click that brings it forward counts
  if (!startVideo()) {
    report(Severity::Fatal, "DeviceWindow", SDL_GetError());
    return false;
  }
  const std::string_view driver = SDL_GetCurrentVideoDriver();
  offscreen = driver == "offscreen";
  if ((offscreen || driver == "dummy") && !std::getenv("SDL_VIDEODRIVER")) {
    report(Severity::Fatal, "DeviceWindow", "there is no display to show the game on");
    return false;
  }
  Uint32 flags = SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
  SDL_Rect place{SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height};
  if (width == 0) placeAsBefore(place, flags);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  window = SDL_CreateWindow(title.c_str(), place.x, place.y, place.w, place.h, flags);
  context = window ? SDL_GL_CreateContext(window) : nullptr;
  if (!context) {
    report(Severity::Fatal, "DeviceWindow", SDL_GetError());
    return false;
  }
  wakeEvent = SDL_RegisterEvents(1);
  Loop::setWaker([] {
    SDL_Event event{};
    event.type = wakeEvent;
    SDL_PushEvent(&event);
  });
  SDL_GL_SetSwapInterval(1);
  Device::setQuit(&DeviceWindow::quit);
  Device::setWakeLock(
      [](bool awake) { awake ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver(); });
  offerKeyboard();
  measureScreen();
  resize();
  return true;
}

void DeviceWindow::close() {
  Loop::setWaker(nullptr);
  Stage::close();
  if (context) SDL_GL_DeleteContext(context);
  if (window) SDL_DestroyWindow(window);
  context = nullptr;
  window = nullptr;
  SDL_Quit();
}

bool DeviceWindow::press(const KeyPress& press) {
  const auto field = Keyboard::focus();
  const bool isTaken = Keyboard::press(press);
  if (press.key != Key::Escape || press.repeated || Keyboard::focus()) return isTaken;
  if (field && Keyboard::isWriting()) return true;  // its words would be lost
  // What the field stands in closes with it; where nothing does, a phone's key would be meant.
  if (!Device::press(DeviceKey::Escape) && !field) Device::press(DeviceKey::Back);
  return true;
}

void DeviceWindow::setTitle(const std::string& title) { SDL_SetWindowTitle(window, title.c_str()); }

void DeviceWindow::setIcon(const Bitmap& icon) {
  auto pixels = icon.pixels;
  const auto surface = SDL_CreateRGBSurfaceWithFormatFrom(
      pixels.data(), icon.width, icon.height, 32, icon.width * 4, SDL_PIXELFORMAT_RGBA32);
  SDL_SetWindowIcon(window, surface);
  SDL_FreeSurface(surface);
}

// As fast as the display while the game is seen; else only the countdowns go on.
Time DeviceWindow::frameLength() {
  if (!Device::isActive()) {
    return std::clamp(Time(static_cast<long>(1e6 / std::max(Device::frameRate(), .001))),
                      25ms + 0us, 1s + 0us);
  }
  SDL_DisplayMode mode{};
  const int display = SDL_GetWindowDisplayIndex(window);
  const bool known = SDL_GetCurrentDisplayMode(display, &mode) == 0 && mode.refresh_rate > 20;
  return Time(1000000 / (known ? mode.refresh_rate : 60));
}

void DeviceWindow::run() {
  using Watch = std::chrono::steady_clock;
  running = true;
  endWithSignals();
  Time slept = timeAsleep();
  auto last = Watch::now(), lastFrame = last - frameLength();  // the first one is due
  while (running) {
    const Time frame = frameLength();
    auto next = lastFrame + frame;
    if (const Clock& clock = Loop::clock(); clock.hasTimers()) {  // they never wait for a frame
      next = std::min(next, last + clock.nextTimer() - clock.now());
    }
    const auto wait = std::chrono::ceil<std::chrono::milliseconds>(next - Watch::now()).count();
    SDL_Event event;
    const bool isTold = SDL_WaitEventTimeout(&event, static_cast<int>(std::max<long>(wait, 0)));
    // Watches stand still while the computer sleeps, countdowns don't.
    if (const Time asleep = timeAsleep(); asleep > slept + 1s) {
      Loop::clock().step(asleep - std::exchange(slept, asleep));
    }
    if (isTold) {
      do {
        guarded([&] { handle(event); });
      } while (SDL_PollEvent(&event));
    }
    tellOfSoftKeyboard();
    if (isToldToEnd) Device::quit();
    const auto now = Watch::now();
    Loop::turn(std::chrono::duration_cast<Time>(now - std::exchange(last, now)));
    if (now - lastFrame < frame) continue;
    if (!Device::isActive()) {  // what is seen stands still, the absence doesn't count
      lastFrame = now;
      continue;
    }
    Loop::frame(std::chrono::duration_cast<Time>(now - std::exchange(lastFrame, now)));
    show(Stage::draw());
  }
  rememberPlace();
}

void DeviceWindow::quit() { running = false; }

void DeviceWindow::step(Time passed, Frame frame) {
  SDL_Event event;
  while (SDL_PollEvent(&event)) guarded([&] { handle(event); });
  tellOfSoftKeyboard();
  Loop::step(passed);
  if (frame == Frame::Hidden) return Control::validateAll();
  show(Stage::draw());
}
