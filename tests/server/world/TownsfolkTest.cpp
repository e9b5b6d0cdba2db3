/*
 * Checks the computer-run inhabitants of the town: their names, teams and clubs, how rivals are
 * drawn from them, how they move in, and what they do later by themselves. Several tests restart
 * the server halfway, because moving in, delayed requests and shares must go on from what the
 * store holds. Handlers registered by a test record or change what happens to each inhabitant.
 */
#include <algorithm>
#include <set>

#include "database/DataReader.h"
#include "foundation/Utf8.h"
#include "qel/rules/RankType.h"
#include "server/battle/BattleTeams.h"
#include "server/core/Guest.h"
#include "server/player/Inventory.h"
#include "server/player/Players.h"
#include "server/player/Shares.h"
#include "server/world/Board.h"
#include "server/world/Townsfolk.h"
#include "tests/support/WorldTest.h"

class TownsfolkTest : public WorldTest {};

TEST_F(TownsfolkTest, EachHasANameOfHisOwnASoundTeamAndHisClub) {
  std::set<std::string> names;
  size_t members = 0;
  for (const Townsfolk::Townsman& townsman : Townsfolk::getAll()) {
    Record& player = server.player(townsman.rid);
    // The set also serves as the count of townsfolk seen so far, which works only while no name
    // repeats. By it, exactly the first 20 have two heroes.
    names.insert(townsman.nickname);
    EXPECT_LE(utf8Length(townsman.nickname), DataReader::getConfigValue("Player_Name_MaxWords").asInt());
    EXPECT_EQ(attempt([&] { BattleTeams::check(player, BattleTeams::getMainTeam(player)); }), GS_SUCCESS);
    EXPECT_EQ(player["develop"]["heroes"].size() == 2, names.size() <= 20) << townsman.rid;
    members += !Players::getClubId(player).empty();
  }
  EXPECT_EQ(names.size(), 300u);
  EXPECT_EQ(Townsfolk::getAll().back().level, 100);
  // Takes away each club's size from the number of townsfolk who say that they have a club. Zero
  // at the end means that both sides agree in number.
  for (const Ref<Record>& club : Townsfolk::getClubs(*server)) members -= (*club)["members"].size();
  EXPECT_EQ(members, 0u);
  // A player can't take a name that one of the townsfolk has.
  EXPECT_NE(server->ask(person("Ann").getId(), 10003, Value::map({{"nickname", *names.begin()}})).resCode, GS_SUCCESS);
}

TEST_F(TownsfolkTest, TheyAreDrawnNearALevelOrCombat) {
  for (const int level : {5, 30, 100})
    for (const std::string& rid : Townsfolk::drawNearLevel(level, 5))
      EXPECT_NEAR(Townsfolk::find(rid)->level, level, 6);
  const double combat = server.player("town_200")["combat"].asNumber();
  const std::vector<std::string> rivals = Townsfolk::drawNearCombat(*server, static_cast<int64_t>(combat), 3);
  // A set drops repeats, so 3 means that nobody was drawn twice.
  EXPECT_EQ(std::set(rivals.begin(), rivals.end()).size(), 3u);
  for (const std::string& rid : rivals) EXPECT_NEAR(server.player(rid)["combat"].asNumber(), combat, combat / 2);
}

TEST_F(TownsfolkTest, HeroesWhoHavePassedTheirTrialsAreAwakened) {
  const auto countAwakened = [this](const char* rid) {
    const Value heroes = server.player(rid)["develop"]["heroes"];
    return std::ranges::count_if(heroes.entries(), [](const auto& hero) { return hero.value["awakeLevel"].isOn(); });
  };
  EXPECT_EQ(countAwakened("town_50"), 0);
  EXPECT_GT(countAwakened("town_300"), 5);
}

TEST_F(TownsfolkTest, MovingInGoesOnAfterARestartAndABoardThatIsReadMeanwhileHasAll) {
  // Static, so that the handler needs no capture. It would keep its names if the test ran again in
  // the same process, hence the clear.
  static std::vector<std::string> arrived;
  arrived.clear();
  const Topics::Extra topic(Operations().on(Townsfolk::kArrived, [](Record& one) { arrived.push_back(one.getId()); }));
  EXPECT_TRUE(Townsfolk::moveSomeIn(*server, 2));
  restartServer();
  EXPECT_TRUE(Townsfolk::moveSomeIn(*server, 1));
  // They move in from the last to the first, and the restart neither repeats nor skips one.
  EXPECT_EQ(arrived, (std::vector<std::string>{"town_300", "town_299", "town_298"}));
  // Only three have been moved in by now, yet the board must count all 300.
  attempt([&] { EXPECT_EQ(Board(*server, RankType::kHeroCombat).getTotal(), 300); });

  Townsfolk::moveIn(*server);
  EXPECT_EQ(std::set(arrived.begin(), arrived.end()).size(), 300u);
  EXPECT_FALSE(Townsfolk::moveSomeIn(*server, 1));
  // With 300 different names above, a length of 300 shows that nobody arrived twice.
  EXPECT_EQ(arrived.size(), 300u);
}

TEST_F(TownsfolkTest, OneAnswersLaterThroughTheSameChecksAlsoOverARestart) {
  Guest bob(*server, "Bob");
  Townsfolk::askLater(*server, "town_9", 5, 10008, Value::map({{"slogan", "Here I am"}}));
  // Too long a slogan. It falls due after the good one, so it would replace it if it escaped the
  // check.
  Townsfolk::askLater(*server, "town_9", 6, 10008, Value::map({{"slogan", std::string(99, 'x')}}));
  const Value card = bob.ask(10618, Value::map({{"rid", "town_9"}}))["data"];
  EXPECT_NE(card["slogan"], "Here I am");
  EXPECT_TRUE(card["isComputer"].isOn());
  // Both requests, due after 5 and 6, are late when the restarted server catches up. It can know
  // them only from the store, where nothing may remain of them afterwards.
  server->shiftClock(6);
  restartServer();
  server->catchUp();
  EXPECT_EQ(server.player("town_9")["slogan"], "Here I am");
  EXPECT_FALSE(server->getStore().find("town", "requests"));
}

TEST_F(TownsfolkTest, AnOlderStoreGetsEachNewShareOnceInItsOrder) {
  const int64_t gold = Inventory::count(person("veteran"), "IR_Gold");
  // Makes this record before the new shares exist, as in an older store.
  server.player("town_50");
  restartServer();
  // Registered against their order on purpose. By order 1 and then 2, x becomes (0 + 1) * 10 = 10;
  // the other way round it would be 1.
  const Topics::Extra topic(
      Operations()
          .on(Shares::kVeteran, "late", 2, [](Record& veteran) { veteran.set("x", veteran["x"].asInt() * 10); })
          .on(Shares::kVeteran, "early", 1, [](Record& veteran) { veteran.add("x", 1); })
          .on(Shares::kTownsfolk, "new", [](Record& townsman, int level) { townsman.add("x", level); }));
  // The second round follows a restart. A share given twice would make x 110, and the older shares
  // mustn't bring gold again.
  for (int start = 0; start < 2; ++start, restartServer()) {
    EXPECT_EQ(person("veteran")["x"], 10);
    EXPECT_EQ(Inventory::count(person("veteran"), "IR_Gold"), gold);
    EXPECT_EQ(server.player("town_50")["x"], Townsfolk::find("town_50")->level);
  }
}
