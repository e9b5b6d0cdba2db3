// Written by CMake.
#include "src/qel/rules/miniGame/DeepSeaCourse.cpp"
#include "src/qel/rules/miniGame/JumpCourse.cpp"
#include "src/qel/rules/miniGame/PlaneWaves.cpp"
