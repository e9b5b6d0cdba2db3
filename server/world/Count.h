#pragma once

#include <string>

#include "server/core/Record.h"
#include "server/core/ServerHook.h"

// So many a day, week or season, and more for diamonds: a row of the table "Count", for a player or a club, and where
// it is counted for each point, board or friend, under that sub key. It starts over by itself.
//
//   Count(call.player, "ArenaChallenge").use();
//   Count(call.player, "ElitePoint", pointId).buy(call.integer("times", 1, 10));
class Count {
 public:
  Count(Record& owner, std::string_view id, std::string_view subKey = {});
  // With a row that stands in no table.
  static Count ofRow(Record& owner, const Value& row, std::string_view subKey = {});

  // What it starts with.
  int64_t getLimit() const;
  int64_t getLeft() const;
  int64_t getUsed() const { return read().used; }
  // When the cool-down is over; when it starts over.
  int64_t getReadyTime() const { return read().readyAt; }
  int64_t getEndTime() const { return read().endsAt; }

  // Refuses the call when too few are left or it is cooling down; with this code, if a feature has its own.
  void use(int64_t times = 1, int code = 0);
  // For what was begun then and is paid for now: what began before it started over has cost the new day nothing.
  void useOnceSince(int64_t begunAt, int code = 0);
  void giveBack(int64_t times = 1);
  // On top of the limit, until it starts over.
  void add(int64_t times);
  void restart();
  // Brings what it shows, and its item, up to date: for a feature whose effects have changed the limit.
  void renew();

  int64_t getBought() const { return read().bought; }
  int64_t getBuysLeft() const;
  // Diamonds for the next purchases together.
  int64_t getPrice(int64_t times = 1) const;
  // Takes tickets as far as the player has any, then diamonds, and gives their number. Refuses beyond the most.
  int64_t buy(int64_t times = 1);

  // Key: a row's id. What effects add to its limit.
  static inline const ServerHook<int64_t(const Record& owner)> kMore{"Count::kMore"};

  static void restartAll(Record& owner);
  // Brings up to date what the player's game is shown. The server does so; a request needn't.
  static void renewAll(Record& player, bool evenIfNotDue);

 private:
  struct State {
    int64_t used = 0, added = 0, bought = 0;
    int64_t readyAt = 0, endsAt = 0;
    // Since when the next point is coming back.
    int64_t recoversFrom = 0;
  };
  Count(Record& owner, Value row, std::string_view subKey, int);

  State read() const;
  State begin() const;
  // When what holds at that time starts over.
  int64_t findEndAfter(int64_t time) const;
  void recover(State& state) const;
  void write(State state);
  void show(const State& state);
  void renewState();
  void renewItem();
  int64_t getNumber(const char* column) const;

  Record& _owner;
  Value _row;
  std::string _subKey, _key;
  Ref<Record> _states;
};
