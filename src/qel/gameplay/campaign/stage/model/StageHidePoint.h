#pragma once

#include "qel/gameplay/campaign/stage/model/BaseStagePoint.h"

// The hidden point of a main map. It is open to every player who finds it, and can't be swept.
class StageHidePoint : public BaseStagePoint {
 public:
  explicit StageHidePoint(std::string pointId) : BaseStagePoint(std::move(pointId), "StagePoint") {}

  bool isHide() const override { return true; }
  StageLock isUnlock() const override { return {}; }
  bool canWipeOnce() const override { return false; }
};
