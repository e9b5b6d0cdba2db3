/*
 * Keeps one `Team` object for each team type and moves battle positions as the active team
 * changes. The constructor fills the map with empty teams, `sync` writes data into them, and
 * `activeTeam` takes the positions from one team and gives them to the next.
 */
#include "qel/gameplay/heroes/team/model/TeamBook.h"

TeamBook::TeamBook(Player* player) : _player(player) {
  using namespace TeamType;
  for (std::string_view type :
       {kMain,           kArena,         kTower,          kElite,           kGold,           kExp,
        kFood,           kTemporary,     kFriendPvp,      kClubBoss,        kAdventure,      kAdventure2Star,
        kAdventure3Star, kStageActivity, kAdSchoolNanHai, kAdSchoolBeiQing, kAdSchoolXiJing, kAdSchoolDongFang,
        kClubWar,        kPeakBattle})
    deleteTeamByType(type);
}

void TeamBook::sync(const Value& teamBook) {
  // The positions come off while the team still has its old heroes, and go to the new ones after
  // the loop.
  if (_activeTeam) _activeTeam->removeBattlePositions();
  for (const auto& [type, data] : teamBook.entries()) {
    // An id that the constructor didn't create gets an empty team here, so `getTeam` below isn't
    // null.
    if (!getTeam(type)) deleteTeamByType(type);
    getTeam(type)->sync(data, type);
  }
  if (_activeTeam) _activeTeam->addBattlePositions();
}

// The key stays, with an empty team, so `getTeam` still finds it.
void TeamBook::deleteTeamByType(std::string_view teamType) { _teamList[std::string(teamType)] = make<Team>(_player); }

Team* TeamBook::getTeam(std::string_view teamType) const {
  const auto found = _teamList.find(teamType);
  return found == _teamList.end() ? nullptr : found->second.get();
}

Team* TeamBook::activeTeam(std::string_view teamType) {
  Team* team = getTeam(teamType);
  if (!team) return nullptr;
  if (_activeTeam) _activeTeam->removeBattlePositions();
  _activeTeam = team;
  team->addBattlePositions();
  return team;
}

int64_t TeamBook::getTeamCombat(std::string_view teamType, std::string_view env, int wave) {
  if (getActiveTeamType().empty()) activeTeam();
  const Team* team = getTeam(teamType);
  return team ? team->calcCombat(env, wave) : 0;
}
