#pragma once

#include "qel/gameplay/contests/clubArena/model/ClubArenaSeason.h"
#include "qel/gameplay/contests/clubArena/model/ClubArenaTeam.h"
#include "qel/gameplay/shared/boards/RankRow.h"

// A club, or a member of the own one, with the score.
struct ClubArenaScoreRecord : RankRow {
  void sync(const Value& row);
};

// How the player stands in the club arena. Ranks and scores come with the main info only, never in a diff.
class ClubArena {
 public:
  using ScoreList = ClubArenaRankList<ClubArenaScoreRecord>;

  void syncDiff(const Value& data);
  void syncDel(const Value& data);
  void syncMainInfo(const Value& data);
  // Forgets the teams of themes that the season lacks.
  void resetTeamData();

  ClubArenaSeason& getArenaSeason() { return _season; }
  // The end of a merge of servers, in milliseconds; 0 without one.
  int64_t getIsMerged() const { return _mergeEndMs; }
  // Null while he has none there.
  ClubArenaTeam* getTeamById(std::string_view themeId);
  // Empty for a free hero.
  std::string findThemeOfHero(std::string_view heroId) const;

  // Theme id to his rank, as of the last main info.
  const Value& getRankSnap() const { return _rankSnap; }
  int64_t getTotalScore() const { return _totalScore; }
  int64_t getClubScore() const { return _clubScore; }
  // 0 or less: none.
  int64_t getClubRank() const { return _clubRank; }
  ScoreList& getTotalRank() { return _clubs; }
  ScoreList& getPersonalRank() { return _members; }

  int64_t getChallengeTimes() const { return _challengeTimes; }
  int64_t getMaxChallengeTimes() const { return _maxChallengeTimes; }
  int64_t getBuyTimes() const { return _buyTimes; }
  int64_t getChangePlayerTimes() const { return _changePlayerTimes; }

  bool getCanTakeReward() const { return _canTakeReward; }
  void setCanTakeReward(bool canTake) { _canTakeReward = canTake; }
  // Diamonds are part of it.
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
