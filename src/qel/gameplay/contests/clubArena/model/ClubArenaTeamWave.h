#pragma once

#include <map>
#include <string>

#include "foundation/Value.h"

class Hero;

struct ClubArenaMember {
  std::string heroId;
  int battlePos = 0;

  // Returns null if the player doesn't own the hero.
  Hero* getHero() const;
};

// Heroes on numbered places, which count from 1.
class ClubArenaPlaces {
 public:
  explicit ClubArenaPlaces(int placeCount) : _placeCount(placeCount) {}

  // Replaces all members. `heroIds` maps places to hero ids.
  void sync(const Value& heroIds);
  Value getData() const;

  const std::map<int, ClubArenaMember>& getMembers() const { return _members; }
  // Returns null if nobody stands there. `getHero` also does so if the player doesn't own the hero.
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
  // Takes the heroes' battle positions away if this wave has set them. Otherwise they belong to the player's active
  // team, in which the same heroes may stand.
  void clearHeroPosFlag();

 private:
  bool _hasSetPositions = false;
};

class ClubArenaTeamSupport : public ClubArenaPlaces {
 public:
  static constexpr int kSubPositions = 6;
  ClubArenaTeamSupport() : ClubArenaPlaces(kSubPositions) {}
};
