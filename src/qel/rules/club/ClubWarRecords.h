#pragma once

#include <map>
#include <string>

#include "foundation/Value.h"

// What the server tells of a club war, and the game shows. Sides are `ClubWarRules::kRed` and `kBlue`.

struct ClubWarFort {
  // Empty while nobody is there.
  std::string side;
  size_t defenders = 0;
};

// As one side sees it.
struct ClubWarMap {
  static ClubWarMap fromValue(const Value& map);
  // {points, mark, forts: id to {side, count}}
  Value toValue() const;

  std::map<std::string, int64_t, std::less<>> pointsBySide;
  // The fort that its officers want taken; empty when there is none.
  std::string mark;
  // Those with somebody in them.
  std::map<std::string, ClubWarFort, std::less<>> forts;
};

// How the player himself stands.
struct ClubWarOwn {
  static ClubWarOwn fromValue(const Value& own);
  Value toValue() const;
  bool isAlive() const { return deadUntil == 0; }

  // Empty: in the base.
  std::string fortId;
  // From 0 to 1.
  double health = 1;
  // 0 while he lives; 0 while his action points are full.
  int64_t deadUntil = 0, nextActionTime = 0;
  int64_t combat = 0;
  bool hasTeam = false;
};

// One of a fort's last fights.
struct ClubWarFight {
  static ClubWarFight fromValue(const Value& fight);
  Value toValue() const;

  int64_t time = 0;
  // The attacker's.
  std::string side;
  // Their names.
  std::string attacker, defender;
  bool isWon = false;
  // Empty when nobody can watch it.
  std::string reportId;
};

// How an attack on a fort's defender ended.
struct ClubWarAttack {
  static ClubWarAttack fromValue(const Value& result);
  Value toValue() const;

  // Their players' cards.
  Value attacker, defender;
  bool isWon = false;
  // In the defender's health points.
  int64_t damage = 0, healthLeft = 0, fullHealth = 0;
  // The attacker's, by damage dealt; -1 without one.
  int64_t oldRank = -1, newRank = -1;
  Value rewards;
};
