#pragma once

#include "qel/battle/core/basics/BattleTypes.h"
#include "qel/battle/core/basics/FixedList.h"
#include "qel/battle/core/buffs/BuffEffect.h"

class BattleEntity;

// The events by which a buff's lifetime can be counted.
enum BuffTiming : uint8_t { kEndRound, kEndCombo, kActed, kBuffTimingCount };

struct BuffTimingArgs {
  const BattleEntity* actor = nullptr;
  Side actorSide = kNoSide;
  SkillKind actionType = kNoSkillKind;
};

// Selects the events that count, by who acted, on which side, and with which kind of skill. A field that isn't set lets
// everything pass.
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

// How many events a buff lasts. Events of different kinds share one count.
struct BuffTimes {
  struct Counted {
    BuffTiming event = kEndRound;
    BuffTimingFilter filter;
  };
  int value = 0;  // 0 if events don't end the buff
  FixedList<Counted, 3> events;
};
inline BuffTimes endRounds(int count) { return {count, {{kEndRound, {}}}}; }
inline BuffTimes endCombos(int count, BuffTimingFilter filter = {}) { return {count, {{kEndCombo, filter}}}; }
inline BuffTimes actions(int count, BuffTimingFilter filter = {}) { return {count, {{kActed, filter}}}; }

// A buff, as a skill script describes it for `applyBuff`:
//
//   env.applyBuff(unit, {.display = "Burn",
//                        .times = endRounds(3),
//                        .group = "BURNING",
//                        .limit = 3,
//                        .tags = {"DEBUFF", "DOT", "BURNING"},
//                        .effects = {lowers(kAttrDefrate, 0.2), periodHPDamage(kBEBurning, damage)}});
struct BuffConfig {
  Names display;
  int duration = 0;  // ms of logic time; 0 for no limit
  BuffTimes times = {};
  Name group = {};
  int limit = 0;  // most members of the group on one target; 0 for any number
  Names tags = {};
  FixedList<BuffEffect, 12> effects = {};
};
