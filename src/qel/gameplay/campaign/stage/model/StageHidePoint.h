#pragma once

#include "qel/gameplay/campaign/stage/model/BaseStagePoint.h"

// The secret of a main map: open to whoever finds it, and never swept.
class StageHidePoint : public BaseStagePoint {
 public:
  explicit StageHidePoint(std::string pointId) : BaseStagePoint(std::move(pointId), "StagePoint") {}

  bool isHide() const override { return true; }
  StageLock isUnlock() const override { return {}; }
  bool canWipeOnce() const override { return false; }
};
