#pragma once

#include <string>
#include <vector>

#include "foundation/Value.h"
#include "qel/rules/artifact/ArtifactKinds.h"

// How far an artifact has been raised, and what the player can do with it next. Server and game both ask this class.
//
// An artifact is fed until the experience of its level is full. Then one of its points can rise, which is a level of
// the artifact. When all points are at the top of the stage, the stage's effect counts, and the next stage can be
// reached.
class ArtifactGrowth {
 public:
  // Throws if "ArtifactMain" has no such id.
  explicit ArtifactGrowth(std::string_view id, const Value& data = {});
  virtual ~ArtifactGrowth() = default;

  const std::string& getId() const { return _id; }
  const Value& getConfig() const { return _config; }
  ArtifactType getArtiType() const { return static_cast<ArtifactType>(_config["ArtiType"].asInt()); }
  std::string getHero() const { return _config["ArtifactHero"].asText(); }

  ArtifactLockState getLockState() const { return _lockState; }
  bool getLock() const { return _lockState == ArtifactLockState::kLock; }
  bool canUnLock() const { return _lockState == ArtifactLockState::kCanUp && _stage == ArtifactStageState::kNone; }
  bool canUp() const { return _lockState == ArtifactLockState::kCanUp && _stage != ArtifactStageState::kNone; }
  bool showLockView() const { return canUnLock() || getLock(); }
  bool isUnLock() const { return !showLockView(); }
  int getStage() const { return _stage; }
  int getMaxStage() const { return static_cast<int>(_config["Unlock"].size()); }
  // True if the last stage is reached and all points are at their top.
  bool isMaxStage() const { return _stage == getMaxStage() && arePointsAtTop(); }
  bool hasDevelop() const;
  bool canRset() const;

  int getLevel() const { return _level; }
  int getMaxLevelByStage(int stage) const;
  int getMaxLevelByStage() const { return getMaxLevelByStage(_stage); }
  bool isMaxLevelByStage(int stage) const { return _level >= getMaxLevelByStage(stage); }
  // Returns the level with which the present stage began.
  int getStageBaseLevel() const { return _stage > ArtifactStageState::kOne ? getMaxLevelByStage(_stage - 1) : 0; }
  // Returns how much of the stage's levels the artifact has, from 0 to 100.
  double getStagePercent() const;

  // Returns the level's record of "ArtifactLevel". At a level without one, the artifact can't be fed, and no point can
  // rise.
  const Value& getLevelConfig(int level) const;
  const Value& getLevelConfig() const { return getLevelConfig(_level); }
  // Returns the costs of one feed as a list of {`id`, `amount`}, before a `ConsumeEffectCache` changes them; `Value()`
  // for a level that takes no feeds.
  Value getExpUpCost(int level) const;
  Value getExpUpCost() const { return getExpUpCost(_level); }
  int64_t getMaxExpByLevel(int level) const { return getLevelConfig(level)["Disposition"].asInt(); }
  int64_t getMaxExpByLevel() const { return getMaxExpByLevel(_level); }
  int64_t getOnceExp() const { return getLevelConfig()["OneTime"].asInt(); }
  int64_t getExp() const { return _exp; }
  void setExp(int64_t exp = 0) { _exp = exp; }
  int64_t getNeedExp() const;
  // Returns how many more feeds fill the level.
  int64_t getNeedFeeds() const;
  double getExpProgress() const;
  bool canUpExp() const { return !isMaxStage() && !canUp() && getNeedExp() > 0; }
  bool canUpPoint() const { return !isMaxStage() && !canUp() && getLevelConfig() && getNeedExp() == 0; }

  // Returns the ids of the artifact's points. In a normal artifact, all points start at level 0 in each stage; in a
  // special one, they keep their level.
  const Value& getPointIds() const { return _config["ArtiContent"]; }
  int getPointLevel(std::string_view pointId) const { return _pointLevels[pointId].asInt32(); }
  bool isPointAtTop(std::string_view pointId) const;
  virtual bool getAllPointLvMax() const { return arePointsAtTop(); }
  // These return the top level of a point in a stage, and the id of its record of "SkillAttrEffect" there. `point` is a
  // record of "ArtifactAttribute".
  static int getPointTop(const Value& point, int stage) { return pickByStage(point["MaxLevel"], stage).asInt32(); }
  static std::string_view getPointEffect(const Value& point, int stage);

  // Returns the skill that each stage gives once it is finished. `getActiveMaxLevelEffects` returns only the skills of
  // finished stages, with "" for a stage that gives none.
  const Value& getRarityChange() const { return _config["RarityChange"]; }
  std::vector<std::string> getActiveMaxLevelEffects() const;

  // Returns what it takes to reach each stage. For one stage that is a list of groups; one condition of each group must
  // be met. `getUnLockCond` returns the list for the stage after `stage`, or after the present one. After the last
  // stage it returns that of the first.
  const Value& getUnlockCondition() const { return _config["Unlock"]; }
  const Value& getUnLockCond(int stage) const { return pickByStage(getUnlockCondition(), stage + 1); }
  const Value& getUnLockCond() const { return getUnLockCond(_stage); }
  // Returns what it takes to feed the artifact in a stage, as a list of groups like that of `getUnLockCond`.
  const Value& getAddExpCond(int stage) const { return pickByStage(_config["EducateUnlock"], stage); }
  const Value& getAddExpCond() const { return getAddExpCond(_stage); }

  // Returns 0 until the heroine of this special artifact has moved into the hall.
  int getActivateHarem() const { return _activateHarem; }
  int getHaremStage() const;
  bool isReadyForHarem() const;

 protected:
  // Reads the fields that the data have, and keeps the others.
  void takeOver(const Value& data);
  // Returns the list's entry for a stage, from 1, or the first entry if there is none.
  static const Value& pickByStage(const Value& list, int stage);

 private:
  bool arePointsAtTop() const;
  bool hasRaisedPoint() const;

  std::string _id;
  Value _config;
  ArtifactLockState _lockState = ArtifactLockState::kLock;
  int _stage = ArtifactStageState::kNone, _level = 0, _activateHarem = 0;
  int64_t _exp = 0;
  Value _pointLevels;
};
