#pragma once

#include <string>

#include "qel/base/server/Request.h"
#include "vosk/Actor.h"

class RTPVPAgent;

// The game's requests to the battle server. The server's pushes become events.
class RTPVPService : public Actor {
 public:
  RTPVPAgent* getAgent() const;

  // Sets the player for whom all requests are sent, and the token of the player's account.
  void setRid(const std::string& rid, const std::string& accountToken);
  const std::string& fetchRid() const { return _rid; }

  void connect(const std::string& address, int port);
  // Connects as the player who is logged in at the game server. An empty address stands for the game server's address.
  void connectAs(const std::string& rid, const std::string& address, int port);
  void disconnect();

  void join(const Value& battleData, const Value& roomId, int type, ResponseCallback callback = {});
  void ready();
  // `data` is {`msg`, `args`, `frame`, `id`}.
  void operate(Value data, ResponseCallback callback);
  // Tells the server that all frames up to this one have arrived. `info` has round-trip times and checksums.
  void confirm(int frame, const Value& info);
  void finish(const Value& data);
  void leave();
  void emoji(const Value& data);

  // Sends a request of a mode that has requests of its own.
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
  // True while the agent's connection is one that this service has opened: other modes use the same agent.
  bool _isOwnConnection = false;
};
