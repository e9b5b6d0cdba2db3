#pragma once

#include "foundation/Random.h"
#include "server/world/Board.h"

// The board of a club's treasure packs, and its latest lucky finds: packs with so many rare gems that the whole club is
// told. The constructor also adds the packs that the club's townsfolk have opened until now.
class ClubVault {
 public:
  explicit ClubVault(const Record& club);

  // Returns a new pack, {gems, rewardId}.
  static Value rollPack(Random& random);
  static int64_t getScore(const Value& pack);

  Board getBoard() const;
  // Sets the player's score on today's board to that of these packs.
  void rank(const std::string& rid, const Value& packs);
  // Adds the pack to the lucky finds, if it is one.
  void announce(const std::string& rid, const Value& pack);
  // Returns the lucky finds after the one with that id, each {id, nickname, amount, itemId}, the oldest first.
  Value listAnnouncements(int64_t afterId) const;
  void forget();

 private:
  void bookTownsfolk(const Record& club);

  GameServer& _server;
  Ref<Record> _state;
};
