// Written by CMake.
#include "src/qel/gameplay/contests/pageant/PageantModule.cpp"
#include "src/qel/gameplay/contests/pageant/controller/BeautyPageantSystem.cpp"
#include "src/qel/gameplay/contests/pageant/model/BeautyPageantGuard.cpp"
#include "src/qel/gameplay/contests/pageant/model/BeautyPageantRecord.cpp"
#include "src/qel/gameplay/contests/pageant/model/BeautyPageantRound.cpp"
#include "src/qel/gameplay/contests/pageant/model/BeautyPageantSeason.cpp"
