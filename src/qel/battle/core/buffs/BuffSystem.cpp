/*
 * Carries buffs from their start to their end. applyBuffOnTarget takes an object from a pool,
 * applies its effects, and links it to the target, to the clocks and to a group. Later update,
 * driven by _time, and sendTimingEvent, driven by battle events, make effects act and finish
 * timers. Whatever ends an applied buff goes through endBuff, which unlinks it and undoes its
 * effects, and then through free, in that order, because the records are built in between. Effect
 * callbacks run in the middle of these steps and may end or add buffs, which explains many of the
 * copies and checks below.
 */
#include "qel/battle/core/buffs/BuffSystem.h"

#include <algorithm>

#include "foundation/Floor.h"
#include "qel/battle/core/attributes/HealthSystem.h"
#include "qel/battle/core/attributes/RageSystem.h"
#include "qel/battle/core/field/BattleFighter.h"
#include "qel/battle/core/logic/BattleContext.h"
#include "qel/battle/core/logic/CommonBattleLogic.h"
#include "qel/battle/core/players/BattlePlayer.h"

namespace {

// The records for adding and clearing a buff both use this text, so buff 7 is "b7" in each.
std::string idText(const BuffObject& buff) { return "b" + std::to_string(buff.getId()); }

// The shape depends on the count: no names give an empty string, one gives plain text, and more
// give a list.
Value displayOf(const Names& display) {
  if (display.empty()) return "";
  if (display.size() == 1) return display.begin()->text();
  Value names = Value::list();
  for (Name name : display) names.add(name.text());
  return names;
}

// Returns the effects that the battle scene shows, with the target's values after the change.
std::vector<BuffEffectInfo> describe(const BuffObject& buff, const BattleEntity& target) {
  // Works for a buff that has just ended too, since endBuff leaves _effects in place. The counters
  // then show what is left after the release.
  std::vector<BuffEffectInfo> effects;
  const BattleFighter* unit = target.asFighter();
  if (!unit) return effects;
  for (const BuffEffect& effect : buff.getEffects()) {
    BuffEffectInfo info;
    if (effect.isStatus() || effect.kind == BuffEffect::kSealCard) {
      info.name = effect.name.text();
      info.counter = unit->getStatus().countOf(effect.name);
      if (effect.kind == BuffEffect::kSealCard) {
        // Lists the seals of the whole card window, not just the one card that this effect sealed.
        for (const SkillCard& card : unit->getCardWindow().getAllCards())
          if (card.seals > 0) info.sealedCards[std::string(card.getId().text())] = card.seals;
      }
    } else if (effect.kind == BuffEffect::kShield) {
      info.name = "Shield";
      info.val = unit->getHealth().getShield();
    } else if (effect.kind == BuffEffect::kNeverDie) {
      info.name = "NeverDie";
      info.val = unit->getHealth().getExtraLives();
    } else if (effect.kind == BuffEffect::kResize) {
      info.name = "Resize";
      info.delta = effect.amount.constant;
    } else {
      // Kinds without a branch above are left out, so the result can be shorter than the buff's
      // list of effects.
      continue;
    }
    effects.push_back(std::move(info));
  }
  return effects;
}

// A function replaces the formula completely. Without one, a constant of 10 and an hp share of
// 0.05 give a unit with 333 hp 10 + 16.65 = 26.65, which is floored to 26.
double evaluate(const HealthShare& share, const BattleFighter& unit) {
  if (share.function) return tolerantFloor(share.function(unit));
  return tolerantFloor(share.constant + share.hp * unit.getHealth().getHp() +
                       share.maxHp * unit.getHealth().getMaxHp());
}

}  // namespace

bool BuffObject::hasStatus(Name dollarTag) const {
  // The tag's first character is cut off before comparing, so "$abc" finds a status effect named
  // "abc". The tag must therefore not be empty.
  return std::any_of(_effects.begin(), _effects.end(), [&](const BuffEffect& effect) {
    return effect.isStatus() && effect.name.text() == dollarTag.text().substr(1);
  });
}

