#pragma once

#include <map>

#include "qel/gameplay/heroes/hero/team/Team.h"
#include "vosk/Actor.h"

class DevelopService;

// The tabs of "TeamEmbattleMainView".
enum class TeamEmbattleMainViewType {
  kMainStage = 1,
  kEliteStage,
  kAdventureStage,
  kAdSchoolNanHai,
  kAdSchoolBeiQing,
  kAdSchoolXiJing,
  kAdSchoolDongFang,
};

// Which toast tells that a team was saved.
enum class TeamSaving { kByHand, kOnLeaving, kSilently };

// The player's teams by `TeamType`. One is active: its heroes have a battle position, and count as fielded.
class TeamBook : public Actor {
 public:
  using Teams = std::map<std::string, Ref<Team>, std::less<>>;

  void syncDiff(std::string_view, const Value& player) override;
  void syncDel(std::string_view, const Value& teamBook) override;
  // Replaces teams by those of `teamBook`, which maps team types to team data.
  void sync(const Value& teamBook);
  // Replaces the team by an empty one.
  void deleteTeamByType(std::string_view teamType);

  const Teams& getAllTeam() const { return _teamList; }
  // Returns the team, which may be empty. Null only for an id that is no `TeamType` and was never synced.
  Team* getTeam(std::string_view teamType) const;

  // Makes a team the active one and returns it. An unknown id changes nothing and gives null.
  Team* activeTeam(std::string_view teamType = TeamType::kMain);
  // Returns null until a team was made active.
  Team* getActiveTeam() const { return _activeTeam.get(); }
  // Returns the type of the active team. "" if no team is active, or if the server has never sent the active one.
  std::string getActiveTeamType() const { return _activeTeam ? _activeTeam->getType() : ""; }
  // Returns the combat of a team. Also makes the main team the active one if `getActiveTeamType` is "".
  int64_t getTeamCombat(std::string_view teamType, std::string_view env = GameEnvType::kNormal, int wave = 0);

  // Saves team data, {`waves`, `sub`}. After its success the events of TeamEvents.h are dispatched and `done` is
  // called.
  void requestEmbattle(std::string_view teamType, const Value& team, TeamSaving saving = TeamSaving::kByHand,
                       Callback<void()> done = {});
  // Like `requestEmbattle`, but the server fills the team with the strongest heroes.
  void requestAutoEmbattle(std::string_view teamType, Callback<void()> done = {});
  // True if the team has a free place or seat and the player has another hero who could take it.
  bool isCanEmbattle(std::string_view teamType) const;

 protected:
  void userInject() override;

 private:
  void onTeamSaved(const std::string& teamType, const Value& data, std::string_view toastKey);

  Inject<DevelopService> _service{this};
  Inject<Player> _player{this};
  Teams _teamList;
  Ref<Team> _activeTeam;
};
