#pragma once

struct SDL_Window;

// The display may go while the game runs: at a logout, or with a lost connection. By itself the X library would then
// end the program on the spot, with nothing saved.
namespace DisplayWatch {

void begin(SDL_Window* window);
// From then on nobody may ask anything of the window, not even to close: there is no answer.
bool isDisplayLost();

}  // namespace DisplayWatch
