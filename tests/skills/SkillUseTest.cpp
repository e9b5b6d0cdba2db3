/*
 * Checks the game's tables against the scripts. One group fields the cast of each stage point and
 * plays it, or looks up whether the point exists and announces its ground. Another walks through
 * the skill, hero and enemy tables in search of a missing name or rage rule. The last test gathers
 * the scripts that the tables reach and compares them with the library.
 */
#include <set>

#include "database/DataReader.h"
#include "qel/battle/session/StageCast.h"
#include "tests/skills/SkillBattle.h"

namespace {

// `dealParts` turns this one placeholder into the cast that the point prescribes, changing the
// wave in place.
std::vector<FormationEntry> waveOfCast(const std::string& pointId) {
  std::vector<FormationEntry> wave = {{1, testFighter("enemy")}};
  StageCast::ofPoint(pointId).dealParts(wave, BattleConfig("Battle_Stage"));
  return wave;
}

// Single slots may be empty, while cards and passives are lists. The set drops scripts that
// several fighters share.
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

TEST(StageCasts, HaveTheirPoints) {
  constexpr std::string_view kSpecial = "StageSp_";
  // Ids with the prefix point to StageSp by their remainder, "StageSp_X" to the row "X", and the
  // others to StagePoint.
  for (const std::string& id : DataReader::getKeysOfTable("StageCast"))
    EXPECT_TRUE(id.starts_with(kSpecial) ? DataReader::getRecordById("StageSp", id.substr(kSpecial.size()))
                                         : DataReader::getRecordById("StagePoint", id))
        << id;
}

TEST(StageCasts, TellThePlayerOfTheirGrounds) {
  for (const auto& [id, row] : DataReader::getDataTable("StageCast").entries()) {
    // An id without a row here passes, as does a point without a ground.
    const Value& point = DataReader::getRecordById("StagePoint", id);
    EXPECT_TRUE(!point || row["Environment"].empty() || point["SpRulePanel"])
        << "the player isn't told of the ground at " << id;
  }
}

TEST(StageCasts, TheDeathlessIsBeatenByLasting) {
  SkillBattle battle;
  const BattleConfig config("Battle_Stage", StageCast::ofPoint("M16P01").changeRules({}));
  // Replaces the whole setup, so further changes to it have to follow this line.
  battle.setup = config.makeSetup(1);
  battle.b.waves[0].formation = waveOfCast("M16P01");
  battle.hero("SK_H105_A1").attributes[kAttrAtk] = 5000;
  battle.dataOf(kBattleSideA).hp = battle.dataOf(kBattleSideA).hpMax = 1e6;
  battle.run(40000);
  // An attack of 5000 hasn't felled him in 40 seconds: he holds on at 1 health. The battle ends
  // within the next 10, and the left side wins for having lasted.
  EXPECT_EQ(battle.right().getHealth().getHp(), 1);
  battle.run(10000);
  ASSERT_TRUE(battle.simulator().isFinished());
  EXPECT_EQ(battle.logic().getBattleResult()->result, kBattleSideAWin);
}

TEST(SkillTables, NameEveryUniqueForItsCutIn) {
  for (const auto& [id, row] : DataReader::getDataTable("BattleSkill").entries()) {
    // Takes it for granted that each row names a script, which `NameScriptsAndTheirSettings`
    // asserts.
    const BattleSkillAction* main = allSkills().find(Name::of(row["Proto"].text()))->findAction("main");
    EXPECT_TRUE(!main || main->getCutIn().empty() ||
                !DataReader::getRecordById("Skill", row["Id"].asText()).isNothing())
        << id;
  }
}

TEST(SkillTables, GiveEnemiesTheRageForTheirUniques) {
  for (const char* table : {"HeroBattle", "StageEnemy", "StageStarEnemy"})
    for (const auto& [id, row] : DataReader::getDataTable(table).entries())
      EXPECT_TRUE(row["UniqueSkill"].empty() || !row["RageRules"].empty() || id.starts_with("Senior_"))
          << table << " gives " << id << " a unique skill, but no rage rules";
}

TEST(SkillTables, GiveEveryScriptToSomebody) {
  // Scripts that nobody uses yet, since the game lacks their heroes or the mode that they were written for.
  const std::set<std::string> heldBack = {"ACM04_H017",       "ACM04_H022",       "Env_OneOnOne",
                                          "Env_PVPAtkDefUP",  "SK_Equip_UR_H040", "SK_Equip_UR_H103",
                                          "SK_Equip_UR_H104", "SK_Equip_UR_H109"};
  std::set<std::string> used;
  for (const std::string& pointId : DataReader::getKeysOfTable("StageCast"))
    for (const FormationEntry& entry : waveOfCast(pointId)) addScriptsOf(entry.fighter.skills, used);
  for (const auto& [table, column] : {std::pair("EquipBase", "Skill"), {"SkillComboEffect", "Proto"}})
    for (const auto& [id, row] : DataReader::getDataTable(table).entries()) used.emplace(row[column].text());
  // A hero reaches the script of his soul in two steps, from HeroStarBase to HeroSoulLib.
  for (const auto& [id, row] : DataReader::getDataTable("HeroStarBase").entries())
    used.emplace(DataReader::getRecordById("HeroSoulLib", row["BattleSoul"].asText())["SoulSkill"].text());
  for (const auto& [table, column] : {std::pair("ClubArenaTheme", "Environment"),
                                      {"RTPKRule", "Environments"},
                                      {"StageCast", "Environment"},
                                      {"StageHardPoint", "Environment"},
                                      {"StagePoint", "Environment"}})
    for (const auto& [id, row] : DataReader::getDataTable(table).entries()) {
      // The column may have one ground or a list. A single one is wrapped so that both take the
      // same path.
      const Value environments = row[column].isList() ? row[column] : Value::list({row[column]});
      for (const Value& environment : environments.items())
        for (const Value& skill : DataReader::getRecordById("StageEnvironment", environment.asText())["Skill"].items())
          used.emplace(skill.text());
    }
  // Goes from a skill's id to its script. Names that no script has do no harm in `used`, since the
  // loop at the end asks for the library's names.
  auto use = [&](const std::string& skillId) {
    used.emplace(DataReader::getRecordById("BattleSkill", skillId)["Proto"].text());
  };
  for (const char* table : {"HeroBattle", "StageEnemy"})
    for (const auto& [id, row] : DataReader::getDataTable(table).entries()) {
      for (const char* slot : {"NormalSkill", "UniqueSkill", "DebutSkill"}) use(row[slot].asText());
      // An awakened skill has the id of the plain one with an "A" behind it.
      for (const char* awakened : {"UniqueSkill", "DebutSkill"}) use(row[awakened].asText() + "A");
      for (const char* list : {"Skill", "PassiveSkill"})
        for (const Value& skillId : row[list].items()) use(skillId.asText());
    }
  for (const auto& [id, row] : DataReader::getDataTable("HeroPotential").entries()) use(row["BreakSkill"].asText());

  // Exactly one of the two must be true: a script neither used nor held back fails, and so does
  // one that is both. Once a held-back script gets a user, it must leave the list.
  for (const std::string& script : allSkills().getNames())
    EXPECT_NE(used.contains(script), heldBack.contains(script))
        << "nobody uses this script, or it stands in `heldBack` and is used: " << script;
}
