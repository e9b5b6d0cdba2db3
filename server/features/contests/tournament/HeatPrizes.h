#pragma once

#include "server/features/contests/tournament/Heat.h"

// What a heat pays.
namespace tournament::HeatPrizes {

// The rounds that he has fought, which have ended, and whose box he hasn't taken.
std::vector<int> findWaitingBoxes(const Heat& heat, const std::string& rid);
// Notes it as taken, and gives what it holds.
Value openBox(const Heat& heat, const Record& player, int round);
void mailWaitingBoxes(const Heat& heat);

// For the betting type 0 or 1.
Value getStake(int bettingType);
// Wins and scores of the rounds that have ended; of an entrant's heats the best counts.
void showOnBoard(const Heat& heat);
// At the heat's end: the board, and the mails for ranks and bets.
void payOut(const Heat& heat);

}  // namespace tournament::HeatPrizes
