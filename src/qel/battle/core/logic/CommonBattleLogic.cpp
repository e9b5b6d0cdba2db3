/*
 * Runs a battle frame by frame: buffs and skills advance, the mode's state machine decides what
 * comes next, and then entries, deaths and revivals are settled. The subsystems reach each other
 * through `_context`, and events about fighters come back to the handlers here, which answer with
 * triggers, rage and statistics. `_entered` and `_died` gather units until `postUpdate` deals with
 * them. The clock is paused until `startSubModules` starts it, and once `_result` is set, the
 * battle no longer advances.
 */
#include "qel/battle/core/logic/CommonBattleLogic.h"

#include <algorithm>
#include <stdexcept>

// An entity that isn't a fighter and owns the passive skills of one environment. Each skill is
// handed `*this`, so the object is held by a `unique_ptr` and keeps its address when
// `_environments` grows.
struct CommonBattleLogic::Environment : BattleEntity {
  Environment(const EnvironmentData& data, std::string id, const SkillLibrary& library)
      : BattleEntity(kEnvironment, std::move(id)) {
    // With the full count reserved, adding a skill never moves those built before it.
    skills.reserve(data.skills.size());
    for (const SkillData& skill : data.skills) skills.emplace_back(skill, kPassiveSkill, *this, library);
  }
  std::vector<BattleSkill> skills;
};

CommonBattleLogic::CommonBattleLogic(const BattleSetup& setup, const SkillLibrary& library)
    : BaseBattleLogic(setup, library),
      _playerA(setup.playerA, kBattleSideA, _context),
      _playerB(setup.playerB, kBattleSideB, _context),
      _healthSystem(_context),
      _rageSystem(_context),
      _buffSystem(_context),
      _formationSystem(_context),
      _skillSystem(_context),
      _singleSkills(_context),
      _environmentData(setup.environments) {
  // The subsystems were given `_context` while these pointers were still null, so their
  // constructors can't reach each other through it.
  _context.coreBattleLogic = this;
  _context.eventCenter = &_eventCenter;
  _context.healthSystem = &_healthSystem;
  _context.rageSystem = &_rageSystem;
  _context.buffSystem = &_buffSystem;
  _context.formationSystem = &_formationSystem;
  _context.skillSystem = &_skillSystem;
  registerPlayer(_playerA);
  registerPlayer(_playerB);
  setupEventListeners();
}

// Defined here because deleting the `unique_ptr`s needs the complete `Environment`, which the
// header only declares.
CommonBattleLogic::~CommonBattleLogic() = default;

// ---- the loop

void CommonBattleLogic::startSubModules() {
  // The main timeline has to exist before `startTiming`, which already records the clock's start.
  if (_context.recorder) _context.recorder.getRecorder()->newTimeline(kBRMainLine, kMainTimeline);
  if (_context.statist) _context.statist->willStartBattle(_context);
  _isStarted = true;
  startTiming();
  setupBattleEnvironments();
}

void CommonBattleLogic::setupBattleEnvironments() {
  for (const EnvironmentData& data : _environmentData) {
    std::string id = data.id;
    for (const auto& other : _environments)
      if (other->getId() == id) id = data.id + "#" + std::to_string(_environments.size() + 1);
    Environment& environment = *_environments.emplace_back(std::make_unique<Environment>(data, id, _context.library));
    _skillSystem.setupTriggersForActor(environment, environment.skills);
    if (_context.recorder) {
      const int line = _context.recorder.getRecorder()->newTimeline(id, kEnvironmentTimeline);
      environment.setTimeline(line);
      _context.recorder.getRecorder()->recordEvent(line, "Init", Value::map({{"id", data.id}}));
    }
  }
}

const FinishRecord* CommonBattleLogic::step(int dt) {
  if (!_result) {
    const bool wasStarted = _isStarted;
    // Only buffs, skills and the logic time stand still during a pause. The state machine goes on,
    // so it can start the clock again. Each stage can end the battle, hence the repeated tests of
    // `_result`.
    if (!_isTimingPaused) updateLogic(dt);
    if (!_result) stepStateMachine(dt);
    if (!_result) {
      postUpdate();
      // Skills that the battle's start has triggered begin in its first frame.
      if (!wasStarted && _isStarted) updateLogic(0);
    }
  }
  if (!_result) return nullptr;
  _skillSystem.stop();
  // The result is recorded and announced here rather than in `finish`, so listeners hear of it
  // after the frame's work has stopped, and also when the battle was ended between two steps. The
  // flag keeps later calls of `step` from telling it again.
  if (!_isFinishTold) {
    _isFinishTold = true;
    if (_context.recorder) _context.recorder.recordMain(*_result);
    _eventCenter.dispatchEvent(BattleEvent::kFinishBattle, {.finish = &*_result});
  }
  return &*_result;
}

