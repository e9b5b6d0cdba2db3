/*
 * Plays battles on a test server and checks which results it accepts, what a fight tells
 * afterwards, which teams may fight and who may watch a report. A battle begins, is played
 * automatically into a summary, and the summary goes back through finish, which either gives a
 * refusal code or fills the fixture's fought. The report test then builds its report from that
 * member, so it has to finish a battle first.
 */
#include "server/battle/BattleReports.h"
#include "server/battle/BattleTeams.h"
#include "server/battle/Battles.h"
#include "tests/support/WorldTest.h"

class BattlesTest : public WorldTest {
 protected:
  Value team(const BattleTeams::Changes& changes = {}) {
    return BattleTeams::build(ann, BattleTeams::getMainTeam(ann), changes);
  }
  int finish(const Value& summary, const char* mode = "test") {
    // If Battles::finish throws, the assignment doesn't happen and fought still holds the battle
    // accepted before.
    return attempt([&] { fought = Battles::finish(ann, mode, summary); });
  }
  Record& ann = person("Ann");
  FoughtBattle fought;
};

TEST_F(BattlesTest, AResultCountsOnceAndOnlyIfItComesOutTheSame) {
  for (const char* point : {"M01P02", "M01P04"}) {
    SCOPED_TRACE(point);
    const Value battle = Battles::begin(ann, "test", Battles::atPoint(point, team({.factor = 0.3})), "floor 3");
    const Value honest = Battles::playAutomatically(battle);
    // An input starts with a number and the id of the one who acts. An enemy's [12, id, ...] is
    // left out of ownOnly and becomes [13, id, ...] in delayed, while Ann's inputs stay as they
    // are in both.
    Value ownOnly = Value::list(), delayed = Value::list(), more = honest["opData"];
    for (Value input : honest["opData"].items()) {
      if (input[1] == ann.getId())
        ownOnly.add(input);
      else
        input.edit(0) = input[0].asInt() + 1;
      delayed.add(input);
    }
    // Without an enemy's input, both altered lists would equal the honest one and be rightly
    // accepted.
    ASSERT_LT(ownOnly.size(), more.size()) << "the enemies must get to act";
    more.add(Value::list({70000, ann.getId(), "Leave"}));
    for (const Value& inputs : {ownOnly, delayed, more, Value(), parseJson(R"([[0,"stranger","Leave"]])")})
      EXPECT_EQ(finish(Value(honest).set("opData", inputs)), GS_BATTLE_VERIFY_ERROR2);
    // None of these refusals may use up the battle, since the honest summary must still succeed
    // after them.
    EXPECT_EQ(finish(Value(honest).set("result", honest["result"] == 1 ? 2 : 1)), GS_BATTLE_VERIFY_ERROR3);
    EXPECT_EQ(finish(honest, "another mode"), GS_BATTLE_VERIFY_ERROR1);

    EXPECT_EQ(finish(honest), GS_SUCCESS);
    EXPECT_EQ(fought.summary, honest);
    EXPECT_EQ(fought.modeData, "floor 3");
    const Value& effects = fought.summary["statist"]["players"][ann.getId()]["comboEffects"];
    for (const auto& [effectId, times] : effects.entries()) EXPECT_EQ(ann["develop"]["combo"][effectId], 2);
    EXPECT_EQ(finish(honest), GS_BATTLE_VERIFY_ERROR1);
  }
}

TEST_F(BattlesTest, AFightTellsWhoIsLeftAndTheFallenStayOutOfTheNext) {
  const Value rival = BattleTeams::build(server.player("town_1"), server.player("town_1")["teamBook"]["1"]);
  const FoughtBattle won = Battles::fight(Battles::between(team({.factor = 20}), rival, {}));
  EXPECT_TRUE(won.hasWon());
  EXPECT_GT(won.getHealthLeft(), 0.5);
  EXPECT_EQ(won.getFallen(FoughtBattle::kRival).size(), 2u);
  EXPECT_GT(won.getDamageDealt(), won.getDamageDealt(FoughtBattle::kRival));
  EXPECT_GT(won.getDurationMs(), 0);

  // A health of 0 keeps H001 out of the formation, so H003 stands there alone. Its 0.5 is a share
  // of hpMax, and the tolerance of 1 allows for rounding.
  const Value hurt = team({.health = Value::map({{"H001", 0}, {"H003", 0.5}})})["waves"][0]["formation"];
  ASSERT_EQ(hurt.size(), 1u);
  EXPECT_NEAR(hurt[0]["fighter"]["hp"].asNumber(), hurt[0]["fighter"]["hpMax"].asNumber() / 2, 1);
}

TEST_F(BattlesTest, ATeamHoldsOwnOrLentHeroesEachOnceWithinTheMatrix) {
  // The first team is sound with H006 lent. The others fail for a hero neither owned nor lent, a
  // hero used twice, place 7 where 6 is allowed, "01" naming place 1 again, a third substitute, a
  // second wave, and a wave without heroes.
  const std::pair<const char*, bool> cases[] = {
      {R"({"waves":[{"1":"H001","6":"H006"}],"sub":{"2":"H003"}})", true},
      {R"({"waves":[{"1":"H007"}]})", false},
      {R"({"waves":[{"1":"H001"}],"sub":{"1":"H001"}})", false},
      {R"({"waves":[{"7":"H001"}]})", false},
      {R"({"waves":[{"1":"H001","01":"H003"}]})", false},
      {R"({"waves":[{"1":"H001"}],"sub":{"3":"H003"}})", false},
      {R"({"waves":[{"1":"H001"},{"1":"H003"}]})", false},
      {R"({"waves":[{}],"sub":{"1":"H001"}})", false},
  };
  const BattleTeams::Rules rules{.lent = parseJson(R"({"H006":{"level":9}})")};
  for (const auto& [text, isSound] : cases)
    EXPECT_EQ(attempt([&] { BattleTeams::check(ann, parseJson(text), rules); }), isSound ? GS_SUCCESS : GS_WRONG_TEAM)
        << text;
}

TEST_F(BattlesTest, AReportIsForItsWatchersUntilItExpires) {
  ann.set("headImg", "H006");
  finish(Battles::playAutomatically(Battles::begin(ann, "test", Battles::atPoint("M01P03", team()))));
  const std::string id = BattleReports::keep(*server, {fought}, {.watchers = {ann.getId()}, .keepDays = 2});
  restartServer();
  const Value course = BattleReports::watch(person("Ann"), id)["courses"][0];
  EXPECT_EQ(course["playersInfo"]["challenger"], person("Ann").getId());
  EXPECT_EQ(course["statist"], fought.summary["statist"]);
  const Value firstFrame = course["records"]["timelines"][person("Ann").getId()]["keyframes"][0]["evts"];
  EXPECT_EQ(firstFrame[0]["d"]["prof"]["head"], "Model_H006")
      << "the report must show Ann's own head, not that of her first hero";

  Record& bob = person("Bob");
  EXPECT_EQ(attempt([&] { BattleReports::watch(bob, id); }), GS_NO_SUCH_REPORT);
  BattleReports::publish(*server, id);
  EXPECT_TRUE(BattleReports::mayWatch(bob, id));
  // Three days exceed the two of keepDays, and publishing must not prolong them.
  server->shiftClock(3 * kDay);
  EXPECT_EQ(attempt([&] { BattleReports::watch(bob, id); }), GS_NO_SUCH_REPORT);
  EXPECT_FALSE(server->getStore().find("battleReport", id));
}
