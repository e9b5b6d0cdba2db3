// Written by CMake.
#include "src/qel/gameplay/contests/rtpvp/view/popups/LadderGradePopups.cpp"
#include "src/qel/gameplay/contests/rtpvp/view/popups/LadderInfoPopups.cpp"
