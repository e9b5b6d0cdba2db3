#pragma once

#include <string>

#include "foundation/Value.h"
#include "qel/battle/session/StageBattleSession.h"

// A team on the world map against the guards of a cell, which are a record of "WOFStage".
class WOFBattleSession : public StageBattleSession {
 public:
  WOFBattleSession(const std::string& stageId, Value playerData, uint64_t logicSeed, uint64_t dataSeed)
      : StageBattleSession(stageId, std::move(playerData), logicSeed, dataSeed, "WOFStage") {}
};
