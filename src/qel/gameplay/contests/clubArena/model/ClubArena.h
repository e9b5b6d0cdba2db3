#pragma once

#include "qel/gameplay/contests/clubArena/model/ClubArenaSeason.h"
#include "qel/gameplay/contests/clubArena/model/ClubArenaTeam.h"
#include "qel/gameplay/shared/boards/RankRow.h"

// A club, or a member of the player's own club, with its score.
struct ClubArenaScoreRecord : RankRow {
  void sync(const Value& row);
};

// How the player stands in the club arena. Ranks and scores come with the answers to requests such as
// `requestGetMainInfo`, never in a diff.
class ClubArena {
 public:
  using ScoreList = ClubArenaRankList<ClubArenaScoreRecord>;

  void syncDiff(const Value& data);
  void syncDel(const Value& data);
  void syncMainInfo(const Value& data);
  // Forgets the teams of themes that the season lacks.
  void resetTeamData();

  ClubArenaSeason& getArenaSeason() { return _season; }
  // Returns when a merge of servers ends, in milliseconds, or 0 if there is none.
  int64_t getIsMerged() const { return _mergeEndMs; }
  // Returns the player's team in the theme, or null if there is none.
  ClubArenaTeam* getTeamById(std::string_view themeId);
  // Returns the theme in whose team the hero is, or "" if the hero is free.
  std::string findThemeOfHero(std::string_view heroId) const;

  // Returns the player's rank in each theme by the theme's id, as of the last `requestGetMainInfo`.
  const Value& getRankSnap() const { return _rankSnap; }
  int64_t getTotalScore() const { return _totalScore; }
  int64_t getClubScore() const { return _clubScore; }
  // Returns the club's rank. Below 1 it has none.
  int64_t getClubRank() const { return _clubRank; }
  ScoreList& getTotalRank() { return _clubs; }
  ScoreList& getPersonalRank() { return _members; }

  int64_t getChallengeTimes() const { return _challengeTimes; }
  int64_t getMaxChallengeTimes() const { return _maxChallengeTimes; }
  int64_t getBuyTimes() const { return _buyTimes; }
  int64_t getChangePlayerTimes() const { return _changePlayerTimes; }

  bool getCanTakeReward() const { return _canTakeReward; }
  void setCanTakeReward(bool canTake) { _canTakeReward = canTake; }
  // True if the reward that can be taken contains diamonds.
  bool getCanTakeExtraReward() const { return _canTakeExtraReward; }
  bool getRewardFull() const { return _isRewardFull; }
  void setRewardFull(bool isFull) { _isRewardFull = isFull; }

  bool getHasNewBattleReport() const { return _hasNewBattleReport; }
  void setHasNewBattleReport(bool hasNew) { _hasNewBattleReport = hasNew; }

 private:
  void syncCounts(const Value& data);
  void syncTeam(const std::string& themeId, const Value& team);

  ClubArenaSeason _season;
  std::map<std::string, ClubArenaTeam, std::less<>> _teams;
  ScoreList _clubs, _members;
  Value _rankSnap;
  int64_t _mergeEndMs = 0, _totalScore = 0, _clubScore = 0, _clubRank = 0;
  int64_t _challengeTimes = 0, _maxChallengeTimes = 0, _buyTimes = 0, _changePlayerTimes = 0;
  bool _canTakeReward = false, _canTakeExtraReward = false, _isRewardFull = false, _hasNewBattleReport = false;
};