// The clock moves first, so buffs and skills already see the new time, and buffs are updated
// before skills.
void CommonBattleLogic::updateLogic(int dt) {
  _logicTime += dt;
  _buffSystem.update(dt);
  _skillSystem.update(dt);
  _rageGrowth += dt;
  // With frames of 33 ms, the sum is 990 after 30 frames and 1023 after 31, so rage grows in the
  // 31st and the count restarts at 0. One long step of 2500 ms gives a single growth, not two.
  if (_rageGrowth < 1000) return;
  _rageGrowth = 0;  // the ms beyond the full second are dropped
  for (BattleFighter& unit : Units(_context.field, _context.field.getUnits()))
    _rageSystem.applyRageRuleOnTarget(unit, RageRule::kGenPerSecond);
}

void CommonBattleLogic::postUpdate() {
  if (!_entered.empty()) {
    // The list is moved out because the triggers may bring in more units. Those are added to
    // `_entered` and wait for the next frame, instead of changing the list during the loop. This
    // needs the move to leave the member empty. `_died` is treated likewise below.
    const SmallList<BattleFighter*, 12> entered = std::move(_entered);
    for (const BattleFighter* unit : entered) _skillSystem.activateTrigger(SkillTrigger::kSelfEnter, nullptr, unit);
    activateTrigger(SkillTrigger::kUnitsEnter, {entered.begin(), entered.end()});
  }
  if (!_died.empty()) {
    const SmallList<BattleFighter*, 12> died = std::move(_died);
    activateTrigger(SkillTrigger::kUnitsDied, {died.begin(), died.end()});
    // The dead are removed after the trigger, so skills that respond to it are activated while the
    // dead are still in the formation.
    _formationSystem.removeTheDead();
  }
  _formationSystem.update();
  // While a combo runs, nobody is aroused, as the second call is then skipped. The revived wait
  // for the first frame without a combo, and new cards are dealt if somebody came back.
  if (!_combo && _formationSystem.arouseRevivingFighters()) checkPlayersTeamChanging();
}

void CommonBattleLogic::activateTrigger(SkillTrigger trigger, std::span<BattleFighter* const> units) {
  // Without responders, no event is created or filled.
  if (!_skillSystem.hasResponders(trigger)) return;
  SkillEvent& event = _skillSystem.newEvent();
  for (BattleFighter* unit : units) event.units.push_back(unit);
  _skillSystem.activateTrigger(trigger, &event);
  _skillSystem.getSkillExecutor().letGo(&event);
}

bool CommonBattleLogic::finish(BattleResult result, const char* reason) {
  if (_result) return false;
  // The judge may change the result, but the reason stays that of the battle's rules. It runs
  // before `_result` is set, so it must not call `finish` itself.
  if (_resultJudge) result = _resultJudge(result, reason);
  _result = FinishRecord{result, reason};
  // `_result` is set by now, so a listener that calls `finish` again gets false and can't replace
  // it.
  switchToState(BattleState::kFinished);
  return true;
}

void CommonBattleLogic::switchToState(BattleState state) {
  // Listeners are told before the change, so `getCurrentState` still gives them the old state.
  _eventCenter.dispatchEvent(BattleEvent::kSwitchBattleState);
  _state = state;
}

void CommonBattleLogic::startTiming() {
  // Repeated calls do nothing, so the recording holds only real changes between running (false)
  // and paused (true).
  if (!_isTimingPaused) return;
  _isTimingPaused = false;
  if (_context.recorder) _context.recorder.recordMain(SyncTimeRecord{_logicTime, false});
}

void CommonBattleLogic::pauseTiming() {
  if (_isTimingPaused) return;
  _isTimingPaused = true;
  if (_context.recorder) _context.recorder.recordMain(SyncTimeRecord{_logicTime, true});
}

// ---- targets, teams

BattleFighter* CommonBattleLogic::redefinePrimaryTargetForPlayer(BattlePlayer& player, int priorCellNo) {
  const int cell = priorCellNo == 0 ? player.getPrimaryTargetCellNo() : priorCellNo;
  BattleFighter* target = _context.field.searchPrimaryTarget(opposeBattleSide(player.getSide()), cell);
  // The cell of the unit found is confirmed, not the one asked for: if cell 5 is asked for and the
  // search finds a rival on 2, it is 2. If nobody is found, the requested cell is passed on with a
  // null target.
  return player.confirmPrimaryTarget(target ? target->getCell() : cell, target);
}

