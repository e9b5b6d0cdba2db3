#include <set>

#include "database/DataReader.h"
#include "qel/battle/session/StageCast.h"
#include "tests/skills/SkillBattle.h"

namespace {

std::vector<FormationEntry> waveOfCast(const std::string& pointId) {
  std::vector<FormationEntry> wave = {{1, testFighter("enemy")}};
  StageCast::ofPoint(pointId).dealParts(wave, BattleConfig("Battle_Stage"));
  return wave;
}

void addScriptsOf(const SkillsData& skills, std::set<std::string>& scripts) {
  for (const auto& skill : {skills.regular, skills.unique, skills.debut})
    if (skill) scripts.emplace(skill->proto.text());
  for (const auto& list : {skills.cards, skills.passive})
    for (const SkillData& skill : list) scripts.emplace(skill.proto.text());
}

}  // namespace

TEST(StageCasts, CanAllBeFielded) {
  for (const std::string& pointId : DataReader::getKeysOfTable("StageCast")) {
    SCOPED_TRACE(pointId);
    SkillBattle battle;
    battle.b.waves[0].formation = waveOfCast(pointId);
    battle.run(20000);
    EXPECT_EQ(checkRecords(battle.recorder.dumpRecords()), "");
  }
}

TEST(SkillTables, GiveEveryScriptOfStagesAndGearToSomebody) {
  // Their heroes don't exist yet.
  std::set<std::string> used = {"SK_Equip_UR_H002", "SK_Equip_UR_H004",           "SK_Equip_UR_H040",
                                "SK_Equip_UR_H102", "SK_Equip_UR_H103",           "SK_Equip_UR_H104",
                                "SK_Equip_UR_H109", "SoulSkill_I055_Common_Star4"};
  for (const std::string& pointId : DataReader::getKeysOfTable("StageCast"))
    for (const FormationEntry& entry : waveOfCast(pointId)) addScriptsOf(entry.fighter.skills, used);
  for (const auto& [table, column] : {std::pair("EquipBase", "Skill"), {"SkillComboEffect", "Proto"}})
    for (const auto& [id, row] : DataReader::getDataTable(table).entries()) used.emplace(row[column].text());
  for (const auto& [id, row] : DataReader::getDataTable("HeroStarBase").entries())
    used.emplace(DataReader::getRecordById("HeroSoulLib", row["BattleSoul"].asText())["SoulSkill"].text());
  for (const auto& [id, row] : DataReader::getDataTable("StageEnvironment").entries())
    for (const Value& skill : row["Skill"].items()) used.emplace(skill.text());

  for (const std::string& script : allSkills().getNames())
    for (const char* family : {"Bub", "Stage", "Env", "ACM", "M03P", "Equip", "SoulSkill", "ComboEffect"})
      EXPECT_TRUE(script.find(family) == script.npos || used.contains(script)) << script;
}
