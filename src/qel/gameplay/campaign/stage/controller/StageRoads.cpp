// What `StageSystem` does for the hard stage and the adventure.
#include "engine/nodes/Text.h"
#include "qel/base/config/GameConfigs.h"
#include "qel/gameplay/campaign/stage/StageEvents.h"
#include "qel/gameplay/campaign/stage/adventure/AdventureStage.h"
#include "qel/gameplay/campaign/stage/controller/StageSystem.h"
#include "qel/gameplay/campaign/stage/model/HardStagePoint.h"
#include "qel/gameplay/campaign/stage/service/StageService.h"
#include "qel/gameplay/player/develop/model/Player.h"

// ---- the hard stage

void StageSystem::requestEnterHardStage(const Value& params, const std::vector<std::string>& loadingList,
                                        int teamIndex) {
  if (auto* point = dynamic_cast<HardStagePoint*>(getPointById(params["pointId"].text())))
    _battles->enterHard(*point, params, loadingList, teamIndex);
}

void StageSystem::requestSaveHardTeam(const std::string& mapId, const std::string& pointId, const Value& teams,
                                      Callback<void()> callback, bool blockUI) {
  _service->requestSaveHardTeam(Value::map({{"mapId", mapId}, {"pointId", pointId}, {"teams", teams}}), blockUI,
                                onSuccess([callback] { callback(); }));
}

void StageSystem::requestLeaveHardStage(const std::string& mapId, const std::string& pointId) {
  _service->requestLeave(Value::map({{"mapId", mapId}, {"pointId", pointId}}), false, {});
}

void StageSystem::requestHardPointReward(const std::string& pointId, std::string_view type) {
  _service->requestHardPointReward(Value::map({{"pointId", pointId}, {"type", type}}), true,
                                   tellRewards(EVT_HARDSTAGE_POINTREWARD_SUCC));
}

void StageSystem::requestOneKeyGetHardReward() {
  _service->requestOneKeyGetReward(Value::map(), true, tellRewards(EVT_STAGE_BOX_RECEIVE_SUCC));
}

void StageSystem::setHardTextStyle(Text* label, int teamIndex) {
  label->setTextColor(Color::hex(teamIndex == 1 ? 0xffc46a : 0x9fe0ff));
}

// ---- the adventure

AdventureStage& StageSystem::getAdventure() const {
  return static_cast<AdventureStage&>(*getStage(StageType::kAdventure));
}

void StageSystem::syncAdventure(const Value& saStages) {
  const AdventureStagePoint* before = &getAdventure().getCurrentPoint();
  getAdventure().sync(saStages);
  if (&getAdventure().getCurrentPoint() != before) dispatch(Event(EVT_ADVENTURE_CHANGEPOINT_SUCC));
}

bool StageSystem::hasAdventureTeam() const {
  return !getAdventure().getPlayer()->getTeamBook()->getTeam(TeamType::kAdventure)->getMembers().empty();
}

void StageSystem::requestEnterAdventureStage() { _service->requestEnterAdventureStage(false, {}); }

void StageSystem::requestLeaveAdventureStage() { _service->requestLeaveAdventureStage(false, {}); }

void StageSystem::requestAdventureBox(bool pay, OnRewards callback) {
  _service->requestAdventureBox(Value::map({{"pay", pay}}), true,
                                onSuccess([callback](const Value& data) { callback(data["rewards"]); }));
}

void StageSystem::requestFastRewardData() {
  _service->requestFastReward(
      true, onSuccess([this](const Value& data) { dispatch(Event(EVT_ADVENTURE_FASTREWARD_SUESS, data)); }));
}

void StageSystem::requestCallFriendsData() {
  _service->requestCallFriends(
      true, whileAlive([this](const Response& answer) {
        dispatch(Event(answer.isSuccess() ? EVT_ADVENTURE_CALLFRIENDS_SUESS : EVT_ADVENTURE_CALLFRIENDS_REFUSED,
                       Value::map({{"data", answer.data}, {"d", answer.d}})));
      }));
}

bool StageSystem::isShowAdventureNewOpenAnim() const {
  const AdventureStagePoint& point = getAdventure().getCurrentPoint();
  return getAdventure().isUnlock() && point.getStarCount() == 0 && point.checkChallenge();
}

bool StageSystem::isShowHomeAdventureBubble() const {
  return !GameConfigs::isOn("closeAdventureStage") && getAdventure().canOpenBox();
}
