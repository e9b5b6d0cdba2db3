#pragma once

#include <string>
#include <vector>

#include "engine/net/MessageConnection.h"
#include "foundation/Value.h"

class GameServer;

// A person who plays at a server of this process without a game: the other one in a test, the load of a benchmark.
// He is online, and speaks over a connection like everybody.
class Guest {
 public:
  // Logs in with the account, which is made when it is new. Throws when he isn't let in.
  Guest(GameServer& server, const std::string& account);
  Guest(const Guest&) = delete;
  ~Guest();

  const std::string& getRid() const { return _rid; }

  // Waits for the answer: {resCode, data, d, del}.
  Value ask(int operation, const Value& params = {});
  // The last push of that number that the server has sent him by now; nothing when there was none.
  Value findPush(int pushId);
  // All of that number by now.
  size_t countPushes(int pushId);

 private:
  Value exchange(int operation, int64_t seq, const Value& params);

  Ref<MessageConnection> _connection;
  std::string _rid;
  int64_t _seq = 0;
  Value _answer;
  std::vector<Value> _pushes;
};
