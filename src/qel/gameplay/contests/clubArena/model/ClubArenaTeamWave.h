#pragma once

#include <map>
#include <string>

#include "foundation/Value.h"

class Hero;

struct ClubArenaMember {
  std::string heroId;
  int battlePos = 0;

  // Null when the player has none of that id.
  Hero* getHero() const;
};

// Heroes on numbered places, from 1.
class ClubArenaPlaces {
 public:
  explicit ClubArenaPlaces(int placeCount) : _placeCount(placeCount) {}

  // Place to hero id; afterwards it holds exactly these.
  void sync(const Value& heroIds);
  Value getData() const;

  const std::map<int, ClubArenaMember>& getMembers() const { return _members; }
  // Null where nobody stands.
  const ClubArenaMember* getMember(int position) const;
  Hero* getHero(int position) const;
  int getOccupiedMemberCount() const { return static_cast<int>(_members.size()); }
  int64_t calcCombat(std::string_view env) const;

 private:
  int _placeCount;
  std::map<int, ClubArenaMember> _members;
};

class ClubArenaTeamWave : public ClubArenaPlaces {
 public:
  static constexpr int kMaxBattlePositions = 10;
  ClubArenaTeamWave() : ClubArenaPlaces(kMaxBattlePositions) {}

  void addBattlePositions();
  void removeBattlePositions();
  // Only those that it has set: the same heroes also stand in the player's active team.
  void clearHeroPosFlag();

 private:
  bool _hasSetPositions = false;
};

class ClubArenaTeamSupport : public ClubArenaPlaces {
 public:
  static constexpr int kSubPositions = 6;
  ClubArenaTeamSupport() : ClubArenaPlaces(kSubPositions) {}
};
