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
  // Team type to team data; each replaces its team.
  void sync(const Value& teamBook);
  void deleteTeamByType(std::string_view teamType);

  const Teams& getAllTeam() const { return _teamList; }
  // Every `TeamType` has one, perhaps empty. Null for another id that was never synced.
  Team* getTeam(std::string_view teamType) const;

  // Gives the team. An unknown id changes nothing and gives null.
  Team* activeTeam(std::string_view teamType = TeamType::kMain);
  // Null, and empty, before the first.
  Team* getActiveTeam() const { return _activeTeam.get(); }
  std::string getActiveTeamType() const { return _activeTeam ? _activeTeam->getType() : ""; }
  // Afterwards the main team is active if none was, or one that was never synced.
  int64_t getTeamCombat(std::string_view teamType, std::string_view env = GameEnvType::kNormal, int wave = 0);

  // Saves team data, {`waves`, `sub`}; or has the server fill the team with the strongest. Both tell by TeamEvents.h.
  void requestEmbattle(std::string_view teamType, const Value& team, TeamSaving saving = TeamSaving::kByHand,
                       Callback<void()> done = {});
  void requestAutoEmbattle(std::string_view teamType, Callback<void()> done = {});
  // A place or seat is free, and a hero who could take it stands outside.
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
