// Written by CMake.
#include "src/qel/battle/core/records/BattleFile.cpp"
#include "src/qel/battle/core/records/BattleRecorder.cpp"
#include "src/qel/battle/core/records/BattleRecords.cpp"
#include "src/qel/battle/core/records/BattleStatist.cpp"
#include "src/qel/battle/core/records/CommonBattleStatist.cpp"
#include "src/qel/battle/core/records/ProcessRecorder.cpp"
