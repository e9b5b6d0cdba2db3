#pragma once

#include <string>
#include <vector>

#include "foundation/Value.h"
#include "qel/rules/PageantRules.h"
#include "server/world/Board.h"

class GameServer;

// One week of the pageant: two semifinals and the final, each between two heroines, the sides 1 and 2. The heroines and
// the gifts of townsfolk follow from the season's number and the clock. The gifts of people are saved.
class PageantSeason {
 public:
  static constexpr const char* kCalendar = "Pageant";
  static constexpr int kRounds = 3, kFinal = kRounds - 1;

  struct Gift {
    std::string rid;
    int64_t points;
  };

  // Opens the season that runs at that time.
  PageantSeason(GameServer& server, int64_t time);

  int64_t getRun() const { return _run; }
  int64_t getStartTime() const { return _start; }
  const std::string& getCrossId() const { return _crossId; }
  const Value& getConfig() const;
  bool isCross() const { return getConfig()["IsCross"].isOn(); }

  // Returns the number of the round, from 0, or -1 if there is no such id.
  static int findRound(std::string_view roundId);
  static std::string getRoundId(int round) { return "Round" + std::to_string(round + 1); }
  static const Value& getRoundConfig(int round);
  PageantRules::RoundTimes getTimes(int round) const;

  // Returns "" in the final, as long as the heroine's semifinal isn't decided.
  std::string getHeroine(int round, int side) const;
  int64_t getPopularity(int round, int side) const;
  // Returns the side that has won, or 0 until the voting has ended.
  int getWinner(int round) const;
  bool hasPersonGiven(int round) const;
  // Returns what each of the townsfolk has given to that side until now.
  std::vector<Gift> listTownsfolkGifts(int round, int side) const;

  // The boards of the players and of the servers that gave most to a side. They include what the townsfolk have given
  // until now.
  Board getFans(int round, int side);
  Board getFanServers(int round, int side);
  // Counts a person's gift for that side.
  void give(int round, int side, const Gift& gift);

  // Returns the season and its rounds for the game.
  Value describe() const;
  // Returns {serverId, serverName} of the player's server.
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
