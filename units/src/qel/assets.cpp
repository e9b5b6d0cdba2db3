// Written by CMake.
#include "src/qel/assets/Shorthand.cpp"
#include "src/qel/assets/ToolkitModule.cpp"
#include "src/qel/assets/ToolkitSetup.cpp"
