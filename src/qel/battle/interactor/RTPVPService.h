#pragma once

#include <string>

#include "qel/base/server/Request.h"
#include "vosk/Actor.h"

class RTPVPAgent;

// The game's side of the battle server: sends what a real-time battle has to say and turns the server's
// pushes into events.
class RTPVPService : public Actor {
 public:
  RTPVPAgent* getAgent() const;

  // The player in whose name all is sent, and the token of its account.
  void setRid(const std::string& rid, const std::string& accountToken);
  const std::string& fetchRid() const { return _rid; }

  void connect(const std::string& address, int port);
  // As the player who is logged in at the game server; an empty address is that server's.
  void connectAs(const std::string& rid, const std::string& address, int port);
  void disconnect();

  void join(const Value& battleData, const Value& roomId, int type, ResponseCallback callback = {});
  void ready();
  // {msg, args, frame, id}
  void operate(Value data, ResponseCallback callback);
  // All up to this frame has arrived. `info` tells how it went: round trips, checksums.
  void confirm(int frame, const Value& info);
  void finish(const Value& data);
  void leave();
  void emoji(const Value& data);

  // For what a mode has to say itself.
  void send(int operation, const Value& params, ResponseCallback callback = {});

  void speedUp(double newScale);
  void stopTick();

 protected:
  void userInject() override;

 private:
  void battleFinish(const Value& data);

  Inject<RTPVPAgent> _agent{this};
  std::string _rid, _accountToken;
  bool _isDisconnecting = false;
  // Other modes use the agent too.
  bool _isOwnConnection = false;
};
