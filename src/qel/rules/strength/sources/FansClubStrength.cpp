#include "database/DataReader.h"
#include "qel/rules/strength/Grants.h"

namespace {

// Each open fans club gives its skill at the club's level.
void grantFansClubs(const Value& player, Grants& grants) {
  for (const auto& [id, club] : player["fansClub"]["fansClubInfos"].entries()) {
    const Value& skillId = DataReader::getRecordById("FlowerFanClub", id)["Skill"];
    if (!skillId.text().empty()) grants.toPlayer().addSkillEffects(skillId.text(), club["level"].asInt32());
  }
}

}  // namespace

extern const StrengthSource kFansClubStrength{
    .name = AttrSystemName::kFansClub, .keys = {"fansClub"}, .grant = grantFansClubs};
