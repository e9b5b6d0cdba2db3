/*
 * Sends requests straight to the server and checks what it refuses, what it pays and which fights
 * a growing team can win. The fixture begins with a level 3 player who has passed M02P02. A whole
 * fight takes three steps in this order: enter() fetches the battle data,
 * Battles::playAutomatically turns it into a summary, and finish() hands that in. Of the two long
 * tests at the end, one has PointBattles make the fights without any request, while the other goes
 * through enter() and finish(), so that each win opens the way to the next point.
 */
#include <set>

#include "server/battle/Battles.h"
#include "server/features/campaign/stage/PointBattles.h"
#include "server/features/heroes/hero/Heroes.h"
#include "tests/qel/gameplay/campaign/stage/CampaignTest.h"

class StageServerTest : public CampaignTest {
 protected:
  StageServerTest() : CampaignTest({{"level", 3}}) { startAfter("M02P02"); }

  // Gives the battle data alone, so a refusal shows up as an empty value and not as a code. Tests
  // that need the code must use ask() or expectRefusals().
  Value enter(const char* mapId, const char* pointId) {
    return ask(10401, Value::map({{"mapId", mapId}, {"pointId", pointId}})).data["battleData"];
  }
  // Returns the whole answer, because the tests need the code of a refusal as well as the rewards
  // of a win.
  GameServer::Answer finish(const char* pointId, const Value& summary) {
    return ask(10402, Value::map({{"pointId", pointId}, {"resultData", summary}}));
  }
};

TEST_F(StageServerTest, RefusesWhatIsLockedUnknownOrUnearned) {
  // Five is one less than the 6 that a win at M01P01 takes in a later test. It is too little for a
  // fight at M02P03 and for a sweep of M02P02 too.
  constexpr const char* kNoEnergy = R"({"bag.items.IR_Power.count":5})";
  // A row holds its name, the operation, the parameters, the expected code and, if needed, changes
  // to the player by path. The row "level too low" must also empty the points of M02, because a
  // map that was begun stays open at any level, as the next test shows.
  expectRefusals({
      {"unknown point", 10401, R"({"mapId":"M01","pointId":"M01P09"})", GS_WRONG_PARAMETERS},
      {"another map's point", 10401, R"({"mapId":"M01","pointId":"M03P01"})", GS_WRONG_PARAMETERS},
      {"locked point", 10401, R"({"mapId":"M02","pointId":"M02P04"})", GS_NOT_OPEN},
      {"locked map", 10401, R"({"mapId":"M03","pointId":"M03P01"})", GS_NOT_OPEN},
      {"level too low", 10401, R"({"mapId":"M02","pointId":"M02P01"})", GS_NOT_OPEN,
       R"({"level":1,"stages.1.stageMaps.M02.points":{}})"},
      {"locked stage", 10401, R"({"mapId":"EM01","pointId":"EM01P01"})", GS_NOT_OPEN, R"({"level":2})"},
      {"no energy", 10401, R"({"mapId":"M02","pointId":"M02P03"})", GS_TOO_LITTLE, kNoEnergy},
      {"once is enough", 10401, R"({"mapId":"M02","pointId":"M02P06"})", GS_TAKEN_ALREADY,
       R"({"stages.1.stageMaps.M02.points":{"M02P05":{"stars":1},"M02P06":{"stars":1}}})"},
      {"finish without a fight", 10402, R"({"pointId":"M02P03","resultData":{"result":1}})", GS_BATTLE_VERIFY_ERROR1},
      {"sweep without stars", 10404, R"({"mapId":"M02","pointId":"M02P02","times":1})", 50701,
       R"({"stages.1.stageMaps.M02.points.M02P02.stars":2})"},
      {"sweep without energy", 10404, R"({"mapId":"M02","pointId":"M02P02","times":1})", GS_TOO_LITTLE, kNoEnergy},
      {"fifty sweeps too early", 10404, R"({"mapId":"M02","pointId":"M02P02","times":50})", GS_WRONG_PARAMETERS},
      {"raid without stars", 10405, R"({"stageType":2})", 50701},
      {"no such star box", 10406, R"({"mapId":"M02","stars":1})", GS_WRONG_PARAMETERS},
      {"too few stars", 10406, R"({"mapId":"M02","stars":10})", GS_NOT_DONE},
      {"star box taken", 10406, R"({"mapId":"M02","stars":5})", GS_TAKEN_ALREADY,
       R"({"stages.1.stageMaps.M02.starRewards":[5]})"},
      {"no box there", 10407, R"({"mapId":"M01","pointId":"M01P02"})", GS_WRONG_PARAMETERS},
      {"box before its point", 10407, R"({"mapId":"M02","pointId":"M02P05"})", GS_NOT_DONE},
      {"box taken", 10407, R"({"mapId":"M01","pointId":"M01P04"})", GS_TAKEN_ALREADY,
       R"({"stages.1.stageMaps.M01.points.M01P04.box":{"taken":true,"time":1}})"},
      {"no times box", 10408, R"({"mapId":"M01","pointId":"M01P04"})", GS_WRONG_PARAMETERS},
      {"run box elsewhere", 10409, R"({"mapId":"EM01","pointId":"EM01P03","originalPointId":"EM01P01"})", GS_NOT_OPEN},
      {"run box not reached", 10409, R"({"mapId":"EM01","pointId":"EM01P01","originalPointId":"EM01P01"})",
       GS_NOT_DONE},
      {"nothing to take", 10410, R"({"mapId":"EM01"})", GS_NOT_DONE},
      {"no such replay", 10414, R"({"rid":"x","pointId":"M01P01","teamId":"1"})", GS_NO_SUCH_REPORT},
      {"present not earned", 10415, R"({"presentId":"Present_H008"})", GS_NOT_DONE},
      {"present out of turn", 10415, R"({"presentId":"Present_H007"})", GS_NOT_OPEN},
  });
}