BattleFighter* CommonBattleLogic::selectPrimaryTargetForPlayer(const BattlePlayer& player, int priorCellNo) const {
  const Side rivals = opposeBattleSide(player.getSide());
  // Negative cells are raised to 1 here, so -3 searches from cell 1, while 0 still means the
  // present target's cell.
  const int cell = priorCellNo == 0 ? player.getPrimaryTargetCellNo() : std::max(priorCellNo, 1);
  BattleFighter* target = _context.field.searchPrimaryTarget(rivals, cell);
  // If nobody is left in the cell's row, the cell of the present target is used instead.
  if (target && target->getRow() != BattleField::rowOf(cell))
    return _context.field.searchPrimaryTarget(rivals, player.getPrimaryTargetCellNo());
  return target;
}

BattleFighter* CommonBattleLogic::randomSelectPrimaryTargetForPlayer(const BattlePlayer& player) {
  // Draws from the battle's shared random numbers, so each call can shift what later draws give.
  // Two clients stay in step only if both make the same calls.
  return _context.field.randomSelectPrimaryTarget(opposeBattleSide(player.getSide()), _context.random);
}

void CommonBattleLogic::checkPlayersTeamChanging() {
  for (BattlePlayer* player : {&_playerA, &_playerB}) {
    if (!player->isTeamChanged()) continue;
    // The flag is cleared before the cards are dealt, so a change made during the refresh or in
    // the hook isn't lost but is found by the next call.
    player->setTeamChanged(false);
    player->refreshAllSkillCards();
    onPlayerTeamChanged(*player);
  }
}

// ---- combos, single skills, rounds

ComboSkillScheduler& CommonBattleLogic::startComboForPlayer(BattlePlayer& player) {
  // `_combo` holds one combo, and `emplace` would destroy a running one.
  if (_combo) throw std::logic_error("a combo is running already");
  // Card refreshing stays off for this player until `finishCurrentCombo` turns it on again and
  // catches up.
  player.setRefreshingSkillCardsEnabled(false);
  // `_combo` is still empty here, so listeners of this event get null from `getCombo`.
  _eventCenter.dispatchEvent(BattleEvent::kBeginCombo, {.player = &player});
  if (_context.recorder) _context.recorder.record(player, BeginComboRecord());
  if (_context.statist) _context.statist->onCombo(&player);
  player.setEnergyReservoirState(EnergyReservoir::State::kCombo);
  getPlayer(opposeBattleSide(player.getSide())).setEnergyReservoirState(EnergyReservoir::State::kEnemyCombo);
  player.getComboEffects().beginCombo();
  // The scheduler lives inside `_combo`, so the returned reference is valid until
  // `finishCurrentCombo` resets it.
  return _combo.emplace(_context, player);
}

void CommonBattleLogic::finishCurrentCombo() {
  // A combo must be running, as `_combo` is read without a test. Side and action count are copied
  // because they are needed around the reset, while the player belongs to the battle and outlives
  // the scheduler.
  BattlePlayer& player = _combo->getActivePlayer();
  const Side side = player.getSide();
  const int actions = _combo->getStats().nActions;
  // Rage and the trigger come before the reset, so whatever they set off still finds the combo and
  // its hurt rate. Listeners of `kEndCombo` no longer do.
  _rageSystem.applyRageRuleOnSide(side, RageRule::kComboEnd, actions);
  _rageSystem.applyRageRuleOnSide(opposeBattleSide(side), RageRule::kEnemyComboEnd, actions);
  if (_skillSystem.hasResponders(SkillTrigger::kComboEnded)) {
    SkillEvent& event = _skillSystem.newEvent();
    event.side = side;
    event.actionCount = actions;
    _skillSystem.activateTrigger(SkillTrigger::kComboEnded, &event);
    _skillSystem.getSkillExecutor().letGo(&event);
  }

  _combo.reset();
  for (BattlePlayer* one : {&_playerA, &_playerB}) one->setEnergyReservoirState(EnergyReservoir::State::kIdle);
  _eventCenter.dispatchEvent(BattleEvent::kEndCombo, {.player = &player});
  if (_context.recorder) _context.recorder.record(player, EndComboRecord());
  player.setRefreshingSkillCardsEnabled(true);
  // Refreshing was off during the combo, so the cards are brought up to date here, and the mode's
  // hook is called if that changed something and the battle isn't over.
  const bool hasChanged = player.refreshAllSkillCards();
  if (!hasTurns()) player.restartComboCD();
  _buffSystem.sendTimingEvent(kEndCombo, {.actorSide = side});
  if (hasChanged && !_result) onPlayerTeamChanged(player);
  // Null tells the statist that the combo is over, as the player told it of the beginning.
  if (_context.statist) _context.statist->onCombo(nullptr);
}

