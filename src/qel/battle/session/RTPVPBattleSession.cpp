/*
 * Unpacks the match data into a teams battle, with `kBFCapacity6` as the default field capacity.
 * It passes no AI rules or AI seed, because the session builds no automatic strategies.
 */
#include "qel/battle/session/RTPVPBattleSession.h"

RTPVPBattleSession::RTPVPBattleSession(const Value& matchData)
    : TeamsBattleSession({.battleConfigId = matchData["battleConfig"].asText(),
                          .stage = {.fieldCapacity = matchData["fieldCapacity"].asInt32(kBFCapacity6),
                                    .environments = matchData["environments"]},
                          .player1 = matchData["players"][0],
                          .player2 = matchData["players"][1],
                          .logicSeed = static_cast<uint64_t>(matchData["logicSeed"].asInt())}) {}
