#pragma once

#include <string>

#include "foundation/Value.h"
#include "qel/rules/ResultCode.h"

// A room on the battle server, in which players do something together in real time. The server handles connections and
// logins, and passes only questions of the room's own players on. A room exists only in memory, and is lost when the
// server stops.
class RealTimeRoom : public Object {
 public:
  // Sends a push to a player, if the player is connected.
  using Sender = Callback<void(const std::string& rid, int push, const Value& data)>;
  struct Answer {
    Answer(int code = GS_SUCCESS, Value content = {}) : resCode(code), data(std::move(content)) {}
    int resCode;
    Value data;
  };

  // The id is random, but no secret.
  const std::string& getId() const { return _id; }

  // True if the player still takes part in the room. The computer isn't a player. Nobody takes part in two rooms at a
  // time.
  virtual bool hasPlayer(const std::string& rid) const = 0;
  // When this is true, the server removes the room.
  virtual bool isOver() const = 0;

  // Answers a question of a player. It may also throw a `Refusal`. After a broken connection the same question may come
  // again.
  virtual Answer handle(const std::string& rid, int operation, const Value& params) = 0;
  // Called when a player has connected or has lost the connection, and as the room opens for players who are connected
  // already.
  virtual void setOnline(const std::string& rid, bool isOnline, int64_t nowMs) = 0;
  // Takes the player out, for example because another room needs them. Afterwards the player no longer takes part in
  // this room, or the room is over.
  virtual void letGo(const std::string& rid) = 0;
  // Called many times a second.
  virtual void update(int64_t nowMs) = 0;
  // Called when the server has stood still for so long that the games have given up on it.
  virtual void breakOff() {}

 protected:
  // A player who is away for longer has left.
  static constexpr int64_t kLongestAbsenceMs = 15000;

  void send(const std::string& rid, int push, const Value& data) const { _send(rid, push, data); }

 private:
  friend class BattleServer;
  std::string _id;
  Sender _send;
};
