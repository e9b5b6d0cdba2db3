#pragma once

#include <optional>
#include <vector>

#include "qel/gameplay/contests/rtpvp/model/LadderGrade.h"
#include "qel/gameplay/player/task/model/TaskListModel.h"
#include "qel/rules/ladder/LadderRecords.h"

class BasePlayer;

using LadderTaskStatus = TaskStatus;

// A player in a ladder match.
struct LadderPlayerInfo {
  std::string rid, nickname;
  // The model whose picture stands for the player.
  std::string headImg;
  int grade = 0;
};

// The ladder's season, and how the player stands in it. A season's id is its running number.
class LadderSeason {
 public:
  // Takes over {`season`, `nextSeason`, `rtpkInfo`, `rewardTimes`}. A field that is missing stays as it was.
  void synchronize(const Value& data);
  void synchronizeRtpkInfo(const Value& data);
  // Takes over the ladder's tasks from a map by task id, and ignores other tasks.
  void synchronizeRtpkTask(const Value& tasks);
  void clearRival() { _rival = {}; }
  void syncRival(const Value& notification, const BasePlayer& player);

  int getSeasonId() const { return _season.id; }
  int getSeasonOrder() const { return _season.id; }
  int getNextSeasonId() const { return _nextSeason.id; }
  // Returns the season's record of "RTPKSeason" with its `StartDate` and `EndDate`. Returns `Value()` for seasons other
  // than this one and the next.
  Value getSeasonConfig(int seasonId) const;
  LadderSeasonState getSeasonState() const { return _season.state; }
  std::string getName() const;
  // Returns the season's record of "RTPKRule".
  const Value& getSeasonRule() const;
  std::string getRuleShortDesc() const;
  std::string getRuleLongDesc() const;
  // The season's first and last day, such as "2030-05-04".
  const std::string& getStartDate() const { return _season.startDate; }
  const std::string& getEndDate() const { return _season.endDate; }
  // Returns today's weekday, from 1 for Sunday, or std::nullopt if the ladder is closed all day.
  std::optional<int> getOpenWeekDay() const { return _season.openWeekDay; }

  const LadderGrade& getGrade() const { return _grade; }
  kLadderChallengeStatus getChallengeState() const { return _own.standing.state; }
  bool isInSeries() const;
  // Returns the results of the series of matches that decides on the player's next grade: 1 for a win, 0 for a loss.
  const Value& getPromotehistory() const { return _own.standing.series; }
  // Returns the player's rank, or -1 without one.
  int64_t getRank() const { return _own.rank; }
  int64_t getWin() const { return _own.standing.wins; }
  int64_t getWinstreak() const { return _own.standing.streak; }
  // Returns the hero whom the player has used most, or "" before the first match.
  const std::string& getMostUsedHeroId() const { return _own.mostUsedHeroId; }
  bool hasRewardTimes() const { return _rewardTimes > 0; }

  // The two players of the last match that was found. A new search empties the rival.
  const LadderPlayerInfo& getRivalInfo() const { return _rival; }
  const LadderPlayerInfo& getOwnInfo() const { return _ownInfo; }
  static LadderPlayerInfo describe(const BasePlayer& player, int grade);

  // Returns the season's tasks, one for each tier, the lowest first.
  std::vector<const Task*> getTaskList() const;
  // Returns the first task whose reward isn't taken, otherwise the last one. Returns null if there are no tasks.
  const Task* getCurTask() const;
  // Returns the first task that isn't finished, or null if there is none.
  const Task* getCurUnFinishTask() const;

 private:
  LadderSeasonRecord _season, _nextSeason;
  LadderOwnRecord _own;
  LadderGrade _grade;
  int64_t _rewardTimes = 0;
  LadderPlayerInfo _ownInfo, _rival;
  std::vector<Ref<Task>> _tasks;
};
