#include "qel/gameplay/heroes/heritage/model/HeritageHallSkill.h"

#include "qel/gameplay/heroes/heritage/model/HeritageConfig.h"
#include "qel/gameplay/heroes/hero/model/skill/SkillPrototype.h"
#include "qel/gameplay/shared/popups/AttrLines.h"

std::vector<std::string> HeritageHallSkill::getBattleEffectsDesc(int level) const {
  AttrSum teamEffect;
  for (const Value& id : ConfigReader::getDataByNameIdAndKey("Skill", getTeamSkillId(), "AttrEffect").items())
    teamEffect.add(id.text(), level);
  const Value words = Value::map({{"num", getNum()},
                                  {"flag", HeritageConfig::getFlagName(getTag()[0].text())},
                                  {"effect", AttrLines::describe(teamEffect)}});
  return develop::SkillPrototype::find(getSkillId())->getBattleEffectsDesc(level, words);
}
