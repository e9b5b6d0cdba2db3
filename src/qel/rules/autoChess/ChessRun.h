#pragma once

#include "qel/rules/autoChess/ChessSeat.h"

// Playing alone: the stages of "AutoChessGame", and the cards that are turned afterwards.
namespace ChessRun {

inline constexpr int kFreeFlops = 3, kMostFlops = 7;
inline constexpr const char* kTicketId = "IM_AutoTimes";

// Every card, from the shop level of its star on.
const ChessDeck& getDeck();
// The player level from which it can be played.
int getOpeningLevel();
int getStageCount();
const Value& getStage(int stageId);
bool winsStage(const ChessSeat& seat);

// Diamonds for the next flop after so many; nothing when there is no further one.
std::optional<int64_t> getFlopPrice(int flopCount);
// By the `StarWeights` of the last stage won, or of the first.
const ChessCardInfo& drawFlop(int stagesWon, Random& random);

struct Outcome {
  int stagesWon = 0;
  // With which the last of them was won.
  int64_t combat = 0;
};
// A whole run in which `plan` makes each stage's moves.
Outcome play(void (*plan)(ChessSeat& seat, const ChessDeck& deck, Random& random), Random& random);

}  // namespace ChessRun
