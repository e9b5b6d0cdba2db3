#pragma once

#include <string_view>

#include "foundation/Value.h"
#include "server/core/Call.h"
#include "server/core/Record.h"

// The run of an arcade game. A player has one open run at most. The game only tells what happened in it. Score and
// rewards are worked out here, and a run in which more happened than its time allows is refused.
namespace GameRuns {

inline constexpr int kNoRun = 52801, kImpossibleRun = 52802, kNoPlaysLeft = 52803, kNoPurchasesLeft = 52804;

struct Run {
  uint64_t seed;
  // The time since the run began, with some grace.
  double seconds;
};

struct Outcome {
  int64_t score = 0;
  // What the player has gathered in the run, as item ids to amounts.
  Value amounts = Value::map();
  bool isWin = false;
  int64_t planes = 0, pickUps = 0;
};

// Begins a run in place of any other, and returns its seed.
int64_t begin(Record& player, std::string_view gameId);
// Closes the open run and returns it. Refuses the request if no run of this game is open.
Run finish(Record& player, std::string_view gameId);

Outcome judgePlaneWar(const Run& run, std::string_view levelId, const Parameters& result);
Outcome judgeBubbles(const Run& run, const Parameters& result);
Outcome judgeDive(const Run& run, const Parameters& result);
Outcome judgeJumps(const Run& run, std::string_view levelId, const Parameters& result);
// For this game, the outcome's score is the number of stars.
Outcome judgeRunner(const Run& run, const Parameters& result);

// Gives the player as much of the amounts as the day's limits leave, and returns it. `today` is the path in the
// player's record under which the day's amounts are counted.
Value payWithinLimits(Record& player, const RecordPath& today, const Value& amounts, const Value& limits);
// Charges the price of `count` more plays for a player who has bought `bought` plays before.
void chargePlays(Record& player, const Value& itemId, const Value& prices, int64_t bought, int64_t count);

}  // namespace GameRuns
