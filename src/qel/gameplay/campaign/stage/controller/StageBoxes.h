#pragma once

#include <string>

#include "foundation/EventType.h"
#include "qel/base/server/Request.h"
#include "qel/rules/stage/StageType.h"
#include "vosk/Injectable.h"

class StageService;
class StageSystem;

// What the player takes on a map: the boxes beside its points, for its stars and in its hiding places, and a hard
// point's rewards. StageEvents.h tells what came.
class StageBoxes : public Injectable {
 public:
  using OnRewards = Callback<void(const Value& rewards)>;

  bool isPointHasBox(std::string_view pointId) const;
  bool isPointBoxCanReceived(StageType type, int mapIndex, int pointIndex) const;
  void requestOpenPointBox(const std::string& mapId, const std::string& pointId, bool notShowRewardView = false,
                           OnRewards callback = {}, Callback<void()> afterShown = {});
  void requestSpecialBoxClick(const std::string& mapId, const std::string& pointId);
  void requestRunBoxClick(const std::string& mapId, const std::string& pointId, const Value& data, bool blockUI);
  void requestMapDiamond(const std::string& mapId, OnRewards callback);

  void requestOpenMapBox(const std::string& mapId, int stars);
  void requestHardStageStarReward(const std::string& mapId, int stars) { requestOpenMapBox(mapId, stars); }
  // `type` is "first" or "star".
  void requestHardPointReward(const std::string& pointId, std::string_view type);

  // All that waits on the map, and on the hard stage all that waits there.
  bool isShowOneKeyButton(StageType type, int mapIndex) const;
  void requestOneKeyGetReward(const std::string& mapId);
  void requestOneKeyGetHardReward();

 private:
  ResponseCallback tellRewards(EventType event);

  Inject<StageService> _service{this};
  Inject<StageSystem> _stageSystem{this};
};
