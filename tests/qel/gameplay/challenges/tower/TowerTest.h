#pragma once

#include "foundation/Json.h"
#include "qel/battle/session/TowerBattleSession.h"
#include "qel/rules/tower/TowerRules.h"
#include "server/features/challenges/tower/TowerFloors.h"
#include "tests/support/PlayingTest.h"

// Has the veteran, or a new player of any level, on the fourth day of the tower's phase "2_2". In this phase there are
// twenty floors, the first of which is "201", stars count, and enemies stay wounded.
class TowerTest : public PlayingTest {
 protected:
  static constexpr int64_t kDay = 86400;

  TowerTest() : PlayingTest(kVeteran) {}
  explicit TowerTest(int level) : PlayingTest({{"level", level}}) {}

  Value tower(std::string_view key) { return player()["playerTower"][key]; }
  Value lineUp() { return player()["teamBook"]["4"]["waves"][0]; }
  int askFor(int operation, const char* params) { return ask(operation, parseJson(params)).resCode; }

  void change(const Callback<void(TowerClimber&)>& work) {
    server->catchUp();
    ASSERT_EQ(server->perform([&] {
      TowerClimber climber = TowerClimber::catchUp(player());
      TowerFloors::arrive(climber);
      work(climber);
    }),
              GS_SUCCESS);
  }
  void standOn(int floor) {
    change([floor](TowerClimber& climber) {
      climber.set("canOneKey", false);
      TowerFloors::stepOnto(climber, floor);
    });
  }

  // Begins the floor's fight with all heroes who still stand, and plays it automatically. Returns the parameters of the
  // request that ends it.
  Value playFight(int difficulty) {
    const Value all = lineUp();
    Value params = Value::map({{"floor", tower("floorId")}, {"difficulty", difficulty}}), team = Value::map();
    for (const auto& [position, heroId] : all.entries())
      if (tower("heroes")[heroId.text()]["hp"].isOn()) team.set(position, heroId);
    const GameServer::Answer begun = ask(11107, Value(params).set("team", team));
    EXPECT_EQ(begun.resCode, GS_SUCCESS);
    _battle = begun.data;
    const auto session = TowerBattleSession::fromBattleData(_battle);
    session->setIsRecorded(false);
    session->buildAll();
    while (session->getBattleSimulator().step()) {
    }
    return params.set("resultData", session->getResultSummary()).set("inputs", session->dumpInputs());
  }
  Value fight(int difficulty) {
    const GameServer::Answer ended = ask(11108, playFight(difficulty));
    EXPECT_EQ(ended.resCode, GS_SUCCESS);
    return ended.data;
  }

  // What the server has sent for the last fight.
  Value _battle;
};
