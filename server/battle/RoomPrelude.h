#pragma once

#include "foundation/Value.h"

// What the players of a room do between joining and their battle, such as picking heroes. It decides about their teams.
class RoomPrelude : public Object {
 public:
  // Sends a push to both players.
  using Teller = Callback<void(int push, const Value& data)>;

  // Called when both players have joined.
  virtual void begin(Teller tell, int64_t nowMs) = 0;
  // Returns the answer's data, or throws a `Refusal`. Questions may come before `begin`, and may come twice.
  virtual Value answer(const std::string& rid, int operation, const Value& params, int64_t nowMs) = 0;
  virtual void update(int64_t nowMs) = 0;
  // Returns battle data by rid, or `Value()` until both teams are known.
  virtual Value getTeams() const = 0;
};
