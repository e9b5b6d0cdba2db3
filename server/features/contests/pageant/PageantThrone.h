#pragma once

#include <string>
#include <vector>

#include "foundation/Value.h"
#include "server/core/Record.h"

class GameServer;
class PageantSeason;

// The seven players who gave most in the last finished season. They stand guard at the throne, and players can worship
// them.
class PageantThrone {
 public:
  // In a new store, this seats the guards of the last finished season.
  explicit PageantThrone(GameServer& server);

  // Makes the players who gave most in that season the guards.
  void seat(const PageantSeason& season);
  // Makes a player the guard with that rank, from 1. The guards below move down, and the last one leaves.
  void insertGuard(const std::string& rid, size_t rank);
  std::vector<std::string> getGuards() const;
  bool isGuard(const std::string& rid) const;

  // Counts worships of a guard, who can then take a reward.
  void honour(const std::string& rid, int64_t times = 1);
  // Counts the townsfolk's worships of a day. A guard who is a person gets exactly one.
  void letTownsfolkWorship();
  // Sets the heroine whom a guard stands for. Refuses the call if the player is no guard, or if the hero isn't in the
  // pageant.
  void chooseHeroine(const std::string& rid, const std::string& heroId);

  // Returns the throne as that player sees it.
  Value describe(Record& player) const;
  // Returns the guards whom the player has worshipped today.
  static Value listWorshipped(Record& player);
  static bool hasLeftReward(Record& player);

 private:
  void setGuards(const std::vector<std::string>& rids);

  GameServer& _server;
  Ref<Record> _record;
};
