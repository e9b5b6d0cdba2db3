#pragma once

#include "foundation/Value.h"
#include "qel/gameplay/clubs/clubDravok/model/Gems.h"

// A member's row in the day's leaderboard.
class ClubDravokRankRecord {
 public:
  struct GemInfo {
    int64_t gemsNum;
    GemQuality quality;

    bool operator==(const GemInfo&) const = default;
  };

  // Reads the fields that the row has, and keeps the others.
  void synchronize(const Value& data);

  int64_t getRank() const { return _rank; }
  int64_t getScore() const { return _score; }
  const std::string& getHeadImg() const { return _headImg; }
  const std::string& getHeadFrame() const { return _headFrame; }
  const std::string& getPlayerName() const { return _playerName; }
  const std::string& getRid() const { return _rid; }
  // Returns how many gems of each quality the score stands for, in the order of "DraVok_RankScoreRule".
  std::vector<GemInfo> getRankGemsInfo() const;

 private:
  int64_t _rank = 0, _score = 0;
  std::string _headImg, _headFrame, _playerName, _rid;
};
