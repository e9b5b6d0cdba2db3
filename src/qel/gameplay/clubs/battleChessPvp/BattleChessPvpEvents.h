#pragma once

#include "foundation/EventType.h"

DEFINE_EVENT(EVT_BATTLE_CHESS_MATCH_SUCC);  // {`ip`, `port`, `roomId`, `gameModelID`, `infos`}
DEFINE_EVENT(EVT_BATTLE_CHESS_MATCH_ERROR);
DEFINE_EVENT(EVT_BATTLE_CHESS_MATCH_LOAD_CHANGE);  // {`rid`: the player who has loaded the match}
DEFINE_EVENT(EVT_BATTLE_CHESS_BATTLE_FINISH);      // {`resCode`, `data`: {`place`, `scoreChange`, `rewards`...}}
DEFINE_EVENT(EVT_BATTLE_CHESS_ADD_CARD);           // a developer has got a card: {`chessId`, `compound`}
// Dispatched when the player's standing in battle chess has changed: score, season, cards, or which rewards are taken.
DEFINE_EVENT(EVT_BATTLE_CHESS_STANDING_CHANGED);

// Dispatched when the match's room has sent a new state, which `BattleChessRTPVPController::getTable` returns.
DEFINE_EVENT(EVT_BATTLE_CHESS_TABLE_CHANGED);
// Dispatched when the clashes of a round begin, with the data that BattleChessProtocol describes.
DEFINE_EVENT(EVT_BATTLE_CHESS_CLASHES);
