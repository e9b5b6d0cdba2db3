// Written by CMake.
#include "src/qel/gameplay/heroes/sect/view/SectMediator.cpp"
