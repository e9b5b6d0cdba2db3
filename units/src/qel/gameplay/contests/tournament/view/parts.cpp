// Written by CMake.
#include "src/qel/gameplay/contests/tournament/view/parts/ZyvBracketWidget.cpp"
#include "src/qel/gameplay/contests/tournament/view/parts/ZyvFightFinishCell.cpp"
#include "src/qel/gameplay/contests/tournament/view/parts/ZyvParts.cpp"
