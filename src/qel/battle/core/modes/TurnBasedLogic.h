#pragma once

#include "qel/battle/core/modes/DualPlayerLogic.h"

// The battle in turns. In a turn, the player can field substitutes and play one combo, whose end also ends the turn.
// Logic time stands still while the player thinks.
class TurnBasedLogic : public DualPlayerLogic {
 public:
  TurnBasedLogic(const BattleSetup& setup, const SkillLibrary& library);

  bool matchesPlayerTurn(const BattlePlayer& player) const { return _turn == player.getSide(); }
  // True if the player can do anything: attack, use a unique skill, or field a substitute.
  bool hasAvailableMovement(const BattlePlayer& player) const;

  void visitState(StateVisitor& visit) const override;

 protected:
  void stepFight() override;
  Name checkTurn(const BattlePlayer& player) const override;
  bool hasTurns() const override { return true; }
  // Returns how much of the time limit has passed, in ms. Turns that a player lets pass count too, so that a battle
  // that nobody plays ends.
  int64_t getSpentTime() const override { return getLogicTime() + _idleTime; }

 private:
  // How often a fighter may attack in one turn. There has to be a limit, since regular attacks cost nothing.
  static constexpr int kMostRegularActions = 2;
  Name checkRegularAction(BattlePlayer& player, const OperationArgs& args) const;
  void takeRegularAction(BattlePlayer& player, const OperationArgs& args);

  void beginTurn();
  void endTurn();

  Side _turn = kNoSide;  // whose turn it is
  Side _next;
  int _turnCount = 0;
  bool _hasActed = false, _canMove = true;
  int64_t _turnEndsAt = 0;  // in battle time, which also passes while the player thinks
  int64_t _idleTime = 0;
  int _regularActions[BattleField::kMostPlaces + 1] = {};  // in this turn, by cell
};
