// Written by CMake.
#include "src/qel/base/scene/BaseSceneMediator.cpp"
#include "src/qel/base/scene/LaunchSceneMediator.cpp"
#include "src/qel/base/scene/MainSceneMediator.cpp"
#include "src/qel/base/scene/PopupStack.cpp"
#include "src/qel/base/scene/ViewDirector.cpp"
#include "src/qel/base/scene/ViewStack.cpp"
