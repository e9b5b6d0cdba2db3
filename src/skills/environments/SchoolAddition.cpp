#include <algorithm>

#include "skills/SkillFamily.h"

// Each side is stronger when it is mostly of one school, or of six different ones.
namespace {

constexpr Name kSchools[] = {"SECT1", "SECT2", "SECT3", "SECT4", "SECT5", "SECT6", "SECT7", "SECT8"};

// Heroes of the last two schools count for every school.
int getSameSchoolNum(const ActionEnv& env, Units units) {
  int most = 0;
  for (Name school : kSchools) most = std::max(most, (units & markedAny(env, {school, "SECT7", "SECT8"})).size());
  return most;
}

int getDiffSchoolNum(const ActionEnv& env, Units units) {
  int count = 0;
  for (Name school : kSchools) count += !(units & env.marked(school)).empty();
  return count;
}

double schoolBonusOf(const ActionEnv& env, Units units) {
  if (getDiffSchoolNum(env, units) > 5) return 0.18;
  const int same = getSameSchoolNum(env, units);
  return same == 4 ? 0.15 : same == 5 ? 0.2 : same == 6 ? 0.25 : 0;
}

void rewardSchools(ActionEnv& env) {
  for (Side side : {kBattleSideA, kBattleSideB}) {
    const Units units = env.unitsOfSide(side);
    const double bonus = schoolBonusOf(env, units);
    applyToAll(env, units,
               {.group = "ENVSCHOOLADD",
                .limit = 1,
                .tags = {"ENVSCHOOLADD"},
                .effects = {raises(kAttrAtkrate, bonus), raises(kAttrDefrate, bonus)}});
  }
}

}  // namespace

void addSkillsOfSchoolAddition(SkillLibrary& library) {
  answer(library.skill("Env_SchoolAddition"), "environment_6", SkillTrigger::kUnitsEnter, rewardSchools);
}
