#pragma once

#include "qel/battle/core/attributes/HealthComponent.h"
#include "qel/battle/core/basics/Pool.h"
#include "qel/battle/core/buffs/BuffConfig.h"
#include "qel/battle/core/buffs/BuffObject.h"
#include "qel/battle/core/logic/BattleSubSystem.h"

class BuffTargetAgent;
class BattleFighter;
class BattlePlayer;

// All buffs of the battle. Puts them on their targets, lets their effects act, and ends them: by time, by counted
// events, by dispelling, when newer buffs push them out of a full group, or when their target dies or leaves.
class BuffSystem : public BattleSubSystem {
 public:
  using BattleSubSystem::BattleSubSystem;

  // Returns the new buff, or null if the target is immune to it or none of its effects could be applied.
  BuffObject* applyBuffOnTarget(BattleEntity& target, const BuffConfig& config, BattleEntity* source, int workId);

  // Ends all buffs that match, and returns how many there were. The scene shows `display` over the target.
  int dispelBuffsOnTarget(BattleEntity& target, const BuffFilter& filter, Name display, int workId);
  // Like `dispelBuffsOnTarget`, but ends at most `atMost` buffs, chosen with the battle's random numbers.
  int dispelSomeBuffsOnTarget(BattleEntity& target, const BuffFilter& filter, int atMost, Name display, int workId);
  // Ends the buffs in `sources`, whose shields or extra lives are used up.
  void dispelBuffs(BattleEntity& target, const HealthComponent::Sources& sources, int workId);
  // Ends all buffs of a target that dies or leaves the field.
  void cleanupBuffsOnTarget(BattleEntity& target, BuffEnd reason);
  // Starts the lifetime of all matching buffs anew. Returns how many there are, not counting those without an end.
  int resetBuffsTiming(BattleEntity& target, const BuffFilter& filter);

  void update(int dt);
  void sendTimingEvent(BuffTiming event, const BuffTimingArgs& args);

  // Visits the buffs of one target.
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
  // Takes the buff off its target and undoes its effects. After that, `free` lets the object be used again.
  void endBuff(BuffObject& buff, BuffEnd reason);
  void clearBuff(BuffObject& buff, BuffEnd reason, int workId);
  void free(BuffObject& buff);
  void schedule(BuffClock& clock, int64_t dueAt);

  int64_t _time = 0;  // ms of updates so far
  int64_t _nextDue = INT64_MAX;
  LinkList<BuffClock> _clocks;
  LinkList<BuffObject> _roundBuffs;  // the buffs with effects that act at the end of each round
  LinkList<BuffTimer::Counter> _counters[kBuffTimingCount];
  int _lastId = 0;
  Pool<BuffObject> _buffs;
  Pool<BuffTimer> _timers;
  Pool<BuffGroup> _groups;
};
