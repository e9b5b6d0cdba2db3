#pragma once

#include "qel/battle/core/basics/BattleTypes.h"
#include "qel/battle/core/basics/FixedList.h"
#include "qel/battle/core/buffs/BuffEffect.h"

class BattleEntity;

// What the battle tells its buffs, so that they can count it.
enum BuffTiming : uint8_t { kEndRound, kEndCombo, kActed, kBuffTimingCount };

struct BuffTimingArgs {
  const BattleEntity* actor = nullptr;
  Side actorSide = kNoSide;
  SkillKind actionType = kNoSkillKind;
};

// Which of the timing events count.
struct BuffTimingFilter {
  static BuffTimingFilter actor(const BattleEntity& unit) { return {&unit, kNoSide, 0}; }
  static BuffTimingFilter actorSide(Side side) { return {nullptr, side, 0}; }
  static BuffTimingFilter rivalSide(Side side) { return {nullptr, opposeBattleSide(side), 0}; }
  static BuffTimingFilter actionType(std::initializer_list<SkillKind> kinds) {
    BuffTimingFilter filter;
    for (SkillKind kind : kinds) filter.kinds |= 1 << kind;
    return filter;
  }

  bool passes(const BuffTimingArgs& args) const {
    return (!unit || unit == args.actor) && (side == kNoSide || side == args.actorSide) &&
           (!kinds || (kinds >> args.actionType & 1));
  }

  const BattleEntity* unit = nullptr;
  Side side = kNoSide;
  uint16_t kinds = 0;
};

// After how many timing events a buff ends. Several events share one count.
struct BuffTimes {
  struct Counted {
    BuffTiming event = kEndRound;
    BuffTimingFilter filter;
  };
  int value = 0;  // 0: it doesn't count any
  FixedList<Counted, 3> events;
};
inline BuffTimes endRounds(int count) { return {count, {{kEndRound, {}}}}; }
inline BuffTimes endCombos(int count, BuffTimingFilter filter = {}) { return {count, {{kEndCombo, filter}}}; }
inline BuffTimes actions(int count, BuffTimingFilter filter = {}) { return {count, {{kActed, filter}}}; }

// A buff as a script asks for it:
//
//   env.applyBuff(unit, {.display = "Burn",
//                        .times = endRounds(3),
//                        .group = "BURNING",
//                        .limit = 3,
//                        .tags = {"DEBUFF", "DOT", "BURNING"},
//                        .effects = {lowers(kAttrDefrate, 0.2), periodHPDamage(kBEBurning, damage)}});
struct BuffConfig {
  Names display;
  int duration = 0;  // ms of logic time; 0: no limit
  BuffTimes times = {};
  Name group = {};
  int limit = 0;  // members of the group on one target; 0: any number
  Names tags = {};
  FixedList<BuffEffect, 12> effects = {};
};
