#include "qel/gameplay/clubs/battleChessPvp/model/BattleChessPvp.h"

void BattleChessPvp::syncDiff(const Value& data) {
  if (data["score"].isNumber()) _lastScore = std::exchange(_score, data["score"].asInt());
  for (const auto& [key, number] : {std::pair{"maxScore", &_maxScore},
                                    {"battleCnt", &_battleCnt},
                                    {"dailyBattleCnt", &_dailyBattleCnt},
                                    {"dailyWinCnt", &_dailyWinCnt},
                                    {"seasonStart", &_seasonStart},
                                    {"seasonEnd", &_seasonEnd},
                                    {"reqMatchSec", &_reqMatchSec},
                                    {"rankSize", &_rankSize}})
    *number = data[key].asInt(*number);
  for (const auto& [key, text] : {std::pair{"grade", &_grade},
                                  {"maxGrade", &_maxGrade},
                                  {"lastGrade", &_lastGrade},
                                  {"atSeason", &_atSeason},
                                  {"lastSeason", &_lastSeason},
                                  {"seasonCard", &_seasonCard}})
    if (data[key].isText() || data[key].isNumber()) *text = data[key].asText();
  if (data["playerPvpState"].isNumber())
    _playerPvpState = static_cast<BattleChessPvpMatch>(data["playerPvpState"].asInt32());
  for (const auto& [id, card] : data["battleCardPool"].entries()) _battleCardPool[id].syncData(card);
  for (const auto& [gradeId, taken] : data["receiveReward"].entries()) _receiveReward.insert(gradeId);
}

void BattleChessPvp::syncRank(const Value& data) {
  if (!_rankModel) _rankModel = BattleChessPvpRank();
  _rankModel->syncData(data);
}

void BattleChessPvp::cleanup() {
  _rankModel.reset();
  _receiveReward.clear();
}
