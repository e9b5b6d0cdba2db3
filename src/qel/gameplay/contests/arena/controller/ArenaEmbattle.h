#pragma once

#include <optional>

#include "qel/base/server/Request.h"
#include "qel/rules/ArenaTeamType.h"
#include "vosk/Injectable.h"

class ActivitySystem;
class Arena;
class ArenaService;
class ArenaSystem;
class DevelopSystem;
class HeroBuffActivity;
class HeroLookups;
class SystemKeeper;

// The player's teams in the arena, with the heroes whom others lend him for attacks.
class ArenaEmbattle : public Injectable {
 public:
  // Without a type: the teams that defend.
  void tryEnterEmbattle(std::optional<ArenaTeamType> type = {});
  // `record` is the rival's card.
  void tryEnterTripleVersus(const Value& record, Callback<void()> battleFunc);
  // The server deals the teams, and `callback` gets them.
  void requestAutoEmbattle(ArenaTeamType type, Callback<void(const Value& teams)> callback);
  // `team` is {`waves`, `sub`}; `index` counts from 0. The callback comes whatever the answer.
  using SaveCallback = Callback<void(bool isSaved)>;
  void requestEmbattle(const Value& team, ArenaTeamType type, int index, SaveCallback callback,
                       bool isAutoSave = false);
  void requestEmbattleAll(const Value& teams, ArenaTeamType type, SaveCallback callback = {}, bool isAutoSave = false);

  // Whether a team has room and a hero is left for it.
  bool isArenaCanEmbattle() const;
  static std::string getTripleTeamName(size_t number);
  int64_t getTeamCombat(const Value& team) const;
  // For its icon; of a lent hero too.
  Value describeHero(const std::string& heroId) const;
  // The event that makes some heroes stronger here; null without one.
  const HeroBuffActivity* findHeroBuff() const;

 private:
  Arena& getArena() const;
  Value describeEmbattle(ArenaTeamType type) const;
  ResponseCallback whenSaved(ArenaTeamType type, SaveCallback callback, bool isAutoSave);
  void announceTeams();
  int64_t countFielded(ArenaTeamType type) const;
  int64_t getArenaCanUseHeroCount(ArenaTeamType type) const;
  bool isArenaTripleCanEmbattle(ArenaTeamType type) const;

  Inject<ActivitySystem> _activitySystem{this};
  Inject<ArenaService> _service{this};
  Inject<ArenaSystem> _arenaSystem{this};
  Inject<DevelopSystem> _developSystem{this};
  Inject<HeroLookups> _heroLookups{this};
  Inject<SystemKeeper> _systemKeeper{this};
};
