#pragma once

#include <map>

#include "qel/gameplay/campaign/stage/adventure/AdventureReward.h"
#include "qel/gameplay/campaign/stage/adventure/AdventureStagePoint.h"
#include "qel/gameplay/campaign/stage/model/BaseStage.h"

// One long road of bosses, and the box in which their idle output gathers (`AdventureRules`). What the box holds by now
// is only shown: the server pays by its own clock.
class AdventureStage : public BaseStage {
 public:
  AdventureStage() : BaseStage(StageType::kAdventure, "AdventureStage") {}
  // {`points`, `timeRewards`}
  void sync(const Value& data) override;

  // The first with a boss left; at the road's end the last.
  AdventureStagePoint& getCurrentPoint() const;
  // Of all points: item id to an amount an hour.
  Value getOutput() const;

  // From the first boss on.
  bool isBoxFilling() const { return !_rewards.empty(); }
  int64_t getFilledSeconds() const;
  bool canOpenBox() const { return getFilledSeconds() >= AdventureRules::getSecondsToOpen(); }
  int64_t getAmountInBox(const std::string& itemId) const;

  // The blows that the present enemy has taken, by taps and by themselves; for show only.
  int getAttackTimes() const { return _attackTimes + _autoAttackTimes; }
  void addAttackTime(bool isAuto) { ++(isAuto ? _autoAttackTimes : _attackTimes); }
  void clearAttackTimes() { _attackTimes = 0; }
  void clearAutoAttackTimes() { _autoAttackTimes = 0; }

  Ref<Node> createMapView() const;
  std::string getStageName() const override;
  std::string getMapCsbName() const override { return "asset/ui/adventure/map.csb"; }
  std::string_view getTeamType() const override;
  std::string_view getStoolUnlockId() const override { return {}; }

 protected:
  Ref<BaseStageMap> createMap(const std::string& mapId) const override;

 private:
  std::map<std::string, AdventureReward> _rewards;
  int _attackTimes = 0, _autoAttackTimes = 0;
};
