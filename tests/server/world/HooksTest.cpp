/*
 * Checks the hooks by which parts of the server follow a player's changes, resets, conditions and
 * requests. Most tests join a small listener, cause a change by a request or a shift of the clock,
 * and then look at the answer or the player's record. A listener's own changes can set off further
 * listeners, all within the same request. The last test starts no world but compares the keys of
 * the registered listeners and locks with the tables.
 */
#include "database/DataReader.h"
#include "qel/rules/PlayerExperience.h"
#include "server/core/Guest.h"
#include "server/player/Conditions.h"
#include "server/player/Inventory.h"
#include "server/player/Players.h"
#include "server/player/Resets.h"
#include "server/world/Calendar.h"
#include "server/world/Count.h"
#include "tests/EveryTest.h"
#include "tests/support/WorldTest.h"

class HooksTest : public WorldTest {};

TEST_F(HooksTest, WhatFollowsFromAChangeGoesOutWithTheSameAnswer) {
  // The experience opens the arena, which adds a letter, which in turn sets "seen". The first
  // answer has to carry the end of this chain.
  const Topics::Extra topic(Operations()
                                .on(Players::kOpened, "Arena_System", [](Record& player) { player.add("letters", 1); })
                                .on(Players::kChanged, "letters", [](Record& player) { player.update("seen", true); }));
  server->answer(1000, [](Call& call) { return Inventory::give(call.player, "IR_Exp", 5000), Value(); });
  Guest bob(*server, "Bob");
  const Value changes = bob.ask(1000)["d"]["player"];
  EXPECT_TRUE(changes["seen"].isOn());
  EXPECT_EQ(changes["taskCenter"]["Flower_Level3"]["taskStatus"], 1);
  bob.ask(1000);
  // The second gift of experience must not open the same feature again.
  EXPECT_EQ(server.player(bob.getRid())["letters"], 1);
}

TEST_F(HooksTest, WhoComesBackWithTheExperienceOfALaterLevelHasIt) {
  // This is what it takes to get from the start of level 28 to level 30, and 50 more, which must
  // be left over after both levels are gained.
  person("Bob", {{"level", 28}, {"exp", PlayerExperience::getMissing(28, 0, 30) + 50}});
  const Guest bob(*server, "Bob");
  EXPECT_EQ(server.player(bob.getRid())["level"], 30);
  EXPECT_EQ(server.player(bob.getRid())["exp"], 50);
}

TEST_F(HooksTest, WhatNeverComesToRestFailsTheRequestAlone) {
  // The listener changes the very value that it listens to, so the chain can't end by itself. The
  // server has to give up and take back even the first change, so that x is missing afterwards.
  const Topics::Extra topic(Operations().on(Players::kChanged, "x", [](Record& player) { player.add("x", 1); }));
  Record& ann = person("Ann");
  expectError("again and again");
  EXPECT_EQ(attempt([&] { ann.set("x", 1); }), GS_SERVER_ERROR);
  EXPECT_TRUE(ann["x"].isNothing());
}

TEST_F(HooksTest, AResetRunsOnceBeforeTheNextRequestAndIsPushed) {
  const Topics::Extra topic(Operations().on(Resets::kAt, "Shop_Reset", [](Record& player) { player.add("x", 1); }));
  Guest bob(*server, "Bob");
  server->shiftClock(3 * kDay);
  // Three days have passed, yet the reset runs once and x is 1, not 3. The second answer must no
  // longer mention x.
  EXPECT_EQ(bob.ask(10603)["d"]["player"]["x"], 1);
  EXPECT_TRUE(bob.findPush(1501));
  EXPECT_FALSE(bob.ask(10603)["d"]["player"].has("x"));
}

TEST_F(HooksTest, AConditionHasOneOwnerAndAnUnknownOneFails) {
  Record& ann = person("Ann", {{"level", 4}});
  EXPECT_TRUE(Conditions::areMet(ann, parseJson(R"({"LEVEL":4,"VIP":0})")));
  // Level 4 meets 4 but not 5, and one unmet condition is enough to fail. The misspelt key counts
  // as unmet instead of being passed over.
  for (const char* condition : {R"({"LEVEL":5})", R"({"LEVEL":4,"VIP":1})", R"({"LEVLE":1})"})
    EXPECT_FALSE(Conditions::areMet(ann, parseJson(condition))) << condition;
  const Topics::Extra topic(
      Operations().on(Conditions::kKey, "LEVEL", [](const Record&, const Value&) { return true; }));
  // LEVEL already has an owner, and the second one must stop the server from being made at all.
  EXPECT_THROW(GameServer(), std::logic_error);
}

TEST_F(HooksTest, AnOperationIsRefusedUntilItsFeatureOpens) {
  const Value task = Value::map({{"taskId", "Daily_Login"}});
  EXPECT_EQ(server->ask(person("Ann").getId(), 10616, task).resCode, GS_NOT_OPEN);
  // The same request succeeds once Ann has level 2.
  EXPECT_EQ(server->ask(person("Ann", {{"level", 2}}).getId(), 10616, task).resCode, GS_SUCCESS);
}

TEST_F(HooksTest, ARequestCountsOnlyTheCountThatItsHandlerHasChecked) {
  Record& ann = person("Ann");
  auto itemsUsed = [&] { return ann.get("taskCenter.Daily_UseItems.taskValues.0.currentValue").asInt(); };
  const Value twice = Value::map({{"itemId", "IM_EnergyDrink"}, {"count", 2}});
  server->ask(ann.getId(), 10612, twice);
  EXPECT_EQ(itemsUsed(), 2);
  ann.set("taskCenter.Daily_UseItems.taskValues.0.currentValue", 0);
  // This handler replaces the real one and doesn't look at the count, so the 2 in the request must
  // not be believed and the task moves on by 1.
  server->answer(10612, [](Call&) { return Value(); });
  server->ask(ann.getId(), 10612, twice);
  EXPECT_EQ(itemsUsed(), 1);
}

TEST(TopicsTest, EveryKeyAndLockNamesARowOfItsTable) {
  // A mistyped key would otherwise go unnoticed, since its listener would just not be called.
  const std::pair<const HookName*, const char*> tables[] = {{&Calendar::kPhaseEnd, "Calendar"},
                                                            {&Count::kMore, "Count"},
                                                            {&Players::kOpened, "UnlockSystem"},
                                                            {&Resets::kAt, "Reset"}};
  for (const auto& [hook, table] : tables)
    for (const Operations::HookEntry* entry : Topics::findListeners(*hook))
      EXPECT_TRUE(DataReader::getRecordById(table, entry->key))
          << "a function joins " << hook->name << " for \"" << entry->key << "\", which the table " << table
          << " lacks";
  for (const Operations* topic : Topics::getAll())
    for (const Operations::Entry& entry : topic->handlers)
      EXPECT_TRUE(entry.lock.empty() || DataReader::getRecordById("UnlockSystem", entry.lock))
          << "an operation is locked by \"" << entry.lock << "\", which the table UnlockSystem lacks";
}
