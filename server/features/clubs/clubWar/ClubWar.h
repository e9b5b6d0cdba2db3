#pragma once

#include <vector>

#include "qel/rules/club/ClubWarRecords.h"
#include "server/world/Board.h"
#include "server/world/CalendarPattern.h"

// One who takes part in a war, a person or one of the townsfolk.
struct WarFighter {
  std::string rid, side;
  // Empty: in his base.
  std::string fortId;
  int64_t combat = 0;
  // Below 1 for a recruit: one of the townsfolk who fights no better than a newcomer.
  double factor = 1;
  // The share that is left of his team's health, and since when it is coming back.
  double health = 1;
  int64_t restsSince = 0;
  // 0 while he lives.
  int64_t deadUntil = 0;
  bool hasActed = false;

  // As the record of the war keeps him.
  static WarFighter fromRow(const Value& row);
  Value toRow() const;

  bool isAlive() const { return deadUntil == 0; }
  bool isRecruit() const { return factor < 1; }
};

// The war of a pair of clubs: who sits where, and the points. It checks no request, and changes the record only at
// `save`, apart from teams, the board and the forts' last fights.
class ClubWar {
 public:
  ClubWar(Ref<Record> pair, const CalendarPhase& phase);
  void save();

  GameServer& getServer() const { return _pair->getServer(); }
  Record& getRecord() const { return *_pair; }
  const CalendarPhase& getPhase() const { return _phase; }
  // How far it has been played; 0 before its opening.
  int64_t getTime() const { return _time; }
  // Forts earn, the dead rise, and those in their base recover. It never goes back, nor beyond the end.
  void passTime(int64_t time);

  // The record of `ClubPairs`.
  Value getClub(std::string_view side) const;
  std::string getSideOf(const std::string& clubId) const;
  int64_t getPoints(std::string_view side) const;
  // Empty for a draw.
  std::string getLeader() const;
  std::string getMark(std::string_view side) const { return _marks[side].asText(); }
  void setMark(std::string_view side, const std::string& fortId) { _marks.set(side, fortId); }

  // Pointers hold until the next `enlist`.
  std::vector<WarFighter>& getFighters() { return _fighters; }
  WarFighter* findFighter(const std::string& rid);
  WarFighter& enlist(WarFighter fighter);
  // A person's stays as it was when he last set it in his base.
  Value getTeam(const WarFighter& fighter) const;
  void setTeam(WarFighter& person, const Value& team);

  std::vector<WarFighter*> getDefenders(std::string_view fortId);
  std::string_view getHolder(std::string_view fortId) const;
  bool isInReach(std::string_view fortId, std::string_view side) const;
  // An empty id takes him to his base.
  void station(WarFighter& fighter, const std::string& fortId);
  // At 0 he falls, and leaves his seat.
  void setHealth(WarFighter& fighter, double health);
  void revive(WarFighter& fighter);

  // By damage dealt.
  Board getBoard() const;
  void addDamage(const WarFighter& fighter, int64_t damage);
  // Of `ClubWarFight`, the newest first.
  Value getFights(std::string_view fortId) const { return _pair->get({"fights", fortId}); }
  void noteFight(const std::string& fortId, const ClubWarFight& fight);

 private:
  void recover(WarFighter& fighter) const;

  Ref<Record> _pair;
  CalendarPhase _phase;
  int64_t _time = 0;
  // By side; points times the seconds of an hour.
  Value _earned, _marks;
  std::vector<WarFighter> _fighters;
};
