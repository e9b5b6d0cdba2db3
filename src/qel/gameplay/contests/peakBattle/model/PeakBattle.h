#pragma once

#include <map>
#include <string>

#include "qel/gameplay/shared/boards/RankRow.h"

// How far the player has climbed this season, and what they have left today.
class PeakBattle {
 public:
  void syncData(const Value& data);
  void syncDel(const Value& data);
  // Takes over the season's times. If they are those of a new season, the player's tier counts as shown already.
  void syncMainInfo(const Value& data);
  // `data` holds {`lb`, `self`}.
  void syncRank(const Value& data) { _rankPage = RankPage::fromServer(data["lb"], data["self"]); }

  // 1 while servers are being merged.
  int getIsMerged() const { return _isMerged; }
  // The season's times in the server's seconds. On a Monday the season has ended, and the next one hasn't begun.
  int64_t getStartTime() const { return _startTime; }
  int64_t getEndTime() const { return _endTime; }
  int64_t getNextStartTime() const { return _nextStartTime; }

  // Ids of "TopBattle": the player's tier, and the tier that the player was last shown.
  const std::string& getTopBattleId() const { return _topBattleId; }
  const Value& getTierConfig() const;
  const std::string& getLastTopBattleId() const { return _lastTopBattleId; }
  void setLastTopBattleId(std::string id) { _lastTopBattleId = std::move(id); }

  int64_t getScore() const { return _score; }
  int64_t getWinStreakNum() const { return _winStreakNum; }
  int64_t getMatchFailNum() const { return _matchFailNum; }
  // Returns how often the hero has fought today.
  int64_t getUseNum(std::string_view heroId) const { return _useNum[heroId].asInt(); }
  // Returns a list of ids of "Skill".
  const Value& getActivatePrivilege() const { return _privileges; }
  // Returns the page of the ranks that came last.
  const RankPage& getRankPage() const { return _rankPage; }

 private:
  int _isMerged = 0;
  int64_t _startTime = 0, _endTime = 0, _nextStartTime = 0;
  std::string _topBattleId = "Top_Battle_Rank_1", _lastTopBattleId = _topBattleId;
  int64_t _score = 0, _winStreakNum = 0, _matchFailNum = 0;
  Value _useNum, _privileges;
  RankPage _rankPage;
};
