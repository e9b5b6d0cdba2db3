#pragma once

#include <optional>
#include <string>
#include <vector>

#include "qel/gameplay/campaign/stage/model/StageLock.h"
#include "qel/gameplay/campaign/stage/model/StagePointBox.h"

class BaseStageMap;
class Player;

// A run box's route as seen from one of its points.
class StageRunBox {
 public:
  StageRunBox(const StagePointBox& start, std::string pointId) : _start(&start), _pointId(std::move(pointId)) {}

  // The box stands here now.
  bool getInPoint() const { return _start->getStop() == _pointId; }
  const std::string& getInitialPoint() const;
  const StagePointBox& getStart() const { return *_start; }

 private:
  const StagePointBox* _start;
  std::string _pointId;
};

// A battle on a map. Indexes count from 1.
class BaseStagePoint : public Object {
 public:
  static constexpr int kUnlimited = 999;

  // {`stars`, `isPass`, `box`}, each only when it changed.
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
  // Its number on the map; its index unless the map counts otherwise.
  int getOrder() const { return _order.value_or(_index); }
  void setOrder(int order) { _order = order; }

  virtual bool isOnce() const { return false; }
  virtual bool isHide() const { return false; }
  bool isNumbered() const { return !isOnce() && !isHide(); }
  bool isBoss() const { return _config["Kind"] == "BOSS"; }
  // It is played without the team.
  bool isMiniGame() const { return getType() == StageType::kMain && _config["PointGameConfig"].isMap(); }
  virtual StageLock isUnlock() const;

  bool isPass() const { return _isPass; }
  int getStarCount() const { return _stars; }
  virtual int getTotalStarCount() const { return static_cast<int>(getStarCondition().size()); }
  // Up to three of {`type`, `value`}.
  virtual const Value& getStarCondition() const;
  // What that star is for.
  virtual std::string describeStar(int star) const;
  virtual bool canWipeOnce() const;
  // Left today.
  virtual int getChallengeTimes() const { return kUnlimited; }

  // One that waits in its popup.
  virtual bool hasRewardToTake() const { return false; }

  // What its popup shows.
  virtual std::string getPointDetailViewName() const { return "stagePointDetailView"; }
  std::string getName() const;
  std::string getDesc() const;
  virtual std::string getHeadId() const { return _config["PointHead"].asText(); }
  // Its own, or the place of its battle.
  std::string getBanner() const;
  int64_t getCostEnergy() const { return _config["CostEnergy"].asInt(); }
  virtual int64_t getRecommendCombat() const { return _config["CombatValue"].asInt(); }
  std::vector<std::string> getLoadingList() const;
  // The first pass's reward until it is won, then the drops.
  Value getShowRewards() const;
  // What one sweeps it for; empty when nothing falls.
  std::string getMainItemId() const;
  // {`firstreward`, `fullstarreward`}: ids of "Reward".
  Value getStarReward() const;

  // Its special rule, {`type`, `desc`}; for the type "NPC" the helpers, {`id`, `pos`}; a hint, {`title`, `desc`}.
  const Value& getSpRulePanel() const { return _config["SpRulePanel"]; }
  const Value& getNPCData() const { return _config["NPCData"]; }
  const Value& getSpRuleBubbleDesc() const { return _config["SpRuleBubble"]; }

  // Null without an element.
  StagePointBox* getBox() const { return _box.get(); }
  const std::vector<StageRunBox>& getRunBoxList() const { return _runBoxes; }
  void addRunBoxRoute(const StagePointBox& start) { _runBoxes.emplace_back(start, _id); }
  // Null while none stands here.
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
