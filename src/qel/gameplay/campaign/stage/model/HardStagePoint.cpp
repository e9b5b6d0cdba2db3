/*
 * Keeps what the server tells about a two-team point: the teams, who won the first battle, and
 * which rewards were taken. Reward states aren't stored but worked out on each call from the
 * progress in the base class and the two taken flags. `_startBattleIndex` and
 * `_isFinishFirstBattle` are set together in `sync`, so they always agree.
 */
#include "qel/gameplay/campaign/stage/model/HardStagePoint.h"

#include "qel/base/text/Strings.h"
#include "qel/gameplay/campaign/stage/model/BaseStage.h"
#include "qel/gameplay/campaign/stage/model/StageRewards.h"

namespace {

// Being earned is checked first, so a taken flag has no effect until then.
kHardPointRewardStatus judgeHardReward(bool isEarned, bool isTaken) {
  using enum kHardPointRewardStatus;
  return !isEarned ? kUnFinish : isTaken ? kAllGet : kCanGet;
}

}  // namespace

// The order matters: `getTeamByIndex` finds team 1 at position 0 and team 2 at position 1.
HardStagePoint::HardStagePoint(std::string pointId, Player* player)
    : BaseStagePoint(std::move(pointId), "StageHardPoint"),
      _teamList{{{"sunTeam", make<Team>(player), 1}, {"moonTeam", make<Team>(player), 2}}} {}

void HardStagePoint::sync(const Value& data) {
  BaseStagePoint::sync(data);
  for (const TeamEntry& entry : _teamList)
    if (const Value& team = data["teams"][entry.id]) entry.team->sync(team);
  // A change without `firstWinner` leaves the battle state alone. An id that matches neither team
  // sets the index back to 0 and ends the state between battles.
  if (const Value& teamId = data["firstWinner"]) {
    _startBattleIndex = getTeamIndexByTeamId(teamId.text()).value_or(0);
    _isFinishFirstBattle = _startBattleIndex != 0;
  }
  // These flags can only turn on: a later change without them, or with them off, doesn't undo a
  // taken reward.
  _firstRewarded |= data["firstRewarded"].isOn();
  _allStarRewarded |= data["allStarRewarded"].isOn();
}

std::optional<int> HardStagePoint::getTeamIndexByTeamId(std::string_view teamId) const {
  for (const TeamEntry& entry : _teamList)
    if (entry.id == teamId) return entry.index;
  return {};
}

std::string HardStagePoint::getTeamNameByIndex(int index) {
  return Strings::get(index == 1 ? "Stage_Hard_UI_2" : "Stage_Hard_UI_3");
}

// Point 3 gives point 2 of the same map; point 1 gives the last point of the map before.
const HardStagePoint* HardStagePoint::findPointBefore() const {
  if (getIndex() > 1) return static_cast<HardStagePoint*>(getOwner()->getPointByIndex(getIndex() - 1));
  const BaseStageMap* map = getOwner()->getOwner()->getMapByIndex(getOwner()->getIndex() - 1);
  return map ? static_cast<HardStagePoint*>(map->getPointByIndex(map->getPointCount())) : nullptr;
}

// Index 0, when no first battle is won, has no entry of its own and relies on the default, team
// 1's number.
int64_t HardStagePoint::getRecommendCombat(int teamIndex) const {
  const Value& combats = getConfig()["CombatValue"];
  return combats[teamIndex - 1].asInt(combats[0].asInt());
}

Value HardStagePoint::getFirstKillReward() const { return StageRewards::getContent(getConfig()["FirstKillReward"]); }

Value HardStagePoint::getAllStarReward() const { return StageRewards::getContent(getConfig()["AllStarReward"]); }

kHardPointRewardStatus HardStagePoint::getFirstRewardStatus() const {
  return judgeHardReward(isPass(), _firstRewarded);
}

kHardPointRewardStatus HardStagePoint::getStarRewardStatus() const {
  return judgeHardReward(getStarCount() >= 3, _allStarRewarded);
}

// With the first reward taken and only two stars, this gives `kUnFinish`, not `kAllGet`.
kHardPointRewardStatus HardStagePoint::getRewardStatus() const {
  return getFirstRewardStatus() == kHardPointRewardStatus::kCanGet ? kHardPointRewardStatus::kCanGet
                                                                   : getStarRewardStatus();
}
