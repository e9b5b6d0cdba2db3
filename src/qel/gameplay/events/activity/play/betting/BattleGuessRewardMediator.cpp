/*
 * Fills a popup list with the activity's reward rows. Entering copies the rows, titles the frame
 * and builds the list, which then calls back with a cell and an index for each row it shows.
 */
#include "qel/gameplay/events/activity/play/betting/BattleGuessRewardMediator.h"

#include "qel/assets/rows/RewardRow.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/events/activity/play/betting/BattleGuessActivity.h"

void BattleGuessRewardMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  if (const auto* activity = data["activity"].asObject<BattleGuessActivity>()) _rows = activity->getRewardInfo();
  bindFrame(Strings::get("Battle_Bet_Rewards"), bind(&BattleGuessRewardMediator::onClickClose));
  // The rows must be set before this, since the lambda keeps a copy of their count and would not
  // follow a later change.
  LuaTableView::placeOn(child("main.list"), {.cellNumFunc = [count = _rows.size()] { return count; },
                                             .cellTemplate = Ref<Node>(child("clone_cell")),
                                             .fillCell = bind(&BattleGuessRewardMediator::fillCell)})
      ->reloadData();
}

void BattleGuessRewardMediator::fillCell(Node* cell, int index) {
  const Value& row = _rows[index];
  const bool isForWins = row["times"].isOn();
  cell->setText("txt_title", Strings::get(isForWins ? "Battle_Bet_Win_Rewards" : "Battle_Bet_Lose_Rewards"));
  // Lost-bet rows clear the text, so a cell that showed a win row before does not keep its number.
  cell->setText("txt_times", isForWins ? row["times"].asText() : "");
  cell->setText("txt_desc", Strings::get(row["translate"].text()));
  fillRewardRow(*this, cell->child("rewards"), ConfigReader::getRecordById("Reward", row["reward"].text())["Content"]);
}
