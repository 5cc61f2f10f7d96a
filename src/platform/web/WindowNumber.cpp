/*
 * Gets the X11 window of the current SDL GL context, and 0 if SDL runs on something else.
 */
#include "platform/web/WindowNumber.h"

#include <SDL.h>
#include <SDL_syswm.h>

unsigned long windowNumber() {
  SDL_Window* window = SDL_GL_GetCurrentWindow();
  SDL_SysWMinfo system;
  SDL_VERSION(&system.version);
  if (!window || !SDL_GetWindowWMInfo(window, &system)) return 0;
  return system.subsystem == SDL_SYSWM_X11 ? system.info.x11.window : 0;
}
