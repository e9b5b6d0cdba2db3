#pragma once

#include "qel/rules/attributes/GameEnvType.h"
#include "qel/rules/heroes/TeamRules.h"

class Hero;
class HeroList;
class Player;

// Heroes on the positions of one or more waves, and on the substitutes' seats. Positions, seats and waves count from 1.
class Team : public Object {
 public:
  // `player` is the player to whom the team belongs. Their heroes can stand in it.
  explicit Team(Player* player);
  // Replaces the team's heroes by those of {`waves`, `sub`}. The type stays as it was if `teamType` is empty.
  void sync(const Value& teamData, std::string_view teamType = {});

  // The team's `TeamType`, or "" until `sync` has set one.
  const std::string& getType() const { return _type; }
  // Returns {`waves`, `sub`}, as the server takes them.
  Value getData() const;
  const std::vector<TeamRules::Member>& getMembers() const { return _members; }

  // Returns "" if nobody stands there.
  std::string getMemberHeroId(int position, int wave = 1) const;
  // Returns null if nobody stands there.
  Hero* getMemberHero(int position, int wave = 1) const;
  Hero* getSupportHero(int seat) const { return getMemberHero(TeamRules::getSeatPosition(seat), 0); }
  // Returns the heroes of a wave in the order of their positions.
  std::vector<Hero*> getMemberHeroes(int wave = 1) const;
  // True if the hero stands on a position of any wave or on a substitute's seat.
  bool isInTeam(std::string_view heroId) const;
  int getMaxTeamPositions() const { return TeamRules::kLastPosition; }
  int getOccupiedMemberCount() const { return static_cast<int>(_members.size()) - getOccupiedSupportCount(); }
  int getOccupiedSupportCount() const;

  // Returns the combat of one wave, or of the whole team if `wave` is 0. Each hero counts at their place. The whole
  // team also has what the player has besides the heroes.
  int64_t calcCombat(std::string_view env = GameEnvType::kNormal, int wave = 0) const;
  // Give the team's heroes their battle positions, and take them away. Only the active team's heroes have some.
  void addBattlePositions() const;
  void removeBattlePositions() const;

 private:
  Hero* findHero(std::string_view heroId) const;

  WeakRef<Player> _player;
  std::string _type;
  std::vector<TeamRules::Member> _members;
};
