#include "qel/gameplay/challenges/tower/model/TowerModel.h"

#include <algorithm>

void TowerModel::synchronize(const Value& data) {
  _data = {};
  syncPlayerTower(data);
}

void TowerModel::syncPlayerTower(const Value& data) {
  for (const auto& [key, value] : data.entries()) _data.set(key, value);
  for (const Value& phase : data["phases"].items()) getTowerStageById(phase["phaseId"].asText())->synchronize(phase);
  TowerStage* stage = getTowerStageById(getCurStageId());
  if (data.has("floors") || data.has("phaseId")) stage->initFloors();
  stage->syncFloors(_data["floors"]);
  stage->syncExtraData(_data["extraData"]);
}

void TowerModel::syncDelPlayerTowerData(const Value& data) {
  for (const auto& [key, gone] : data.entries()) {
    if (!gone.isMap()) _data.erase(key);
    for (const Value::Entry& entry : gone.entries()) _data.edit(key).erase(entry.key);
  }
}

void TowerModel::updataEnemyData(const Value& enemy, int difficulty) {
  if (_data["enemies"][difficulty - 1]) _data.edit("enemies").edit(static_cast<size_t>(difficulty - 1)) = enemy;
}

void TowerModel::syncRankData(const Value& page, const std::string& phaseId, bool isSub) {
  RankList& list = getRankListByStageId(phaseId, isSub);
  // A first page replaces all rows, since a later season may use the same phase id again.
  if (page["lb"][0]["rank"].asInt(1) == 1) list.cleanUp();
  list.synchronize(page);
}

RankList& TowerModel::getRankListByStageId(const std::string& phaseId, bool isSub) {
  const MakeRankRecord makeRecord = [] { return Ref<BaseRankRecord>(make<TowerStageRecord>()); };
  return _rankLists.try_emplace({phaseId, isSub}, makeRecord).first->second;
}

// ---- Phases and floors

TowerStage* TowerModel::getTowerStageById(const std::string& id) const {
  if (!_stages.contains(id)) _stages.emplace(id, make<TowerStage>(id));
  return _stages.at(id).get();
}

std::vector<TowerStage*> TowerModel::getStageList() const {
  std::vector<TowerStage*> stages;
  for (const Value& phase : _data["phases"].items()) stages.push_back(getTowerStageById(phase["phaseId"].asText()));
  if (stages.empty()) stages.push_back(getTowerStageById(getCurStageId()));
  return stages;
}

std::vector<TowerStage*> TowerModel::getSortStageList() const {
  std::vector<TowerStage*> stages = getStageList();
  std::erase_if(stages, [](const TowerStage* stage) { return stage->isRest(); });
  return stages;
}

std::string TowerModel::getCurFloorId() const {
  if (_data.has("floorId")) return _data["floorId"].asText();
  return getTowerStageById(getCurStageId())->getConfig()["LevelIndex"][0].asText();
}

int TowerModel::getFloorIndex(std::string_view floorId) const {
  const TowerFloor* floor = getTowerStageById(getCurStageId())->getFloorById(floorId);
  return floor ? floor->getIndex() : 0;
}

std::vector<std::string> TowerModel::sortFloorIds(const Value& byFloorId) const {
  std::vector<std::string> ids;
  for (const Value::Entry& entry : byFloorId.entries()) ids.push_back(entry.key);
  std::ranges::sort(ids, {}, [this](const std::string& id) { return getFloorIndex(id); });
  return ids;
}

// ---- What waits on a floor

std::vector<TowerEnemy> TowerModel::getEnemies() const {
  std::vector<TowerEnemy> enemies;
  for (const Value& enemy : _data["enemies"].items()) enemies.push_back(TowerEnemy::fromServer(enemy));
  return enemies;
}

Value TowerModel::describeOffers(const Value& offers, const std::string& floorId) {
  Value described = Value::list();
  for (Value offer : offers.items())
    if (const Value& config = ConfigReader::getRecordById("TowerBuff", offer["id"].text()))
      described.add(offer.set("config", config).set("floorId", floorId));
  return described;
}

bool TowerModel::hasBuffCanBuy() const {
  return std::ranges::any_of(_data["offers"].items(), [](const Value& offer) { return !offer["hasBuy"].isOn(); });
}

Value TowerModel::getOneKeyBuffs() const {
  Value floors = Value::map();
  for (const auto& [floorId, offers] : _data["oneKeyBuffs"].entries())
    floors.set(floorId, describeOffers(offers, floorId));
  return floors;
}

std::optional<TowerHero> TowerModel::getHeroById(std::string_view heroId) const {
  const Value& hero = _data["heroes"][heroId];
  return hero ? std::optional(TowerHero(hero)) : std::nullopt;
}

// ---- Rewards

std::vector<TowerScoreReward> TowerModel::getScoreRewardList() const {
  using enum TowerRewardState;
  std::vector<TowerScoreReward> steps;
  for (const auto& [id, step] : ConfigReader::getDataTable("TowerScoreReward").entries()) {
    const int64_t score = step["Id"].asInt();
    const bool isTaken = std::ranges::count(_data["takenScores"].items(), Value(score)) > 0;
    steps.push_back({score, step["Reward"],
                     isTaken                     ? kHasGot
                     : getSeasonScore() >= score ? kFinishNotGet
                                                 : kNotFinish});
  }
  std::ranges::sort(steps, {}, &TowerScoreReward::score);
  return steps;
}

TowerModel::Achievements TowerModel::getAchievementList(int seasonId) const {
  Achievements records;
  for (const auto& [phaseId, record] : _data["achievements"][std::to_string(seasonId)].entries())
    records.emplace_back(phaseId, seasonId, record);
  return records;
}
