#include "qel/rules/strength/Grants.h"

namespace {

// Skills found on the maps help all heroes, for good.
void grantEventPoints(const Value& player, Grants& grants) {
  for (const auto& [id, point] : player["globalEggs"]["eventPoints"].entries())
    for (const Value& skillId : point["skills"].items()) grants.toPlayer().addSkillEffects(skillId.text());
}

}  // namespace

extern const StrengthSource kEventPointStrength{
    .name = AttrSystemName::kEventPoints, .keys = {"globalEggs"}, .grant = grantEventPoints};
