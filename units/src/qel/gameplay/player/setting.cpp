// Written by CMake.
#include "src/qel/gameplay/player/setting/SettingModule.cpp"
#include "src/qel/gameplay/player/setting/controller/ExtendPackage.cpp"
#include "src/qel/gameplay/player/setting/controller/SettingSystem.cpp"
#include "src/qel/gameplay/player/setting/model/SettingModel.cpp"
