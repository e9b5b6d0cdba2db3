#include "server/features/challenges/tower/TowerClimber.h"

#include <algorithm>

#include "database/DataReader.h"
#include "server/core/GameServer.h"
#include "server/features/challenges/tower/TowerFloors.h"
#include "server/features/challenges/tower/TowerGoals.h"
#include "server/player/StrengthOf.h"
#include "server/world/Mail.h"

TowerClimber::TowerClimber(Record& player) : _player(player), _phase(TowerPhase::at(player.getServer().now())) {}

TowerClimber TowerClimber::catchUp(Record& player) {
  TowerClimber climber(player);
  const TowerPhase& phase = climber._phase;
  if (climber["day"] == Calendar::now(player.getServer(), "Day").run) return climber;
  Mail::sendUntaken(player, "TowerBox", TowerFloors::listUntakenBox(climber));
  if (climber["run"] != phase.getTime().run) climber.beginSeason();
  if (climber["phaseStart"] != phase.getTime().start) climber.beginPhase();
  climber.beginDay(climber.getFloorIndex() > 1 ? climber.getFloorIndex() : climber["lastFloor"].asInt32());
  return climber;
}

void TowerClimber::setEntry(std::string_view key, std::string_view entry, const Value& value) {
  set(key, Value((*this)[key]).set(entry, value));
}

void TowerClimber::append(std::string_view key, const Value& item) {
  Value list = (*this)[key];
  list.add(item);
  set(key, list);
}

int TowerClimber::getFloorStars() const {
  const Value floors = (*this)["floors"];
  for (const Value& floor : floors.items())
    if (floor["floor"] == getFloor()["Id"]) return floor["star"].asInt32();
  return 0;
}

// Untaken achievements of a season are kept until season 1 comes round again, and are then sent by mail.
void TowerClimber::beginSeason() {
  Mail::sendUntaken(_player, "TowerScore", TowerGoals::takeScoreRewards(*this));
  const int64_t firstRun = _phase.getTime().run - _phase.getSeasonId() + 1;
  if ((*this)["run"].asInt() < firstRun) {
    Mail::sendUntaken(_player, "TowerAchievement", TowerGoals::takeAchievementsBefore(*this, INT32_MAX));
    set("achievements", Value::map());
  }
  set("run", _phase.getTime().run);
  set("seasonId", _phase.getSeasonId());
  set("seasonScore", 0);
  set("takenScores", Value::list());
  TowerGoals::openAchievements(*this, _phase);
  Value phases = Value::list();
  for (const TowerPhase& phase : _phase.listSeason())
    phases.add(Value::map({{"phaseId", phase.getId()},
                           {"seasonId", phase.getSeasonId()},
                           {"startTime", phase.getTime().start},
                           {"maxLastingTime", phase.getTime().end - phase.getTime().start}}));
  set("phases", phases);
}

void TowerClimber::beginPhase() {
  set("phaseId", _phase.getId());
  set("phaseStart", _phase.getTime().start);
  set("phaseScore", 0);
  set("phaseStars", 0);
  set("beatenHeroes", Value::map());
  set("extraData", TowerGoals::describeCount(_phase, 0));
  Value buffs = Value::list();
  if (const Value& buffId = _phase.getConfig()["SystemBuff"]; buffId.isOn())
    buffs.add(Value::map({{"buffId", buffId}, {"endTime", _phase.getTime().end}}));
  set("systemBuffs", buffs);
}

void TowerClimber::beginDay(int lastFloor) {
  const int below = DataReader::getConfigValue("Tower_QuickBelow").asInt32();
  const int oneKeyFloor = std::max(0, std::min(lastFloor - below, _phase.getTopFloor() - 1));
  set("day", Calendar::now(getServer(), "Day").run);
  set("lastFloor", lastFloor);
  set("combat", getFullCombat(_player));
  set("floorIndex", 1);
  set("floorId", getFloor()["Id"].asText());
  set("hasArrived", false);
  set("oneKeyFloor", oneKeyFloor);
  set("canOneKey", oneKeyFloor > 0);
  for (const char* key : {"score", "star", "boxRewardStatus", "boxBuyTimes"}) set(key, 0);
  for (const char* key : {"floors", "buffs", "enemies", "offers"}) set(key, Value::list());
  for (const char* key : {"heroes", "oneKeyBuffs", "oneKeyBoxes"}) set(key, Value::map());
}