bool BuffTargetAgent::has(const BuffFilter& filter) const {
  for (const LinkList<BuffObject>::Node* node = _buffs.firstNode(); node; node = node->next)
    if (filter.matches(*node->owner)) return true;
  return false;
}

int BuffTargetAgent::count(const BuffFilter& filter) const {
  int count = 0;
  for (const LinkList<BuffObject>::Node* node = _buffs.firstNode(); node; node = node->next)
    count += filter.matches(*node->owner);
  return count;
}

// ---- putting buffs on

BuffObject* BuffSystem::applyBuffOnTarget(BattleEntity& target, const BuffConfig& config, BattleEntity* source,
                                          int workId) {
  BuffTargetAgent& agent = target.getBuffs();
  // Set before the immunity test, so that cleanupBuffsOnTarget also does its work for a target
  // that refused the buff.
  agent._isKnown = true;
  BuffObject& buff = _buffs.take();
  buff._tags = config.tags;
  buff._agent = &agent;
  buff._source = source;
  // The object may have served another buff before. Its old effects must be gone before the
  // immunity filters look at it; they see the tags and the source, but no effects yet.
  buff._effects.clear();
  for (const BuffTargetAgent::ImmuneSelector& selector : agent._immuneSelectors) {
    if (!selector.filter.matches(buff)) continue;
    free(buff);
    return nullptr;
  }

  // Each use of a pooled object gets a new number here. Loops that call act compare it to notice
  // that the object has become another buff.
  buff._id = ++_lastId;
  buff._clock.buff = &buff;
  buff._clock.dueAt = INT64_MAX;
  bool hasRoundEffect = false;
  for (const BuffEffect& wanted : config.effects) {
    // The buff works on its own copy, because takeEffect and the clock write to it. An effect that
    // the target cannot take is dropped again, and the others still count.
    BuffEffect& effect = buff._effects.push_back(wanted);
    if (!takeEffect(buff, effect)) {
      buff._effects.pop_back();
      continue;
    }
    if (!effect.isPeriodic()) continue;
    // The start value brings the first act forward: at time 1000, an interval of 500 and a start
    // of 200 give 1000 + 500 - 200 = 1300. The clock keeps the earliest time of all such effects.
    if (effect.interval == Period::kEveryRound)
      hasRoundEffect = true;
    else
      buff._clock.dueAt = std::min(buff._clock.dueAt, effect.nextAt = _time + effect.interval - effect.start);
  }
  // A config without effects still makes a buff, but one whose effects were all refused does not.
  // Nothing is linked or applied yet, so free is enough here.
  if (buff._effects.empty() && !config.effects.empty()) {
    free(buff);
    return nullptr;
  }

  buff._agentNode.owner = &buff;
  agent._buffs.add(buff._agentNode);
  // This must come before startTimer below. With an interval of 500 and a duration of 1000, both
  // clocks are due at 1000, and the effect still gets its second act.
  if (buff._clock.dueAt != INT64_MAX) schedule(buff._clock, buff._clock.dueAt);
  if (hasRoundEffect) {
    buff._roundNode.owner = &buff;
    _roundBuffs.add(buff._roundNode);
  }
  createTimer(buff, config);
  if (_context.recorder) {
    AddBuffRecord record{.act = workId, .id = idText(buff), .display = displayOf(config.display)};
    // Records use the battle's logic time, while the timers run on _time. A buff that ends by
    // counted events alone gets no end time.
    if (config.duration > 0) record.endTime = _context.coreBattleLogic->getLogicTime() + config.duration;
    record.effects = describe(buff, target);
    record.group = config.group.text();
    _context.recorder.record(target, std::move(record));
  }
  // Done after the record is written, so the new buff appears in the records before those that it
  // pushes out of the group.
  if (!config.group.empty()) attachToGroup(buff, config.group, config.limit, workId);
  if (buff._timer) startTimer(*buff._timer);
  return &buff;
}

