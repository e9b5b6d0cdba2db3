#pragma once

#include "qel/gameplay/campaign/stage/model/BaseStagePoint.h"

// A stretch of the adventure's road. Its bosses are beaten one by one; each is a star, and adds to the idle output.
// Indexes are those of its bosses, from 1.
class AdventureStagePoint : public BaseStagePoint {
 public:
  explicit AdventureStagePoint(std::string pointId) : BaseStagePoint(std::move(pointId), "StageAdventurePoint") {}
  // It counts as passed with its last boss.
  void sync(const Value& data) override;

  struct Rule {
    bool isReached = true;
    std::string tip, description;
  };
  Rule checkLevel() const;
  Rule checkPreStar() const;
  // By the level alone.
  StageLock isUnlock() const override;
  // Whether its next boss can be fought.
  StageLock checkChallenge() const;
  const Value& getUnlockCondition() const { return getConfig()["UnlockCondition"]; }
  std::string getNextPoint() const { return getConfig()["NextPoint"].asText(); }

  const Value& getBossId() const { return getConfig()["Boss"]; }
  int getTotalStarCount() const override { return static_cast<int>(getBossId().size()); }
  const Value& getStarCondition() const override;
  std::string describeStar(int star) const override;
  bool isAllPass() const { return getStarCount() == getTotalStarCount(); }

  // The next boss; when all are beaten, the last.
  int getBossIndex() const;
  const Value& getBoss() const;
  std::string getHeadId() const override { return getBoss()["PointHead"].asText(); }
  int64_t getRecommendCombat() const override { return getBattleValueByIndex(getBossIndex()); }
  double getBattleFactor() const;

  int64_t getBattleValueByIndex(int index) const;
  const Value& getMatrixIdByIndex(int index) const { return getConfig()["BattleMatrix"][index - 1]; }
  const Value& getHeroCondition(int index) const { return getConfig()["HeroCondition"][index - 1]; }
  const Value& getHeroConditionShow(int index) const { return getConfig()["HeroConditionShow"][index - 1]; }
  const Value& getTimeRewardRate(int index) const { return getConfig()["TimeRewardRate"][index - 1]; }

  // What its stars earn: item id to an amount an hour.
  Value getTimeReward() const;
  // Ids of "Reward": one for each boss; the boxes that friends open here.
  const Value& getDefeatReward() const { return getConfig()["DefeatReward"]; }
  Value getShowBoxData() const { return getConfig()["ShowBox"] ? getConfig()["ShowBox"] : Value::map(); }
  // Of the box on show.
  int getRewardQuality() const { return getConfig()["GoodReward"].asInt32(); }

  // Who keeps coming along the road.
  std::string getEnemyId() const { return getConfig()["Enemy"].asText(); }
  std::string getEnemyModel() const { return getConfig()["EnemyModel"].asText(); }
};
