#pragma once

#include <algorithm>

#include "qel/gameplay/heroes/artifact/model/artifact/BasisArtifact.h"

// A normal artifact: its points stand where the table says, and the player chooses which of them rises.
class Artifact : public BasisArtifact {
 public:
  explicit Artifact(std::string_view id) : BasisArtifact(id) {
    std::vector<Ref<ArtifactPoint>> points;
    for (const Value& pointId : getPointIds().items())
      points.push_back(make<ArtifactPoint>(pointId.text(), getConfig()));
    std::ranges::sort(points, {}, [](const auto& point) { return point->getPosition(); });
    _pointArray.assign(points.begin(), points.end());
  }
};
