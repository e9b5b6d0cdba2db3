#include "qel/gameplay/contests/clubArena/model/ClubArenaSeason.h"

#include "qel/base/config/ConfigReader.h"

void ClubArenaSeason::synchronize(const Value& data) {
  if (data["seasonId"]) {
    _id = data["seasonId"].asText();
    _config = ConfigReader::getRecordById("ClubArenaSeason", _id);
  }
  if (data["themes"]) _theme.syncByList(data["themes"]);
  if (data["curState"]) _curState = static_cast<ClubArenaSeasonType>(data["curState"].asInt32());
  if (data["nextState"]) _nextState = static_cast<ClubArenaSeasonType>(data["nextState"].asInt32());
  if (data["matchGsList"]) _matchGsList = data["matchGsList"];
  _startTime = data["startTime"].asInt(_startTime);
  _endTime = data["endTime"].asInt(_endTime);
  _stateChangeTimeMs = data["stateChangeTime"].asInt(_stateChangeTimeMs);
  _newSeason = data["newSeason"].asInt(_newSeason);
  _isCross = data["cross"].asFlag(_isCross);
}
