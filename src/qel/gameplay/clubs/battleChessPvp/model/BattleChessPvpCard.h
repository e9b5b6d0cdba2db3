#pragma once

#include <optional>

#include "qel/rules/autoChess/BattleChessRules.h"

// A card that the player owns for battle chess.
class BattleChessPvpCard {
 public:
  void syncData(const Value& data) {
    _level = data["level"].asInt32(_level);
    if (data["state"]) _state = static_cast<BattleChessPvpCardPool>(data["state"].asInt32());
  }

  int getLevel() const { return _level; }
  std::optional<BattleChessPvpCardPool> getState() const { return _state; }

 private:
  int _level = 0;
  std::optional<BattleChessPvpCardPool> _state;
};
