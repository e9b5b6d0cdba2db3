/*
 * Derives a point's texts, state and level sums from its config record, its level and its stage.
 * The highest levels depend on the stage, so the owner must call `setStage` before it relies on
 * them.
 */
#include "qel/gameplay/heroes/artifact/model/artifact/ArtifactPoint.h"

#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/rules/artifact/ArtifactGrowth.h"

BasisArtifactPoint::BasisArtifactPoint(std::string_view id, const Value& artifactConfig)
    : _config(ConfigReader::requireRecordById("ArtifactAttribute", id)), _artifactConfig(artifactConfig), _id(id) {}

std::string BasisArtifactPoint::getName() const { return Strings::get(_config["Name"].text()); }

std::string BasisArtifactPoint::getDesc() const { return Strings::get(_config["Desc"].text()); }

int BasisArtifactPoint::getMaxLevel(int stage) const { return ArtifactGrowth::getPointTop(_config, stage); }

int BasisArtifactPoint::getEarlierLevels() const {
  int levels = 0;
  // The present stage is left out. If two stages with tops of 10 and 20 are behind the point, the
  // sum is 30; in stage `kOne` it is 0.
  for (int stage = ArtifactStageState::kOne; stage < _stage; ++stage) levels += getMaxLevel(stage);
  return levels;
}

ArtifactPointShowState BasisArtifactPoint::getShowState() const {
  // Level 0 is tested first, so a point whose highest level is 0 counts as locked, not as
  // complete.
  if (_attrLevel == 0) return ArtifactPointShowState::kLock;
  return _attrLevel < getMaxLevel() ? ArtifactPointShowState::kActive : ArtifactPointShowState::kMaxLevel;
}

std::string BasisArtifactPoint::getAttrEffectIdByStage() const {
  return std::string(ArtifactGrowth::getPointEffect(_config, _stage));
}
