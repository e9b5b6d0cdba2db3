// Written by CMake.
#include "src/engine/widgets/Layouts.cpp"
#include "src/engine/widgets/ScrollViews.cpp"
#include "src/engine/widgets/TextField.cpp"
#include "src/engine/widgets/Widgets.cpp"
