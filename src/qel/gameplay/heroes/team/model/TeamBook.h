#pragma once

#include <map>

#include "qel/gameplay/heroes/team/model/Team.h"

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

// The player's teams by `TeamType`. One is active: its heroes have a battle position, and count as fielded.
class TeamBook {
 public:
  using Teams = std::map<std::string, Ref<Team>, std::less<>>;

  explicit TeamBook(Player* player);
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

 private:
  Player* _player;
  Teams _teamList;
  Ref<Team> _activeTeam;
};
