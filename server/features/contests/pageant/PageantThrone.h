#pragma once

#include <string>
#include <vector>

#include "foundation/Value.h"
#include "server/core/Record.h"

class GameServer;
class PageantSeason;

// The seven who gave most in the last finished season stand guard, and are worshipped.
class PageantThrone {
 public:
  // In a new store it is seated from the season before.
  explicit PageantThrone(GameServer& server);

  void seat(const PageantSeason& season);
  // Those below move down, and the last one leaves.
  void insertGuard(const std::string& rid, size_t rank);
  std::vector<std::string> getGuards() const;
  bool isGuard(const std::string& rid) const;

  // Leaves the guard a reward.
  void honour(const std::string& rid, int64_t times = 1);
  // The town's daily worship; a guard who is a person is sure of one.
  void letTownsfolkWorship();
  // Refuses anybody but a guard, and any hero but one of the pageant's.
  void chooseHeroine(const std::string& rid, const std::string& heroId);

  // As that player sees it.
  Value describe(Record& player) const;
  // Whom he has worshipped today.
  static Value listWorshipped(Record& player);
  static bool hasLeftReward(Record& player);

 private:
  void setGuards(const std::vector<std::string>& rids);

  GameServer& _server;
  Ref<Record> _record;
};
