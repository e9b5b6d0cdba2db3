// Written by CMake.
#include "src/qel/gameplay/player/bag/BagModule.cpp"
#include "src/qel/gameplay/player/bag/controller/BagSystem.cpp"
#include "src/qel/gameplay/player/bag/model/Bag.cpp"
#include "src/qel/gameplay/player/bag/model/Item.cpp"
#include "src/qel/gameplay/player/bag/model/ItemKinds.cpp"