// The level that a map asks for may have been raised since the player reached it.
TEST_F(StageServerTest, ABegunMapIsOpenAtAnyLevel) {
  player().set("level", 1);
  // The level was changed on the server's side, so the client has to log in again before stages()
  // is asked. The two checks then cover both sides: the client's own view of the point, and the
  // server's answer to entering it.
  logInAgain();
  EXPECT_TRUE(stages().getPointById("M02P03")->isUnlock());
  EXPECT_TRUE(enter("M02", "M02P03").isMap());
}

TEST_F(StageServerTest, AResultCountsOnceAndOnlyForItsOwnPoint) {
  const int64_t energy = count("IR_Power");
  // The summary belongs to the battle at M01P01. It is handed in four times below: for a wrong
  // point, with its opData emptied, properly, and once more.
  const Value summary = Battles::playAutomatically(enter("M01", "M01P01"));
  EXPECT_EQ(finish("M02P03", summary).resCode, GS_WRONG_PARAMETERS);
  // Value(summary) makes a copy to change, so the original can still win afterwards. Neither
  // refusal may use up the open battle.
  EXPECT_NE(finish("M01P01", Value(summary).set("opData", Value::list())).resCode, GS_SUCCESS)
      << "a forged result must be refused";
  // Entering and being refused cost nothing. The energy goes only with the result that counts.
  EXPECT_EQ(count("IR_Power"), energy);

  const int64_t diamonds = count("IR_Diamond");
  EXPECT_TRUE(finish("M01P01", summary).data["pass"].isOn());
  // The first success has closed the battle, so the same summary now gets the code of a finish
  // without a fight.
  EXPECT_EQ(finish("M01P01", summary).resCode, GS_BATTLE_VERIFY_ERROR1);
  EXPECT_EQ(count("IR_Power"), energy - 6);
  // M01P01 was already won when the fixture passed the points up to M02P02, so this win is a
  // repeated one.
  EXPECT_EQ(count("IR_Diamond"), diamonds) << "diamonds must be paid for the first win only";
}

// The enemy leader of the first map drops fifty coins half-way through the fight.
TEST_F(StageServerTest, LootThatFellInAWonFightIsPaid) {
  const int64_t gold = count("IR_Gold");
  const Value paid = finish("M01P04", Battles::playAutomatically(enter("M01", "M01P04"))).data["rewards"];
  // Adds up the gold that the answer names, which may stand in goldReward and also among the
  // items. The dropped coins are not in it: with 200 and 30 named, the player must have 280 more.
  int64_t told = paid["goldReward"].asInt();
  for (const Value& item : paid["itemRewards"].items())
    if (item["code"] == "IR_Gold") told += item["amount"].asInt();
  EXPECT_EQ(count("IR_Gold"), gold + told + 50);
}

TEST_F(StageServerTest, AHelperJoinsTheTeam) {
  startAfter("M02P05");
  // The helper comes last in the formation, at index 2. The size is asserted first because the
  // check after it reads that index.
  const Value formation = enter("M02", "M02P06")["playerData"]["waves"][0]["formation"];
  ASSERT_EQ(formation.size(), 3u);
  EXPECT_EQ(formation[2]["fighter"]["id"], "E_H015");
}

