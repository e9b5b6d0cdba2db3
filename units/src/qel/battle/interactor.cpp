// Written by CMake.
#include "src/qel/battle/interactor/BattleDirector.cpp"
#include "src/qel/battle/interactor/LocalBattleDirector.cpp"
#include "src/qel/battle/interactor/RTPVPAgent.cpp"
#include "src/qel/battle/interactor/RTPVPBattleDirector.cpp"
#include "src/qel/battle/interactor/RTPVPController.cpp"
#include "src/qel/battle/interactor/RTPVPModule.cpp"
#include "src/qel/battle/interactor/RTPVPPlayerController.cpp"
#include "src/qel/battle/interactor/RTPVPService.cpp"
