#include "qel/battle/core/modes/DualPlayerLogic.h"

#include <algorithm>

DualPlayerLogic::DualPlayerLogic(const BattleSetup& setup, const SkillLibrary& library)
    : CommonBattleLogic(setup, library), _timeLimitMs(static_cast<int64_t>(setup.timeLimit * 1000)) {
  using Self = DualPlayerLogic;
  setupInputHandler("UseCard", &Self::useCard, &Self::checkUseCard);
  setupInputHandler("ExertUnique", &Self::exertUnique, &Self::checkExertUnique);
  setupInputHandler("SwitchTarget", &Self::switchTarget, &Self::checkSwitchTarget);
  setupInputHandler("RefreshCards", &Self::refreshCards, &Self::checkRefreshCards);
  setupInputHandler("SpawnUnit", &Self::spawnUnit, &Self::checkSpawnUnit);
  setupInputHandler("BreakCombo", &Self::breakCombo, &Self::checkBreakCombo);
  setupInputHandler("Auto", &Self::switchAuto);
  setupInputHandler("ResetEnergy", &Self::resetEnergy, &Self::checkResetEnergy);
  setupInputHandler("Leave", &Self::leave);
  if (!setup.judgeRules.empty()) _referee.emplace(setup.judgeRules, *this);
}

// ---- the course of the battle

void DualPlayerLogic::stepStateMachine(int) {
  if (getCurrentState() == BattleState::kNone) return begin();
  for (BattlePlayer* player : {&_playerA, &_playerB}) player->update(getLogicTime());
  if (endWhenBeaten()) return;
  if (isTimedOut()) {
    if (getCombo())
      getCombo()->abort();
    else
      return onTimedOut();
  }
  if (getCombo() && getCombo()->isComplete()) {
    finishCurrentCombo();
    switchToState(BattleState::kIdle);
  }
  stepWaves();
  if (_isFightOpen && getCurrentState() != BattleState::kWave) stepFight();
}

void DualPlayerLogic::begin() {
  startSubModules();
  switchToState(BattleState::kEnter);
  if (_context.recorder) {
    for (BattlePlayer* player : {&_playerA, &_playerB}) {
      const PlayerData& data = player->getData();
      _context.recorder.record(*player, NewPlayerRecord{data.id, player->getSide(), data.energy.base,
                                                        data.energy.capacity, data.forceRefreshChances, data.profile});
    }
  }
  for (BattlePlayer* player : {&_playerA, &_playerB})
    if (player->hasMoreWaves()) spawnWave(*player);
  _fightOpensAt = getLogicTime() + _context.constants.waveEnterDuration + _context.constants.goFightingDelay;
  checkPlayersTeamChanging();
  for (BattlePlayer* player : {&_playerA, &_playerB}) {
    player->recordEnergyStatus();
    player->getHeroCardManager().startup(hasTurns());
    redefinePrimaryTargetForPlayer(*player);
  }
}

void DualPlayerLogic::spawnWave(BattlePlayer& player) {
  _context.formationSystem->spawnNextWave(player);
  _waveEntersAt[player.getSide()] = getLogicTime() + _context.constants.waveEnterDuration;
}

void DualPlayerLogic::stepWaves() {
  const int64_t time = getLogicTime();
  for (BattlePlayer* player : {&_playerA, &_playerB}) {
    int64_t& entersAt = _waveEntersAt[player->getSide()];
    // Fighters that died in this frame still stand on their cells, so the next wave comes a frame later.
    if (entersAt < 0 && !getCombo() && !_context.field.getUnits(player->getSide())) {
      switchToState(BattleState::kWave);
      spawnWave(*player);
      checkPlayersTeamChanging();
    }
    if (entersAt < 0 || time < entersAt) continue;
    entersAt = -1;
    if (_context.recorder) {
      const WaveData& wave = player->getData().waves[player->getWave() - 1];
      _context.recorder.record(*player, WaveEnteredRecord{wave.postShow["sectInfo"]});
    }
    _context.eventCenter->dispatchEvent(BattleEvent::kWaveEntered, {.player = player});
  }
  if (getCurrentState() == BattleState::kWave && _waveEntersAt[0] < 0 && _waveEntersAt[1] < 0)
    switchToState(BattleState::kIdle);
  if (_isFightOpen || time < _fightOpensAt) return;
  _isFightOpen = true;
  switchToState(BattleState::kIdle);
  if (_context.recorder) _context.recorder.recordMain(GoFightingRecord());
  if (_context.statist) _context.statist->onGoFighting(time);
  _context.eventCenter->dispatchEvent(BattleEvent::kGoFighting);
}

