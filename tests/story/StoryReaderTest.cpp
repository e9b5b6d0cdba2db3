#include <gmock/gmock.h>

#include <cstdlib>
#include <filesystem>

#include "engine/stage/Stage.h"
#include "foundation/Format.h"
#include "foundation/Json.h"
#include "foundation/Random.h"
#include "story/script/StoryFiles.h"
#include "story/script/StoryReader.h"
#include "story/tools/StoryCheck.h"
#include "tests/story/StoryTest.h"

using testing::HasSubstr;

namespace {

std::optional<story::StoryReader::File> findShippedForms(std::string_view name) {
  static std::map<std::string, std::optional<std::string>, std::less<>> texts;
  const std::string path = "data/stories/forms/" + std::string(name) + ".story";
  if (!texts.contains(path)) texts[path] = story::StoryFiles::read(path);
  if (!texts[path]) return {};
  return story::StoryReader::File{path, *texts[path]};
}

Ref<story::StoryScript> readOwn(const std::string& text, std::string_view name = "a") {
  return story::StoryReader::read({"own.story", text}, name, findShippedForms);
}

// Returns the shape of a step: "(a b)" for steps one after the other, "[a b]" for steps at the same time, "{a b}" for a
// branch.
std::string shapeOf(const story::Step& step) {
  const char* brackets = step.verb == "sequential"   ? "()"
                         : step.verb == "concurrent" ? "[]"
                         : step.verb == "branch"     ? "{}"
                                                     : nullptr;
  if (!brackets) return step.verb;
  std::string inside;
  for (const story::Step& part : step.steps) inside += (inside.empty() ? "" : " ") + shapeOf(part);
  return brackets[0] + inside + brackets[1];
}

std::string doublingForms() {
  std::string text = "define f0\n  sleep 1\n";
  for (int i = 1; i <= 40; ++i) text += StringFormat("define f{0}\n  f{1}\n  f{1}\n", std::to_string(i), i - 1);
  return text + "story a\n  f40\n";
}

void mutate(std::string& text, Random& random) {
  const auto anywhere = [&] { return static_cast<size_t>(random.random(0, static_cast<int64_t>(text.size()))); };
  const auto some = [&] { return static_cast<size_t>(random.random(1, 60)); };
  constexpr std::string_view kBits[] = {
      "\n", "  ",     "+ ",  "\"",       "=",       ",",         "{",      "}",           "{...}", "\n    ...", "\\",
      "?",  "-1e308", "nan", "\n  else", "\n  if ", "\ndefine ", "\nuse ", "\n  action ", "\xff",  "\t",        "0"};
  switch (random.random(4)) {
    case 1: text.erase(anywhere(), some()); break;
    case 2: text.insert(anywhere(), text.substr(anywhere(), some())); break;
    case 3: text.insert(anywhere(), kBits[random.random(0, std::ssize(kBits) - 1)]); break;
    default: text.replace(anywhere(), 1, 1, static_cast<char>(random.random(0, 255)));
  }
}

}  // namespace

TEST(StoryReader, PlusJoinsStepsAndFormsIntoOneGroup) {
  const auto script = readOwn(R"(use chapter
story a
  open
  on anger
  + enter H001 0.5
  + sequence
    sleep 1
    off anger
  picked A
    sleep 1
  orPicked B
    close
  else
    vibrate 1
)");
  EXPECT_EQ(shapeOf(script->actions[0].steps),
            "(fadeOut [updateNode play addPortrait (sleep updateNode)] {(sleep) ([hide fadeIn]) (vibrate)})");
}

TEST(StoryReader, FormsFillInWordsAndKeysGetTheirWords) {
  const auto script = readOwn(R"(use chapter
story ch1_V1
  enter H004 0.75 z=76 y=120
  say H004 right 2,other
    "First \"page\"."
    "Second."
)",
                              "ch1_V1");
  const std::vector<story::Step>& steps = script->actions[0].steps.steps;
  EXPECT_EQ(steps[0].args, parseJson(R"({"id":"H004","modelId":"Model_H004","forward":1,"scale":0.7,"zorder":76,
                                         "position":{"refpt":{"x":0.75,"y":0.1},"y":120}})"));
  EXPECT_EQ(steps[1].args["content"], Value::list({"ch1_2", "other"}));
  EXPECT_EQ(script->words, Value::map({{"ch1_2", "First \"page\"."}, {"other", "Second."}}));
}

