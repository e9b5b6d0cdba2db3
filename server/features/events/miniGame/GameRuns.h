#pragma once

#include <string_view>

#include "foundation/Value.h"
#include "server/core/Call.h"
#include "server/core/Record.h"

// The one run of a mini-game that a player has begun, and what it comes to. The game only tells what happened; score
// and rewards are worked out here, and a run that holds more than its time allows is refused.
namespace GameRuns {

inline constexpr int kNoRun = 52801, kImpossibleRun = 52802, kNoPlaysLeft = 52803, kNoPurchasesLeft = 52804;

struct Run {
  uint64_t seed;
  // Since its begin, with some grace.
  double seconds;
};

struct Outcome {
  int64_t score = 0;
  // Item id to amount.
  Value amounts = Value::map();
  bool isWin = false;
  int64_t planes = 0, pickUps = 0;
};

// In place of any other. Gives its seed.
int64_t begin(Record& player, std::string_view gameId);
// Closes it; refuses the call unless it is open.
Run finish(Record& player, std::string_view gameId);

Outcome judgePlaneWar(const Run& run, std::string_view levelId, const Parameters& result);
Outcome judgeBubbles(const Run& run, const Parameters& result);
Outcome judgeDive(const Run& run, const Parameters& result);
Outcome judgeJumps(const Run& run, std::string_view levelId, const Parameters& result);
// Its score is the stars.
Outcome judgeRunner(const Run& run, const Parameters& result);

// Gives of the amounts what the day's limits leave, and notes it at that place of the player. Answers with what came.
Value payWithinLimits(Record& player, const RecordPath& today, const Value& amounts, const Value& limits);
// Takes the price of so many more plays.
void chargePlays(Record& player, const Value& itemId, const Value& prices, int64_t bought, int64_t count);

}  // namespace GameRuns
