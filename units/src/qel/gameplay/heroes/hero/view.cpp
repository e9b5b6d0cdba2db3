// Written by CMake.
#include "src/qel/gameplay/heroes/hero/view/HeroScreensModule.cpp"
