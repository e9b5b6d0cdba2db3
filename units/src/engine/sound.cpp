// Written by CMake.
#include "src/engine/sound/Scores.cpp"
#include "src/engine/sound/Sound.cpp"
#include "src/engine/sound/Tones.cpp"
