#pragma once

#include "server/world/Board.h"
#include "server/world/CalendarPattern.h"

// A club's chain of bosses in one week. Making one books what its townsfolk have done by then.
class BossChain {
 public:
  explicit BossChain(const Record& club);
  BossChain(const Record& club, int64_t time);

  static const std::vector<std::string>& getChain();
  static int64_t getFullHealth(const std::string& pointId);

  int64_t getWeek() const { return _week.run; }
  // Empty when the last has fallen.
  std::string getPoint() const;
  int64_t getHealth() const { return (*_state)["health"].asInt(); }
  bool hasPassed(const std::string& pointId) const;
  // Of any point of the chain.
  int64_t getHpPct(const std::string& pointId) const;
  // So many have fallen, and the next has that much left.
  void moveTo(size_t passed, int64_t health);

  // What goes beyond the boss's health is lost. Gives what counted.
  int64_t hit(const std::string& rid, int64_t damage, int64_t time);
  // This week's: {damage, fights (today), likes}.
  Value describeAttacker(const std::string& rid) const;
  void like(const std::string& rid) { _state->add({"attackers", rid, "likes"}, 1); }

  // {currPoint {id, hpPct}, passedPoints}
  Value describe() const;
  // {clubId, name, icon, level (the point's), hpPct, topPlayers}
  Value describeSide() const;

  static constexpr int kDamageBoard = 42111, kPassBoard = 42112;
  Board getDamageBoard(const std::string& pointId) const;
  // Clubs, by the time at which they felled that boss this week.
  static Board getPassBoard(GameServer& server, const std::string& pointId);
  static void forget(const Record& club);

 private:
  std::vector<std::string> getBestAttackers() const;
  size_t getPassed() const { return static_cast<size_t>((*_state)["passed"].asInt()); }
  void beginWeek();
  void bookTownsfolk(int64_t until);
  void hitAsTownsman(const std::string& rid, int64_t damage, int64_t time);

  const Record& _club;
  GameServer& _server;
  CalendarPhase _week;
  Ref<Record> _state;
};