void BuffSystem::schedule(BuffClock& clock, int64_t dueAt) {
  clock.dueAt = dueAt;
  clock.node.owner = &clock;
  _clocks.add(clock.node);
  // This can only lower _nextDue. Raising it again is left to update, which looks through the
  // remaining clocks.
  _nextDue = std::min(_nextDue, dueAt);
}

// ---- what the effects do

bool BuffSystem::takeEffect(BuffObject& buff, BuffEffect& effect) {
  BattleEntity& target = buff._agent->getTarget();
  if (effect.kind == BuffEffect::kMark) return true;
  if (effect.kind == BuffEffect::kImmunity) {
    // Equal filters share one entry with a count. Two buffs with the same immunity give a count of
    // 2, and the entry goes when the second of them ends.
    for (BuffTargetAgent::ImmuneSelector& selector : buff._agent->_immuneSelectors) {
      if (selector.filter != effect.filter) continue;
      ++selector.count;
      return true;
    }
    buff._agent->_immuneSelectors.push_back({effect.filter, 1});
    return true;
  }
  BattleFighter* unit = target.asFighter();
  if (effect.kind == BuffEffect::kEnergySpeedRate || effect.kind == BuffEffect::kEnergyGrowthRate) {
    // A fighter's energy effect changes its owner's reservoir. An environment has no player, so
    // the effect is refused.
    BattlePlayer* player = unit ? &unit->getOwner() : target.asPlayer();
    if (player) changeEnergyRate(*player, effect, true);
    return player != nullptr;
  }
  // Marks, immunities and energy rates were handled above; the remaining kinds need a fighter.
  if (!unit) return false;

  switch (effect.kind) {
    case BuffEffect::kNumeric: changeAttribute(*unit, effect, true); break;
    case BuffEffect::kShield: unit->getHealth().addShield(buff, effect.amount.constant, effect.limit); break;
    case BuffEffect::kNeverDie: unit->getHealth().addExtraLives(buff, static_cast<int>(effect.amount.constant)); break;
    case BuffEffect::kRevival: unit->incRevivalChance(effect.amount.constant, effect.amount.maxHp); break;
    // Changes nothing on the unit. The amount just reaches the scene through describe.
    case BuffEffect::kResize: break;
    case BuffEffect::kSealCard: {
      const int count = unit->getCardWindow().getAllCards().size();
      if (count == 0) return false;
      // The roll starts at 1 and the index at 0, so with 4 cards a roll of 3 picks index 2. The
      // index is kept in the effect so that cancelEffect lifts the seal from the same card.
      effect.given = static_cast<double>(_context.random.random(count) - 1);
      unit->getCardWindow().seal(static_cast<int>(effect.given), 1);
      holdStatus(*unit, effect);
      break;
    }
    default: holdStatus(*unit, effect); break;
  }
  return true;
}

