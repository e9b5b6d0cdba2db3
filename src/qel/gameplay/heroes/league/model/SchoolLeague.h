#pragma once

#include "qel/rules/teamGrowth/LeagueRules.h"

// What one league has recorded of the player's heroes.
class LeagueRecord {
 public:
  struct HeroData {
    int star = 0, quality = 0, lock = 0;

    bool isUnlocked() const { return lock == LeagueRules::kUnlocked; }
  };

  LeagueRecord(Value config, Value heroes) : _config(std::move(config)), _heroes(std::move(heroes)) {}

  // The league's record of "LeagueMain".
  const Value& getConfig() const { return _config; }
  // Returns zeros if the hero isn't unlocked in the league.
  HeroData getHeroDataById(std::string_view heroId) const;
  int getStars() const { return LeagueRules::countStars(_config, _heroes); }
  int getUnlockedCount() const { return LeagueRules::countUnlocked(_config, _heroes); }
  bool isFull() const { return LeagueRules::isFull(_config, _heroes); }
  AttrSum getAttributes() const { return LeagueRules::getAttributes(_config, _heroes); }

 private:
  Value _config, _heroes;
};

// What all leagues have recorded of the player's heroes.
class SchoolLeague : public Object {
 public:
  // Takes over the player's whole `leagueInfo`.
  void sync(const Value& leagueInfo) { _leagueInfo = leagueInfo; }

  const Value& getLeagueDataById(std::string_view leagueId) const { return _leagueInfo[leagueId]; }
  // Returns the league as it is now. Later changes don't touch the returned object.
  LeagueRecord getLeagueRecordById(std::string_view leagueId) const;

 private:
  Value _leagueInfo;
};
