#pragma once

#include "qel/gameplay/clubs/clubWar/model/ClubWarRankList.h"
#include "qel/rules/club/ClubWarRecords.h"
#include "qel/rules/club/ClubWarRules.h"

// The running war of the player's club. The sides are `ClubWarRules::kRed` and `ClubWarRules::kBlue`.
class ClubWarModel {
 public:
  struct Side {
    std::string name, icon;
    int64_t points = 0;
  };

  // Reads the fields that the data have, of `side`, `clubs`, `endTime`, `map` and `own`, and keeps the others.
  void synchronize(const Value& data);

  bool isKnown() const { return !_ownSide.empty(); }
  const std::string& getOwnSide() const { return _ownSide; }
  const Side& getSide(std::string_view side) const { return _sides[side == ClubWarRules::kBlue]; }
  const ClubWarOwn& getOwn() const { return _own; }
  const ClubWarFort& getFort(std::string_view fortId) const;
  bool isInReach(std::string_view fortId) const;
  // Returns the fort that the club's officers have marked as the next aim, or "" if there is none.
  const std::string& getMark() const { return _map.mark; }
  int64_t getEndTime() const { return _endTime; }

  ClubWarRankList& getRankModel() { return _ranks; }
  static const Value& getClubBattleCfg() { return ClubWarRules::getConfig(); }

 private:
  std::string _ownSide;
  Side _sides[2];
  ClubWarMap _map;
  ClubWarOwn _own;
  int64_t _endTime = 0;
  ClubWarRankList _ranks;
};
