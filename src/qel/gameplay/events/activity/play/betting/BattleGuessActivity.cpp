#include "qel/gameplay/events/activity/play/betting/BattleGuessActivity.h"

#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
void BattleGuessActivity::synchronize(const Value& data) {
  BaseActivity::synchronize(data);
  _winTimes = data["winTimes"].asInt32(_winTimes);
  if (data.has("battles")) _battles.clear();
  for (const Value& battle : data["battles"].items()) _battles.emplace_back().synchronize(battle);
  if (data.has("bets")) _bets.clear();
  for (const auto& [reportId, bet] : data["bets"].entries()) _bets[reportId].synchronize(bet);
}

const BattleGuessTime* BattleGuessActivity::findBet(const BattleGuessRecord& battle) const {
  const auto found = _bets.find(battle.getReportId());
  return found == _bets.end() ? nullptr : &found->second;
}

Value BattleGuessActivity::getWayBack(const ActivitySystem& activities) {
  const BaseActivity* bets = activities.getActivityByType("Bet_Config");
  if (!bets) return Value::map({{"viewName", "homeView"}});
  return Value::map({{"viewName", "BattleGuessMainView"}, {"enterReport", true}, {"activityId", bets->getId()}});
}