TEST(StoryReader, AMistakeNamesItsFileAndLine) {
  const std::pair<std::string, const char*> kCases[] = {
      {"story a\n  sleap 1", "own.story:2: no step or form \"sleap\"; did you mean \"sleep\"?"},
      {"story a\n\n   sleep 1", "own.story:3: indent"},
      {"story a\n  sleep soon", "own.story:2: \"soon\" is no number"},
      {"story a\n  fadeIn curtain", "own.story:2: fadeIn needs \"duration\""},
      {"story a\n  hide curtain colour=1", "own.story:2: hide has no \"colour\""},
      {"story a\n  + sleep 1", "own.story:2: \"+\" needs a step above it"},
      {"story a\n  sleep 1\n  else", "own.story:3: \"else\" needs"},
      {"story a\n  if isRich 1", "own.story:2: no condition \"isRich\""},
      {"story a\n  Image x image=a.png layoutMode=2", "own.story:2: layoutMode is 1"},
      {"story a\n  Mask curtain", "own.story:2: there is a node \"curtain\" already"},
      {"story a\n  speak dialogue 1\n    \"One", "own.story:3: the closing quote"},
      {"story a\n  speak dialogue 1,2\n    \"One\"", "own.story:2: this has 2 text keys, but 1"},
      {"words k \"One\"\nstory a\n  speak dialogue k\n    \"Two\"", "own.story:4: \"k\" has other words already"},
      {"use chapter\nstory a\n  enter H001", "own.story:3: the form \"enter\" needs \"x\""},
      {"define two\n  sleep 1\n  sleep 1\nstory a\n  sleep 1\n  + two",
       "own.story:6: the form \"two\" has several steps"},
      {"define loop\n  loop\nstory a\n  loop", "own.story:4: no step or form \"loop\""},
      {"use nothing\nstory a", "own.story:1: there is no forms/nothing.story"},
      {doublingForms(), "the story is too long"},
  };
  for (const auto& [text, message] : kCases)
    EXPECT_THAT([&] { readOwn(text); }, testing::ThrowsMessage<story::StoryMistake>(HasSubstr(message)));
  EXPECT_NO_THROW(readOwn("story spoilt\n   \"\nstory a\n  sleep 1"));
}

TEST_F(GameTest, TheStoryCheckFindsWhatLeadsNowhere) {
  const std::pair<std::string, const char*> kCases[] = {
      {"  leave H001", "no node \"H001\""},
      {"  play curtain", "can't play"},
      {"  tell 1", "\"a_1\" has no words"},
      {"  tell 1\n    \"" + std::string(151, 'i') + "\"", "151 characters"},
      {"  tell 1,2\n    \"The very same words, said twice over.\"\n    \"The very same words, said twice over.\"",
       "says the same"},
      {"  enter H777 0.5", "no record \"Model_H777\""},
      {"  bg asset/scene/bg_nowhere.jpg", "no drawing of its own"},
      {"  emote boredom 0.5", "no clip"},
      {"  ask Lib\n  picked A\n    sleep 1\nlibrary Lib\n  option A \"Yes\"\n  option B \"No\"",
       "no arm for the option \"B\""},
  };
  for (const auto& [lines, problem] : kCases)
    EXPECT_THAT(story::StoryCheck().check(*readOwn("use chapter\nstory a\n" + lines)),
                testing::Contains(HasSubstr(problem)));
}

// This tries more files: MUTATED_STORIES=100000 ./test --sanitize Mutated
TEST_F(StoryTest, MutatedFilesAreRefusedOrPlayed) {
  const char* wanted = std::getenv("MUTATED_STORIES");
  const std::pair<const char*, const char*> kSamples[] = {{"test/boxes", "BoxesTest"},
                                                          {"test/test", "ScriptBattleTest"},
                                                          {"guides/club", "autoChessGuide"},
                                                          {"forms/stage", "a"}};
  scene().getLayer(SceneLayer::kAreas)->pause(true);
  Random random(8);
  int played = 0;
  for (int i = 0; i < (wanted ? std::atoi(wanted) : 200); ++i) {
    const auto& [file, name] = kSamples[i % std::size(kSamples)];
    std::string text = *story::StoryFiles::read(StringFormat("data/stories/{}.story", file)) +
                       "story a\n  on x\n  + say H001 left 1\n";
    for (int64_t changes = random.random(3); changes > 0; --changes) mutate(text, random);
    writeStories(text);
    director().getStoryAgent().play(name);
    played += director().getStoryAgent().isRunning();
    for (int64_t taps = random.random(16); taps > 0 && director().getStoryAgent().isRunning(); --taps) {
      Stage::step(3);
      StageProbe::tapAt({568, 360});
    }
    director().getStoryAgent().stop();
    Stage::step(0);
    takeComplaints();
  }
  EXPECT_GT(played, 0);
}
