// Tests every story of the register, or those that STORY names: STORY='ch9_*' build/bin/test_stories
#include <cstdlib>
#include <set>

#include "engine/stage/Stage.h"
#include "engine/stage/StageProbe.h"
#include "foundation/Json.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/rules/collection/FavorProgress.h"
#include "story/StoryDirector.h"
#include "story/script/StoryFiles.h"
#include "story/tools/StoryCheck.h"
#include "story/tools/StoryReading.h"
#include "tests/support/GameTest.h"

namespace {

constexpr double kStepSeconds = 0.5;
constexpr int kMostStepsOfAWay = 2000, kMostWays = 300;

// Goes through all combinations of the choices that a story offers, one after the other.
class Ways {
 public:
  size_t choose(size_t count) {
    if (_next == _choices.size()) _choices.push_back({0, count});
    return _choices[_next++].taken;
  }
  bool takeNext() {
    while (!_choices.empty() && ++_choices.back().taken == _choices.back().count) _choices.pop_back();
    _next = 0;
    return !_choices.empty();
  }

 private:
  struct Choice {
    size_t taken, count;
  };
  std::vector<Choice> _choices;
  size_t _next = 0;
};

bool waitsForScreens(const story::StoryScript& script) {
  bool waits = false;
  script.visitSteps([&](const story::Step& step) { waits |= step.verb == "wait" || step.verb == "click"; });
  return waits;
}

class EveryStoryTest : public GameTest {
 protected:
  // The failures say everything. The game's log and a list of the screen's nodes would only bury them.
  void TearDown() override {}

  story::StoryDirector& director() { return system<story::StoryDirector>(); }

  std::vector<Ref<story::StoryScript>> readChosen() {
    const char* chosen = std::getenv("STORY");
    std::vector<Ref<story::StoryScript>> scripts;
    const std::vector<std::string> names = director().getSandbox().getNames(chosen ? chosen : "*");
    EXPECT_FALSE(names.empty()) << "no story has a name that fits STORY";
    for (const std::string& name : names) {
      std::string problem;
      if (Ref<story::StoryScript> script = director().getSandbox().read(name, problem)) scripts.push_back(script);
      EXPECT_TRUE(problem.empty()) << problem;
    }
    return scripts;
  }

  // Plays the story once. After `skipAfter` steps of the stage, the player presses "back" at each step. Returns how
  // many steps it took.
  int playOneWay(const story::StoryScript& script, int skipAfter = kMostStepsOfAWay) {
    int calls = 0, steps = 0;
    director().getStoryAgent().play(script.name, [&](auto&&...) { ++calls; });
    for (; calls == 0 && steps < kMostStepsOfAWay; ++steps) {
      Stage::step(kStepSeconds);
      if (steps >= skipAfter && calls == 0) Stage::key(kKeyBack, true);
      for (int taps = 0; taps < 2; ++taps)
        if (Node* control = story::findWaitingControl()) StageProbe::tap(*control);
    }
    Stage::step(kStepSeconds);
    EXPECT_EQ(calls, 1) << script.name << " doesn't come to its end";
    director().getStoryAgent().stop();
    EXPECT_FALSE(Stage::getRunningScene()->findDescendant("story")) << script.name << " leaves its stage behind";
    for (const std::string& complaint : takeComplaints()) ADD_FAILURE() << script.name << ": " << complaint;
    return steps;
  }