// Undoes what takeEffect did, so the two must change together. It needs the buff's agent and
// therefore has to run before free.
void BuffSystem::cancelEffect(BuffObject& buff, BuffEffect& effect, BuffEnd reason) {
  if (effect.kind == BuffEffect::kMark) return;
  if (effect.kind == BuffEffect::kImmunity) {
    auto& selectors = buff._agent->_immuneSelectors;
    // Going backwards keeps the remaining indices valid when an entry is erased.
    for (int i = selectors.size(); i-- > 0;)
      if (selectors[i].filter == effect.filter && --selectors[i].count == 0) selectors.erase(i);
    return;
  }
  BattleEntity& target = buff._agent->getTarget();
  BattleFighter* unit = target.asFighter();
  // The player is not tested for null: takeEffect refused the effect if there was none, so it is
  // not in the buff's list.
  if (effect.kind == BuffEffect::kEnergySpeedRate || effect.kind == BuffEffect::kEnergyGrowthRate)
    return changeEnergyRate(unit ? unit->getOwner() : *target.asPlayer(), effect, false);

  switch (effect.kind) {
    case BuffEffect::kNumeric: changeAttribute(*unit, effect, false); break;
    // Shields and extra lives are taken back by the buff they belong to, not by amount.
    case BuffEffect::kShield: unit->getHealth().removeShield(buff); break;
    case BuffEffect::kNeverDie: unit->getHealth().removeExtraLives(buff); break;
    case BuffEffect::kRevival: unit->decRevivalChance(effect.amount.constant, effect.amount.maxHp); break;
    case BuffEffect::kResize: break;
    case BuffEffect::kSealCard:
      unit->getCardWindow().seal(static_cast<int>(effect.given), -1);
      releaseStatus(*unit, effect, reason);
      break;
    default:
      releaseStatus(*unit, effect, reason);
      // A freeze acts once more when it is dispelled, after its status is released. One that runs
      // out or is replaced does not.
      if (effect.kind == BuffEffect::kFreeze && reason == BuffEnd::kDispelled) act(buff, effect);
      break;
  }
}

void BuffSystem::holdStatus(BattleFighter& unit, const BuffEffect& effect) {
  // An effect without a name holds no status, and its onEffect callback is not called.
  // releaseStatus has the same test, so the status counts stay balanced.
  if (effect.name.empty()) return;
  const int count = unit.getStatus().addStatus(effect.name);
  if (effect.onEffect) effect.onEffect(_context, effect, unit, count);
}

void BuffSystem::releaseStatus(BattleFighter& unit, const BuffEffect& effect, BuffEnd reason) {
  if (effect.name.empty()) return;
  const int count = unit.getStatus().removeStatus(effect.name);
  if (effect.onCancel) effect.onCancel(_context, effect, unit, reason, count);
}

void BuffSystem::changeAttribute(BattleFighter& unit, const BuffEffect& effect, bool isTaken) {
  FightAttributes& attributes = unit.getAttributes();
  const double value = effect.amount.constant;
  // Effects with a limit or with a name other than "+a" go to the number itself, and refresh must
  // follow. The rest use the attributes' own add and remove. The choice depends on the effect
  // alone, so taking and cancelling follow the same path.
  if (effect.limit > 0 || effect.name != "+a") {
    AttributeNumber& number = attributes.getNumber(effect.attribute);
    if (isTaken) {
      number.add(effect.direction, effect.name, value);
      if (effect.limit > 0) number.addUpperLimit(effect.direction, effect.name, effect.limit);
    } else {
      number.remove(effect.direction, effect.name, value);
      if (effect.limit > 0) number.removeUpperLimit(effect.direction, effect.name, effect.limit);
    }
    attributes.refresh(effect.attribute);
  } else if (isTaken) {
    attributes.add(effect.attribute, effect.direction, value);
  } else {
    attributes.remove(effect.attribute, effect.direction, value);
  }
  if (effect.attribute != kAttrMaxHp) return;
  // The health component keeps its own maximum and must be told of the change. The value is
  // floored but at least 1, so 0.4 becomes 1.
  unit.getHealth().setMaxHp(std::max(tolerantFloor(attributes[kAttrMaxHp]), 1.0));
  if (_context.recorder) {
    const auto hp = static_cast<int64_t>(unit.getHealth().getHp()),
               hpMax = static_cast<int64_t>(unit.getHealth().getMaxHp());
    _context.recorder.record(unit, RefreshRecord{.hp = hp, .hpMax = hpMax});
  }
}

