#pragma once

#include "qel/battle/core/basics/LinkList.h"
#include "qel/battle/core/basics/SmallList.h"
#include "qel/battle/core/buffs/BuffConfig.h"

class BuffObject;
class BuffTargetAgent;
struct BuffGroup;
struct BuffTimer;

// A time at which something happens to a buff: a periodic effect acts, or the buff ends.
struct BuffClock {
  int64_t dueAt = 0;
  BuffObject* buff = nullptr;  // set for periodic effects
  BuffTimer* timer = nullptr;  // set for the end
  LinkList<BuffClock>::Node node;
};

// Ends a buff after its duration or its counted events. In a group, the timer belongs to the group and runs on even
// when its buff is gone. The group ends when none of its timers runs any more.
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

// The buffs on one target that have the same group name. They end together, when the longest of their timers ends.
struct BuffGroup {
  Name name;
  LinkList<BuffObject> members;  // earliest first
  BuffTimer* timers = nullptr;
  BuffGroup* next = nullptr;  // the next group of the same target
};

// One buff on its target.
class BuffObject {
 public:
  // Returns the buff's number in the battle, from 1. Records call it "b1".
  int getId() const { return _id; }
  BattleEntity* getSource() const { return _source; }
  // True if the buff has the tag. A tag such as "$FROZEN" matches buffs that give the status "FROZEN".
  bool isMatched(Name tag) const { return _tags.has(tag) || (tag.text()[0] == '$' && hasStatus(tag)); }
  const SmallList<BuffEffect, 2>& getEffects() const { return _effects; }

 private:
  friend class BuffSystem;
  friend class BuffTargetAgent;
  bool hasStatus(Name dollarTag) const;

  int _id = 0;
  Names _tags;
  BuffTargetAgent* _agent = nullptr;  // null once the buff has ended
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
