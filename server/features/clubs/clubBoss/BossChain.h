#pragma once

#include "server/world/Board.h"
#include "server/world/CalendarPattern.h"

// The chain of bosses that a club fights in one week. The constructor also adds the fights of its townsfolk until now,
// or until `time`.
class BossChain {
 public:
  explicit BossChain(const Record& club);
  BossChain(const Record& club, int64_t time);

  static const std::vector<std::string>& getChain();
  static int64_t getFullHealth(const std::string& pointId);

  int64_t getWeek() const { return _week.run; }
  // Returns the id of the present boss, or "" if all have fallen.
  std::string getPoint() const;
  int64_t getHealth() const { return (*_state)["health"].asInt(); }
  bool hasPassed(const std::string& pointId) const;
  // Returns the health that any boss of the chain has left, as `ClubBossRules::toHpPct` counts it.
  int64_t getHpPct(const std::string& pointId) const;
  // Sets the number of fallen bosses, and the health of the next one.
  void moveTo(size_t passed, int64_t health);

  // Takes the damage off the present boss's health. Returns how much counted, which isn't more than the health left.
  int64_t hit(const std::string& rid, int64_t damage, int64_t time);
  // Returns `Players::describe` with {damage, fights, likes}: damage and likes of this week, fights of today.
  Value describeAttacker(const std::string& rid) const;
  void like(const std::string& rid) { _state->add({"attackers", rid, "likes"}, 1); }

  // Returns {currPoint: {id, hpPct}, passedPoints}.
  Value describe() const;
  // Returns {clubId, name, icon, level, hpPct, topPlayers}. `level` is the number of the present boss, from 1.
  Value describeSide() const;

  static constexpr int kDamageBoard = 42111, kPassBoard = 42112;
  Board getDamageBoard(const std::string& pointId) const;
  // The board of the clubs that have beaten the boss this week, ranked by the time at which they did.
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
