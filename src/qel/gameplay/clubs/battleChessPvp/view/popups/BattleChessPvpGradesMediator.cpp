#include "qel/gameplay/clubs/battleChessPvp/view/popups/BattleChessPvpGradesMediator.h"

#include "qel/assets/rows/GoalListWidget.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/clubs/battleChessPvp/BattleChessPvpEvents.h"
#include "qel/gameplay/clubs/battleChessPvp/controller/BattleChessPvpSystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"

void BattleChessPvpGradesMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("AutoChessPVP_GradeRewards"));
  _rows = bindWidget<GoalListWidget>("main.rows", {.sortsByState = true});
  mapEventListener(EVT_BATTLE_CHESS_STANDING_CHANGED, &BattleChessPvpGradesMediator::refreshView);
  refreshView();
}

void BattleChessPvpGradesMediator::refreshView() {
  const BattleChessPvp& model = _pvpSystem->getBattleChessPvpModel();
  std::vector<GoalRow> rows;
  for (const auto& [id, grade] : ConfigReader::getDataTable("AutoChessPVPGrade").entries())
    rows.push_back(withTaskButton({.title = Strings::get(grade["Name"].text()),
                                   .picture = grade["Badge"].asText(),
                                   .current = model.getMaxScore(),
                                   .target = grade["ScoreLow"].asInt(),
                                   .rewards = grade["Reward"],
                                   .isDone = model.getReceiveReward().contains(id)},
                                  whileAlive([this, gradeId = grade["Id"]] { claim(gradeId); })));
  _rows->refresh(std::move(rows));
}

void BattleChessPvpGradesMediator::claim(const Value& gradeId) {
  _pvpSystem->requestReceiveReward(
      gradeId, onSuccess([this](const Value& data) { _developSystem->showRewards(data["rewards"]); }));
}
