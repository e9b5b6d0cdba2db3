/*
 * Registers the leaderboards' system and service. The system is tied to two parts of the player's
 * data, two parts of the login data and the reset of worship; no view is registered here.
 */
#include "qel/gameplay/rank/controller/RankSystem.h"
#include "qel/gameplay/rank/service/RankService.h"
#include "qel/gameplay/reset/ResetId.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kRankModule = module("rank")
                                            .singletons<RankSystem>()
                                            .playerParts<RankSystem>({"player.playerWorship", "player.rankRewards"})
                                            .loginParts<RankSystem>({"extra.rankWorships", "extra.reachedRankGoals"})
                                            .resets<RankSystem>({ResetId::kWorship})
                                            .classes<RankService>();