// Fights with the heroes that the earlier maps have given, at the level of each map. Later elite maps are made for
// heroes with equipment. These heroes have none, but higher levels instead.
TEST_F(StageServerTest, ANewcomerWinsTheFirstMapsAndEveryEliteOne) {
  constexpr int kTries = 20, kLevelsPerStar = 20;
  // A run of points that ends with lastPoint, fought by one team at one level. The stars follow
  // from the level: 16 gives none, 46 gives two and 60 gives three.
  struct Stretch {
    const char* lastPoint;
    int level;
    Value team;
  };
  const Value two = Value::map({{"4", "H001"}, {"5", "H003"}});
  const Value three = Value(two).set("2", "H006"), four = Value(three).set("6", "H008");
  const Value five = Value(four).set("1", "H007"), six = Value(five).set("3", "H028");
  // These must stand in the order in which the loop meets the points, main stage first. The loop
  // moves on only when it has fought at lastPoint, so an id that is out of order or belongs to a
  // skipped point would hold it at the same stretch.
  const Stretch stretches[] = {{"M01P04", 1, two},   {"M02P03", 1, two},   {"M02P05", 3, three},
                               {"M03P06", 4, four},  {"EM01P03", 6, four}, {"EM02P04", 16, five},
                               {"EM03P03", 30, six}, {"EM04P04", 46, six}, {"EM05P03", 60, six}};
  const Stretch* stretch = stretches;
  for (const StageType type : {StageType::kMain, StageType::kElite})
    for (const StageRules::PointPlace& point : StageRules::getPoints(type)) {
      // The break leaves only the inner loop. After the third main map, the outer loop therefore
      // goes on with the elite stage, and there the end of the stretches ends the test.
      if (stretch == std::end(stretches) || (type == StageType::kMain && point.map->index > 3)) break;
      if (Campaign::recordOf(point)["PointGameConfig"].isMap()) continue;
      server->perform([&] {
        for (const auto& [place, hero] : stretch->team.entries()) {
          Heroes::raiseTo(player(), hero.asText(), stretch->level, stretch->level / kLevelsPerStar);
        }
        player().set("teamBook.1.waves", Value::list({stretch->team}));
      });
      int wins = 0;
      for (int i = 0; i < kTries; ++i) wins += Battles::fight(PointBattles::make(player(), point)).hasWon();
      // Fights differ from one try to the next, so half of the 20 tries is enough.
      EXPECT_GE(wins, kTries / 2) << point.id;
      if (point.id == stretch->lastPoint) ++stretch;
    }
}

// Fights with the heroes that the maps give, one level above what each map asks for, and without equipment. After each
// defeat, they come back five levels stronger. They have a star for every twenty levels.
TEST_F(StageServerTest, TheMapsOwnHeroesCarryAPlayerToTheEndAndTellsEachStoryOnce) {
  constexpr int kMostTries = 16, kLevelsPerStar = 20;
  startAfter("M03P06");
  Value team = Value::map({{"2", "H003"}, {"1", "H007"}, {"4", "H001"}, {"5", "H006"}, {"6", "H008"}});
  std::set<std::string> told;
  for (const StageRules::PointPlace& point : StageRules::getPoints(StageType::kMain)) {
    if (point.map->index < 4) continue;
    // The hero stays in the team for all later maps too, since team lives outside the loop.
    if (point.map->index == 7) team.set("3", "H028");
    bool hasWon = false;
    for (int i = 0; i < kMostTries && !hasWon; ++i) {
      // Runs before each try. If a map asks for level 20, the first try has heroes of level 21
      // with one star, and the fifth has level 41 with two. The energy is filled up so that
      // defeats and earlier points can't make entering fail.
      server->perform([&] {
        const int level = ConfigReader::requireRecordById("StageMap", point.map->id)["Level"].asInt32() + 1;
        player().set("level", level);
        for (const auto& [place, hero] : team.entries())
          Heroes::raiseTo(player(), hero.asText(), level + 5 * i, (level + 5 * i) / kLevelsPerStar);
        player().set("teamBook.1.waves", Value::list({team}));
        player().set("bag.items.IR_Power.count", 60);
      });
      const Value battle = enter(point.map->id.c_str(), point.id.c_str());
      ASSERT_FALSE(battle.empty()) << point.id << " is locked at level " << player()["level"];
      hasWon = finish(point.id.c_str(), Battles::playAutomatically(battle)).data["pass"].isOn();
    }
    ASSERT_TRUE(hasWon) << point.id;
    // Each moment of a point can name several stories. The emplace fails on a name that is already
    // in the set, whether it came from this point or an earlier one. Points before the fourth map
    // were skipped above, so their stories are not compared.
    for (const auto& [moment, names] : ConfigReader::requireRecordById("StagePoint", point.id)["StoryLink"].entries())
      for (const Value& name : names.items())
        EXPECT_TRUE(told.emplace(name.text()).second) << "two points tell the same story: " << name;
  }
  // Makes sure that the loop has really read stories, for an empty set would pass the check for
  // duplicates.
  EXPECT_TRUE(told.contains("ch23_6b_V1"));
}
