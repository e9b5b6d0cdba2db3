/*
 * Creates the points of a special artifact in the table's order and keeps two maps from the server
 * beside them: which point stands in which slot, and which points are on offer. The general data
 * goes through the base class first.
 */
#include "qel/gameplay/heroes/artifact/model/artifact/ArtifactSorvane.h"

#include "qel/base/config/GameConfigs.h"

ArtifactSorvane::ArtifactSorvane(std::string_view id) : BasisArtifact(id) { createPointList(); }

void ArtifactSorvane::createPointList() {
  for (const Value& pointId : getPointIds().items())
    _pointArray.push_back(make<ArtifactSorvanePoint>(pointId.text(), getConfig()));
}

void ArtifactSorvane::synchronize(const Value& data) {
  BasisArtifact::synchronize(data);
  // A missing key keeps the old map, while a present one replaces it entirely, even with an empty
  // map.
  if (data.has("pos")) syncPosList(data["pos"]);
  if (data.has("pointLvUpChoice")) syncRamondIds(data["pointLvUpChoice"]);
}

std::map<int, std::string> ArtifactSorvane::readNumbered(const Value& ids) {
  std::map<int, std::string> numbered;
  // The keys are texts that count from 0: "0" becomes 1 and "2" becomes 3. A key that is no number
  // reads as -1 and is skipped, and INT32_MAX is refused because adding 1 would overflow.
  for (const auto& [key, id] : ids.entries())
    if (const int number = Value(key).asInt32(-1); number >= 0 && number < INT32_MAX)
      numbered[number + 1] = id.asText();
  return numbered;
}

std::string ArtifactSorvane::getUnLockPoint(int slot) const {
  const auto found = _showIds.find(slot);
  return found == _showIds.end() ? "" : found->second;
}

bool ArtifactSorvane::getAllPointLvMax() const {
  // Counts filled slots from 1 up to the first gap: slots 1, 2 and 4 give 2. So all points must
  // stand without a gap before their levels matter.
  int placed = 0;
  while (_showIds.contains(placed + 1)) ++placed;
  return placed == std::ssize(_pointArray) && BasisArtifact::getAllPointLvMax();
}

bool ArtifactSorvane::canIntoHarem() const { return !GameConfigs::isOn("closeArtifactHarem") && isReadyForHarem(); }