bool DualPlayerLogic::endWhenBeaten() {
  const FormationSystem& formation = *_context.formationSystem;
  const bool isABeaten = formation.isWiped(kBattleSideA) && !_playerA.hasMoreWaves();
  const bool isBBeaten = formation.isWiped(kBattleSideB) && !_playerB.hasMoreWaves();
  if (!isABeaten && !isBBeaten) return false;
  // If both sides are beaten at once, side A has lost.
  return finish(isABeaten ? kBattleSideALose : kBattleSideAWin, "WIPE_OUT");
}

void DualPlayerLogic::onUnitsDied(std::span<BattleFighter* const>, int) {
  if (_referee) _referee->battleUnitsDied();
}

void DualPlayerLogic::onPlayerTeamChanged(BattlePlayer& player) {
  // If the rival has lost the target, the next one is set at once, so that the scene can show it. The cell at which the
  // rival aims stays the same.
  BattlePlayer& rival = getPlayer(opposeBattleSide(player.getSide()));
  const BattleFighter* target = rival.getPrimaryTarget();
  const int cell = rival.getPrimaryTargetCellNo();
  if (_isFightOpen && (!target || !target->isReachable()))
    rival.confirmPrimaryTarget(cell, _context.field.searchPrimaryTarget(player.getSide(), cell));
  if (_referee) _referee->playerSkillCardsChanged(player);
}

void DualPlayerLogic::onTimedOut() {
  if (_referee && _referee->battleTimedOut()) return;
  auto healthLeft = [](const BattlePlayer& player) {
    double hp = 0, maxHp = 0;
    for (const auto& unit : player.getAllFighters()) {
      hp += unit->getHealth().getHp();
      maxHp += unit->getHealth().getMaxHp();
    }
    // Waves that haven't come yet count as well.
    const std::vector<WaveData>& waves = player.getData().waves;
    for (size_t wave = player.getWave(); wave < waves.size(); ++wave)
      for (const FormationEntry& entry : waves[wave].formation) {
        hp += entry.fighter.hp;
        maxHp += entry.fighter.hpMax;
      }
    return maxHp > 0 ? hp / maxHp : 0;
  };
  const bool isWon = !_playerB.getData().isComputer && healthLeft(_playerA) > healthLeft(_playerB);
  finish(isWon ? kBattleSideAWin : kBattleSideALose, "TIMED_OUT");
}

// ---- operations

BattleFighter* DualPlayerLogic::actorOf(const BattlePlayer& player, const OperationArgs& args) {
  BattleFighter* actor = player.getFighterById(args.actor);
  return actor && actor->getCell() ? actor : nullptr;
}

Name DualPlayerLogic::checkComboTask(const SkillTask& task) const {
  const BattlePlayer& player = task.actor->getOwner();
  if (!_isFightOpen) return "NotOpen";
  if (getCurrentState() == BattleState::kWave) return "NewWave";
  if (isTimedOut()) return "FightOver";
  if (const ComboSkillScheduler* combo = getCombo()) return combo->check(task);
  if (player.isInComboCD()) return "InCoolDown";
  const Name problem = checkTurn(player);
  return problem.empty() ? task.check() : problem;
}

void DualPlayerLogic::addComboTask(const SkillTask& task) {
  if (!getCombo()) {
    startComboForPlayer(task.actor->getOwner());
    switchToState(BattleState::kCombo);
  }
  getCombo()->appendSkillTask(task);
}

Name DualPlayerLogic::checkUseCard(BattlePlayer& player, const OperationArgs& args) const {
  BattleFighter* actor = actorOf(player, args);
  if (!actor) return "ActorInBadState";
  const SkillTask task = SkillTask::ofCard(*actor, args.idx);
  if (!task.skill || (!args.id.empty() && task.card.getId() != args.id)) return "CardGone";
  return checkComboTask(task);
}

void DualPlayerLogic::useCard(BattlePlayer& player, const OperationArgs& args) {
  addComboTask(SkillTask::ofCard(*actorOf(player, args), args.idx, args.grade));
}

Name DualPlayerLogic::checkExertUnique(BattlePlayer& player, const OperationArgs& args) const {
  BattleFighter* actor = actorOf(player, args);
  return actor ? checkComboTask(SkillTask::of(*actor, kUniqueSkill)) : Name("ActorInBadState");
}

void DualPlayerLogic::exertUnique(BattlePlayer& player, const OperationArgs& args) {
  addComboTask(SkillTask::of(*actorOf(player, args), kUniqueSkill, args.grade));
}

Name DualPlayerLogic::checkSwitchTarget(BattlePlayer& player, const OperationArgs& args) const {
  if (args.isRandom) return {};
  return selectPrimaryTargetForPlayer(player, args.cellNo) ? Name() : Name("OpDisabled");
}

void DualPlayerLogic::switchTarget(BattlePlayer& player, const OperationArgs& args) {
  if (!args.isRandom) {
    redefinePrimaryTargetForPlayer(player, args.cellNo);
  } else if (BattleFighter* target = randomSelectPrimaryTargetForPlayer(player)) {
    player.confirmPrimaryTarget(target->getCell(), target);
  }
}

