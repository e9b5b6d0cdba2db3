#pragma once

#include "qel/rules/attributes/GameEnvType.h"
#include "qel/rules/heroes/TeamRules.h"

class Hero;
class HeroList;
class Player;

// Heroes on the positions of one or more waves, and on the substitutes' seats. Positions, seats and waves count from 1.
class Team : public Object {
 public:
  // Its heroes are that player's.
  explicit Team(Player* player);
  // Afterwards it holds exactly the heroes of the data: {`waves`, `sub`}.
  void sync(const Value& teamData, std::string_view teamType = {});

  // Empty until it was synced with one.
  const std::string& getType() const { return _type; }
  // As the server takes them.
  Value getData() const;
  const std::vector<TeamRules::Member>& getMembers() const { return _members; }

  // Empty, or null, where nobody stands.
  std::string getMemberHeroId(int position, int wave = 1) const;
  Hero* getMemberHero(int position, int wave = 1) const;
  Hero* getSupportHero(int seat) const { return getMemberHero(TeamRules::getSeatPosition(seat), 0); }
  // In the order of their positions.
  std::vector<Hero*> getMemberHeroes(int wave = 1) const;
  // On a position or a seat.
  bool isInTeam(std::string_view heroId) const;
  int getMaxTeamPositions() const { return TeamRules::kLastPosition; }
  int getOccupiedMemberCount() const { return static_cast<int>(_members.size()) - getOccupiedSupportCount(); }
  int getOccupiedSupportCount() const;

  // With each hero at his place; of all waves and the substitutes, or of one wave.
  int64_t calcCombat(std::string_view env = GameEnvType::kNormal, int wave = 0) const;
  void addBattlePositions() const;
  void removeBattlePositions() const;

 private:
  Hero* findHero(std::string_view heroId) const;

  WeakRef<Player> _player;
  std::string _type;
  std::vector<TeamRules::Member> _members;
};
