#pragma once

#include <string>
#include <vector>

#include "foundation/Value.h"
#include "qel/rules/PageantRules.h"
#include "server/world/Board.h"

class GameServer;

// One week of the pageant: two semifinals and the final. Its heroines and all that the townsfolk give follow from its
// number and the clock; the store keeps only what persons gave.
class PageantSeason {
 public:
  static constexpr const char* kCalendar = "Pageant";
  static constexpr int kRounds = 3, kFinal = kRounds - 1;

  struct Gift {
    std::string rid;
    int64_t points;
  };

  // The one that runs at that time.
  PageantSeason(GameServer& server, int64_t time);

  int64_t getRun() const { return _run; }
  int64_t getStartTime() const { return _start; }
  const std::string& getCrossId() const { return _crossId; }
  const Value& getConfig() const;
  bool isCross() const { return getConfig()["IsCross"].isOn(); }

  // Rounds count from 0; -1 for an unknown id.
  static int findRound(std::string_view roundId);
  static std::string getRoundId(int round) { return "Round" + std::to_string(round + 1); }
  static const Value& getRoundConfig(int round);
  PageantRules::RoundTimes getTimes(int round) const;

  // Empty until her semifinal is decided.
  std::string getHeroine(int round, int side) const;
  int64_t getPopularity(int round, int side) const;
  // The side; 0 until the vote has ended.
  int getWinner(int round) const;
  bool hasPersonGiven(int round) const;
  // What each has given to that side by now.
  std::vector<Gift> listTownsfolkGifts(int round, int side) const;

  // With what the townsfolk have given by now.
  Board getFans(int round, int side);
  Board getFanServers(int round, int side);
  void give(int round, int side, const Gift& gift);

  // For the game.
  Value describe() const;
  // {serverId, serverName} of a player.
  static Value describeHome(const std::string& rid);

 private:
  int64_t getVotedHours(int round) const;
  std::vector<Gift> listTownsfolkGifts(int round, int side, int64_t hours) const;
  Value readRecord(std::string_view key, int round, int side) const;
  Board openBoard(int type, int round, int side);
  void addToBoards(int round, int side, const Gift& gift);
  void fillBoards(int round, int side);

  GameServer& _server;
  int64_t _run, _start, _end;
  std::string _crossId;
};
