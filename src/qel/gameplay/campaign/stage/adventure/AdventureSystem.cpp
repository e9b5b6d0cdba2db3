/*
 * Connects the adventure's model to the server and to the views. Player data flows into
 * `AdventureStage`, whose state the query methods read, while the requests go out through
 * `StageService`. Answers come back in two ways: the box calls its caller back, and the fast
 * reward and the friends' call are announced as events.
 */
#include "qel/gameplay/campaign/stage/adventure/AdventureSystem.h"

#include "qel/base/config/GameConfigs.h"
#include "qel/gameplay/campaign/stage/StageEvents.h"
#include "qel/gameplay/campaign/stage/adventure/AdventureStage.h"
#include "qel/gameplay/campaign/stage/controller/StageSystem.h"
#include "qel/gameplay/campaign/stage/service/StageService.h"
#include "qel/gameplay/heroes/hero/team/TeamBook.h"
#include "qel/gameplay/player/develop/model/Player.h"

AdventureStage& AdventureSystem::getStage() const {
  // The stage itself belongs to `StageSystem`; the cast relies on the stage it holds under
  // `kAdventure` being an `AdventureStage`.
  return static_cast<AdventureStage&>(*_stageSystem->getStage(StageType::kAdventure));
}

void AdventureSystem::syncLogin(std::string_view, const Value& data) { getStage().sync(data); }

void AdventureSystem::syncDiff(std::string_view, const Value& data) {
  // Must be read before the sync. Comparing addresses tells whether the player has moved on:
  // beating one of several bosses leaves the point the same and sends no event.
  const AdventureStagePoint* before = &getStage().getCurrentPoint();
  getStage().sync(data);
  if (&getStage().getCurrentPoint() != before) dispatch(Event(EVT_ADVENTURE_CHANGEPOINT_SUCC));
}

bool AdventureSystem::hasAdventureTeam() const {
  return !getStage().getPlayer()->getTeamBook()->getTeam(TeamType::kAdventure)->getMembers().empty();
}

bool AdventureSystem::isShowAdventureNewOpenAnim() const {
  const AdventureStagePoint& point = getStage().getCurrentPoint();
  // No star yet means that the point's first boss is still next. `checkChallenge` then covers both
  // the previous point and the player's level.
  return getStage().isUnlock() && point.getStarCount() == 0 && point.checkChallenge();
}

bool AdventureSystem::isShowHomeAdventureBubble() const {
  return !GameConfigs::isOn("closeAdventureStage") && getStage().canOpenBox();
}

void AdventureSystem::requestEnterAdventureStage() { _service->requestEnterAdventureStage(false, {}); }

void AdventureSystem::requestLeaveAdventureStage() { _service->requestLeaveAdventureStage(false, {}); }

void AdventureSystem::requestAdventureBox(bool pay, OnRewards callback) {
  _service->requestAdventureBox(Value::map({{"pay", pay}}), true,
                                onSuccess([callback](const Value& data) { callback(data["rewards"]); }));
}

void AdventureSystem::requestFastRewardData() {
  _service->requestFastReward(
      true, onSuccess([this](const Value& data) { dispatch(Event(EVT_ADVENTURE_FASTREWARD_SUESS, data)); }));
}

void AdventureSystem::requestCallFriendsData() {
  _service->requestCallFriends(
      true, whileAlive([this](const Response& answer) {
        // Both events carry the same map, so a listener tells a refusal only by the event's name.
        dispatch(Event(answer.isSuccess() ? EVT_ADVENTURE_CALLFRIENDS_SUESS : EVT_ADVENTURE_CALLFRIENDS_REFUSED,
                       Value::map({{"data", answer.data}, {"d", answer.d}})));
      }));
}
