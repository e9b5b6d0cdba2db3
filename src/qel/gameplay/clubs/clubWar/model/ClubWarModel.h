#pragma once

#include "qel/gameplay/clubs/clubWar/model/ClubWarRankList.h"
#include "qel/rules/club/ClubWarRules.h"

// The running war of the player's club. Sides are `ClubWarRules::kRed` and `kBlue`.
class ClubWarModel {
 public:
  struct Side {
    std::string name, icon;
    int64_t points = 0;
  };
  struct Fort {
    // Empty while nobody is there.
    std::string side;
    size_t defenders = 0;
  };
  struct Own {
    // Empty: in the base.
    std::string fortId;
    // From 0 to 1.
    double health = 1;
    // 0 while he lives; 0 while his action points are full.
    int64_t deadUntil = 0, nextActionTime = 0;
    int64_t combat = 0;
    bool hasTeam = false;

    bool isAlive() const { return deadUntil == 0; }
  };

  // Whatever of `side`, `clubs`, `endTime`, `map` and `own` the data hold.
  void synchronize(const Value& data);

  bool isKnown() const { return !_ownSide.empty(); }
  const std::string& getOwnSide() const { return _ownSide; }
  const Side& getSide(std::string_view side) const { return _sides[side == ClubWarRules::kBlue]; }
  const Own& getOwn() const { return _own; }
  const Fort& getFort(std::string_view fortId) const;
  bool isInReach(std::string_view fortId) const;
  // The fort that the officers want taken; empty when there is none.
  const std::string& getMark() const { return _mark; }
  int64_t getEndTime() const { return _endTime; }

  ClubWarRankList& getRankModel() { return _ranks; }
  static const Value& getClubBattleCfg() { return ClubWarRules::getConfig(); }

 private:
  std::string _ownSide, _mark;
  Side _sides[2];
  std::map<std::string, Fort, std::less<>> _forts;
  Own _own;
  int64_t _endTime = 0;
  ClubWarRankList _ranks;
};
