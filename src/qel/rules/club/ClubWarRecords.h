#pragma once

#include <map>
#include <string>

#include "foundation/Value.h"

// What the server tells of a club war, and the game shows. Sides are `ClubWarRules::kRed` and `kBlue`.

struct ClubWarFort {
  // The side that holds the fort, or "" while nobody is there.
  std::string side;
  size_t defenders = 0;
};

// The club war's map as one side sees it.
struct ClubWarMap {
  static ClubWarMap fromValue(const Value& map);
  // {points, mark, forts: id to {side, count}}
  Value toValue() const;

  std::map<std::string, int64_t, std::less<>> pointsBySide;
  // The fort that the officers of the side want to be taken, or "" if there is none.
  std::string mark;
  // The forts in which there is somebody, by id.
  std::map<std::string, ClubWarFort, std::less<>> forts;
};

// The player's own state in the club war.
struct ClubWarOwn {
  static ClubWarOwn fromValue(const Value& own);
  Value toValue() const;
  bool isAlive() const { return deadUntil == 0; }

  // The fort in which the player is, or "" in the base.
  std::string fortId;
  // The share of the player's health that is left, from 0 to 1.
  double health = 1;
  // When the player can fight again, 0 while they live; and when they get the next action point, 0 while the points are
  // full. Both in server seconds.
  int64_t deadUntil = 0, nextActionTime = 0;
  int64_t combat = 0;
  bool hasTeam = false;
};

// One of a fort's last fights.
struct ClubWarFight {
  static ClubWarFight fromValue(const Value& fight);
  Value toValue() const;

  int64_t time = 0;
  // The attacker's side.
  std::string side;
  // The names of the two players.
  std::string attacker, defender;
  bool isWon = false;
  // The report by which the fight can be watched, or "" if there is none.
  std::string reportId;
};

// How an attack on a fort's defender ended.
struct ClubWarAttack {
  static ClubWarAttack fromValue(const Value& result);
  Value toValue() const;

  // The cards of the two players.
  Value attacker, defender;
  bool isWon = false;
  // The damage and the defender's health, in health points.
  int64_t damage = 0, healthLeft = 0, fullHealth = 0;
  // The attacker's rank by damage dealt, before and after the attack; -1 without a rank.
  int64_t oldRank = -1, newRank = -1;
  Value rewards;
};
