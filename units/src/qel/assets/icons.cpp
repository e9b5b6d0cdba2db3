// Written by CMake.
#include "src/qel/assets/icons/BaseIconWidget.cpp"
#include "src/qel/assets/icons/HeritageRole.cpp"
#include "src/qel/assets/icons/IconFactory.cpp"
#include "src/qel/assets/icons/IconGridWidget.cpp"
#include "src/qel/assets/icons/IconGroupWidget.cpp"
#include "src/qel/assets/icons/IconWidget.cpp"
