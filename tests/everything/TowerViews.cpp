#include "foundation/Json.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/game/QelGame.h"
#include "qel/gameplay/challenges/tower/controller/TowerSystem.h"
#include "tests/everything/ViewSamples.h"
#include "vosk/Injector.h"

namespace {

TowerModel& getTowerOf(QelGame& game) { return *game.getInjector()->getInstance<TowerSystem>()->getTowerModel(); }

std::string nameTowerFloor(QelGame& game, int index) {
  const TowerModel& model = getTowerOf(game);
  return std::to_string(model.getSeasonId() * 100 + index);
}

// Brings the game, but not the server, into the state after a one-key climb. Returns the data for its view.
Value climbTower(QelGame& game) {
  const Value offers = parseJson(R"([{"id":"Atk_WarDrum"},{"id":"Def_Padding","hasBuy":1},{"id":"Rec_Salts"}])");
  Value tower = Value::map({{"star", 8}, {"offers", offers}}), rewards;
  for (const int floor : {2, 6, 10}) tower.edit("oneKeyBuffs").set(nameTowerFloor(game, floor), offers);
  for (const int floor : {4, 8, 12}) {
    tower.edit("oneKeyBoxes").set(nameTowerFloor(game, floor), floor - 4 > 0 ? floor - 7 : 0);
    rewards.set(nameTowerFloor(game, floor), ConfigReader::getRecordById("Reward", "Tower_Box2")["Content"]);
  }
  getTowerOf(game).syncPlayerTower(tower);
  return Value::map({{"data", Value::map({{"rewards", rewards}})}});
}

const ViewSample kTowerOneKey("TowerOneKeyView", climbTower);
const ViewSample kTowerOneKeyBuff("TowerOneKeyBuffView", climbTower);
const ViewSample kTowerOneKeyBox("TowerOneKeyBoxView", climbTower);
const ViewSample kTowerBuff("TowerBuffView", climbTower);
const ViewSample kTowerOneKeyReward("TowerOneKeyRewardView", [](QelGame& game) {
  return Value::map({{"response", climbTower(game)}});
});
const ViewSample kTowerBoxSmall("TowerBoxSmallView", [](QelGame& game) {
  return Value::map({{"data", Value::map({{"floorId", nameTowerFloor(game, 8)}})}});
});

const ViewSample kTowerAddBuff("TowerAddBuffView", [](QelGame& game) {
  getTowerOf(game).syncPlayerTower(parseJson(R"({"heroes":{"H001":{"hp":0.4},"H003":{"hp":0.7}}})"));
  return parseJson(R"({"descStr":"One wounded hero gets back 50% of his health.",
    "buffData":{"id":"Rec_Bandage","floorId":"102","config":{"Type":"HP_RECOVER_ONE","Cost":2}}})");
});

const ViewSample kTowerAlert("TowerAlertView", parseJson(R"({"title":"Notice","content":"The top!","sureBtn":{}})"));
const ViewSample kTowerOld("TowerAchieveOneKeyView", parseJson(R"({"rewardMap":{"1":["1_1","1_3"]}})"));
const ViewSample kTowerWin("TowerWinView", parseJson(R"({"difficulty":3,"data":{"pass":true,"star":2,"score":131}})"));
const ViewSample kTowerLose("TowerLoseView",
                            parseJson(R"({"difficulty":4,"data":{"fallen":6,"rivalInfo":{"hpRate":0.35}}})"));

}  // namespace
