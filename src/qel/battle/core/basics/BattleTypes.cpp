/*
 * Translates skill kinds and combo grades to names, and names back to grades, by their place in a
 * table.
 */
#include "qel/battle/core/basics/BattleTypes.h"

#include <iterator>

namespace {

constexpr std::string_view kSkillKindNames[] = {"", "regular", "unique", "debut", "card1", "card2", "card3", "passive"};
constexpr std::string_view kGradeNames[] = {"", "bad", "good", "great", "perfect"};

template <size_t N>
int placeOf(std::string_view name, const std::string_view (&names)[N]) {
  // Starts at 1, as 0 is the answer for an unknown name: "great" gives 3, "superb" gives 0.
  for (size_t i = 1; i < N; ++i)
    if (names[i] == name) return static_cast<int>(i);
  return 0;
}

}  // namespace

std::string_view nameOf(SkillKind kind) { return kSkillKindNames[kind]; }

std::string_view nameOf(ComboGrade grade) { return kGradeNames[static_cast<int>(grade)]; }
ComboGrade comboGradeOf(std::string_view name) { return static_cast<ComboGrade>(placeOf(name, kGradeNames)); }
