#pragma once

#include <map>
#include <set>

#include "qel/gameplay/clubs/battleChessPvp/model/BattleChessPvpCard.h"
#include "qel/gameplay/clubs/battleChessPvp/model/BattleChessPvpRank.h"

// How the player stands in battle chess: score and grade, the season, the player's cards, and who plays in the present
// match.
class BattleChessPvp {
 public:
  // Reads the fields that the data have, and keeps the others.
  void syncDiff(const Value& data);
  // Does nothing: fields that the server deletes keep their values.
  void syncDel(const Value&) {}
  void syncRank(const Value& data);
  // Called when a new season begins. Forgets the leaderboard and which rewards are taken.
  void cleanup();
  // Called when a match begins or goes on for the player. Remembers who plays in it.
  void recordPlayerInfo(const Value& infos) {
    _playerInfos = infos;
    _battleCntBefore = _battleCnt;
  }
  bool hasMatchCounted() const { return _battleCnt != _battleCntBefore; }

  int64_t getScore() const { return _score; }
  // Returns the score that the player had before the server last sent one; std::nullopt if it hasn't sent any.
  std::optional<int64_t> getLastScore() const { return _lastScore; }
  int64_t getMaxScore() const { return _maxScore; }
  // Ids of records of "AutoChessPVPGrade".
  const std::string& getGrade() const { return _grade; }
  const std::string& getMaxGrade() const { return _maxGrade; }
  const std::string& getLastGrade() const { return _lastGrade; }
  // Returns the ids of the grades whose rewards the player has taken this season.
  const std::set<std::string>& getReceiveReward() const { return _receiveReward; }

  int64_t getBattleCnt() const { return _battleCnt; }
  int64_t getDailyBattleCnt() const { return _dailyBattleCnt; }
  int64_t getDailyWinCnt() const { return _dailyWinCnt; }

  const std::string& getAtSeason() const { return _atSeason; }
  // Returns "" if the player took part in no earlier season.
  const std::string& getLastSeason() const { return _lastSeason; }
  int64_t getSeasonStart() const { return _seasonStart; }
  int64_t getSeasonEnd() const { return _seasonEnd; }
  // The season's card, and the cards that the player owns, by their ids in "AutoChessPVPLib".
  const std::string& getSeasonCard() const { return _seasonCard; }
  const std::map<std::string, BattleChessPvpCard>& getBattleCardPool() const { return _battleCardPool; }

  // Returns how many seconds the game waits for a match before it gives up.
  int64_t getReqMatchSec() const { return _reqMatchSec; }
  BattleChessPvpMatch getPlayerPvpState() const { return _playerPvpState; }
  // Returns the four players of the match: {`rid`, `robotState`, `fromId`, `serverName`, `nickName`, `gradeId`,
  // `headImg`, `headFrame`, `level`} each.
  const Value& getPlayerInfos() const { return _playerInfos; }

  int64_t getRankSize() const { return _rankSize; }
  const std::optional<BattleChessPvpRank>& getRankModel() const { return _rankModel; }

 private:
  int64_t _score = 0, _maxScore = 0, _battleCnt = 0, _battleCntBefore = 0, _dailyBattleCnt = 0, _dailyWinCnt = 0;
  int64_t _seasonStart = 0, _seasonEnd = 0, _reqMatchSec = 0, _rankSize = 1;
  std::optional<int64_t> _lastScore;
  std::string _grade, _maxGrade, _lastGrade, _atSeason, _lastSeason, _seasonCard;
  BattleChessPvpMatch _playerPvpState = BattleChessPvpMatch::kIdle;
  std::map<std::string, BattleChessPvpCard> _battleCardPool;
  std::set<std::string> _receiveReward;
  std::optional<BattleChessPvpRank> _rankModel = BattleChessPvpRank();
  Value _playerInfos;
};
