// Written by CMake.
#include "src/qel/gameplay/heroes/collection/room/ExhibitionDetailsMediator.cpp"
#include "src/qel/gameplay/heroes/collection/room/ExhibitionMediator.cpp"
#include "src/qel/gameplay/heroes/collection/room/FlowerPropSystem.cpp"
#include "src/qel/gameplay/heroes/collection/room/GetFlowerPropMediator.cpp"
