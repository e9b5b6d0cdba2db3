#pragma once

#include "foundation/EventType.h"

DEFINE_EVENT(EVT_BATTLE_CHESS_MATCH_SUCC);  // {`ip`, `port`, `roomId`, `gameModelID`, `infos`}
DEFINE_EVENT(EVT_BATTLE_CHESS_MATCH_ERROR);
DEFINE_EVENT(EVT_BATTLE_CHESS_MATCH_LOAD_CHANGE);  // {`rid`}
DEFINE_EVENT(EVT_BATTLE_CHESS_BATTLE_FINISH);      // {`resCode`, `data`: {`place`, `scoreChange`, `rewards`...}}
DEFINE_EVENT(EVT_BATTLE_CHESS_ADD_CARD);           // {`chessId`, `compound`}
// His standing: score, season, cards, which rewards are taken.
DEFINE_EVENT(EVT_BATTLE_CHESS_STANDING_CHANGED);

// From the match's room: the controller's table has changed; the round's clashes, as BattleChessProtocol has them.
DEFINE_EVENT(EVT_BATTLE_CHESS_TABLE_CHANGED);
DEFINE_EVENT(EVT_BATTLE_CHESS_CLASHES);
