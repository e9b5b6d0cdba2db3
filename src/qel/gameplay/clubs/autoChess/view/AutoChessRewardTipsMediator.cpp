#include "qel/gameplay/clubs/autoChess/view/AutoChessRewardTipsMediator.h"

#include <cmath>

#include "qel/assets/rows/GoalListWidget.h"
#include "qel/base/text/Strings.h"
#include "qel/rules/autoChess/ChessRun.h"

namespace {

std::string describeStarOdds(const Value& weights) {
  double total = 0;
  for (const Value& weight : weights.items()) total += weight.asNumber();
  std::string odds;
  for (size_t star = 1; star <= weights.size(); ++star)
    if (const int64_t percent = std::lround(100 * weights[star - 1].asNumber() / total); percent > 0)
      odds += "  " + Strings::get("AutoChess_StarOdds", {{"star", star}, {"percent", percent}});
  return Strings::get("AutoChess_StageOdds", {{"odds", odds}});
}

}  // namespace

void AutoChessRewardTipsMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("AutoChess_Rewards"));
  std::vector<GoalRow> rows;
  for (int stageId = 1; stageId <= ChessRun::getStageCount(); ++stageId) {
    const Value& stage = ChessRun::getStage(stageId);
    rows.push_back({.title = Strings::get("AutoChess_StageNumber", {{"stage", stageId}}),
                    .text = describeStarOdds(stage["StarWeights"]),
                    .rewards = stage["Reward"],
                    .note = Strings::get("Friend_UI11", {{"value", stage["TargetCombat"]}})});
  }
  bindWidget<GoalListWidget>("main.rows")->refresh(std::move(rows));
}