  void playEveryWay(const story::StoryScript& script) {
    Ways ways;
    std::set<int> reachedLines;
    director().rehearsal.onStep = [&](const story::Step& step) { reachedLines.insert(step.line); };
    director().rehearsal.drawOptions = [&](const Value& library) {
      return Value::list({library[ways.choose(library.size())]});
    };
    for (const char* purse : {"isGoldEnough", "isDiamondEnough"})
      director().answer(purse, [&](const Value&) { return Value(ways.choose(2) == 0); });

    int played = 0, steps = 0;
    do steps = playOneWay(script);
    while (ways.takeNext() && ++played < kMostWays && steps < kMostStepsOfAWay);
    script.visitSteps([&](const story::Step& step) {
      EXPECT_TRUE(step.verb != "speak" || reachedLines.contains(step.line))
          << script.file << ":" << step.line << ": no combination of choices leads here";
    });
    ways = {};
    playOneWay(script, steps / 2);
    director().rehearsal = {};
  }
};

// Returns the texts that name the stories to play: columns of tables, and the prologue's code.
std::string listWaysIn() {
  std::string ways;
  const auto add = [&](const Value& names) { ways += writeJson(names); };
  const auto addEggs = [&](const Value& ids) {
    for (const Value& id : ids.items()) add(ConfigReader::requireRecordById("StageEventPoint", id)["Event"]);
  };
  const auto each = [](const char* table, const char* column, const auto& take) {
    for (const auto& [id, row] : ConfigReader::getDataTable(table).entries()) take(row[column]);
  };
  each("StageMap", "SubPoint", [&](const Value& points) {
    for (const Value& id : points.items()) add(ConfigReader::requireRecordById("StagePoint", id)["StoryLink"]);
  });
  for (const char* table : {"StageActivityPoint", "TowerChallenge"}) each(table, "StoryLink", add);
  for (const char* table : {"StageMap", "StageHardMap", "SystemEggs"}) each(table, "EventPoint", addEggs);
  addEggs(ConfigReader::getConfigValue("WealthyCatEgg"));
  for (const char* list : {"RedpackRain_Greetings", "Stage_Remarks"}) add(ConfigReader::getConfigValue(list));
  each("CollectMemory", "Story", add);
  each("CollectHero", "BirthdayStory", add);
  for (const auto& [id, row] : ConfigReader::getDataTable("CollectStory").entries())
    if (row["FavorLevel"].asInt() <= std::ssize(FavorProgress::getFoods())) add(row["Story"]);
  each("Guide", "Id", add);
  return ways + story::StoryFiles::read("src/qel/battle/view/guide/Prologue.cpp").value_or("");
}

}  // namespace

TEST_F(EveryStoryTest, ItsNamesLeadSomewhereAndItsWordsFit) {
  for (const std::string& problem : director().getSandbox().getRegisterProblems()) ADD_FAILURE() << problem;
  story::StoryCheck checker;
  for (const Ref<story::StoryScript>& script : readChosen())
    for (const std::string& problem : checker.check(*script)) ADD_FAILURE() << problem;
}

TEST_F(EveryStoryTest, EndsOnEveryWayAndWhenSkipped) {
  takeComplaints();
  // The screen below needn't move meanwhile.
  scene().getLayer(SceneLayer::kAreas)->pause(true);
  for (const Ref<story::StoryScript>& script : readChosen())
    if (!waitsForScreens(*script)) playEveryWay(*script);
}

TEST_F(EveryStoryTest, APlayerReachesIt) {
  const std::string waysIn = listWaysIn();
  for (const Ref<story::StoryScript>& script : readChosen()) {
    const bool isForDevelopers = script->file.find("/test/") != std::string::npos;
    EXPECT_TRUE(isForDevelopers || waysIn.find('"' + script->name + '"') != std::string::npos)
        << "no table or battle leads to " << script->name;
  }
}

// If nobody answers a question, the game logs an error, which fails the test.
TEST_F(EveryStoryTest, TheGameAnswersItsQuestions) {
  for (const Ref<story::StoryScript>& script : readChosen())
    script->visitSteps([&](const story::Step& step) {
      if (step.condition && step.condition->query != "getVar")
        director().ask(step.condition->query, step.condition->arguments);
    });
}

// Without the right answers among its options, nobody could win a quiz.
TEST_F(EveryStoryTest, TheAnswersThatPayAreOffered) {
  for (const auto& [id, point] : ConfigReader::getDataTable("StageEventPoint").entries()) {
    const Value& event = point["Event"];
    if (!event["answers"] && !event["optionRewards"]) continue;
    std::string problem;
    const Ref<story::StoryScript> script = director().getSandbox().read(event["story"].text(), problem);
    ASSERT_TRUE(script) << problem;
    const std::string options = writeJson(script->libraries);
    for (const Value& answer : event["answers"].items())
      EXPECT_NE(options.find(writeJson(answer)), std::string::npos)
          << "the story doesn't offer \"" << answer << "\", which pays at the event point " << id;
    for (const auto& [answer, reward] : event["optionRewards"].entries())
      EXPECT_NE(options.find('"' + answer + '"'), std::string::npos)
          << "the story doesn't offer \"" << answer << "\", which pays at the event point " << id;
  }
}