void BuffSystem::changeEnergyRate(BattlePlayer& player, const BuffEffect& effect, bool isTaken) {
  EnergyReservoir& energy = player.getEnergyReservoir();
  AttributeNumber& rate = effect.kind == BuffEffect::kEnergySpeedRate ? energy.getSpeedRate() : energy.getGrowthRate();
  // An `AttributeNumber` drops items that are below 0. So a negative rate is one that lowers.
  const double value = effect.amount.constant;
  // An amount of -0.2 is stored as 0.2 in the lowering direction. Cancelling derives the same
  // direction and size again and so finds the same item.
  const AttributeNumber::Direction direction = value < 0 ? AttributeNumber::kLower : AttributeNumber::kRaise;
  if (isTaken)
    rate.add(direction, std::abs(value));
  else
    rate.remove(direction, std::abs(value));
  energy.rateChanged(_context.coreBattleLogic->getLogicTime());
  player.recordEnergyStatus();
}

void BuffSystem::act(BuffObject& buff, BuffEffect& effect) {
  BattleFighter* unit = buff._agent->getTarget().asFighter();
  // A callback replaces the built-in action completely and also runs for a unit that is not
  // reachable. The built-in actions skip such a unit.
  if (unit && effect.onUpdate) return effect.onUpdate(_context, *unit);
  if (!unit || !unit->isReachable()) return;
  const double value = evaluate(effect.amount, *unit);
  switch (effect.kind) {
    case BuffEffect::kPeriodHPRecover:
      _context.healthSystem->performHealthRecovery(nullptr, *unit, value, false, 0);
      break;
    case BuffEffect::kPeriodRPDamage: _context.rageSystem->performDamage(*unit, value, 0); break;
    case BuffEffect::kPeriodRPRecover: _context.rageSystem->performRecovery(*unit, value, 0); break;
    default: {
      const Name reason = effect.kind == BuffEffect::kFreeze ? Name() : effect.name;
      _context.healthSystem->performHealthDamage(
          nullptr, *unit, {.val = value, .lowerLimit = 1, .ignoresShield = effect.ignoresShield, .reason = reason}, 0);
      _context.healthSystem->dropItems(*unit);
    }
  }
}

void BuffSystem::actOnTime(BuffObject& buff) {
  // An act can end this buff. If the object was just freed, its agent is null; if it was already
  // taken for a new buff, its id differs. Both have to be tested after each act.
  const int id = buff._id;
  for (int i = 0; i < buff._effects.size(); ++i) {
    BuffEffect& effect = buff._effects[i];
    if (!effect.isPeriodic() || effect.interval == Period::kEveryRound || effect.nextAt > _time) continue;
    // Counted from the current time, not from the missed one: an act due at 1000 that runs at 1030
    // with an interval of 500 comes next at 1530. A long step therefore brings one act, not
    // several.
    effect.nextAt = _time + effect.interval;
    act(buff, effect);
    if (buff._id != id || !buff._agent) return;  // the effect has ended this buff
  }
  // The clock stays linked and just gets a new time, which update reads when it recomputes
  // _nextDue.
  buff._clock.dueAt = INT64_MAX;
  for (const BuffEffect& effect : buff._effects)
    if (effect.isPeriodic() && effect.interval != Period::kEveryRound)
      buff._clock.dueAt = std::min(buff._clock.dueAt, effect.nextAt);
}

// ---- time

void BuffSystem::update(int dt) {
  _time += dt;
  // Skips the walk while nothing is due. _nextDue may be too early after a clock was removed,
  // which merely costs a walk without effect.
  if (_time < _nextDue) return;
  // The clocks are visited in the order of their scheduling, so a buff's effects act before the buff ends.
  _clocks.walk([&](BuffClock& clock) {
    if (clock.dueAt > _time) return;
    if (clock.timer)
      finishTimer(*clock.timer);
    else
      actOnTime(*clock.buff);
  });
  _nextDue = INT64_MAX;
  for (const LinkList<BuffClock>::Node* node = _clocks.firstNode(); node; node = node->next)
    _nextDue = std::min(_nextDue, node->owner->dueAt);
}

