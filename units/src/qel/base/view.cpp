// Written by CMake.
#include "src/qel/base/view/AlertMediator.cpp"
#include "src/qel/base/view/FitView.cpp"
#include "src/qel/base/view/QelAreaViewMediator.cpp"
#include "src/qel/base/view/QelPopupViewMediator.cpp"
#include "src/qel/base/view/ViewEvents.cpp"
