#pragma once

#include <string>

#include "qel/base/server/Request.h"
#include "vosk/Injectable.h"

class DevelopSystem;
class RTPVPService;

// The ladder's requests to the battle server. It also turns the pushes of the match's room into events.
class LadderService : public Injectable {
 public:
  const std::string& fetchRid() const;

  void connect(const std::string& address, int port);
  void disconnect();
  void join(const Value& teamData, const std::string& roomId, ResponseCallback done);
  void pick(const std::string& heroId);
  // Sends the player's team: {`waves`, `sub`}.
  void ready(const Value& teamData);
  void requestPickTime(ResponseCallback done);
  void requestEmbattleTime(ResponseCallback done);
  void requestPickStatus(ResponseCallback done);

 protected:
  void userInject() override;

 private:
  Inject<DevelopSystem> _developSystem{this};
  Inject<RTPVPService> _rtpvp{this};
};
