#include "foundation/Value.h"
#include "qel/rules/strength/Grants.h"

namespace {

// Earned by the last season's tier, for as long as this one lasts.
void grantPeakPrivileges(const Value& player, Grants& grants) {
  for (const Value& skillId : player["playerTopBattle"]["privileges"].items())
    grants.toPlayer().addSkillEffects(skillId.text());
}

}  // namespace

extern const StrengthSource kPeakPrivilegeStrength{
    .name = "PeakPrivilege", .keys = {"playerTopBattle"}, .grant = grantPeakPrivileges};
