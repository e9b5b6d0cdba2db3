#pragma once

#include "qel/battle/core/buffs/BuffObject.h"

// The buffs of one target, in the order in which they came.
class BuffTargetAgent {
 public:
  explicit BuffTargetAgent(BattleEntity* target) : _target(target) {}
  BattleEntity& getTarget() const { return *_target; }

  bool has(const BuffFilter& filter) const;
  int count(const BuffFilter& filter) const;
  template <class F>
  void forEach(const BuffFilter& filter, F&& visit) {
    _buffs.walk([&](BuffObject& buff) {
      if (filter.matches(buff)) visit(buff);
    });
  }

 private:
  friend class BuffSystem;
  struct ImmuneSelector {
    BuffFilter filter;
    int count;
  };

  BattleEntity* _target;
  LinkList<BuffObject> _buffs;
  BuffGroup* _groups = nullptr;
  SmallList<ImmuneSelector, 2> _immuneSelectors;
  bool _isKnown = false;  // false if no buff was tried on the target since its last clean-up
};
