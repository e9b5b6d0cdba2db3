// Written by CMake.
#include "tools/src/trim_font/main.cpp"
