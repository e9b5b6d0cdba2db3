// Written by CMake.
#include "src/qel/assets/style/Colors.cpp"
#include "src/qel/assets/style/Fonts.cpp"
#include "src/qel/assets/style/LayoutFunctions.cpp"
#include "src/qel/assets/style/Markup.cpp"
#include "src/qel/assets/style/Motion.cpp"
#include "src/qel/assets/style/PictureBuilders.cpp"
#include "src/qel/assets/style/PictureNames.cpp"
#include "src/qel/assets/style/TextEffects.cpp"
