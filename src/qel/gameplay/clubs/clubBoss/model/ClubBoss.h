#pragma once

#include <optional>
#include <set>
#include <string>
#include <vector>

#include "foundation/Value.h"

struct ClubBossAttacker {
  std::string rid, nickname, headId, headFrame;
  int64_t damage = 0, likes = 0;
};

// How far a club has come with the bosses, and which members have done the most.
struct ClubBossPkSide {
  ClubBossPkSide() = default;
  explicit ClubBossPkSide(const Value& data);
  const std::vector<ClubBossAttacker>& getTopPlayers() const { return _topPlayers; }

  // Empty if there is no such club.
  std::string clubId, name, icon;
  int level = 0;
  int64_t _hpPct = 0;
  std::vector<ClubBossAttacker> _topPlayers;
};

struct ClubBossPkInfo {
  const ClubBossPkSide& getSelfPkInfo() const { return self; }
  const ClubBossPkSide& getRivalPkInfo() const { return rival; }

  ClubBossPkSide self, rival;
};

// The club's week with the chain of bosses, and what the player has done and taken in it.
class ClubBoss {
 public:
  using Ids = std::set<std::string, std::less<>>;
  struct Point {
    // The id in "ClubStagePoint"; "" if there is no boss to fight.
    std::string id;
    // The boss's health in ten-thousandths; std::nullopt until the server has told it.
    std::optional<int64_t> hpPct;
  };
  struct ChallengeTimes {
    int64_t value = 0;
  };

  // Replaces everything by the data.
  void initSync(const Value& data);
  // Reads the fields that the data have, and keeps the others.
  void sync(const Value& data);
  void setHpPct(int64_t hpPct);

  const Point& getCurrPoint() const { return _currPoint; }
  const Ids& getPassedPoints() const { return _passedPoints; }
  // Returns the keys of the rewards that the player has taken: `ClubBossRules::getProgressKey`, or the boss's id for
  // its fall.
  const Ids& getRewardTaken() const { return _rewardTaken; }
  // Returns the ids of the bosses for whose first fall the player has taken the reward.
  const Ids& getFirstPassRewardTaken() const { return _firstPassRewardTaken; }
  const ClubBossPkInfo& getPkInfo() const { return _pkInfo; }
  int64_t getEndTime() const { return _endTime; }

  const ChallengeTimes& getChallengeTimes() const { return _challengeTimes; }
  int64_t getDailyCount() const { return _dailyCount; }
  const Ids& getJoinHeros() const { return _joinHeros; }
  // Returns how many likes the player can still give today.
  int64_t getLikeTimes() const { return _likeTimes; }
  const Ids& getLikedIds() const { return _likedIds; }
  void addLike(std::string_view rid);
  int getRedPointHide() const { return _redPointHide; }

 private:
  Point _currPoint;
  Ids _passedPoints, _rewardTaken, _firstPassRewardTaken, _joinHeros, _likedIds;
  ClubBossPkInfo _pkInfo;
  ChallengeTimes _challengeTimes;
  int64_t _dailyCount = 0, _likeTimes = 0, _endTime = 0;
  int _redPointHide = 0;
};
