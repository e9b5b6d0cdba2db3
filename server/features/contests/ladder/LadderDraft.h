#pragma once

#include <array>
#include <string>
#include <vector>

#include "server/battle/RoomPrelude.h"

// The beginning of a ladder match: the players pick heroes, and then place them. They pick from one pool in turns of 1,
// 2, 2, 2 ..., and the rival can't have a hero who was picked. If a player takes too long, the room decides.
class LadderDraft : public RoomPrelude {
 public:
  struct Seat {
    std::string rid, nickname, headImg;
    bool isComputer = false;
    std::vector<std::string> picks;
    // The battle data, and the team from which it was made. Both are `Value()` until the player is ready.
    Value battleData, team;
  };
  // `matrix` is a record of "BattleMatrix".
  LadderDraft(std::array<Seat, 2> seats, Value matrix);

  void begin(Teller tell, int64_t nowMs) override;
  Value answer(const std::string& rid, int operation, const Value& params, int64_t nowMs) override;
  void update(int64_t nowMs) override;
  Value getTeams() const override;

  // Returns the heroes who fight for the player, or none before the player is ready.
  std::vector<std::string> getFielded(const std::string& rid) const;

 private:
  enum class Phase { kWaiting, kPicks, kPause, kTeamUp };

  void enter(Phase phase, int64_t nowMs);
  // Returns the player whose turn it is, or null if nobody is picking.
  Seat* findPicker();
  std::string getTurn();
  std::vector<std::string> listFree() const;
  std::string chooseFor(const Seat& seat) const;
  void askPick(Seat& seat, const std::string& heroId, int64_t nowMs);
  void pick(Seat& seat, const std::string& heroId, int64_t nowMs);

  void askTeam(Seat& seat, const Value& params);
  Value checkPlaces(const Seat& seat, const Value& places, int64_t lastPlace) const;
  Value lineUpFor(const Seat& seat) const;
  void setTeam(Seat& seat, const Value& team);
  Value listReady() const;
  Value describe();

  std::array<Seat, 2> _seats;
  Value _matrix;
  std::vector<std::string> _pool;
  size_t _picksEach = 0, _first = 0;
  Teller _tell;
  Phase _phase = Phase::kWaiting;
  // The time at which the phase has begun, or while heroes are picked, the turn.
  int64_t _sinceMs = 0;
  int64_t _thinkingMs = 0;
};
