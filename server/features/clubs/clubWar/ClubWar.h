#pragma once

#include <vector>

#include "qel/rules/club/ClubWarRecords.h"
#include "server/world/Board.h"
#include "server/world/CalendarPattern.h"

// A person or one of the townsfolk who takes part in a war.
struct WarFighter {
  std::string rid, side;
  // The fort where the fighter sits, or "" in the base.
  std::string fortId;
  int64_t combat = 0;
  // Multiplies the strength of the fighter's team. It is below 1 for a recruit: one of the townsfolk who fights no
  // better than a newcomer.
  double factor = 1;
  // The share of the team's health that is left. In the base it comes back bit by bit: `restsSince` is the time since
  // which the next bit has been coming.
  double health = 1;
  int64_t restsSince = 0;
  // The time at which a fallen fighter returns; 0 for the living.
  int64_t deadUntil = 0;
  bool hasActed = false;

  // Read and write the row in which the record of the war keeps the fighter.
  static WarFighter fromRow(const Value& row);
  Value toRow() const;

  bool isAlive() const { return deadUntil == 0; }
  bool isRecruit() const { return factor < 1; }
};

// The war between two clubs: who sits in which fort, and the points. It checks no requests. Changes are saved by
// `save`, except for those of teams, of the board and of the forts' last fights, which are saved at once.
class ClubWar {
 public:
  ClubWar(Ref<Record> pair, const CalendarPhase& phase);
  void save();

  GameServer& getServer() const { return _pair->getServer(); }
  Record& getRecord() const { return *_pair; }
  const CalendarPhase& getPhase() const { return _phase; }
  // Returns the time until which the war has been played, or 0 before its opening.
  int64_t getTime() const { return _time; }
  // Plays the war on to that time: forts earn points, fallen fighters return, and those in the base recover. Stops at
  // the end of the war, and does nothing if the time is past already.
  void passTime(int64_t time);

  // Returns the club as `ClubPairs` describes a side.
  Value getClub(std::string_view side) const;
  std::string getSideOf(const std::string& clubId) const;
  int64_t getPoints(std::string_view side) const;
  // Returns the side with more points, or "" for a draw.
  std::string getLeader() const;
  std::string getMark(std::string_view side) const { return _marks[side].asText(); }
  void setMark(std::string_view side, const std::string& fortId) { _marks.set(side, fortId); }

  // Pointers and references to fighters are valid until the next `enlist`.
  std::vector<WarFighter>& getFighters() { return _fighters; }
  WarFighter* findFighter(const std::string& rid);
  WarFighter& enlist(WarFighter fighter);
  // Returns the team that fights for the fighter. A person's team is the one that was last set by `setTeam`.
  Value getTeam(const WarFighter& fighter) const;
  void setTeam(WarFighter& person, const Value& team);

  std::vector<WarFighter*> getDefenders(std::string_view fortId);
  std::string_view getHolder(std::string_view fortId) const;
  bool isInReach(std::string_view fortId, std::string_view side) const;
  // Puts the fighter into a fort, or into the base if the id is "".
  void station(WarFighter& fighter, const std::string& fortId);
  // Sets the share of health that is left. At 0 the fighter falls and leaves the fort.
  void setHealth(WarFighter& fighter, double health);
  void revive(WarFighter& fighter);

  // The board of the war's fighters, by the damage that they have dealt.
  Board getBoard() const;
  void addDamage(const WarFighter& fighter, int64_t damage);
  // Returns the fort's last fights as a list of `ClubWarFight`, the newest first.
  Value getFights(std::string_view fortId) const { return _pair->get({"fights", fortId}); }
  void noteFight(const std::string& fortId, const ClubWarFight& fight);

 private:
  void recover(WarFighter& fighter) const;

  Ref<Record> _pair;
  CalendarPhase _phase;
  int64_t _time = 0;
  // By side: the points that its forts have earned, times 3600, since forts earn by the hour; and the id of the marked
  // fort.
  Value _earned, _marks;
  std::vector<WarFighter> _fighters;
};
