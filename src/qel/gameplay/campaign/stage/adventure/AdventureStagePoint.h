#pragma once

#include "qel/gameplay/campaign/stage/model/BaseStagePoint.h"

// A stretch of the adventure's road with several bosses, who are beaten in order. Each beaten boss counts as a star and
// adds to the output of the adventure's box. The parameter `index` is a boss's number, from 1.
class AdventureStagePoint : public BaseStagePoint {
 public:
  explicit AdventureStagePoint(std::string pointId) : BaseStagePoint(std::move(pointId), "StageAdventurePoint") {}
  // Also marks the point as passed once its last boss is beaten.
  void sync(const Value& data) override;

  struct Rule {
    bool isReached = true;
    std::string tip, description;
  };
  Rule checkLevel() const;
  Rule checkPreStar() const;
  // Checks the player's level only.
  StageLock isUnlock() const override;
  // Checks if the player can fight the point's next boss.
  StageLock checkChallenge() const;
  const Value& getUnlockCondition() const { return getConfig()["UnlockCondition"]; }
  std::string getNextPoint() const { return getConfig()["NextPoint"].asText(); }

  const Value& getBossId() const { return getConfig()["Boss"]; }
  int getTotalStarCount() const override { return static_cast<int>(getBossId().size()); }
  const Value& getStarCondition() const override;
  std::string describeStar(int star) const override;
  bool isAllPass() const { return getStarCount() == getTotalStarCount(); }

  // Returns the number of the next boss, or of the last one if all are beaten. The methods up to `getBattleFactor` are
  // about this boss.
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

  // Returns what the beaten bosses earn: item id to an amount an hour.
  Value getTimeReward() const;
  // Returns an id of "Reward" for each boss.
  const Value& getDefeatReward() const { return getConfig()["DefeatReward"]; }
  // Returns an id of "Reward", whose content are the boxes that called friends open at this point. Returns an empty map
  // if there are none.
  Value getShowBoxData() const { return getConfig()["ShowBox"] ? getConfig()["ShowBox"] : Value::map(); }
  // Returns the quality of the box at the bottom of the screen.
  int getRewardQuality() const { return getConfig()["GoodReward"].asInt32(); }

  // The enemy whom the hero meets on the road, for show only.
  std::string getEnemyId() const { return getConfig()["Enemy"].asText(); }
  std::string getEnemyModel() const { return getConfig()["EnemyModel"].asText(); }
};
