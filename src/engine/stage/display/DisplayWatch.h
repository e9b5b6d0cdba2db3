#pragma once

struct SDL_Window;

// The display may go while the game runs: at a logout, or with a lost connection. By itself the X library would then
// end the program on the spot, with nothing saved.
namespace DisplayWatch {

void begin(SDL_Window* window);
// From then on nobody may ask anything of the window, not even to close: there is no answer.
bool isDisplayLost();
// Without one, as on a bare display, nobody makes a window fill the screen when it asks for it.
bool hasWindowManager();
// Takes the window off the screen without a question that a display which goes just then would never answer. False
// where the display isn't X11's: there a window is closed as usual.
bool hangUp();

}  // namespace DisplayWatch
