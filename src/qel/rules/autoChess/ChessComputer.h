#pragma once

#include "qel/rules/autoChess/ChessSeat.h"

// Plays auto chess for townsfolk and for players who are away. It buys cards that merge or add to a bond, or else the
// strongest ones, and raises the shop when it has coins to spare. The targets of the stages are tuned to it.
namespace ChessComputer {

// Makes all moves of one stage or round.
void plan(ChessSeat& seat, const ChessDeck& deck, Random& random);

}  // namespace ChessComputer
