#pragma once

#include <map>
#include <string>

#include "qel/gameplay/shared/boards/RankRow.h"

// How far the player has climbed this season, and what he has left today.
class PeakBattle {
 public:
  void syncData(const Value& data);
  void syncDel(const Value& data);
  // The season's times. With a new start, his tier counts as shown.
  void syncMainInfo(const Value& data);
  // {`lb`, `self`}
  void syncRank(const Value& data) { _rankPage = RankPage::fromServer(data["lb"], data["self"]); }

  // 1 while servers are being merged.
  int getIsMerged() const { return _isMerged; }
  // In seconds of the server's clock. On a Monday the season has ended, and the next one not yet begun.
  int64_t getStartTime() const { return _startTime; }
  int64_t getEndTime() const { return _endTime; }
  int64_t getNextStartTime() const { return _nextStartTime; }

  // Records of "TopBattle": his tier, and the one that he was last shown.
  const std::string& getTopBattleId() const { return _topBattleId; }
  const Value& getTierConfig() const;
  const std::string& getLastTopBattleId() const { return _lastTopBattleId; }
  void setLastTopBattleId(std::string id) { _lastTopBattleId = std::move(id); }

  int64_t getScore() const { return _score; }
  int64_t getWinStreakNum() const { return _winStreakNum; }
  int64_t getMatchFailNum() const { return _matchFailNum; }
  // The hero's battles today.
  int64_t getUseNum(std::string_view heroId) const { return _useNum[heroId].asInt(); }
  // Ids of "Skill".
  const Value& getActivatePrivilege() const { return _privileges; }
  // The page that came last.
  const RankPage& getRankPage() const { return _rankPage; }

 private:
  int _isMerged = 0;
  int64_t _startTime = 0, _endTime = 0, _nextStartTime = 0;
  std::string _topBattleId = "Top_Battle_Rank_1", _lastTopBattleId = _topBattleId;
  int64_t _score = 0, _winStreakNum = 0, _matchFailNum = 0;
  Value _useNum, _privileges;
  RankPage _rankPage;
};