void BuffSystem::sendTimingEvent(BuffTiming event, const BuffTimingArgs& args) {
  // Round effects act before the counters go down, so a buff that lasts for one more round end
  // still acts at that one.
  if (event == kEndRound) {
    _roundBuffs.walk([&](BuffObject& buff) {
      const int id = buff._id;
      for (int i = 0; buff._id == id && buff._agent && i < buff._effects.size(); ++i)
        if (buff._effects[i].isPeriodic() && buff._effects[i].interval == Period::kEveryRound)
          act(buff, buff._effects[i]);
    });
  }
  _counters[event].walk([&](BuffTimer::Counter& counter) {
    // A timer's counters share timesLeft, whichever of its events comes in. From 3, the third
    // event that passes the filter finishes the timer.
    if (counter.filter.passes(args) && --counter.timer->timesLeft <= 0) finishTimer(*counter.timer);
  });
}

void BuffSystem::createTimer(BuffObject& buff, const BuffConfig& config) {
  buff._timer = nullptr;
  // Without a duration or a count the buff gets no timer and lasts until something else ends it.
  // With both, whichever runs out first finishes the timer.
  if (config.duration <= 0 && config.times.value <= 0) return;
  BuffTimer& timer = _timers.take();
  timer.duration = config.duration;
  timer.times = config.times;
  timer.buff = &buff;
  timer.group = nullptr;
  timer.nextInGroup = nullptr;
  timer.clock.timer = &timer;
  buff._timer = &timer;
}

void BuffSystem::startTimer(BuffTimer& timer) {
  timer.isRunning = true;
  if (timer.duration > 0) schedule(timer.clock, _time + timer.duration);
  if (timer.times.value <= 0) return;
  // Taken from the config's value at each start, so resetBuffsTiming gives back the full count as
  // well as the full duration.
  timer.timesLeft = timer.times.value;
  for (int i = 0; i < timer.times.events.size(); ++i) {
    BuffTimer::Counter& counter = timer.counters[i];
    counter.timer = &timer;
    counter.filter = timer.times.events[i].filter;
    counter.node.owner = &counter;
    _counters[timer.times.events[i].event].add(counter.node);
  }
}

void BuffSystem::stopTimer(BuffTimer& timer) {
  timer.isRunning = false;
  LinkList<BuffClock>::remove(timer.clock.node);
  // Also called for nodes that were not linked, such as the counters of a timer that has just a
  // duration.
  for (BuffTimer::Counter& counter : timer.counters) LinkList<BuffTimer::Counter>::remove(counter.node);
}

void BuffSystem::freeTimer(BuffTimer& timer) {
  // Does not take the timer out of a group's chain. Timers in a group must go through
  // freeTimersOf, which does.
  stopTimer(timer);
  if (timer.buff) timer.buff->_timer = nullptr;
  _timers.giveBack(timer);
}

void BuffSystem::finishTimer(BuffTimer& timer) {
  stopTimer(timer);
  BuffGroup* group = timer.group;
  if (!group) {
    // Fetched before freeTimer gives the timer back. The pointer is set here, since only
    // leaveGroup clears it and that concerns timers with a group.
    BuffObject& buff = *timer.buff;
    freeTimer(timer);
    return clearBuff(buff, BuffEnd::kTimeUp, 0);
  }
  // A group ends when its last timer stops, and timers of replaced members still count. With a
  // limit of 1, A starts at 0 for 5000 and B replaces it at 1000 for 3000. B's timer stops at
  // 4000, but A's is still running, so B ends at 5000.
  for (BuffTimer* other = group->timers; other; other = other->nextInGroup)
    if (other->isRunning) return;
  freeTimersOf(*group);
  // The members are copied first, because clearing them takes them out of the list.
  BuffList members;
  group->members.walk([&](BuffObject& buff) { members.push_back(&buff); });
  // What happens at the end of one member may already end another.
  for (BuffObject* buff : members)
    if (buff->_group == group) clearBuff(*buff, BuffEnd::kTimeUp, 0);
}

