#pragma once

#include "qel/rules/autoChess/BattleChessRules.h"
#include "qel/rules/autoChess/ChessSeat.h"

// The running match as the player may know it: his own seat, and of the others what has been seen.
struct BattleChessTable {
  struct Player {
    std::string rid;
    int lives = 0;
    // 0 while he is in the match.
    int place = 0;
    bool isReady = false, isAway = false;
    ChessSlots lastFought;
  };

  // A state of BattleChessProtocol.
  void synchronize(const Value& state);
  const Player* findPlayer(std::string_view rid) const;
  int64_t getSecondsLeft() const;

  BattleChessPhase phase = BattleChessPhase::kLoading;
  int round = 1;
  // On the game's steady clock.
  int64_t phaseEndMs = 0;
  ChessSeat seat{ChessMode::kMatch};
  std::vector<Player> players;
};
