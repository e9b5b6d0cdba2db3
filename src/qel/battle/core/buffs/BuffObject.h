#pragma once

#include "qel/battle/core/basics/LinkList.h"
#include "qel/battle/core/basics/SmallList.h"
#include "qel/battle/core/buffs/BuffConfig.h"

class BuffObject;
class BuffTargetAgent;
struct BuffGroup;
struct BuffTimer;

// Something of a buff that happens at a known time: its periodic effects, or its end.
struct BuffClock {
  int64_t dueAt = 0;
  BuffObject* buff = nullptr;  // periodic effects
  BuffTimer* timer = nullptr;  // or the end
  LinkList<BuffClock>::Node node;
};

// Ends a buff, or together with others the group that the buff was in when it began. It then belongs
// to the group and runs on there, even when its buff is gone.
struct BuffTimer {
  struct Counter {
    BuffTimer* timer = nullptr;
    BuffTimingFilter filter;
    LinkList<Counter>::Node node;
  };

  bool isRunning = false;
  int duration = 0;
  BuffTimes times;
  int timesLeft = 0;
  BuffObject* buff = nullptr;
  BuffGroup* group = nullptr;
  BuffTimer* nextInGroup = nullptr;
  BuffClock clock;
  Counter counters[3];
};

// Buffs of one name on one target. They end together, when the longest of their timers ends.
struct BuffGroup {
  Name name;
  LinkList<BuffObject> members;  // earliest first
  BuffTimer* timers = nullptr;
  BuffGroup* next = nullptr;  // of the same target
};

// One buff on its target.
class BuffObject {
 public:
  // Counts up through the battle; records write it as "b1".
  int getId() const { return _id; }
  BattleEntity* getSource() const { return _source; }
  // By its own tags, and by "$" and the status that it gives.
  bool isMatched(Name tag) const { return _tags.has(tag) || (tag.text()[0] == '$' && hasStatus(tag)); }
  const SmallList<BuffEffect, 2>& getEffects() const { return _effects; }

 private:
  friend class BuffSystem;
  friend class BuffTargetAgent;
  bool hasStatus(Name dollarTag) const;

  int _id = 0;
  Names _tags;
  BuffTargetAgent* _agent = nullptr;  // while it is active
  BattleEntity* _source = nullptr;
  BuffGroup* _group = nullptr;
  BuffTimer* _timer = nullptr;
  SmallList<BuffEffect, 2> _effects;
  BuffClock _clock;
  LinkList<BuffObject>::Node _agentNode, _groupNode, _roundNode;
};

inline bool BuffFilter::matches(const BuffObject& buff) const {
  if (test) return test(buff);
  for (Name tag : tags) {
    if (tag.empty()) break;
    if (buff.isMatched(tag) != needsAll) return !needsAll;
  }
  return needsAll;
}
