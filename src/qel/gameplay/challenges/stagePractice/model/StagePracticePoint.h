#pragma once

#include <set>
#include <vector>

#include "qel/gameplay/challenges/stagePractice/model/StagePracticePlayerInfo.h"
#include "qel/rules/challenge/PracticeRules.h"

enum class StagePracticeGuidanceState { kNotShow = 0, kEveryPop = 1, kOnlyPopOnce = 2 };
enum class StagePracticeLockState { kLock, kUnLock };

// A lesson or a puzzle: a record of "StagePracticePoint". It is locked until the server sends a state for it.
class StagePracticePoint {
 public:
  struct StarCondDesc {
    std::string desc;
    bool pass = false;
  };

  StagePracticePoint(std::string id, std::string mapId);

  // Applies a change {`passed`, `starIds`, `stars`, `firstPassReward`, `fullStarReward`, `teams`}.
  void sync(const Value& data);

  const std::string& getId() const { return _id; }
  const std::string& getMapId() const { return _mapId; }
  const Value& getConfig() const { return _config; }
  std::string_view getType() const { return _config["Type"].text(); }
  bool isLesson() const { return getType() == SPracticePointType::kTEACH; }
  std::string getName() const;
  // Returns an empty string if the point has no description.
  std::string getStageDesc() const;
  int getColorType() const { return _config["ColorType"].asInt32(); }
  std::string_view getRoleModel() const { return _config["RoleModel"].text(); }
  const Value& getLoadingList() const { return _config["LoadingBorad"]; }
  const Value& getUnlockCondition() const { return _config["UnlockCondition"]; }
  std::string_view getLosePrompt() const { return _config["LosePrompt"].text(); }
  std::string_view getIcon() const { return _config["Icon"].text(); }
  std::string_view getImg() const { return _config["Img"].text(); }
  std::string_view getPrePoint() const { return _config["PrePoint"].text(); }
  const Value& getCost() const { return _config["Cost"]; }

  // The getters up to `getEnemyWaveCount` describe the fight.
  const Value& getFormation() const { return _config["Formation"]; }
  const Value& getSubFixed() const { return _config["SubFixed"]; }
  const Value& getCanUseHero() const { return _config["CanUseHero"]; }
  const Value& getCombo() const { return _config["Combo"]; }
  const Value& getPlayerEnergy() const;
  const Value& getTeam() const { return _team; }
  int getHeroNumber() const { return getMatrix()["Martrix"].asInt32(); }
  int getSubstitute() const { return getMatrix()["Substitution"].asInt32(); }
  int getBattleField() const { return getMatrix()["BattleField"].asInt32(); }
  size_t getEnemyWaveCount() const { return _config["StageArmy"].size(); }

  // The getters up to `getPlayerInfo` tell what the player has reached here, and what can be won.
  bool isLock() const { return _lockState == StagePracticeLockState::kLock; }
  bool getHasPlay() const { return !isLock(); }
  bool getPassed() const { return _passed; }
  // Returns how many stars the server has counted. `getStarCount` counts the conditions that are met.
  int getStar() const { return _star; }
  size_t getStarCount() const { return _starIds.size(); }
  const Value& getStarCondition() const { return _config["StarCondition"]; }
  std::vector<StarCondDesc> getStarCondDescs() const;
  const Value& getPassReward() const { return _config["PassReward"]; }
  const Value& getStarReward() const { return _config["StarReward"]; }
  SPracticeRewardState getFirstPassState() const { return _firstPassState; }
  SPracticeRewardState getFullStarReward() const { return _fullStarReward; }
  bool hasRedPoint() const { return _firstPassState == SPracticeRewardState::kCanGet; }
  StagePracticePlayerInfo& getPlayerInfo() { return _playerInfo; }
  const StagePracticePlayerInfo& getPlayerInfo() const { return _playerInfo; }

  // Returns the text keys of the point's hints.
  const Value& getGuidance() const { return _config["Guidance"]; }
  bool hasGuidance() const { return !getGuidance().empty(); }
  StagePracticeGuidanceState getPopGuidanceState() const {
    return static_cast<StagePracticeGuidanceState>(_config["PopGuidance"].asInt32());
  }
  bool needPopGuidance() const { return getPopGuidanceState() == StagePracticeGuidanceState::kEveryPop && _star < 1; }

 private:
  const Value& getMatrix() const;

  std::string _id, _mapId;
  Value _config, _team;
  int _star = 0;
  std::set<size_t> _starIds;
  bool _passed = false;
  SPracticeRewardState _firstPassState = SPracticeRewardState::kNotCanGet,
                       _fullStarReward = SPracticeRewardState::kNotCanGet;
  StagePracticeLockState _lockState = StagePracticeLockState::kLock;
  StagePracticePlayerInfo _playerInfo;
};
