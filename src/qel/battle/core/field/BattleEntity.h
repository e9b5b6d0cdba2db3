#pragma once

#include <string>

#include "qel/battle/core/buffs/BuffTargetAgent.h"

class BattleFighter;
class BattlePlayer;

// Something that acts in a battle and can carry buffs: a fighter, a player, or an environment, which is a rule of the
// battle ground with skills of its own. It lives as long as the battle, so plain pointers to it are safe in all of the
// simulation.
class BattleEntity {
 public:
  enum Type : uint8_t { kFighter, kPlayer, kEnvironment };

  BattleEntity(Type type, std::string id) : _type(type), _id(std::move(id)), _name(Name::of(_id)) {}
  BattleEntity(const BattleEntity&) = delete;
  BattleEntity& operator=(const BattleEntity&) = delete;

  const std::string& getId() const { return _id; }
  Name getName() const { return _name; }  // the id, in the form that the battle compares
  Type getType() const { return _type; }
  // Return this entity as a fighter or a player, or null if it is something else.
  BattleFighter* asFighter();
  BattlePlayer* asPlayer();
  const BattleFighter* asFighter() const { return const_cast<BattleEntity*>(this)->asFighter(); }
  const BattlePlayer* asPlayer() const { return const_cast<BattleEntity*>(this)->asPlayer(); }

  BuffTargetAgent& getBuffs() { return _buffs; }
  const BuffTargetAgent& getBuffs() const { return _buffs; }

  // Returns how many locks skill runs hold on this entity. As long as it is above 0, no other run that needs such a
  // lock starts.
  int getLockCount() const { return _lockCount; }
  void addLocks(int count) { _lockCount += count; }

  // Returns the index of the entity's timeline in the records, or -1 before its first event.
  int getTimeline() const { return _timeline; }
  void setTimeline(int timeline) const { _timeline = timeline; }

 private:
  Type _type;
  std::string _id;
  Name _name;
  int _lockCount = 0;
  mutable int _timeline = -1;
  BuffTargetAgent _buffs{this};
};
