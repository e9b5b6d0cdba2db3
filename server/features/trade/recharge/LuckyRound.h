#pragma once

#include "server/core/Record.h"
#include "server/world/CalendarPattern.h"

// The present round of a lucky pack, which all players share: on sale, waiting, drawn and on show. Townsfolk fill it
// to two thirds in the course of its sale.
class LuckyRound {
 public:
  // A record of "LuckyPack"; its row of "Calendar" has the same id.
  LuckyRound(GameServer& server, const Value& pack);

  int64_t getRun() const { return _run; }
  bool isOnSale() const;
  int64_t getRoom() const;
  void addLuck(const std::string& rid, int64_t luck);
  // Once; each point of luck is a lot. The prize goes by mail.
  void draw();
  // As the game reads it.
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
