#include "database/DataReader.h"
#include "qel/battle/session/BattleConfig.h"
#include "qel/gameplay/heroes/hero/controller/SkillSystem.h"
#include "qel/rules/heroes/HeroPrototype.h"
#include "qel/rules/heroes/SkillRules.h"
#include "tests/support/GameTest.h"

namespace {

using SkillLevelsTest = GameTest;

double measureSkillInBattle(const std::string& skillId, int level) {
  SkillData skill = BattleConfig("Battle_Pvp").buildSkillData(Value::map({{"id", skillId}, {"level", level}}));
  return skill.args["dmgFactor"][1].asNumber() + std::abs(skill.args["PassiveFactor"].asNumber());
}

TEST_F(SkillLevelsTest, EverySkillOfEveryHeroFightsHarderAtEachLevelAndSaysSo) {
  for (const std::string& heroId : DataReader::getKeysOfTable("HeroBase"))
    for (const HeroPrototype::Slot& slot : HeroPrototype::find(heroId)->getSlots()) {
      if (!DataReader::getRecordById("BattleSkill", slot.skillId)) continue;
      for (int level : {2, 3, 4, SkillRules::getMaxLevel()}) {
        SCOPED_TRACE(slot.skillId + " at " + std::to_string(level));
        EXPECT_GT(measureSkillInBattle(slot.skillId, level), measureSkillInBattle(slot.skillId, level - 1));
        EXPECT_NE(SkillSystem::getSkillEffectDesc(slot.skillId, level).battle,
                  SkillSystem::getSkillEffectDesc(slot.skillId, level - 1).battle);
      }
    }

  EXPECT_DOUBLE_EQ(measureSkillInBattle("S_H001_1", 53), 1.5);
  EXPECT_EQ(SkillSystem::getSkillEffectDesc("S_H001_1", 53).battle.at(0), "Damage at this level: 150%");
  EXPECT_EQ(measureSkillInBattle("S_H001_0", 53), measureSkillInBattle("S_H001_0", 1));
}

}  // namespace
