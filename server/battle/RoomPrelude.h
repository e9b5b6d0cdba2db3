#pragma once

#include "foundation/Value.h"

// What a mode has the players of a room do between joining and their battle, which gives them their teams.
class RoomPrelude : public Object {
 public:
  // To both players.
  using Teller = Callback<void(int push, const Value& data)>;

  // Both have joined.
  virtual void begin(Teller tell, int64_t nowMs) = 0;
  // Gives the answer's data, or throws a Refusal. Questions may come before `begin`, and twice.
  virtual Value answer(const std::string& rid, int operation, const Value& params, int64_t nowMs) = 0;
  virtual void update(int64_t nowMs) = 0;
  // Rid to battle data; nothing until both are known.
  virtual Value getTeams() const = 0;
};
