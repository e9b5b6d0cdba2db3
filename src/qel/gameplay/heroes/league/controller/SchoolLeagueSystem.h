#pragma once

#include "qel/gameplay/heroes/league/model/SchoolLeague.h"
#include "vosk/Actor.h"

class DevelopSystem;
class HeroLookups;
class SchoolLeagueService;
class SystemKeeper;

// The school leagues: see LeagueRules.h.
class SchoolLeagueSystem : public Actor {
 public:
  // It asks the server first, which also tests the lock.
  void tryEnterSchoolLeague(const Value& data, const Callback<void(Value)>& gotoView = {});
  bool tryEnter(const Value& data, const Callback<void(Value)>& gotoView = {}) override;
  void syncDiff(std::string_view part, const Value& data) override;

  SchoolLeague& getLeague() const;
  const Value& getLeagueDataById(std::string_view leagueId) const { return getLeague().getLeagueDataById(leagueId); }
  LeagueRecord getLeagueRecordById(std::string_view leagueId) const {
    return getLeague().getLeagueRecordById(leagueId);
  }
  bool isLeagueOpen(std::string_view leagueId) const;

  // 1 when he can be unlocked or updated there, else 0.
  int checkCanClick(std::string_view heroId, std::string_view leagueId) const;
  // Of one league, or without an id of all; for the `main` entry it takes three heroes.
  bool checkLeagueRed(std::string_view leagueId = {}, bool main = false) const;
  bool hasRedPoint() override { return checkLeagueRed({}, true); }
  // The ranks that two qualities have in a league, from 1.
  static std::pair<int, int> checkHeroUpdateQualityLevel(int lastQuality, int curQuality);

  void requestLeageuData(Callback<void()> callFunc = {});
  // These two take {`heroId`}.
  void unLockHero(const Value& data, Callback<void()> callFunc = {});
  void updateHero(const Value& data, Callback<void()> callFunc = {});

 private:
  int countDueHeroes(std::string_view leagueId) const;
  auto tellSuccess(EventType event, Callback<void()> callFunc);

  Inject<DevelopSystem> _developSystem{this};
  Inject<HeroLookups> _heroLookups{this};
  Inject<SchoolLeagueService> _service{this};
  Inject<SystemKeeper> _systemKeeper{this};
};
