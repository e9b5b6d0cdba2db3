// Written by CMake.
#include "src/qel/gameplay/contests/rtpvp/view/LadderLook.cpp"
#include "src/qel/gameplay/contests/rtpvp/view/LadderMainMediator.cpp"
#include "src/qel/gameplay/contests/rtpvp/view/RTPVPMediator.cpp"
#include "src/qel/gameplay/contests/rtpvp/view/RTPvpEntranceMediator.cpp"
