// Written by CMake.
#include "src/qel/gameplay/player/setting/view/ChooseMediators.cpp"
#include "src/qel/gameplay/player/setting/view/DeviceMediators.cpp"
#include "src/qel/gameplay/player/setting/view/SettingMediator.cpp"
#include "src/qel/gameplay/player/setting/view/TypingMediators.cpp"
