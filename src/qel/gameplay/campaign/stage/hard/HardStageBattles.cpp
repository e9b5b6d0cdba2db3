#include "qel/gameplay/campaign/stage/hard/HardStageBattles.h"

#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/campaign/stage/controller/StageBattles.h"
#include "qel/gameplay/campaign/stage/controller/StageSystem.h"
#include "qel/gameplay/campaign/stage/model/HardStagePoint.h"
#include "qel/gameplay/campaign/stage/service/StageService.h"
#include "qel/gameplay/shared/battle/BattleRoad.h"
#include "story/StoryDirector.h"

void HardStageBattles::requestEnterHardStage(const Value& params, const std::vector<std::string>& loadingList,
                                             int teamIndex) {
  auto* point = dynamic_cast<HardStagePoint*>(_stageSystem->getPointById(params["pointId"].text()));
  if (!point) return;
  BattleRoad::enter(
      *this, [=, this](ResponseCallback answered) { _service->requestEnter(params, true, std::move(answered)); },
      [=, this](const Value& data) {
        BattlePlan plan = _battles->makePlan(*point, data["battleData"], loadingList);
        // Whoever leaves the second battle loses the first win too, so the player is asked.
        plan.asksBeforeLeaving = !params["params"]["firstBattle"].isOn();
        plan.leaveQuestion = "Stage_Hard_UI_6";
        plan.showResult = [=, this, showLast = plan.showResult](BattleRoad& road, const Value& answer) {
          if (answer["pass"].isOn() && params["params"]["firstBattle"].isOn())
            return lineUpOtherTeam(*point, teamIndex);
          showLast(road, answer);
        };
        return plan;
      });
}

void HardStageBattles::lineUpOtherTeam(HardStagePoint& point, int teamIndex) {
  _storyDirector->notifyWaiting("battle_finish");
  dispatch(SceneEvent(EVT_SWITCH_SCENE, "mainScene", {},
                      Value::map({{"viewName", "HardStageEmbattleView"},
                                  {"point", Ref<BaseStagePoint>(&point)},
                                  {"selectIndex", HardStagePoint::getOtherTeamIndex(teamIndex)},
                                  {"backStage", true}})));
}

void HardStageBattles::requestSaveHardTeam(const std::string& mapId, const std::string& pointId, const Value& teams,
                                           Callback<void()> callback, bool blockUI) {
  _service->requestSaveHardTeam(Value::map({{"mapId", mapId}, {"pointId", pointId}, {"teams", teams}}), blockUI,
                                onSuccess([callback] { callback(); }));
}

void HardStageBattles::requestLeaveHardStage(const std::string& mapId, const std::string& pointId) {
  _service->requestLeave(Value::map({{"mapId", mapId}, {"pointId", pointId}}), false, {});
}
