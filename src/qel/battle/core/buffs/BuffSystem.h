#pragma once

#include "qel/battle/core/attributes/HealthComponent.h"
#include "qel/battle/core/basics/Pool.h"
#include "qel/battle/core/buffs/BuffConfig.h"
#include "qel/battle/core/buffs/BuffObject.h"
#include "qel/battle/core/logic/BattleSubSystem.h"

class BuffTargetAgent;
class BattleFighter;
class BattlePlayer;

// Every buff of the battle: puts them on targets, lets their effects act, ends them by time, by
// counted events, by dispelling, or when their target dies or leaves.
class BuffSystem : public BattleSubSystem {
 public:
  using BattleSubSystem::BattleSubSystem;

  // Null when the target is immune to the buff or none of its effects took.
  BuffObject* applyBuffOnTarget(BattleEntity& target, const BuffConfig& config, BattleEntity* source, int workId);

  // Gives how many ended.
  int dispelBuffsOnTarget(BattleEntity& target, const BuffFilter& filter, Name display, int workId);
  // At most so many of them, chosen with the battle's random numbers; one is drawn for every match.
  int dispelSomeBuffsOnTarget(BattleEntity& target, const BuffFilter& filter, int atMost, Name display, int workId);
  // The sources of used-up shields and lives.
  void dispelBuffs(BattleEntity& target, const HealthComponent::Sources& sources, int workId);
  // The target dies or leaves the field.
  void cleanupBuffsOnTarget(BattleEntity& target, BuffEnd reason);
  // Matching buffs begin their time anew; gives how many have one.
  int resetBuffsTiming(BattleEntity& target, const BuffFilter& filter);

  void update(int dt);
  void sendTimingEvent(BuffTiming event, const BuffTimingArgs& args);

  // The buffs of one target.
  void visitState(const BattleEntity& target, StateVisitor& visit) const;

 private:
  using BuffList = SmallList<BuffObject*, 16>;

  bool takeEffect(BuffObject& buff, BuffEffect& effect);
  void cancelEffect(BuffObject& buff, BuffEffect& effect, BuffEnd reason);
  void holdStatus(BattleFighter& unit, const BuffEffect& effect);
  void releaseStatus(BattleFighter& unit, const BuffEffect& effect, BuffEnd reason);
  void changeAttribute(BattleFighter& unit, const BuffEffect& effect, bool isTaken);
  void changeEnergyRate(BattlePlayer& player, const BuffEffect& effect, bool isTaken);
  void act(BuffObject& buff, BuffEffect& effect);
  void actOnTime(BuffObject& buff);

  void createTimer(BuffObject& buff, const BuffConfig& config);
  void startTimer(BuffTimer& timer);
  void stopTimer(BuffTimer& timer);
  void finishTimer(BuffTimer& timer);
  void freeTimer(BuffTimer& timer);
  void attachToGroup(BuffObject& buff, Name name, int limit, int workId);
  void leaveGroup(BuffObject& buff);
  void freeTimersOf(BuffGroup& group);

  int dispel(BattleEntity& target, const BuffList& buffs, Name display, int workId);
  // Takes the buff off its target and undoes its effects; `free` makes room for another.
  void endBuff(BuffObject& buff, BuffEnd reason);
  void clearBuff(BuffObject& buff, BuffEnd reason, int workId);
  void free(BuffObject& buff);
  void schedule(BuffClock& clock, int64_t dueAt);

  int64_t _time = 0;  // ms of updates so far
  int64_t _nextDue = INT64_MAX;
  LinkList<BuffClock> _clocks;
  LinkList<BuffObject> _roundBuffs;  // act at each round's end, before it is counted
  LinkList<BuffTimer::Counter> _counters[kBuffTimingCount];
  int _lastId = 0;
  Pool<BuffObject> _buffs;
  Pool<BuffTimer> _timers;
  Pool<BuffGroup> _groups;
};
