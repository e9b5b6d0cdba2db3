// Going up the tower: floors, boxes, buffs and the quick climb, which the code calls "one key".

#include "database/DataReader.h"
#include "qel/rules/tower/TowerRules.h"
#include "server/core/Operations.h"
#include "server/features/challenges/tower/TowerFloors.h"

namespace {

constexpr int kOneKeyDifficulty = 2;

Value getTowerInfo(Call& call) {
  TowerClimber climber = TowerClimber::catchUp(call.player);
  TowerFloors::arrive(climber);
  TowerGoals::showStanding(climber);
  return call.player[TowerClimber::kKey];
}

Value climbOneFloor(Call& call) {
  TowerClimber climber = TowerFloors::requireOnFloor(call);
  const Value& kind = climber.getFloor()["Type"];
  call.require(climber.getFloorIndex() < climber.getPhase().getTopFloor(), TowerRules::kWrongFloor);
  call.require(kind != KFloorType::kEnemy || climber.getFloorStars() > 0, TowerRules::kFloorNotDone);
  call.require(kind != KFloorType::kBox || climber["boxRewardStatus"].isOn(), TowerRules::kFloorNotDone);
  TowerFloors::stepOnto(climber, climber.getFloorIndex() + 1);
  TowerGoals::note(climber, {.floors = 1});
  return {};
}

Value takeTowerBox(Call& call) {
  TowerClimber climber = TowerFloors::requireOnFloor(call, KFloorType::kBox);
  call.require(!climber["boxRewardStatus"].isOn(), GS_TAKEN_ALREADY);
  climber.set("boxRewardStatus", 1);
  TowerGoals::note(climber, {.boxes = 1});
  const Value& floor = climber.getFloor();
  return Value::map({{"rewards", TowerFloors::openFreeBoxes(call.player, {floor})[floor["Id"].text()]}});
}

Value buyTowerBoxes(Call& call) {
  TowerClimber climber = TowerFloors::requireOnFloor(call, KFloorType::kBox);
  const auto times = static_cast<int>(call.integer("buyTimes", 1, TowerRules::getMostBoxes()));
  call.require(climber["boxRewardStatus"].isOn(), TowerRules::kFloorNotDone);
  const Value rewards = TowerFloors::buyBoxes(climber, {{climber.getFloor(), climber["boxBuyTimes"].asInt32()}}, times);
  climber.add("boxBuyTimes", times);
  return Value::map({{"rewards", rewards}});
}

Value buyTowerBuff(Call& call) {
  TowerClimber climber = TowerFloors::requireOnFloor(call, KFloorType::kBuff);
  climber.set("offers", TowerFloors::buyBuff(climber, call, climber["offers"]));
  return {};
}

Value chooseTowerFigure(Call& call) {
  const std::string heroId = call.text("imgId");
  call.require(call.player["develop"]["heroes"].has(heroId));
  TowerClimber::catchUp(call.player).set("imgId", heroId);
  return {};
}

// The quick climb: wins the floors up to `oneKeyFloor` at once. For the rest of the day, the player can still buy these
// floors' buffs and further boxes, and drop the buffs of a floor.
Value climbWithOneKey(Call& call) {
  TowerClimber climber = TowerFloors::requireClimber(call);
  const int floors = climber["oneKeyFloor"].asInt32();
  call.require(climber["canOneKey"].isOn() && floors > DataReader::getConfigValue("Tower_QuickShow").asInt(),
               TowerRules::kNoOneKeyClimb);
  TowerGoals::Feat feat{.floors = floors};
  std::vector<Value> boxFloors;
  for (int index = 1; index <= floors; ++index) {
    const Value& floor = climber.getPhase().getFloor(index);
    if (floor["Type"] == KFloorType::kEnemy) {
      TowerFloors::bookWin(climber, floor, kOneKeyDifficulty, TowerRules::kMostStars, feat);
    } else if (floor["Type"] == KFloorType::kBuff) {
      climber.setEntry("oneKeyBuffs", floor["Id"].text(), TowerFloors::drawOffers());
    } else {
      climber.setEntry("oneKeyBoxes", floor["Id"].text(), 0);
      boxFloors.push_back(floor);
      ++feat.boxes;
    }
  }
  climber.set("canOneKey", false);
  TowerFloors::stepOnto(climber, floors + 1);
  TowerGoals::note(climber, feat);
  return Value::map({{"rewards", TowerFloors::openFreeBoxes(call.player, boxFloors)}});
}

Value declineOneKey(Call& call) {
  TowerFloors::requireClimber(call).set("canOneKey", false);
  return {};
}

Value buyOneKeyBoxes(Call& call) {
  TowerClimber climber = TowerFloors::requireClimber(call);
  const std::string wanted = call.text("floorId");
  const auto times = static_cast<int>(call.integer("times", 1, TowerRules::getMostBoxes()));
  const Value counts = climber["oneKeyBoxes"];
  call.require(wanted == "ALL" || counts.has(wanted), TowerRules::kWrongFloor);
  std::vector<TowerFloors::Purchase> floors;
  for (const auto& [floorId, bought] : counts.entries()) {
    if (wanted != "ALL" && wanted != floorId) continue;
    floors.push_back({DataReader::getRecordById("TowerChallenge", floorId), bought.asInt32()});
    climber.setEntry("oneKeyBoxes", floorId, bought.asInt() + times);
  }
  return Value::map({{"rewards", TowerFloors::buyBoxes(climber, floors, times)}});
}

std::string requirePendingBuffFloor(Call& call, const TowerClimber& climber) {
  const std::string floorId = call.text("floorId");
  call.require(climber["oneKeyBuffs"].has(floorId), TowerRules::kWrongFloor);
  return floorId;
}

Value buyOneKeyBuff(Call& call) {
  TowerClimber climber = TowerFloors::requireClimber(call);
  const std::string floorId = requirePendingBuffFloor(call, climber);
  climber.setEntry("oneKeyBuffs", floorId, TowerFloors::buyBuff(climber, call, climber["oneKeyBuffs"][floorId]));
  return {};
}

Value dropBuffFloor(Call& call) {
  const std::string floorId = requirePendingBuffFloor(call, TowerFloors::requireClimber(call));
  call.player.erase({TowerClimber::kKey, "oneKeyBuffs", floorId});
  return {};
}

}  // namespace

extern const Operations kTowerOperations = Operations()
                                               .lockedBy("Tower_System")
                                               .on(11101, getTowerInfo)
                                               .on(11102, climbOneFloor)
                                               .on(11103, takeTowerBox)
                                               .on(11104, buyTowerBoxes)
                                               .on(11105, buyTowerBuff)
                                               .on(11110, chooseTowerFigure)
                                               .on(11117, climbWithOneKey)
                                               .on(11118, declineOneKey)
                                               .on(11120, buyOneKeyBoxes)
                                               .on(11121, buyOneKeyBuff)
                                               .on(11122, dropBuffFloor);
