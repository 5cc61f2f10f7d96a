#include "platform/device/DeviceWindow.h"

#include <GLES3/gl3.h>
#include <SDL.h>

#include "platform/control/Control.h"
#include "platform/core/Loop.h"
#include "platform/core/Report.h"
#include "platform/device/Device.h"
#include "platform/display/Gpu.h"
#include "platform/display/Stage.h"
#include "platform/text/Keyboard.h"

namespace {

SDL_Window* window = nullptr;
SDL_GLContext context = nullptr;
Uint32 wakeEvent = 0;
bool running = false, offscreen = false;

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

// On a display of many small pixels as often as it fits.
std::pair<int, int> usualSize() {
  constexpr int WIDTH = 1280, HEIGHT = 800;
  SDL_Rect room{};
  SDL_GetDisplayUsableBounds(0, &room);
  const int times = std::max(1, std::min(room.w / WIDTH, room.h / HEIGHT));
  return {WIDTH * times, HEIGHT * times};
}

void resize() {
  int width = 0, height = 0;
  SDL_GL_GetDrawableSize(window, &width, &height);
  if (width > 0 && height > 0) Stage::open(width, height);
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
  if (key.sym >= 'a' && key.sym <= 'z') press.letter = static_cast<char>(key.sym);
  return press;
}

void offerKeyboard() {
  Keyboard::device() = {
      [](const SoftKeyboard* wanted) { wanted ? SDL_StartTextInput() : SDL_StopTextInput(); },
      [](const Rect& cursor) {
        const Point part = pixels(1, 1);
        const SDL_Rect place{
            static_cast<int>(cursor.x / part.x), static_cast<int>(cursor.y / part.y),
            static_cast<int>(cursor.width / part.x), static_cast<int>(cursor.height / part.y)};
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

void pressKey(const SDL_KeyboardEvent& event) {
  const SDL_Keysym& key = event.keysym;
  if (key.sym == SDLK_F12 && key.mod & KMOD_CTRL) {
    Gpu::lose();  // for testers: as when a phone takes the context away
    return resize();
  }
  if (Keyboard::press(keyPress(key)) || event.repeat) return;
  constexpr std::pair<SDL_Keycode, DeviceKey> KEYS[] = {{SDLK_ESCAPE, DeviceKey::Back},
                                                        {SDLK_AC_BACK, DeviceKey::Back},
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
      return Stage::touches().move(pixels(event.motion.x, event.motion.y));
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
  if (SDL_Init(SDL_INIT_VIDEO) != 0) {
    report(Severity::Fatal, "DeviceWindow", SDL_GetError());
    return false;
  }
  offscreen = std::string_view(SDL_GetCurrentVideoDriver()) == "offscreen";
  if (width == 0) std::tie(width, height) = usualSize();
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  window =
      SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                       SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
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
}

void DeviceWindow::quit() { running = false; }

void DeviceWindow::step(Time passed, Frame frame) {
  SDL_Event event;
  while (SDL_PollEvent(&event)) guarded([&] { handle(event); });
  if (SDL_HasScreenKeyboardSupport()) {
    Keyboard::setSoftKeyboard(SDL_IsScreenKeyboardShown(window) == SDL_TRUE);
  }
  Loop::step(passed);
  if (frame == Frame::Hidden) return Control::validateAll();
  show(Stage::draw());
}
