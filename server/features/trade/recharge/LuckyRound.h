#pragma once

#include "server/core/Record.h"
#include "server/world/CalendarPattern.h"

// The present round of a lucky pack. All players share it: it is on sale, waits, is drawn and then on show. By the end
// of the sale, townsfolk have filled it to two thirds.
class LuckyRound {
 public:
  // `pack` is a record of "LuckyPack". The round's row of "Calendar" has the same id.
  LuckyRound(GameServer& server, const Value& pack);

  int64_t getRun() const { return _run; }
  bool isOnSale() const;
  int64_t getRoom() const;
  void addLuck(const std::string& rid, int64_t luck);
  // Draws the winner, once. Each point of luck is one ticket in the draw. The prize goes out by mail.
  void draw();
  // Returns the round as the player's game reads it.
  Value describeFor(const std::string& rid) const;

 private:
  Value getState() const;
  void setState(Value state);
  int64_t getPersonsLuck() const;
  int64_t getTotalLuck() const;

  GameServer& _server;
  const Value& _pack;
  int64_t _run, _opensAt, _stopsAt, _drawnAt, _endsAt;
};
