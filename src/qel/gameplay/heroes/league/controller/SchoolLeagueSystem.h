#pragma once

#include "qel/gameplay/heroes/league/model/SchoolLeague.h"
#include "vosk/Actor.h"

class DevelopSystem;
class HeroLookups;
class SchoolLeagueService;
class SystemKeeper;

// The school leagues, which record the stars of the player's heroes. Each recorded star helps all heroes. The rules are
// in LeagueRules.h.
class SchoolLeagueSystem : public Actor {
 public:
  // Opens the leagues' screen. Asks the server first, which refuses while the feature is locked.
  void tryEnterSchoolLeague(const Value& data, const Callback<void(Value)>& gotoView = {});
  bool tryEnter(const Value& data, const Callback<void(Value)>& gotoView = {}) override;
  void syncDiff(std::string_view part, const Value& data) override;

  SchoolLeague& getLeague() const;
  const Value& getLeagueDataById(std::string_view leagueId) const { return getLeague().getLeagueDataById(leagueId); }
  LeagueRecord getLeagueRecordById(std::string_view leagueId) const {
    return getLeague().getLeagueRecordById(leagueId);
  }
  bool isLeagueOpen(std::string_view leagueId) const;

  // Returns 1 if the league can record an owned hero for the first time, or with more stars; otherwise 0.
  int checkCanClick(std::string_view heroId, std::string_view leagueId) const;
  // True if a hero of the league can be unlocked or updated. Without an id, the heroes of all leagues count; with
  // `main` there must then be at least three of them.
  bool checkLeagueRed(std::string_view leagueId = {}, bool main = false) const;
  bool hasRedPoint() override { return checkLeagueRed({}, true); }
  // Returns the ranks that heroes of these two qualities have in a league, from 1.
  static std::pair<int, int> checkHeroUpdateQualityLevel(int lastQuality, int curQuality);

  void requestLeageuData(Callback<void()> callFunc = {});
  // `data` is {`heroId`} for both.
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
