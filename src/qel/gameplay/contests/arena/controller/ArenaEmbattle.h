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

// The player's teams in the arena, with the heroes whom other players lend for attacks.
class ArenaEmbattle : public Injectable {
 public:
  // Opens the player's teams. Without a type, these are the teams that defend. In seasons with a single team, that team
  // both attacks and defends.
  void tryEnterEmbattle(std::optional<ArenaTeamType> type = {});
  // Opens the screen that compares three teams with the rival's. `record` is the rival's player card.
  void tryEnterTripleVersus(const Value& record, Callback<void()> battleFunc);
  // Lets the server choose the heroes of the teams. `callback` gets the teams.
  void requestAutoEmbattle(ArenaTeamType type, Callback<void(const Value& teams)> callback);
  // Called with the answer to a request that saves teams, also if the request has failed.
  using SaveCallback = Callback<void(bool isSaved)>;
  // Saves one of the player's teams. `team` is {`waves`, `sub`}, and `index` is its number, from 0.
  void requestEmbattle(const Value& team, ArenaTeamType type, int index, SaveCallback callback,
                       bool isAutoSave = false);
  void requestEmbattleAll(const Value& teams, ArenaTeamType type, SaveCallback callback = {}, bool isAutoSave = false);

  // True if a team has room and the player has a hero left for it.
  bool isArenaCanEmbattle() const;
  static std::string getTripleTeamName(size_t number);
  int64_t getTeamCombat(const Value& team) const;
  // Returns the values for the hero's icon, also of a lent hero.
  Value describeHero(const std::string& heroId) const;
  // Returns the event that makes some heroes stronger in the arena, or null if there is none.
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
