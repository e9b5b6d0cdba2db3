#include "qel/battle/core/modes/TurnBasedLogic.h"

#include <algorithm>

TurnBasedLogic::TurnBasedLogic(const BattleSetup& setup, const SkillLibrary& library)
    : DualPlayerLogic(setup, library) {
  // The player with more energy begins, and on equal energy side A.
  _next = _playerA.getData().energy.base >= _playerB.getData().energy.base ? kBattleSideA : kBattleSideB;
  for (BattlePlayer* player : {&_playerA, &_playerB}) player->getEnergyReservoir().setGrowsWithTime(false, 0);
  setupInputHandler("RegularAction", &TurnBasedLogic::takeRegularAction, &TurnBasedLogic::checkRegularAction);
}

void TurnBasedLogic::stepFight() {
  if (getCombo()) {
    _hasActed = true;
    startTiming();
    return;
  }
  if (!_context.skillSystem->isIdle()) return startTiming();
  if (_turn == kNoSide) return beginTurn();
  if (_hasActed || !_canMove || _context.currentTime >= _turnEndsAt) return endTurn();
  pauseTiming();
}

void TurnBasedLogic::beginTurn() {
  BattlePlayer& player = getPlayer(_turn = _next);
  const int round = _turnCount++ / 2 + 1;
  _hasActed = false;
  _turnEndsAt = _context.currentTime + _context.constants.turnTimeout;
  std::ranges::fill(_regularActions, 0);
  player.changeEnergy(player.getEnergyReservoir().calcGrowth(_context.constants.turnEnergyDuration));
  player.getHeroCardManager().nextTurn();

  if (_context.recorder)
    _context.recorder.recordMain(NewTurnRecord{round, player.getId(), _context.constants.turnTimeout});
  if (_context.statist) _context.statist->onNewTurn(round);
  _context.eventCenter->dispatchEvent(BattleEvent::kNewTurn, {.player = &player, .round = round});
  _context.eventCenter->dispatchEvent(BattleEvent::kCheckCanMove);
  _canMove = hasAvailableMovement(player);
}

void TurnBasedLogic::endTurn() {
  startTiming();
  if (!_hasActed) {
    if (_canMove) _idleTime += _context.constants.turnTimeout;
    // A turn without an action counts as a combo of the side. Otherwise, buffs that last for a number of its combos
    // would never end while it can't act.
    _context.buffSystem->sendTimingEvent(kEndCombo, {.actorSide = _turn});
  }
  _next = opposeBattleSide(_turn);
  _turn = kNoSide;
  if (_turnCount % 2 == 0) endRound();
}

Name TurnBasedLogic::checkTurn(const BattlePlayer& player) const {
  return matchesPlayerTurn(player) && !_hasActed ? Name() : Name("NotYourTurn");
}

bool TurnBasedLogic::hasAvailableMovement(const BattlePlayer& player) const {
  for (const BattleFighter& fighter : player.getFightersInCellsOrder())
    if (!fighter.isDying() && (fighter.checkRegularAction().empty() || fighter.checkUniqueSkill().empty())) return true;
  return canSpawnSubstitute(player);
}

Name TurnBasedLogic::checkRegularAction(BattlePlayer& player, const OperationArgs& args) const {
  BattleFighter* const actor = actorOf(player, args);
  if (!actor) return "ActorInBadState";
  if (_regularActions[actor->getCell()] >= kMostRegularActions) return "StruckEnough";
  return checkComboTask(SkillTask::of(*actor, kRegularSkill));
}

void TurnBasedLogic::takeRegularAction(BattlePlayer& player, const OperationArgs& args) {
  BattleFighter& actor = *actorOf(player, args);
  ++_regularActions[actor.getCell()];
  addComboTask(SkillTask::of(actor, kRegularSkill, args.grade));
}

void TurnBasedLogic::visitState(StateVisitor& visit) const {
  DualPlayerLogic::visitState(visit);
  visit.enter("turn");
  visit("side", _turn);
  visit("next", _next);
  visit("count", _turnCount);
  visit("endsAt", _turnEndsAt);
  visit("hasActed", _hasActed);
  visit("canMove", _canMove);
  visit("idleTime", _idleTime);
}
