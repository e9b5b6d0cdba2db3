#pragma once

#include <array>

#include "qel/gameplay/contests/clubArena/model/ClubArenaTeamWave.h"

// The player's team in one theme. Positions and waves count from 1.
class ClubArenaTeam {
 public:
  static constexpr int kWaveCount = 2, kMaxTeamPositions = 6;

  // `teamData` holds {`waves`, `sub`}. What it doesn't mention stays as it was.
  void sync(const Value& teamData, std::string_view teamType = {});
  // The id of the team's theme.
  const std::string& getType() const { return _type; }
  // Returns the first wave and the substitutes, as the server takes them.
  Value getData() const;

  const ClubArenaTeamWave& getWaveByIndex(int wave = 1) const { return _waves.at(static_cast<size_t>(wave - 1)); }
  const ClubArenaMember* getMember(int position, int wave = 1) const {
    return getWaveByIndex(wave).getMember(position);
  }
  Hero* getMemberHero(int position, int wave = 1) const { return getWaveByIndex(wave).getHero(position); }
  std::string getMemberHeroId(int position, int wave = 1) const;
  int getOccupiedMemberCount(int wave = 1) const { return getWaveByIndex(wave).getOccupiedMemberCount(); }
  int64_t calcCombat(std::string_view env, int wave = 1) const { return getWaveByIndex(wave).calcCombat(env); }

  const ClubArenaMember* getSupportMember(int position) const { return _support.getMember(position); }
  Hero* getSupportHero(int position) const { return _support.getHero(position); }
  int getOccupiedSupportCount() const { return _support.getOccupiedMemberCount(); }
  int64_t calcSupportCombat(std::string_view env) const { return _support.calcCombat(env); }

  int getMaxTeamPositions() const { return kMaxTeamPositions; }
  bool isInTeam(std::string_view heroId) const;
  // Returns how many heroes are among the substitutes and on the first nine positions of the first wave. Heroes whom
  // the player doesn't own aren't counted.
  int getTeamMemberCount() const;

  void addBattlePositions();
  void removeBattlePositions();

 private:
  std::string _type;
  std::array<ClubArenaTeamWave, kWaveCount> _waves;
  ClubArenaTeamSupport _support;
};
