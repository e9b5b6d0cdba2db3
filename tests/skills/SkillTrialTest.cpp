// Runs the trial of every script. This runs a single one: build/bin/test_battle --gtest_filter='*Trial*SK_H015_A4*'
#include <gmock/gmock.h>

#include "database/DataReader.h"
#include "engine/anim/SkeletonData.h"
#include "engine/files/Files.h"
#include "qel/battle/session/trial/SkillTrial.h"
#include "skills/AllSkills.h"
#include "skills/SkillKit.h"
#include "tests/EveryTest.h"

void addSkillsOfMonsters(SkillLibrary& library);

namespace {

bool hasRow(const char* table, const std::string& id) { return !DataReader::getRecordById(table, id).isNothing(); }

// Returns the frame of each "hit" in the row, in the row's order. Two hits in one frame give that
// frame twice.
std::vector<int> blowsOfRow(const std::string& id) {
  std::vector<int> blows;
  for (const Value& frame : DataReader::getRecordById("SkillAnima", id)["events"].items())
    for (const Value& event : frame["evts"].items())
      if (event["e"].text() == "hit") blows.push_back(static_cast<int>(frame["f"].asInt()));
  return blows;
}

}  // namespace

class SkillTrial : public testing::TestWithParam<std::string> {};

// Runs one script through the trial and then looks up what the screen needs for it: rows for its
// buffs and bubbles, an animation for each move, and blows on the same frames. The checks go on
// after a failure, so one run names several gaps at once.
TEST_P(SkillTrial, IsPassedAndCanBeShown) {
  const TrialReport report = runSkillTrial(allSkills(), GetParam());
  EXPECT_THAT(report.problems, testing::IsEmpty());

  for (const std::string& buff : report.buffs)
    EXPECT_TRUE(hasRow("BattleBuff", buff)) << "the table BattleBuff lacks " << buff;
  for (const std::string& key : report.bubbles) EXPECT_TRUE(hasRow("Text_EN", key)) << "there is no text " << key;
  Files::setRoots(SOURCE_DIR "/assets", "");
  for (const auto& [id, move] : report.moves) {
    EXPECT_TRUE(SkeletonFiles::getStandIn()->findAnimation(move.clip)) << "figure.xml has no move " << move.clip;
    EXPECT_EQ(blowsOfRow(id), move.blows)
        << "the blows in SkillAnima's row " << id << " aren't the script's; `qel-battle --anima " << GetParam()
        << "` prints the right row";
  }
}

// GoogleTest takes the script names as test names, so they must be unique and consist of letters,
// digits and underscores.
INSTANTIATE_TEST_SUITE_P(Skills, SkillTrial, testing::ValuesIn(allSkills().getNames()),
                         [](const auto& info) { return info.param; });

// Throws in one step after another and expects the trial to report it. A step that the trial never
// reached would throw nothing and fail here too, so the test also shows that the trial gets to
// each step of these scripts.
TEST(SkillTrialItself, FailsWhenAnyStepThrows) {
  expectError("sabotage");
  for (const char* name : {"Myth_H005_A1", "SK_H023_A4_ZERO", "SK_H018_A4_Debut", "SK_M015_A1", "Env_RealTime1"})
    for (const BattleSkillAction& action : allSkills().find(Name::of(name))->getActions())
      for (size_t step = 1; step <= action.getSteps().size(); ++step) {
        // The action is compared by address, since step numbers start again in each action. They
        // count from 1, because a step is already counted as begun when the hook runs.
        const TrialReport report = runSkillTrial(allSkills(), name, [&](const ActionEnv& run) {
          if (&run.getAction() == &action && run.getStepsBegun() == step) throw std::logic_error("sabotage");
        });
        EXPECT_THAT(report.problems, testing::Contains(testing::HasSubstr("sabotage"))) << name << " step " << step;
      }
}

TEST(SkillTrialItself, NamesWhatIsWrongWithAScript) {
  expectError("nobody in front");
  // Gives the faulty scripts an effect, so that they don't also fail for leaving nothing.
  constexpr SkillStep kBlow = [](ActionEnv& env) { strike(env, env.target(), {{0, 1}}); };
  SkillLibrary library;
  addSkillsOfMonsters(library);
  library.skill("Idle").action("main", 100).at(0, gainRage<10>);
  library.skill("Endless").action("main", BattleSkillAction::kIndefinite).at(0, kBlow);
  library.skill("Forgotten").action("main", 100).at(0, kBlow).action("passive").at(0, gainRage<10>);
  // The exit at 10 ms keeps the blow at 60 ms from being reached.
  library.skill("Hasty").action("main", 100).at(0, kBlow).at(10, [](ActionEnv& env) { env.exit(); }).at(60, kBlow);
  // Draws a random number just when someone records, so the battle runs differently without a
  // recorder.
  library.skill("Shy").action("main", 100).at(0, kBlow).at(0, [](ActionEnv& env) {
    if (env.isRecording()) env.random(2);
  });
  library.skill("Picky").action("main", 100).at(0, kBlow).at(0, [](ActionEnv& env) {
    if ((env.enemyUnits() & env.frontRow()).empty()) throw std::logic_error("nobody in front");
  });
  const std::pair<const char*, const char*> kCases[] = {
      {"Idle", "left nothing"}, {"Endless", "no step ends"},   {"Forgotten", "never started"},
      {"Hasty", "at 60 ms"},    {"Shy", "without a recorder"}, {"Picky", "nobody in front"},
  };
  for (const auto& [script, problem] : kCases)
    EXPECT_THAT(runSkillTrial(library, script).problems, testing::Contains(testing::HasSubstr(problem))) << script;
}

TEST(SkillTables, NameScriptsAndTheirSettings) {
  for (const auto& [id, row] : DataReader::getDataTable("BattleSkill").entries()) {
    const SkillPrototype* script = allSkills().find(Name::of(row["Proto"].text()));
    // Asserted rather than expected, because the script is dereferenced below.
    ASSERT_TRUE(script) << id << " names no script";
    // Each level has its own settings. `dmgFactor` is accepted even for a script that doesn't
    // declare it.
    for (const Value& level : row["Args"].items())
      for (const auto& [name, value] : level.entries())
        EXPECT_TRUE(name == "dmgFactor" ||
                    std::ranges::count(script->getSettings(), Name::of(name), &SkillPrototype::Setting::name))
            << id << ": " << script->getName() << " has no setting " << name;
  }
  for (const std::string& id : DataReader::getKeysOfTable("SkillTrial"))
    EXPECT_TRUE(allSkills().find(Name::of(id))) << "SkillTrial has a row for a script that doesn't exist: " << id;
}