int BuffSystem::resetBuffsTiming(BattleEntity& target, const BuffFilter& filter) {
  int count = 0;
  target.getBuffs().forEach(filter, [&](BuffObject& buff) {
    if (!buff._timer) return;
    // The nodes must be unlinked before startTimer links them again. A group member whose own
    // timer had already stopped is set running again too.
    stopTimer(*buff._timer);
    startTimer(*buff._timer);
    ++count;
  });
  return count;
}

// ---- groups

void BuffSystem::attachToGroup(BuffObject& buff, Name name, int limit, int workId) {
  BuffTargetAgent& agent = *buff._agent;
  // Groups belong to one target, so buffs with the same group name on two targets do not push each
  // other out.
  BuffGroup* group = agent._groups;
  while (group && group->name != name) group = group->next;
  if (!group) {
    group = &_groups.take();
    group->name = name;
    group->timers = nullptr;
    group->next = agent._groups;
    agent._groups = group;
  }
  buff._group = group;
  buff._groupNode.owner = &buff;
  // Members stand in order of arrival. With a limit of 3, a fourth member makes the loop below
  // clear the oldest, and the newcomer, being last, stays.
  group->members.add(buff._groupNode);
  if (buff._timer) {
    buff._timer->group = group;
    buff._timer->nextInGroup = group->timers;
    group->timers = buff._timer;
  }
  while (limit > 0 && group->members.size() > limit) clearBuff(*group->members.first(), BuffEnd::kReplaced, workId);
}

void BuffSystem::leaveGroup(BuffObject& buff) {
  BuffGroup* group = std::exchange(buff._group, nullptr);
  LinkList<BuffObject>::remove(buff._groupNode);
  // The buff's timer stays with the group until the last member has left.
  if (buff._timer) buff._timer->buff = nullptr;
  buff._timer = nullptr;
  // An empty group stays in the agent's chain for the next buff of that name. cleanupBuffsOnTarget
  // gives it back.
  if (group->members.empty()) freeTimersOf(*group);
}

void BuffSystem::freeTimersOf(BuffGroup& group) {
  while (BuffTimer* timer = group.timers) {
    // The head moves on first, because the timer must not be read after it went back to the pool.
    group.timers = timer->nextInGroup;
    freeTimer(*timer);
  }
}

// ---- ending buffs

void BuffSystem::endBuff(BuffObject& buff, BuffEnd reason) {
  // Unlinked before the effects are undone, so that callbacks searching the target's buffs no
  // longer find this one. The id, agent and effects stay for the record.
  LinkList<BuffObject>::remove(buff._agentNode);
  LinkList<BuffObject>::remove(buff._roundNode);
  LinkList<BuffClock>::remove(buff._clock.node);
  if (buff._group)
    leaveGroup(buff);
  else if (buff._timer)
    freeTimer(*buff._timer);
  for (int i = 0; i < buff._effects.size(); ++i) cancelEffect(buff, buff._effects[i], reason);
}

void BuffSystem::free(BuffObject& buff) {
  // A null agent marks the object as out of use; actOnTime and sendTimingEvent test for it.
  buff._agent = nullptr;
  _buffs.giveBack(buff);
}

void BuffSystem::clearBuff(BuffObject& buff, BuffEnd reason, int workId) {
  BattleEntity& target = buff._agent->getTarget();
  endBuff(buff, reason);
  // Has to stand between endBuff and free: the values must be those after the change, while the
  // object still holds its effects.
  if (_context.recorder) {
    ClrBuffRecord record;
    record.act = workId;
    record.id = idText(buff);
    record.effects = describe(buff, target);
    _context.recorder.record(target, std::move(record));
  }
  free(buff);
}

int BuffSystem::dispelBuffsOnTarget(BattleEntity& target, const BuffFilter& filter, Name display, int workId) {
  // Collected first, so the walk is over before effects are undone and their callbacks run.
  BuffList matching;
  target.getBuffs().forEach(filter, [&](BuffObject& buff) { matching.push_back(&buff); });
  return dispel(target, matching, display, workId);
}

