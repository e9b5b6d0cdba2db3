// Written by CMake.
#include "src/qel/battle/view/loading/SoulLoadingWidget.cpp"
