// The requests of `TowerSystem`, except those for fights.

#include "qel/assets/Shorthand.h"
#include "qel/gameplay/challenges/tower/TowerEvents.h"
#include "qel/gameplay/challenges/tower/controller/TowerSystem.h"
#include "qel/gameplay/challenges/tower/service/TowerService.h"
#include "qel/gameplay/heroes/hero/team/TeamBook.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/rules/heroes/TeamRecord.h"

ResponseCallback TowerSystem::announce(EventType type) {
  return onSuccess([this, type](const Value& data) { dispatch(Event(type, Value::map({{"response", data}}))); });
}

void TowerSystem::requestTowerInfo(Done callback, Done onRefused) {
  _towerService->requestTowerInfo(
      Value::map(), true, whileAlive([this, callback, onRefused](const Response& answer) {
        if (answer.resCode == TowerRules::kSeasonNotBegun)
          ui::toast(*this, "Tower_Text126",
                    Value::map({{"starttime", ConfigReader::getConfigValue("Tower_NewSeasonStartTime")}}));
        if (!answer.isSuccess()) return onRefused();
        _nextResetTime = findNextResetTime();
        _hasUpdateData = true;
        _towerModel.synchronize(answer.data);
        callback();
      }));
}

// ---- Floors

void TowerSystem::requestFloorUp(const std::string& floor, const Value& upFloors, Done callback) {
  Value params = Value::map({{"floor", floor}});
  if (upFloors) params.set("upFloors", upFloors);
  _towerService->requestFloorUp(params, true, onSuccess(callback));
}

void TowerSystem::requestBoxReward(const std::string& floor) {
  _towerService->requestBoxReward(Value::map({{"floor", floor}}), true, announce(EVT_TOWER_GETBOXREWARD_SUCC));
}

void TowerSystem::requestBuyBoxReward(const std::string& floor, int buyTimes) {
  _towerService->requestBuyBoxReward(Value::map({{"floor", floor}, {"buyTimes", buyTimes}}), true,
                                     announce(EVT_TOWER_BUYBOX_SUCC));
}

void TowerSystem::requestBuyBuff(const std::string& floor, const std::string& buffId, const std::string& toHeroId) {
  _towerService->requestBuyBuff(Value::map({{"floor", floor}, {"buffId", buffId}, {"toHeroId", toHeroId}}), true,
                                announce(EVT_TOWER_BUYBUFF_SUCC));
}

void TowerSystem::buyBuff(const Value& buffData, const std::string& toHeroId) {
  const std::string floorId = buffData["floorId"].asText(), buffId = buffData["id"].asText();
  if (_towerModel.getOneKeyBuffs().has(floorId)) return requestOneKeyBuyBuff(floorId, buffId, toHeroId);
  requestBuyBuff(floorId, buffId, toHeroId);
}

// ---- Heroes

void TowerSystem::requestAutoSetTeam() {
  _towerService->requestAutoSetTeam(
      Value::map(), true, onSuccess([this](const Value& data) {
        _developSystem->getTeamBook()->sync(Value::map({{std::string(TeamType::kTower), data["team"]}}));
        dispatch(Event(EVT_TOWER_ONEKEYEMBATTLE_SUCC, Value::map()));
        ui::toast(*this, TeamRecord::fromValue(data["team"]).getWave(0).empty() ? "Tower_Text46" : "Team_Saved");
      }));
}

void TowerSystem::requestEmBattle(const Value& teamData, const Value& targetHeroInfo) {
  _towerService->requestEmBattle(
      Value::map({{"team", teamData}}), true, onSuccess([this, targetHeroInfo] {
        dispatch(Event(EVT_TOWER_EMBATTLE_SUCC, Value::map({{"targetHeroInfo", targetHeroInfo}})));
        ui::toast(*this, "Team_Saved");
      }));
}

void TowerSystem::requestChangeTowerImg(const std::string& imgId) {
  _towerService->requestChangeTowerImg(Value::map({{"imgId", imgId}}), true, announce(EVT_TOWER_CHANGEARATAR_SUCC));
}

// ---- Leaderboards and rewards

ResponseCallback TowerSystem::takeRankPage(const std::string& phase, bool isSub, Done callback) {
  return onSuccess([=, this](const Value& page) {
    _towerModel.syncRankData(page, phase, isSub);
    dispatch(Event(EVT_RANK_REQUEST_SUCC));
    callback();
  });
}

void TowerSystem::requestTowerLb(const std::string& phase, int64_t lbStart, int64_t lbEnd, Done callback) {
  _towerService->requestTowerLb(Value::map({{"phase", phase}, {"lbStart", lbStart}, {"lbEnd", lbEnd}}), true,
                                takeRankPage(phase, false, std::move(callback)));
}

void TowerSystem::requestTowerSubLb(const std::string& phase, int64_t lbStart, int64_t lbEnd, Done callback) {
  _towerService->requestTowerSubLb(Value::map({{"phase", phase}, {"lbStart", lbStart}, {"lbEnd", lbEnd}}), true,
                                   takeRankPage(phase, true, std::move(callback)));
}

void TowerSystem::requestAchievementReward(int seasonId, const std::string& phaseId) {
  _towerService->requestAchievementReward(Value::map({{"seasonId", seasonId}, {"phaseId", phaseId}}), true,
                                          announce(EVT_TOWER_GETACHIEVEMENTEWARD_SUCC));
}

void TowerSystem::requestAllBeforeAchReward() {
  _towerService->requestAllBeforeAchReward(Value::map(), true, announce(EVT_TOWER_GETACHIEVEONEKEY_SUCC));
}

void TowerSystem::requestSeasonScoreReward(int64_t score) {
  _towerService->requestSeasonScoreReward(Value::map({{"score", score}}), true,
                                          announce(EVT_TOWER_GETSCOREREWARD_SUCC));
}

// ---- The one-key climb

void TowerSystem::requestOneKeyFloorUp() {
  _towerService->requestOneKeyFloorUp(
      Value::map(), true, onSuccess([this](const Value& data) {
        _towerModel.setCanOneKeyFloorUp(false);
        dispatch(Event(EVT_TOWER_ONEKEY_SUCC, Value::map({{"resCode", GS_SUCCESS}, {"data", data}})));
      }));
}

void TowerSystem::requestSkipOneKeyFloorUp(Done callback) {
  _towerService->requestSkipOneKeyFloorUp(Value::map(), true, onSuccess([this, callback] {
                                            _towerModel.setCanOneKeyFloorUp(false);
                                            callback();
                                          }));
}

void TowerSystem::requestOneKeyBuyBox(const std::string& floorId, int times) {
  _towerService->requestOneKeyBuyBox(Value::map({{"floorId", floorId}, {"times", times}}), true,
                                     announce(EVT_TOWER_ONEKEYBUYBOX_SUCC));
}

void TowerSystem::requestOneKeyBuyBuff(const std::string& floorId, const std::string& buffId,
                                       const std::string& toHeroId) {
  _towerService->requestOneKeyBuyBuff(Value::map({{"floorId", floorId}, {"buffId", buffId}, {"toHeroId", toHeroId}}),
                                      true, announce(EVT_TOWER_BUYBUFF_SUCC));
}

void TowerSystem::requestSkipBuffFloor(const std::string& floorId, Callback<void(bool)> callback) {
  _towerService->requestSkipBuffFloor(Value::map({{"floorId", floorId}}), false,
                                      [callback](const Response& answer) { callback(answer.isSuccess()); });
}
