/*
 * Follows each tech that has a level to its skill, and grants the skill's attribute effects to the
 * player at that level.
 */
#include "database/DataReader.h"
#include "foundation/Value.h"
#include "qel/rules/strength/Grants.h"

namespace {

// The effects of the world map's techs count on that map only.
void grantMapTechs(const Value& player, Grants& grants) {
  for (const auto& [id, tech] : player["playerForce"]["techs"].entries()) {
    const int level = tech["level"].asInt32();
    if (level == 0) continue;
    // The tech's record only names the skill, and the effects stand in the skill's own record.
    const Value& skill = DataReader::getRecordById("Skill", DataReader::getRecordById("WOFTech", id)["Skill"].text());
    for (const Value& effectId : skill["AttrEffect"].items()) grants.toPlayer().addEffect(effectId.text(), level);
  }
}

}  // namespace

extern const StrengthSource kWOFTechStrength{.name = "WOFTech", .keys = {"playerForce"}, .grant = grantMapTechs};
