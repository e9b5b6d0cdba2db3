#pragma once

#include "qel/rules/autoChess/BattleChessRules.h"
#include "qel/rules/autoChess/ChessSeat.h"

// The running match as far as the player may see it: their own seat, and the cards with which the others have fought.
struct BattleChessTable {
  struct Player {
    std::string rid;
    int lives = 0;
    // The final place, or 0 while the player is in the match.
    int place = 0;
    bool isReady = false, isAway = false;
    ChessSlots lastFought;
  };

  // Reads the state that the room sends, as BattleChessProtocol describes it.
  void synchronize(const Value& state);
  const Player* findPlayer(std::string_view rid) const;
  int64_t getSecondsLeft() const;

  BattleChessPhase phase = BattleChessPhase::kLoading;
  int round = 1;
  // The end of the phase by `Clock::nowMs`.
  int64_t phaseEndMs = 0;
  ChessSeat seat{ChessMode::kMatch};
  std::vector<Player> players;
};
