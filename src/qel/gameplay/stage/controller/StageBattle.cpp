/*
 * Follows one fight through the callbacks of BattleMainMediator and opens its result popup. Two
 * flags gate the popup: onGainFinishData leads to _isAnswered, at once for an unsettled fight or
 * else with the server's reply, and onBattleFinished sets _isShown. The reply and the end of the
 * fight both try showResult, so whichever comes last opens it. The system is held weakly, so it is
 * checked before use.
 */
#include "qel/gameplay/stage/controller/StageBattle.h"

#include <algorithm>
#include <map>
#include <vector>

#include "qel/base/view/ViewEvents.h"
#include "qel/battle/core/records/BattleRecords.h"
#include "qel/battle/view/BattleMainMediator.h"
#include "qel/gameplay/stage/controller/StageSystem.h"

namespace {

constexpr size_t kBest = 3;

}  // namespace

StageBattle::StageBattle(StageSystem* system, std::string pointId, const Ref<StageBattleSession>& session,
                         bool isSettled)
    : _system(system), _pointId(std::move(pointId)), _session(session), _isSettled(isSettled) {}

void StageBattle::onGainFinishData(BattleMainMediator&, const FinishRecord& finish) {
  _hasWon = finish.result == kBattleSideAWin;
  // Without a server request there is nothing to wait for. This branch doesn't call showResult, so
  // onBattleFinished has to come after it.
  if (!_isSettled || !_system) {
    _isAnswered = true;
    return;
  }
  // The lambda holds a Ref to this object, which keeps it alive until the reply arrives.
  _system->requestFinish(_pointId, _session->getResultSummary(), [self = Ref<StageBattle>(this)](const Value& rewards) {
    self->_rewards = rewards;
    self->_isAnswered = true;
    self->showResult();
  });
}

void StageBattle::onBattleFinished(BattleMainMediator&, const FinishRecord&) {
  _isShown = true;
  showResult();
}

void StageBattle::showResult() {
  if (!_isShown || !_isAnswered || !_system) return;
  // Clearing the flag makes a second call return early, so the popup opens once for each finished
  // fight.
  _isShown = false;
  _system->dispatch(PopupEvent("stageResultView", Value::map({{"pointId", _pointId},
                                                              {"hasWon", _hasWon},
                                                              {"isSettled", _isSettled},
                                                              {"rewards", _rewards},
                                                              {"best", findBestFighters()}})));
  _system->showLevelup();
}

// Replays the session's records and credits damage to the units of side A. If A1 begins run 7 and
// two enemies are hurt in it for 30 and 20, A1 gets 50.
Value StageBattle::findBestFighters() const {
  struct Fighter {
    std::string heroId;
    int64_t damage = 0;
  };
  const IRecordsProvider& records = _session->getBattleRecordsProvider();
  std::map<std::string, Fighter> fighters;
  std::map<int64_t, std::string> actors;  // of each run
  for (int frame = 0; frame <= records.getTotalFrames(); ++frame)
    for (const IRecordsProvider::Event& event : records.allRecordsAtFrame(frame)) {
      const std::string& id = records.getTimelines()[event.timeline].id;
      // Units of side A alone enter the map, so it also serves below to tell friend from enemy.
      if (event.name == NewUnitRecord::kEvent && event.data["side"].asInt() == kBattleSideA)
        fighters[id].heroId = event.data["proto"].asText();
      // A hurt record names the victim and the run, not who struck, so the run's owner is
      // remembered here.
      if (event.name == BeginSkillRecord::kEvent) actors[event.data["act"].asInt()] = id;
      // Damage taken by side A doesn't count.
      if (event.name != HurtRecord::kEvent || fighters.contains(id)) continue;
      if (auto actor = fighters.find(actors[event.data["act"].asInt()]); actor != fighters.end())
        actor->second.damage += event.data["eft"].asInt();
    }
  std::vector<Fighter> order;
  for (const auto& [id, fighter] : fighters) order.push_back(fighter);
  // The sort is stable, so fighters with equal damage stay in the order of their unit ids.
  std::stable_sort(order.begin(), order.end(), [](const Fighter& a, const Fighter& b) { return a.damage > b.damage; });
  // With five fighters three remain; with two, both do.
  order.resize(std::min(order.size(), kBest));
  Value best = Value::list();
  for (const Fighter& fighter : order) best.add(Value::map({{"heroId", fighter.heroId}, {"damage", fighter.damage}}));
  return best;
}

void StageBattle::tryLeaving(BattleMainMediator&, LeaveAnswer answer) { answer(true, false); }

void StageBattle::onLeavingBattle(BattleMainMediator& sender) {
  sender.dispatch(SceneEvent(EVT_SWITCH_SCENE, "mainScene", {}, Value::map({{"viewName", "stageView"}})));
}

void StageBattle::onChangeSpeedLevel(BattleMainMediator&, const std::string& level) {
  if (_system) _system->keepBattleSetting(level, {});
}
void StageBattle::onAMStateChanged(BattleMainMediator&, bool isAuto) {
  if (_system) _system->keepBattleSetting({}, isAuto);
}
