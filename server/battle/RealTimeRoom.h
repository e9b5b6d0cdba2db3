#pragma once

#include <string>

#include "foundation/Value.h"
#include "qel/rules/ResultCode.h"

// What the battle server holds: players who do something together in real time. The server sees to connections and
// logins, and gives a room only questions of its own players. A room lives in memory, and is lost with the server.
class RealTimeRoom : public Object {
 public:
  // To a player, if he is there.
  using Sender = Callback<void(const std::string& rid, int push, const Value& data)>;
  struct Answer {
    Answer(int code = GS_SUCCESS, Value content = {}) : resCode(code), data(std::move(content)) {}
    int resCode;
    Value data;
  };

  // Random, and no secret.
  const std::string& getId() const { return _id; }

  // A person who still has a part in it. He has that in one room at a time.
  virtual bool hasPlayer(const std::string& rid) const = 0;
  // Then the server drops it.
  virtual bool isOver() const = 0;

  // May also throw a Refusal. After a broken connection a question may come a second time.
  virtual Answer handle(const std::string& rid, int operation, const Value& params) = 0;
  // The player's connection came, or went.
  virtual void setOnline(const std::string& rid, bool isOnline, int64_t nowMs) = 0;
  // He is wanted in another room: afterwards he has no part in this one, or it is over.
  virtual void letGo(const std::string& rid) = 0;
  // Many times a second.
  virtual void update(int64_t nowMs) = 0;
  // The server has stood still for so long that the games have given up on it.
  virtual void breakOff() {}

 protected:
  // Whoever is away longer has left.
  static constexpr int64_t kLongestAbsenceMs = 15000;

  void send(const std::string& rid, int push, const Value& data) const { _send(rid, push, data); }

 private:
  friend class BattleServer;
  std::string _id;
  Sender _send;
};