void CommonBattleLogic::offsetComboHurtRate(double rate) {
  // Without a running combo the offset is dropped, not kept for the next one.
  if (_combo) _combo->offsetComboHurtRate(rate);
}

void CommonBattleLogic::afterActiveAction(const BattleFighter& actor, SkillKind kind) {
  _buffSystem.sendTimingEvent(kActed, {&actor, actor.getSide(), kind});
}

void CommonBattleLogic::endRound() {
  // Skills are triggered before the buffs hear of the round's end, so they still meet the buffs as
  // the round left them.
  _skillSystem.activateTrigger(SkillTrigger::kRoundEnded);
  _buffSystem.sendTimingEvent(kEndRound, {});
  for (BattlePlayer* player : {&_playerA, &_playerB}) {
    EnergyReservoir& energy = player->getEnergyReservoir();
    const double speed = energy.getSpeed();
    energy.endRound(_logicTime);
    // Only a change of speed is recorded. The exact comparison is enough, as an untouched value
    // compares equal to itself.
    if (energy.getSpeed() != speed) player->recordEnergyStatus();
  }
}

// ---- reactions

void CommonBattleLogic::setupEventListeners() {
  auto listen = [this](BattleEvent event, BattleListener listener) { _eventCenter.addListener(event, listener); };
  using Self = CommonBattleLogic;
  listen(BattleEvent::kFightersSpawned, BattleListener::of<&Self::onFightersSpawned>(this));
  listen(BattleEvent::kFightersWillDie, BattleListener::of<&Self::onFightersWillDie>(this));
  listen(BattleEvent::kFightersDied, BattleListener::of<&Self::onFightersDied>(this));
  listen(BattleEvent::kFightersWillLeave, BattleListener::of<&Self::onFightersWillLeave>(this));
  listen(BattleEvent::kFightersLeft, BattleListener::of<&Self::onFightersLeft>(this));
  listen(BattleEvent::kFightersRevived, BattleListener::of<&Self::onFightersRevived>(this));
  listen(BattleEvent::kEntityHurt, BattleListener::of<&Self::onEntityHurt>(this));
  listen(BattleEvent::kEntityCure, BattleListener::of<&Self::onEntityCure>(this));
  listen(BattleEvent::kWillUseSkillCard, BattleListener::of<&Self::onWillUseSkillCard>(this));
  listen(BattleEvent::kWillExecUniqueSkill, BattleListener::of<&Self::onWillExecUniqueSkill>(this));
}

void CommonBattleLogic::onFightersSpawned(BattleEvent, const BattleEventArgs& args) {
  for (BattleFighter* unit : args.units) {
    if (_context.statist) _context.statist->onUnitSpawned(*args.player, *unit);
    // The enter triggers wait for `postUpdate`, so units that come in separate groups before it
    // share one `kUnitsEnter`.
    _entered.push_back(unit);
  }
}

void CommonBattleLogic::onFightersWillDie(BattleEvent, const BattleEventArgs& args) {
  // All units respond to their death before any of them loses triggers and buffs. In a single
  // loop, the second unit's skills would start with the first already stripped.
  for (BattleFighter* unit : args.units) _skillSystem.activateTrigger(SkillTrigger::kSelfWillDie, nullptr, unit);
  for (BattleFighter* unit : args.units) {
    _skillSystem.clearTriggersForActor(*unit);
    _buffSystem.cleanupBuffsOnTarget(*unit, BuffEnd::kDied);
  }
}

void CommonBattleLogic::onFightersDied(BattleEvent, const BattleEventArgs& args) {
  int dead[2] = {0, 0};
  for (BattleFighter* unit : args.units) {
    // `Side` is used as an index, so its two values must be 0 and 1. If A loses two and B one, A
    // gets `kFriendDied` with 2 and `kEnemyDied` with 1, and B the reverse.
    ++dead[unit->getSide()];
    _died.push_back(unit);
    if (_context.statist) _context.statist->onUnitDied(unit->getOwner(), *unit);
  }
  for (Side side : {kBattleSideA, kBattleSideB}) {
    if (!dead[side]) continue;
    _rageSystem.applyRageRuleOnSide(side, RageRule::kFriendDied, dead[side]);
    _rageSystem.applyRageRuleOnSide(opposeBattleSide(side), RageRule::kEnemyDied, dead[side]);
  }
  if (!_result) onUnitsDied(args.units, args.revivingCount);
}

