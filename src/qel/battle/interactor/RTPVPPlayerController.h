#pragma once

#include "qel/battle/core/players/BattlePlayerController.h"

class RTPVPBattleDirector;

// Plays a side of a real-time battle. The player's operations go to the server, which decides in which frame they
// happen for both players.
class RTPVPPlayerController : public BattlePlayerController {
 public:
  RTPVPPlayerController(RTPVPBattleDirector& director, Name player) : _director(director), _player(player) {}

  bool sendOpCommand(Name operation, const OperationArgs& args = {}, OperationCallback callback = {}) override;
  // Adds the operation to the simulation here, without the server.
  bool runCommand(Name operation, const OperationArgs& args = {}, OperationCallback callback = {});

 private:
  RTPVPBattleDirector& _director;
  Name _player;
};
