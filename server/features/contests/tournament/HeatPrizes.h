#pragma once

#include "server/features/contests/tournament/Heat.h"

// Everything that a heat pays.
namespace tournament::HeatPrizes {

// Returns the rounds that have ended and whose box the player has earned and not taken.
std::vector<int> findWaitingBoxes(const Heat& heat, const std::string& rid);
// Marks the round's box as taken, and returns the rewards in it, which the caller must pay.
Value openBox(const Heat& heat, const Record& player, int round);
void mailWaitingBoxes(const Heat& heat);

// Returns the price of a bet. `bettingType` is 0 or 1.
Value getStake(int bettingType);
// Puts the wins and scores of the ended rounds onto the leaderboard. If a player is in several heats, the best one
// counts.
void showOnBoard(const Heat& heat);
// Sends the rewards for ranks and bets by mail when the heat is over.
void payOut(const Heat& heat);

}  // namespace tournament::HeatPrizes
