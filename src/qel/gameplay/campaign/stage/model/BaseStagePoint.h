#pragma once

#include <optional>
#include <string>
#include <vector>

#include "qel/gameplay/campaign/stage/model/StageLock.h"
#include "qel/gameplay/campaign/stage/model/StagePointBox.h"

class BaseStageMap;
class Player;

// The route of a run box, which runs from point to point, as seen from one of these points.
class StageRunBox {
 public:
  StageRunBox(const StagePointBox& start, std::string pointId) : _start(&start), _pointId(std::move(pointId)) {}

  // True if the box is at this point now.
  bool getInPoint() const { return _start->getStop() == _pointId; }
  const std::string& getInitialPoint() const;
  const StagePointBox& getStart() const { return *_start; }

 private:
  const StagePointBox* _start;
  std::string _pointId;
};

// A point of a map: a battle that the player can win. Indexes count from 1.
class BaseStagePoint : public Object {
 public:
  static constexpr int kUnlimited = 999;

  // Applies a change {`stars`, `isPass`, `box`}, in which each field may be missing.
  virtual void sync(const Value& data);

  const std::string& getId() const { return _id; }
  const std::string& getConfigName() const { return _configName; }
  const Value& getConfig() const { return _config; }
  StageType getType() const;
  BaseStageMap* getOwner() const { return _owner; }
  void setOwner(BaseStageMap* map) { _owner = map; }
  Player* getPlayer() const;
  int getIndex() const { return _index; }
  void setIndex(int index) { _index = index; }
  // Returns the number that the player sees. It is the index unless the map has set another.
  int getOrder() const { return _order.value_or(_index); }
  void setOrder(int order) { _order = order; }

  virtual bool isOnce() const { return false; }
  virtual bool isHide() const { return false; }
  bool isNumbered() const { return !isOnce() && !isHide(); }
  bool isBoss() const { return _config["Kind"] == "BOSS"; }
  // True if the point is played as a mini game, without a team.
  bool isMiniGame() const { return getType() == StageType::kMain && _config["PointGameConfig"].isMap(); }
  virtual StageLock isUnlock() const;

  bool isPass() const { return _isPass; }
  int getStarCount() const { return _stars; }
  virtual int getTotalStarCount() const { return static_cast<int>(getStarCondition().size()); }
  // Returns the conditions of the stars: up to three of {`type`, `value`}.
  virtual const Value& getStarCondition() const;
  // Returns the condition of a star in words. Stars count from 1.
  virtual std::string describeStar(int star) const;
  // True if the point can be swept, which means to win it again without a battle.
  virtual bool canWipeOnce() const;
  // Returns how many wins are left today, or `kUnlimited` for points without a daily limit.
  virtual int getChallengeTimes() const { return kUnlimited; }

  // True if a reward waits in the point's popup.
  virtual bool hasRewardToTake() const { return false; }

  // The name of the popup that a tap on the point opens.
  virtual std::string getPointDetailViewName() const { return "stagePointDetailView"; }
  std::string getName() const;
  std::string getDesc() const;
  virtual std::string getHeadId() const { return _config["PointHead"].asText(); }
  // Returns the point's own picture, or else that of the place where its battle is.
  std::string getBanner() const;
  int64_t getCostEnergy() const { return _config["CostEnergy"].asInt(); }
  virtual int64_t getRecommendCombat() const { return _config["CombatValue"].asInt(); }
  std::vector<std::string> getLoadingList() const;
  // Returns what a win may bring: the drops, and until the point is passed also the reward of the first win.
  Value getShowRewards() const;
  // Returns the id of the item for which players sweep the point. Empty if nothing drops.
  std::string getMainItemId() const;
  // Returns {`firstreward`, `fullstarreward`}, which are ids of "Reward".
  Value getStarReward() const;

  // Returns the point's special rule {`type`, `desc`}. With the type "NPC", helpers fight beside the player's team.
  const Value& getSpRulePanel() const { return _config["SpRulePanel"]; }
  // Returns the helpers of the special rule, each {`id`, `pos`}.
  const Value& getNPCData() const { return _config["NPCData"]; }
  // Returns {`title`, `desc`}: the text of the bubble that explains the special rule.
  const Value& getSpRuleBubbleDesc() const { return _config["SpRuleBubble"]; }

  // Returns the box, figure or signpost that stands beside the point, or null if there is none.
  StagePointBox* getBox() const { return _box.get(); }
  const std::vector<StageRunBox>& getRunBoxList() const { return _runBoxes; }
  void addRunBoxRoute(const StagePointBox& start) { _runBoxes.emplace_back(start, _id); }
  // Returns the run box that is at the point now, or null.
  const StageRunBox* findRunBox() const;

 protected:
  BaseStagePoint(std::string pointId, std::string configName);

 private:
  std::string _id, _configName;
  Value _config;
  BaseStageMap* _owner = nullptr;
  int _index = 0;
  std::optional<int> _order;
  int _stars = 0;
  bool _isPass = false;
  Ref<StagePointBox> _box;
  std::vector<StageRunBox> _runBoxes;
};
