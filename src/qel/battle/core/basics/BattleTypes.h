#pragma once

#include <cstdint>
#include <string_view>

// Times are whole milliseconds of battle time, which passes with the frames. Logic time passes with it, but stands
// still in a turn-based battle while nobody acts. Energy is in thousandths of a point.

enum Side : int8_t { kNoSide = -1, kBattleSideB = 0, kBattleSideA = 1 };
constexpr Side opposeBattleSide(Side side) { return side == kBattleSideA ? kBattleSideB : kBattleSideA; }

enum BattleResult : uint8_t { kBattleUndecided = 0, kBattleSideAWin = 1, kBattleSideALose = 2 };

enum SkillKind : uint8_t {
  kNoSkillKind,
  kRegularSkill,
  kUniqueSkill,
  kDebutSkill,
  kCard1Skill,
  kCard2Skill,
  kCard3Skill,
  kPassiveSkill,
};
constexpr bool isCardSkill(SkillKind kind) { return kind >= kCard1Skill && kind <= kCard3Skill; }
// Returns "regular", "card1" and so on, or "" for kNoSkillKind.
std::string_view nameOf(SkillKind kind);

// How well a player timed the next action of a combo.
enum class ComboGrade : uint8_t { kNone, kBad, kGood, kGreat, kPerfect };
std::string_view nameOf(ComboGrade grade);
ComboGrade comboGradeOf(std::string_view name);
