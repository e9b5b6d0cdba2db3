#include "qel/gameplay/contests/clubArena/model/ClubArenaTeam.h"

#include "qel/rules/heroes/TeamRecord.h"

void ClubArenaTeam::sync(const Value& teamData, std::string_view teamType) {
  if (!teamData) return;
  if (!teamType.empty()) _type = teamType;
  for (ClubArenaTeamWave& wave : _waves) wave.clearHeroPosFlag();
  const TeamRecord team = TeamRecord::fromValue(teamData);
  for (size_t i = 0; i < _waves.size(); ++i)
    if (const Value wave = team.getWave(i)) _waves[i].sync(wave);
  if (team.seats) _support.sync(team.seats);
}

Value ClubArenaTeam::getData() const { return TeamRecord{{_waves[0].getData()}, _support.getData()}.toValue(); }

std::string ClubArenaTeam::getMemberHeroId(int position, int wave) const {
  const ClubArenaMember* member = getMember(position, wave);
  return member ? member->heroId : "";
}

bool ClubArenaTeam::isInTeam(std::string_view heroId) const {
  for (const ClubArenaTeamWave& wave : _waves)
    for (const auto& [position, member] : wave.getMembers())
      if (member.heroId == heroId) return true;
  for (const auto& [position, member] : _support.getMembers())
    if (member.heroId == heroId && member.getHero()) return true;
  return false;
}

int ClubArenaTeam::getTeamMemberCount() const {
  constexpr int kLastCounted = 9;
  int count = 0;
  for (int position = 1; position <= kLastCounted; ++position)
    count += (getMemberHero(position) ? 1 : 0) + (getSupportHero(position) ? 1 : 0);
  return count;
}

void ClubArenaTeam::addBattlePositions() {
  for (ClubArenaTeamWave& wave : _waves) wave.addBattlePositions();
}

void ClubArenaTeam::removeBattlePositions() {
  for (ClubArenaTeamWave& wave : _waves) wave.removeBattlePositions();
}
