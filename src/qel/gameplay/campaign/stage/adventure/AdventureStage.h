#pragma once

#include <map>

#include "qel/gameplay/campaign/stage/adventure/AdventureReward.h"
#include "qel/gameplay/campaign/stage/adventure/AdventureStagePoint.h"
#include "qel/gameplay/campaign/stage/model/BaseStage.h"

// The adventure: one long road of bosses, and the box in which the output of the beaten bosses gathers
// (`AdventureRules`). The game only shows what the box holds by now; the server pays by its own clock.
class AdventureStage : public BaseStage {
 public:
  AdventureStage() : BaseStage(StageType::kAdventure, "AdventureStage") {}
  // Applies a change {`points`, `timeRewards`: by item id}.
  void sync(const Value& data) override;

  // Returns the first point with a boss left, or the last point if all bosses are beaten.
  AdventureStagePoint& getCurrentPoint() const;
  // Returns what all beaten bosses earn: item id to an amount an hour.
  Value getOutput() const;

  // True as soon as a boss is beaten.
  bool isBoxFilling() const { return !_rewards.empty(); }
  int64_t getFilledSeconds() const;
  bool canOpenBox() const { return getFilledSeconds() >= AdventureRules::getSecondsToOpen(); }
  int64_t getAmountInBox(const std::string& itemId) const;

  // The blows that the enemy on the road has taken, from the player's taps and from the hero. They are only for show.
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
