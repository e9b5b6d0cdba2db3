#include "engine/stage/display/DisplayWatch.h"

// In a folder and so a unit of its own: the names of the X library would meet ours.
#include <SDL.h>
#include <SDL_syswm.h>
#include <sys/socket.h>

#include "foundation/Log.h"

namespace {

bool gIsLost = false;
int gConnection = -1;

}  // namespace

void DisplayWatch::begin(SDL_Window* window) {
  gIsLost = false;
  gConnection = -1;
  SDL_SysWMinfo info;
  SDL_VERSION(&info.version);
  if (!SDL_GetWindowWMInfo(window, &info) || info.subsystem != SDL_SYSWM_X11) return;
  gConnection = ConnectionNumber(info.info.x11.display);
  // SDL has loaded it already; the game isn't linked with it, since there may be none.
  void* library = SDL_LoadObject("libX11.so.6");
  const auto find = [library]<class Function>(Function*, const char* name) {
    return reinterpret_cast<Function*>(library ? SDL_LoadFunction(library, name) : nullptr);
  };
  const auto setHandler = find(&XSetIOErrorHandler, "XSetIOErrorHandler");
  const auto setExitHandler = find(&XSetIOErrorExitHandler, "XSetIOErrorExitHandler");
  if (!setHandler || !setExitHandler) return logWarning("a lost display will end the game at once: {}", SDL_GetError());
  // Each of the two would by itself end the program.
  setHandler([](Display*) { return 0; });
  setExitHandler(
      info.info.x11.display, [](Display*, void*) { gIsLost = true; }, nullptr);
}

bool DisplayWatch::isDisplayLost() { return gIsLost; }

bool DisplayWatch::hangUp() {
  if (gConnection < 0) return false;
  shutdown(gConnection, SHUT_RDWR);
  return true;
}
