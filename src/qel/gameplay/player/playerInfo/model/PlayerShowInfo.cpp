#include "qel/gameplay/player/playerInfo/model/PlayerShowInfo.h"

void PlayerShowInfo::sync(const Value& data) {
  _basicInfo.sync(data);
  _team.sync(data);
  if (data.has("rankInfo")) _rankInfo = data["rankInfo"];
  if (data.has("gameInfo")) _gameInfo = data["gameInfo"];
}

void PlayerShowArenaInfo::sync(const Value& data) {
  PlayerShowInfo::sync(data);
  constexpr int64_t kEnergyPerFirstHand = 1000;
  if (data.has("energyInfo")) _basicInfo.lowerEnergyBase(kEnergyPerFirstHand * _team.getTeamFirstHandByPos(0));
}

void PlayerShowPeakBattleInfo::sync(const Value& data) {
  _basicInfo.sync(data["displayer"]);
  const Value& team = data["teamInfo"];
  _team.sync(Value::map({{"team", team["teamInfo"]}, {"heroes", team["heroInfo"]}}));
}
