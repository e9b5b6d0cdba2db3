/*
 * Lets each hero in a cell of the study group benefit from the level and quality stored for the
 * group. A cell that leads to no hero is passed over.
 */
#include "qel/rules/strength/Grants.h"

namespace {

void grantStudyGroup(const Value& player, Grants& grants) {
  const Value& group = player["studyGroup"];
  for (const auto& [index, slot] : group["cells"].entries())
    if (std::optional<Grant> student = grants.toHero(slot["heroId"].text()))
      student->benefit(group["lastSupHeroLevel"].asInt32(), group["lastSupHeroQuality"].asInt32());
}

}  // namespace

extern const StrengthSource kStudyGroupStrength{.name = "StudyGroup", .keys = {"studyGroup"}, .grant = grantStudyGroup};
