#pragma once

#include "qel/battle/core/players/BattlePlayerController.h"

class RTPVPBattleDirector;

// Plays a side of a real-time battle: what the player does goes to the server first, which decides at
// which frame it happens for everybody.
class RTPVPPlayerController : public BattlePlayerController {
 public:
  RTPVPPlayerController(RTPVPBattleDirector& director, Name player) : _director(director), _player(player) {}

  bool sendOpCommand(Name operation, const OperationArgs& args = {}, OperationCallback callback = {}) override;
  // Straight into the simulation of this machine.
  bool runCommand(Name operation, const OperationArgs& args = {}, OperationCallback callback = {});

 private:
  RTPVPBattleDirector& _director;
  Name _player;
};
