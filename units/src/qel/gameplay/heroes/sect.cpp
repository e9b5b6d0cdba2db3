// Written by CMake.
#include "src/qel/gameplay/heroes/sect/SectModule.cpp"
#include "src/qel/gameplay/heroes/sect/controller/SectSystem.cpp"
#include "src/qel/gameplay/heroes/sect/model/SectCatalog.cpp"
