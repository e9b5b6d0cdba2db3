#include "database/DataReader.h"
#include "qel/rules/strength/Grants.h"
#include "qel/rules/teamGrowth/HeritageRules.h"

namespace {

// A hall's skill also helps teams in which enough heroes have one of the hall's flags. That part is added when such a
// team goes into a battle.
void grantHeritage(const Value& player, Grants& grants) {
  const Value& halls = player["heritage"];
  if (halls.empty()) return;
  AttrSum forms;
  for (const auto& [id, config] : DataReader::getDataTable("HeritageHall").entries()) {
    forms.add(HeritageRules::getHallAttributes(id, halls[id]));
    if (const int level = halls[id]["skillLevel"].asInt32(); level > 0)
      grants.toPlayer().addSkillEffects(HeritageRules::getSkillConfig(id)["Skill"].text(), level);
  }
  forms.giveTo(grants.toPlayer());
  grants.addPlayerCombat(HeritageRules::getCombat(halls));
}

}  // namespace

extern const StrengthSource kHeritageStrength{.name = "Heritage", .keys = {"heritage"}, .grant = grantHeritage};
