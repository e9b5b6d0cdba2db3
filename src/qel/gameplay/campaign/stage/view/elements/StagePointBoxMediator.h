#pragma once

#include "qel/assets/popups/BaseRewardBoxMediator.h"
#include "qel/gameplay/campaign/stage/model/StagePointBox.h"

class BaseStageMap;
class StageBoxes;

// What a box of the map holds, what opens it, and "Claim" when it can be taken. By `type`: a star box {`map`,
// `boxIndex` from 1}, or a point's {`box`, `callback` for after it was taken}.
class StagePointBoxMediator : public BaseRewardBoxMediator {
 public:
  void setupView(const Value& data) override;
  void close(const Value& answer = {}) override;

 private:
  void showStarBox(const BaseStageMap& map, size_t index);
  void showPointBox(const StagePointBox& box, const Value& callback);
  void show(const Value& rewards, StageBoxState state, const std::string& condition);

  Inject<StageBoxes> _boxes{this};
  Callback<void()> _take;
};
