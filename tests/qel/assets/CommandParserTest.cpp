#include <gtest/gtest.h>

#include "engine/anim/Clip.h"
#include "engine/files/Files.h"
#include "engine/stage/Stage.h"
#include "foundation/Json.h"
#include "qel/assets/clips/CommandParser.h"
#include "tests/support/GameTest.h"

namespace {

struct ScriptCase {
  const char* name;
  const char* script;
  const char* commands;  // each one as "name{parameters}"
  const char* messages;  // warnings and errors
};

class FrameScriptTest : public testing::TestWithParam<ScriptCase> {};

std::string join(const std::vector<std::string>& texts) {
  std::string all;
  for (const std::string& text : texts) all += (all.empty() ? "" : " ") + text;
  return all;
}

}  // namespace

TEST_P(FrameScriptTest, ReadsAsWritten) {
  CommandParser::Result result = CommandParser().parse(GetParam().script);
  std::string commands;
  for (const FrameCommand& command : result.commands) commands += command.cmd + writeJson(command.params);
  EXPECT_EQ(commands, GetParam().commands);
  EXPECT_EQ(join(result.logger.warnings) + join(result.logger.errors), GetParam().messages);
}

INSTANTIATE_TEST_SUITE_P(
    Scripts, FrameScriptTest,
    testing::Values(ScriptCase{"NameAlone", "{stop}", "stop{}", ""},
                    ScriptCase{"ColonWithoutPairs", "{stop:}", "stop{}", ""},
                    ScriptCase{"EveryKindOfValue", "{snd: id='Se_Go', at=-3 box={x=.5,y=+2}, list=[1,'a',[2]]}",
                               R"(snd{"id":"Se_Go","at":-3,"box":{"x":0.5,"y":2},"list":[1,"a",[2]]})", ""},
                    ScriptCase{"TwoBlocks", "{a}{b}", "a{}b{}", ""},
                    ScriptCase{"ACommaEndsTheScript", "{a},{b}", "a{}", ""},
                    ScriptCase{"LastBraceMissing", "{a: k=1", R"(a{"k":1})", ""},
                    ScriptCase{"DictionaryTakesTheBlocksBrace", "{a: k={x=1}", R"(a{"k":{"x":1}})", ""},
                    ScriptCase{"NoValueNoEntry", "{a: k=, m=1}", R"(a{"m":1})", ""},
                    ScriptCase{"LaterValueWins", "{a: k=1 k=2}", R"(a{"k":2})", "key `k` aready exists. Overrided."},
                    ScriptCase{"BareWord", "{a: k=yes}", "", "\"=\" expected."},
                    ScriptCase{"NoName", "{: k=1}", "", "\"COMMAND\" expected."},
                    ScriptCase{"WrongBracket", "{a: k={x=1]}", "", "\"}\" expected."},
                    ScriptCase{"ErrorInsideADictionary", "{a: k={x 1}}", "", "\"=\" expected. \"}\" expected."},
                    ScriptCase{"Empty", "", "", ""}),
    [](const auto& info) { return std::string(info.param.name); });

TEST(FrameScript, RunsWithWarningsButNotWithErrors) {
  std::string run;
  auto processor = [&](Clip*, const FrameCommand& command) { run += command.cmd; };
  FrameScriptResult warned = execCommandOnMovieclip(nullptr, "{a: k=1 k=2}{b}", processor);
  EXPECT_TRUE(warned.isDone);
  EXPECT_EQ(run, "ab");
  EXPECT_EQ(warned.report.find("Parse CMD error in `unkown` (frame=-1):\n===="), 0u);
  EXPECT_FALSE(execCommandOnMovieclip(nullptr, "{a}{b: k=x}", processor).isDone);
  EXPECT_EQ(run, "ab");
}

TEST_F(GameTest, AnyClipRunsTheScriptsOfItsFrames) {
  Files::write("asset/anim/scripted.xml",
               R"(<Library><Symbol name="bell" frames="90"><Script f="3" text="{ring}"/></Symbol></Library>)");
  static int rings;
  rings = 0;
  registerFrameCommand("ring", [](Clip*, const FrameCommand&) { ++rings; });
  Stage::getRunningScene()->addChild(Clip::create("bell_scripted"));
  step(1);
  EXPECT_EQ(rings, 1);
  Files::remove("asset/anim/scripted.xml");
}
