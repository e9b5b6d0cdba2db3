#pragma once

#include "qel/rules/autoChess/ChessSeat.h"

// How the computer plays, for townsfolk and for whoever is away: it buys what merges or adds to a bond, else the
// strongest, and raises the shop with coins to spare. The stages' targets are tuned to it.
namespace ChessComputer {

// All moves of one stage or round.
void plan(ChessSeat& seat, const ChessDeck& deck, Random& random);

}  // namespace ChessComputer
