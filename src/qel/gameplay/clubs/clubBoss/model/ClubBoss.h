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

// How far one club has got, and who did most for it.
struct ClubBossPkSide {
  ClubBossPkSide() = default;
  explicit ClubBossPkSide(const Value& data);
  const std::vector<ClubBossAttacker>& getTopPlayers() const { return _topPlayers; }

  // Empty where there is no such club.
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

// The club's week at the chain of bosses, and what the player has had of it.
class ClubBoss {
 public:
  using Ids = std::set<std::string, std::less<>>;
  struct Point {
    // Empty when there is none to fight.
    std::string id;
    // In ten-thousandths.
    std::optional<int64_t> hpPct;
  };
  struct ChallengeTimes {
    int64_t value = 0;
  };

  // In place of all that it knew.
  void initSync(const Value& data);
  // Only what the data hold.
  void sync(const Value& data);
  void setHpPct(int64_t hpPct);

  const Point& getCurrPoint() const { return _currPoint; }
  const Ids& getPassedPoints() const { return _passedPoints; }
  // Keys as `ClubBossRules::getProgressKey` tells them.
  const Ids& getRewardTaken() const { return _rewardTaken; }
  const Ids& getFirstPassRewardTaken() const { return _firstPassRewardTaken; }
  const ClubBossPkInfo& getPkInfo() const { return _pkInfo; }
  int64_t getEndTime() const { return _endTime; }

  const ChallengeTimes& getChallengeTimes() const { return _challengeTimes; }
  int64_t getDailyCount() const { return _dailyCount; }
  const Ids& getJoinHeros() const { return _joinHeros; }
  // Those left today.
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