Name DualPlayerLogic::checkRefreshCards(BattlePlayer& player, const OperationArgs&) const {
  if (getCurrentState() == BattleState::kNone) return "NotOpen";
  if (player.getRefreshChances() <= 0) return "NoRedrawLeft";
  return getComboingPlayer() == &player ? Name("InCombo") : Name();
}

void DualPlayerLogic::refreshCards(BattlePlayer& player, const OperationArgs&) {
  player.useRefreshChance();
  for (BattleFighter& fighter : player.getFightersInCellsOrder()) fighter.getCardWindow().reset();
  player.refreshAllSkillCards();
}

Name DualPlayerLogic::checkSpawnUnit(BattlePlayer& player, const OperationArgs& args) const {
  if (!_isFightOpen) return "NotOpen";
  if (isTimedOut()) return "FightOver";
  const FighterData* substitute = player.getHeroCardManager().getCardInWindow(args.idx);
  if (!substitute || (!args.id.empty() && args.id != Name::of(substitute->id))) return "CardGone";
  if (player.getHeroCardManager().isCoolingDown()) return "InCoolDown";
  if (player.getFightersInCellsOrder().size() >= player.getData().fighterCapacity) return "TeamComplete";
  if (!_context.field.isEmptyCell(player.getSide(), args.cellNo)) return "CellTaken";
  return checkTurn(player);
}

void DualPlayerLogic::spawnUnit(BattlePlayer& player, const OperationArgs& args) {
  const FighterData& substitute = player.getHeroCardManager().useCard(args.idx);
  BattleFighter* fighter = _context.formationSystem->spawnSubstitute(player, substitute, args.cellNo);
  const SkillTask debut = SkillTask::of(*fighter, kDebutSkill);
  if (debut.check().empty()) getSingleSkillScheduler().addSkillTask(debut);
  checkPlayersTeamChanging();
}

bool DualPlayerLogic::canSpawnSubstitute(const BattlePlayer& player) const {
  const HeroCardManager& cards = player.getHeroCardManager();
  if (cards.isCoolingDown() || player.getFightersInCellsOrder().size() >= player.getData().fighterCapacity)
    return false;
  bool hasCard = false, hasCell = false;
  for (int index = 1; index <= cards.getWindowSize(); ++index) hasCard |= cards.getCardInWindow(index) != nullptr;
  for (int cell = 1; cell <= _context.field.getCapacity(); ++cell)
    hasCell |= _context.field.isEmptyCell(player.getSide(), cell);
  return hasCard && hasCell;
}

Name DualPlayerLogic::checkBreakCombo(BattlePlayer& player, const OperationArgs& args) const {
  const ComboSkillScheduler* combo = getCombo();
  if (!combo || &combo->getActivePlayer() == &player) return "NoRivalsCombo";
  if (combo->getStats().isBroken) return "BrokenAlready";
  BattleFighter* actor = actorOf(player, args);
  const int cost = actor ? actor->getBreakEnergyCost() : 0;
  if (cost <= 0) return "ActorInBadState";
  return player.energyIsEnough(cost) ? Name() : Name("EnergyNotEnough");
}

void DualPlayerLogic::breakCombo(BattlePlayer& player, const OperationArgs& args) {
  player.changeEnergy(-actorOf(player, args)->getBreakEnergyCost());
  getCombo()->breakBy(player);
}

void DualPlayerLogic::switchAuto(BattlePlayer&, const OperationArgs& args) {
  if (_context.statist) _context.statist->onAuto(args.isAuto);
}

// The operation "ResetEnergy" gives energy for nothing, so only computer players may use it.
Name DualPlayerLogic::checkResetEnergy(BattlePlayer& player, const OperationArgs&) const {
  const bool hasBegun = getCurrentState() != BattleState::kNone;
  return hasBegun && player.getData().isComputer ? Name() : Name("OpDisabled");
}

void DualPlayerLogic::resetEnergy(BattlePlayer& player, const OperationArgs&) {
  player.resetEnergy(player.getEnergyReservoir().getBaseEnergy());
}

void DualPlayerLogic::leave(BattlePlayer& player, const OperationArgs&) {
  if (getCurrentState() == BattleState::kNone) begin();  // so that result and records are complete
  finish(player.getSide() == kBattleSideA ? kBattleSideALose : kBattleSideAWin, "PLAYER_LEFT");
}

// ---- state

void DualPlayerLogic::visitState(StateVisitor& visit) const {
  CommonBattleLogic::visitState(visit);
  visit.enter("waves");
  visit("leftEntersAt", _waveEntersAt[kBattleSideA]);
  visit("rightEntersAt", _waveEntersAt[kBattleSideB]);
  visit("fightOpensAt", _fightOpensAt);
  visit("isFightOpen", _isFightOpen);
}
