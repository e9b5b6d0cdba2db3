#pragma once

#include "qel/gameplay/contests/clubArena/model/ClubArenaTheme.h"
#include "qel/rules/club/ClubArenaRules.h"

// The running season: its state, its record of "ClubArenaSeason", and its themes.
class ClubArenaSeason {
 public:
  // Takes over the data. Fields that are missing stay as they were.
  void synchronize(const Value& data);

  const std::string& getId() const { return _id; }
  ClubArenaTheme& getTheme() { return _theme; }
  // The season's start and end, in the server's seconds.
  int64_t getStartTime() const { return _startTime; }
  int64_t getEndTime() const { return _endTime; }
  ClubArenaSeasonType getCurState() const { return _curState; }
  ClubArenaSeasonType getNextState() const { return _nextState; }
  // When the state changes next, in the server's milliseconds; -1 while that is unknown.
  int64_t getStateChangeTime() const { return _stateChangeTimeMs; }
  // True if the player hasn't seen the season yet.
  bool isNewSeason() const { return _newSeason == 1; }
  void markSeen() { _newSeason = 0; }
  bool getIsCross() const { return _isCross; }
  const Value& getMatchGsList() const { return _matchGsList; }

  // Fields of the season's record. All are `Value()` until the server has named a season.
  const Value& getConfig() const { return _config; }
  const Value& getSeasonType() const { return _config["SeasonType"]; }
  const Value& getOpenDays() const { return _config["OpenDays"]; }
  const Value& getReplaceSeason() const { return _config["ReplaceSeason"]; }
  const Value& getArenaCount() const { return _config["ArenaCount"]; }
  const Value& getClubArenaTheme() const { return _config["ClubArenaTheme"]; }
  const Value& getDailyRankReward() const { return _config["DailyRankReward"]; }
  const Value& getSeasonRankReward() const { return _config["SeasonRankReward"]; }
  const Value& getStageTimeReward() const { return _config["StageTimeReward"]; }
  const Value& getStageNeedScore() const { return _config["StageNeedScore"]; }
  const Value& getStageIcon() const { return _config["StageIcon"]; }
  const Value& getScoreWeight() const { return _config["ScoreWeight"]; }
  size_t getScoreThemeCount() const { return getScoreWeight().size(); }

 private:
  std::string _id;
  Value _config, _matchGsList = Value::list();
  ClubArenaTheme _theme;
  int64_t _startTime = 0, _endTime = 0, _stateChangeTimeMs = -1, _newSeason = 1;
  ClubArenaSeasonType _curState = ClubArenaSeasonType::kOff, _nextState = ClubArenaSeasonType::kOff;
  bool _isCross = false;
};
