#pragma once

#include <optional>
#include <vector>

#include "qel/gameplay/contests/rtpvp/model/LadderGrade.h"
#include "qel/gameplay/player/task/model/TaskListModel.h"
#include "qel/rules/ladder/LadderRecords.h"

class BasePlayer;

using LadderTaskStatus = TaskStatus;

// One side of a ladder match.
struct LadderPlayerInfo {
  std::string rid, nickname;
  // The model whose picture stands for him.
  std::string headImg;
  int grade = 0;
};

// The ladder's season, and how the player stands in it. A season's id is its running number.
class LadderSeason {
 public:
  // {`season`, `nextSeason`, `rtpkInfo`, `rewardTimes`}; only what is there changes.
  void synchronize(const Value& data);
  void synchronizeRtpkInfo(const Value& data);
  // Tasks by id; those of other features are passed over.
  void synchronizeRtpkTask(const Value& tasks);
  void clearRival() { _rival = {}; }
  void syncRival(const Value& notification, const BasePlayer& player);

  int getSeasonId() const { return _season.id; }
  int getSeasonOrder() const { return _season.id; }
  int getNextSeasonId() const { return _nextSeason.id; }
  // Its record of "RTPKSeason" with `StartDate` and `EndDate`; nothing but for this season and the next.
  Value getSeasonConfig(int seasonId) const;
  LadderSeasonState getSeasonState() const { return _season.state; }
  std::string getName() const;
  // A record of "RTPKRule".
  const Value& getSeasonRule() const;
  std::string getRuleShortDesc() const;
  std::string getRuleLongDesc() const;
  // "2030-05-04"
  const std::string& getStartDate() const { return _season.startDate; }
  const std::string& getEndDate() const { return _season.endDate; }
  // Nothing when it is closed all day.
  std::optional<int> getOpenWeekDay() const { return _season.openWeekDay; }

  const LadderGrade& getGrade() const { return _grade; }
  kLadderChallengeStatus getChallengeState() const { return _own.standing.state; }
  bool isInSeries() const;
  // 1 for each win of the running series, 0 for a loss.
  const Value& getPromotehistory() const { return _own.standing.series; }
  // -1 without one.
  int64_t getRank() const { return _own.rank; }
  int64_t getWin() const { return _own.standing.wins; }
  int64_t getWinstreak() const { return _own.standing.streak; }
  // Empty before his first match.
  const std::string& getMostUsedHeroId() const { return _own.mostUsedHeroId; }
  bool hasRewardTimes() const { return _rewardTimes > 0; }

  // Of the last match that was found.
  const LadderPlayerInfo& getRivalInfo() const { return _rival; }
  const LadderPlayerInfo& getOwnInfo() const { return _ownInfo; }
  static LadderPlayerInfo describe(const BasePlayer& player, int grade);

  // One for each tier, the lowest first.
  std::vector<const Task*> getTaskList() const;
  // The first that isn't taken, else the last. Null without tasks.
  const Task* getCurTask() const;
  // Null when all are finished.
  const Task* getCurUnFinishTask() const;

 private:
  LadderSeasonRecord _season, _nextSeason;
  LadderOwnRecord _own;
  LadderGrade _grade;
  int64_t _rewardTimes = 0;
  LadderPlayerInfo _ownInfo, _rival;
  std::vector<Ref<Task>> _tasks;
};
