#pragma once

#include <array>

#include "qel/gameplay/campaign/stage/model/BaseStagePoint.h"
#include "qel/gameplay/heroes/hero/team/Team.h"

enum class kHardPointRewardStatus { kUnFinish, kCanGet, kAllGet };

// A point that two teams fight one after the other. It has a reward for its first win and one for three stars.
class HardStagePoint : public BaseStagePoint {
 public:
  struct TeamEntry {
    std::string id;
    Ref<Team> team;
    // 1 for the sun team, 2 for the moon team.
    int index;
  };

  HardStagePoint(std::string pointId, Player* player);
  // Also takes {`teams`: by their ids, `firstRewarded`, `allStarRewarded`, `firstWinner`: between the point's two
  // battles, the id of the team that has won the first} from the change.
  void sync(const Value& data) override;

  bool canWipeOnce() const override { return false; }
  std::string getPointDetailViewName() const override { return "HardPointDetailView"; }
  const Value& getBuffSkill() const { return getConfig()["BuffSkill"]; }
  const Value& getBattleMatrix() const { return getConfig()["BattleMatrix"]; }
  const Value& getSpecialRule() const { return getConfig()["SpecialRule"]; }

  const std::array<TeamEntry, 2>& getTeamList() const { return _teamList; }
  const TeamEntry& getTeamByIndex(int index) const { return _teamList.at(static_cast<size_t>(index - 1)); }
  std::optional<int> getTeamIndexByTeamId(std::string_view teamId) const;
  static std::string getTeamNameByIndex(int index);
  static int getOtherTeamIndex(int index) { return 3 - index; }
  // Returns the point before this one, which may lie on the map before. Null for the first point of the stage.
  const HardStagePoint* findPointBefore() const;
  // Returns the recommended combat power: between the point's two battles for the team that has won the first,
  // otherwise for team 1.
  int64_t getRecommendCombat() const override { return getRecommendCombat(_startBattleIndex); }
  int64_t getRecommendCombat(int teamIndex) const;

  // True between the point's two battles.
  bool getIsFinishFirstBattle() const { return _isFinishFirstBattle; }
  // Returns the index of the team that has won the first battle; 0 unless the second one is still to come.
  int getStartBattleIndex() const { return _startBattleIndex; }

  Value getFirstKillReward() const;
  Value getAllStarReward() const;
  kHardPointRewardStatus getFirstRewardStatus() const;
  kHardPointRewardStatus getStarRewardStatus() const;
  // Returns `kCanGet` if one of the two rewards can be taken, else the status of the reward for three stars.
  kHardPointRewardStatus getRewardStatus() const;
  bool hasRewardToTake() const override { return getRewardStatus() == kHardPointRewardStatus::kCanGet; }

 private:
  std::array<TeamEntry, 2> _teamList;
  bool _isFinishFirstBattle = false, _firstRewarded = false, _allStarRewarded = false;
  int _startBattleIndex = 0;
};
