// Written by CMake.
#include "src/qel/gameplay/lobby/heroPoster/HeroPoster.cpp"
#include "src/qel/gameplay/lobby/heroPoster/HeroPosterMediator.cpp"
#include "src/qel/gameplay/lobby/heroPoster/HeroPosterModule.cpp"
#include "src/qel/gameplay/lobby/heroPoster/HeroPosterSystem.cpp"
#include "src/qel/gameplay/lobby/heroPoster/HomePosterWidget.cpp"
