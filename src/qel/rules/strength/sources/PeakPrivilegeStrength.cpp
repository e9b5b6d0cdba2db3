#include "foundation/Value.h"
#include "qel/rules/strength/Grants.h"

namespace {

// The player has earned these skills by the tier of the last season. They last for the present one.
void grantPeakPrivileges(const Value& player, Grants& grants) {
  for (const Value& skillId : player["playerTopBattle"]["privileges"].items())
    grants.toPlayer().addSkillEffects(skillId.text());
}

}  // namespace

extern const StrengthSource kPeakPrivilegeStrength{
    .name = "PeakPrivilege", .keys = {"playerTopBattle"}, .grant = grantPeakPrivileges};
