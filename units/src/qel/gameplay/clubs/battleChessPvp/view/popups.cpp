// Written by CMake.
#include "src/qel/gameplay/clubs/battleChessPvp/view/popups/BattleChessPvpGradesMediator.cpp"
#include "src/qel/gameplay/clubs/battleChessPvp/view/popups/BattleChessPvpNewSeasonMediator.cpp"
#include "src/qel/gameplay/clubs/battleChessPvp/view/popups/BattleChessPvpPoolMediator.cpp"
#include "src/qel/gameplay/clubs/battleChessPvp/view/popups/BattleChessPvpResultMediator.cpp"
#include "src/qel/gameplay/clubs/battleChessPvp/view/popups/BattleChessPvpTasksMediator.cpp"