int BuffSystem::dispelSomeBuffsOnTarget(BattleEntity& target, const BuffFilter& filter, int atMost, Name display,
                                        int workId) {
  BuffList matching;
  target.getBuffs().forEach(filter, [&](BuffObject& buff) { matching.push_back(&buff); });
  // If all of them fit, no random number is drawn.
  if (matching.size() <= atMost) return dispel(target, matching, display, workId);
  // Goes through the buffs once and picks exactly atMost, each with the same chance. For 1 of 3,
  // the first is taken on a roll of 1 from 3, else the second on 1 from 2, else the third for
  // certain.
  BuffList chosen;
  for (int i = 0; i < matching.size(); ++i)
    if (_context.random.random(matching.size() - i) <= atMost - chosen.size()) chosen.push_back(matching[i]);
  return dispel(target, chosen, display, workId);
}

void BuffSystem::dispelBuffs(BattleEntity& target, const HealthComponent::Sources& sources, int workId) {
  if (sources.empty()) return;
  BuffList matching;
  target.getBuffs().forEach({}, [&](BuffObject& buff) {
    // Sources are compared with the buffs now on the target, so one that has already left is
    // passed over.
    if (std::find(sources.begin(), sources.end(), &buff) != sources.end()) matching.push_back(&buff);
  });
  dispel(target, matching, {}, workId);
}

int BuffSystem::dispel(BattleEntity& target, const BuffList& buffs, Name display, int workId) {
  if (buffs.empty()) return 0;
  // All buffs leave the target before any effect is undone, since the effects' callbacks may look for buffs.
  for (BuffObject* buff : buffs) LinkList<BuffObject>::remove(buff->_agentNode);
  // One record covers all the buffs, unlike clearBuff, which writes one per buff.
  ClrBuffsRecord record;
  record.act = workId;
  for (BuffObject* buff : buffs) {
    endBuff(*buff, BuffEnd::kDispelled);
    if (_context.recorder) record.buffs.push_back({idText(*buff), describe(*buff, target)});
  }
  if (_context.recorder) {
    record.disp = display.text();
    _context.recorder.record(target, std::move(record));
  }
  // Freed only when all effects are undone. Otherwise a callback that applies a new buff could be
  // handed an object still waiting in this list.
  for (BuffObject* buff : buffs) free(*buff);
  return buffs.size();
}

void BuffSystem::cleanupBuffsOnTarget(BattleEntity& target, BuffEnd reason) {
  BuffTargetAgent& agent = target.getBuffs();
  // A second clean-up, or one for a target on which no buff was tried, writes no record.
  if (!agent._isKnown) return;
  // Asks for the first buff anew each time, because undoing one may change the rest of the list.
  while (BuffObject* buff = agent._buffs.first()) {
    endBuff(*buff, reason);
    free(*buff);
  }
  // The groups are empty by now, and their timers were freed as the last members left.
  while (BuffGroup* group = agent._groups) {
    agent._groups = group->next;
    _groups.giveBack(*group);
  }
  agent._immuneSelectors.clear();
  agent._isKnown = false;
  if (_context.recorder) _context.recorder.record(target, ClrBuffsRecord{.all = true});
}

void BuffSystem::visitState(const BattleEntity& target, StateVisitor& visit) const {
  for (const auto* node = target.getBuffs()._buffs.firstNode(); node; node = node->next) {
    const BuffObject& buff = *node->owner;
    visit("buff", buff._id);
    for (const BuffEffect& effect : buff._effects) {
      visit("effect", effect.kind);
      visit("amount", effect.amount.constant);
      if (effect.isPeriodic()) visit("nextAt", effect.nextAt);
    }
    // A buff without a timer adds neither of the two values below.
    if (!buff._timer) continue;
    visit("timesLeft", buff._timer->timesLeft);
    visit("endsAt", buff._timer->clock.dueAt);
  }
}
