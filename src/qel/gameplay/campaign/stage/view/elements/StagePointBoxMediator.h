#pragma once

#include "qel/assets/popups/BaseRewardBoxMediator.h"
#include "qel/gameplay/campaign/stage/model/StagePointBox.h"

class BaseStageMap;
class StageBoxes;

// The popup of a box on a map: what it holds, what opens it, and "Claim" if it can be taken. Its data is {`type`: a
// `StageBoxType`} and for a star box {`map`, `boxIndex`: from 1}, for a point's box {`box`, `callback`: called after
// the map has shown the rewards}.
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
