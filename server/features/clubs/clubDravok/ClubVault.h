#pragma once

#include "foundation/Random.h"
#include "server/world/Board.h"

// A club's treasure packs: today's rank, and its last lucky finds. Making one books what its townsfolk have opened.
class ClubVault {
 public:
  explicit ClubVault(const Record& club);

  // {gems, rewardId}
  static Value rollPack(Random& random);
  static int64_t getScore(const Value& pack);

  Board getBoard() const;
  // His score is that of these packs.
  void rank(const std::string& rid, const Value& packs);
  // If it is a lucky one.
  void announce(const std::string& rid, const Value& pack);
  // Each {id, nickname, amount, itemId}, the oldest first.
  Value listAnnouncements(int64_t afterId) const;
  void forget();

 private:
  void bookTownsfolk(const Record& club);

  GameServer& _server;
  Ref<Record> _state;
};