void CommonBattleLogic::onFightersWillLeave(BattleEvent, const BattleEventArgs& args) {
  for (BattleFighter* unit : args.units) {
    // Unlike a death, leaving cancels the unit's skills and fires no trigger of its own here.
    _skillSystem.cancelSkillsForActor(*unit);
    _skillSystem.clearTriggersForActor(*unit);
    _buffSystem.cleanupBuffsOnTarget(*unit, BuffEnd::kLeft);
  }
}

void CommonBattleLogic::onFightersLeft(BattleEvent, const BattleEventArgs& args) {
  if (_context.statist)
    for (BattleFighter* unit : args.units) _context.statist->onUnitLeft(unit->getOwner(), *unit);
}

void CommonBattleLogic::onFightersRevived(BattleEvent, const BattleEventArgs& args) {
  // Death took away the triggers, so they are set up again for all the revived before the first
  // trigger fires. Otherwise a unit couldn't respond to its own return.
  for (BattleFighter* unit : args.units) _skillSystem.setupTriggersForActor(*unit, unit->getAllSkills());
  for (BattleFighter* unit : args.units) _skillSystem.activateTrigger(SkillTrigger::kSelfRevived, nullptr, unit);
  activateTrigger(SkillTrigger::kUnitsRevived, args.units);
  if (_context.statist)
    for (BattleFighter* unit : args.units) _context.statist->onUnitRevived(unit->getOwner(), *unit);
}

void CommonBattleLogic::onEntityHurt(BattleEvent, const BattleEventArgs& args) {
  // Target and record are dereferenced, so whoever sends the event must fill both. The actor is
  // passed on as a pointer.
  if (_context.statist) _context.statist->onEntityHurt(args.actor, *args.target, *args.hurt);
}

void CommonBattleLogic::onEntityCure(BattleEvent, const BattleEventArgs& args) {
  if (_context.statist) _context.statist->onEntityCure(args.actor, *args.target, *args.cure);
}

void CommonBattleLogic::onWillUseSkillCard(BattleEvent, const BattleEventArgs& args) {
  getPlayer(opposeBattleSide(args.player->getSide())).gainEnergyFromRival();
  // The cost is kept in thousandths: a prime cost of 2500 enters the rage rule as 2.5.
  _rageSystem.applyRageRuleOnTarget(*args.actor, RageRule::kAfterSkill, args.card->getPrimeCost() / 1000.0);
}

void CommonBattleLogic::onWillExecUniqueSkill(BattleEvent, const BattleEventArgs& args) {
  getPlayer(opposeBattleSide(args.player->getSide())).gainEnergyFromRival();
  // The last argument is true when the count stands at 1, so the count must already include this
  // use when the event is sent.
  _rageSystem.applyRageRuleOnTarget(*args.actor, RageRule::kAfterUniqueSkill,
                                    args.actor->getUniqueSkillExecTimes() == 1);
}

// ---- state

void CommonBattleLogic::visitState(StateVisitor& visit) const {
  visit.enter("battle");
  visit("logicTime", _logicTime);
  visit("random", _context.random.getState());
  visit("state", _state);
  visit("rageGrowth", _rageGrowth);
  // Absent results and combos are visited as 0, so the same fields appear in the same order
  // whatever the battle is doing, and two states can be compared value by value.
  visit("result", _result ? _result->result : 0);
  visit("comboLevel", _combo ? _combo->getLevel() : 0);
  visit("comboHurtRate", _combo ? _combo->getHurtRate() : 0.0);
  visit.enter("skills");
  _skillSystem.getSkillExecutor().visitState(visit);
  for (const BattlePlayer* player : {&_playerA, &_playerB}) {
    const std::string name = player->getSide() == kBattleSideA ? "left" : "right";
    visit.enter(name);
    player->visitState(visit);
    _buffSystem.visitState(*player, visit);
    for (const BattleFighter& unit : player->getFightersInCellsOrder()) {
      visit.enter(name + "." + std::to_string(unit.getCell()));
      unit.visitState(visit);
      _buffSystem.visitState(unit, visit);
    }
  }
}
