// Written by CMake.
#include "src/qel/gameplay/player/customdata/CustomDataModule.cpp"
#include "src/qel/gameplay/player/customdata/controller/CustomDataSystem.cpp"
#include "src/qel/gameplay/player/customdata/model/CustomData.cpp"
