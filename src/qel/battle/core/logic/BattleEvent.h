#pragma once

#include <cstdint>
#include <span>

class BattleFighter;
class BattlePlayer;
struct CureRecord;
struct FinishRecord;
struct HurtRecord;
struct SkillCard;

// What the battle tells its listeners, such as strategies and guides. Beside each event stand the fields of
// `BattleEventArgs` that it carries.
enum class BattleEvent : uint8_t {
  kSwitchBattleState,
  kFinishBattle,         // finish
  kBeginCombo,           // player
  kEndCombo,             // player
  kFightersSpawned,      // player, units
  kFightersWillDie,      // units
  kFightersDied,         // units, revivingCount
  kFightersWillLeave,    // units
  kFightersLeft,         // units
  kFightersRevived,      // units
  kEntityHurt,           // actor, target, hurt, workId
  kEntityCure,           // actor, target, cure, workId
  kWillUseSkillCard,     // player, actor, target, card
  kWillExecUniqueSkill,  // player, actor, target
  kDropItems,            // target
  kNewTurn,              // player, round
  kCheckCanMove,
  kNoAvailableMovement,
  kWaveEntered,  // player
  kGoFighting,
  kCount,
};

// Fields that an event doesn't carry are empty.
struct BattleEventArgs {
  BattlePlayer* player = nullptr;
  BattleFighter* actor = nullptr;
  BattleFighter* target = nullptr;
  std::span<BattleFighter* const> units = {};
  int revivingCount = 0;
  int round = 0;
  int workId = 0;
  const SkillCard* card = nullptr;
  const HurtRecord* hurt = nullptr;
  const CureRecord* cure = nullptr;
  const FinishRecord* finish = nullptr;
};
