#pragma once

#include "qel/rules/autoChess/ChessSeat.h"

// Auto chess for one player: the stages of "AutoChessGame", and the cards that the player turns over afterwards.
namespace ChessRun {

inline constexpr int kFreeFlops = 3, kMostFlops = 7;
inline constexpr const char* kTicketId = "IM_AutoTimes";

// Returns the offers of a run's shop: every card, from the shop level that equals its star.
const ChessDeck& getDeck();
// Returns the player's level from which auto chess is open.
int getOpeningLevel();
int getStageCount();
const Value& getStage(int stageId);
bool winsStage(const ChessSeat& seat);

// Returns the diamonds for turning over the next card after `flopCount` of them, or std::nullopt if there is no further
// one.
std::optional<int64_t> getFlopPrice(int flopCount);
// Returns a random card for a player who has won that many stages. The `StarWeights` of the last won stage, or of the
// first stage, decide about its star.
const ChessCardInfo& drawFlop(int stagesWon, Random& random);

struct Outcome {
  int stagesWon = 0;
  // The combat of the cards that won the last of these stages.
  int64_t combat = 0;
};
// Plays a whole run, in which `plan` makes the moves of each stage.
Outcome play(void (*plan)(ChessSeat& seat, const ChessDeck& deck, Random& random), Random& random);

}  // namespace ChessRun
