#include "qel/rules/artifact/ArtifactGrowth.h"

#include <algorithm>

#include "database/DataReader.h"

ArtifactGrowth::ArtifactGrowth(std::string_view id, const Value& data)
    : _id(id), _config(DataReader::requireRecordById("ArtifactMain", id)) {
  takeOver(data);
}

void ArtifactGrowth::takeOver(const Value& data) {
  if (data.has("lock")) _lockState = static_cast<ArtifactLockState>(data["lock"].asInt());
  _stage = data["stage"].asInt32(_stage);
  _exp = data["exp"].asInt(_exp);
  _level = data["level"].asInt32(_level);
  _activateHarem = data["activateHarem"].asInt32(_activateHarem);
  for (const Value& id : getPointIds().items())
    if (const Value& level = data["artiPoints"][id.text()]["level"]) _pointLevels.set(id.text(), level);
}

const Value& ArtifactGrowth::pickByStage(const Value& list, int stage) {
  return stage >= 1 && list[stage - 1] ? list[stage - 1] : list[0];
}

bool ArtifactGrowth::hasDevelop() const {
  return !showLockView() && (_stage != ArtifactStageState::kOne || hasRaisedPoint());
}

bool ArtifactGrowth::canRset() const { return !canUp() && !getLock() && !arePointsAtTop() && hasRaisedPoint(); }

int ArtifactGrowth::getMaxLevelByStage(int stage) const { return pickByStage(_config["StageTotal"], stage).asInt32(); }

double ArtifactGrowth::getStagePercent() const {
  const int base = getStageBaseLevel();
  return (_level - base) * 100.0 / std::max(1, getMaxLevelByStage() - base);
}

const Value& ArtifactGrowth::getLevelConfig(int level) const {
  static const Value kNoRecord;
  for (const auto& [id, row] : DataReader::getDataTable("ArtifactLevel").entries())
    if (row["Lv"].asInt() == level && row["ArtifactId"].text() == _id) return row;
  return kNoRecord;
}

Value ArtifactGrowth::getExpUpCost(int level) const {
  const Value& row = getLevelConfig(level);
  if (!row) return {};
  return Value::list({Value::map({{"id", "IR_ArtiUp"}, {"amount", row["ConsumeFlower"].asInt()}}),
                      Value::map({{"id", "IR_Gold"}, {"amount", row["ConsumeGold"].asInt()}})});
}

int64_t ArtifactGrowth::getNeedExp() const { return std::max<int64_t>(0, getMaxExpByLevel() - _exp); }

int64_t ArtifactGrowth::getNeedFeeds() const {
  const int64_t once = getOnceExp();
  return once > 0 ? (getNeedExp() + once - 1) / once : 0;
}

double ArtifactGrowth::getExpProgress() const {
  const int64_t most = getMaxExpByLevel();
  return most > 0 ? static_cast<double>(_exp) * 100 / static_cast<double>(most) : 0;
}

bool ArtifactGrowth::isPointAtTop(std::string_view pointId) const {
  return getPointLevel(pointId) >= getPointTop(DataReader::getRecordById("ArtifactAttribute", pointId), _stage);
}

std::string_view ArtifactGrowth::getPointEffect(const Value& point, int stage) {
  return pickByStage(point["Effect"], stage).text();
}

bool ArtifactGrowth::arePointsAtTop() const {
  return std::ranges::all_of(getPointIds().items(), [this](const Value& id) { return isPointAtTop(id.text()); });
}

bool ArtifactGrowth::hasRaisedPoint() const {
  return std::ranges::any_of(getPointIds().items(), [this](const Value& id) { return getPointLevel(id.text()) > 0; });
}

std::vector<std::string> ArtifactGrowth::getActiveMaxLevelEffects() const {
  std::vector<std::string> skillIds;
  if (_stage < ArtifactStageState::kOne || _stage > ArtifactStageState::kFour) return skillIds;
  const int finished = getAllPointLvMax() ? _stage : _stage - 1;
  for (int i = 0; i < finished; ++i) skillIds.push_back(getRarityChange()[i].asText());
  return skillIds;
}

int ArtifactGrowth::getHaremStage() const {
  return DataReader::getConfigValue("Arti_MutualAffinity").asInt32(getMaxStage());
}

bool ArtifactGrowth::isReadyForHarem() const {
  const int stage = getHaremStage();
  return getArtiType() == ArtifactType::kSorvane && _activateHarem == 0 && _stage >= stage && isMaxLevelByStage(stage);
}
