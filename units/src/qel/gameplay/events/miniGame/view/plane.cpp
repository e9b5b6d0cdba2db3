// Written by CMake.
#include "src/qel/gameplay/events/miniGame/view/plane/PlaneWarActivityMediator.cpp"
#include "src/qel/gameplay/events/miniGame/view/plane/PlaneWarBaseMediator.cpp"
#include "src/qel/gameplay/events/miniGame/view/plane/PlaneWarClubGameRewardsTipMediator.cpp"
#include "src/qel/gameplay/events/miniGame/view/plane/PlaneWarClubMediator.cpp"
#include "src/qel/gameplay/events/miniGame/view/plane/PlaneWarGameMediator.cpp"
#include "src/qel/gameplay/events/miniGame/view/plane/PlaneWarLobbyMediator.cpp"
#include "src/qel/gameplay/events/miniGame/view/plane/PlaneWarResultMediator.cpp"
#include "src/qel/gameplay/events/miniGame/view/plane/PlaneWarStageMediator.cpp"
