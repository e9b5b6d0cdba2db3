/*
 * Keeps the guide's entries in step with the player's data and turns reward requests into popups,
 * refresh events and an outcome.
 */
#include "qel/gameplay/contests/pageant/guide/BeautyStrategySystem.h"

#include "engine/files/UserDefaults.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/contests/pageant/PageantEvents.h"
#include "qel/gameplay/contests/pageant/service/BeautyStrategyService.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"

std::string BeautyStrategySystem::getRid() const { return _developSystem->getPlayer()->getRid(); }

void BeautyStrategySystem::sync(const Value& info) {
  if (!info["flowerStrategyInfos"]) return;
  // The marks on the device are kept per player, so the owner is set before the list takes over
  // the data. Data without infos leave everything as it was.
  for (BeautyStrategyEntry& entry : getList()) entry.setOwner(getRid());
  _list.sync(info["flowerStrategyInfos"]);
}

void BeautyStrategySystem::setIsNew(std::string_view id, bool isNew) {
  if (BeautyStrategyEntry* entry = getStrategyById(id)) entry->setIsNew(isNew);
}

bool BeautyStrategySystem::hasPoppedOut() const {
  return UserDefaults::getText(BeautyStrategyIsPoppedOutFirstKey + getRid()).empty();
}

void BeautyStrategySystem::markOpened() {
  UserDefaults::setText(BeautyStrategyIsPoppedOutFirstKey + getRid(), "opened");
}

void BeautyStrategySystem::requestReward(const Value& params, Callback<void(Outcome)> callback) {
  const auto answered = [this, callback](const Response& response) {
    // Success with no rewards is its own outcome, since no popup opens then. Both refresh events
    // go out even after a refusal.
    const bool hasRewards = response.isSuccess() && response.data.size() > 0;
    if (hasRewards) dispatch(PopupEvent("getRewardView", Value::map({{"rewards", response.data}})));
    dispatch(Event(EVT_BEAUTY_STRATEGY_STATUS_REFRESH));
    dispatch(Event(EVT_REDPOINT_REFRESH));
    // Called last because the status event rebuilds the task rows; a stamp started earlier would
    // play on a row that is then removed.
    callback(hasRewards ? Outcome::kRewardsShown : response.isSuccess() ? Outcome::kNothingShown : Outcome::kRefused);
  };
  _service->requestReward(params, whileAlive(answered), true);
}
