#pragma once

#include "vosk/Actor.h"

class RTPVPBattleDirector;
class RTPVPBattleSession;
class RTPVPService;

// Leads through a real-time battle of two players, from the match to the result. There is one battle at a time.
class RTPVPController : public Actor {
 public:
  RTPVPController();
  ~RTPVPController() override;

  // Makes the battle that a match push describes. Once it is shown, `getDirector()->start()` begins it.
  Ref<RTPVPBattleSession> fetchBattleData(const Value& matchData);

  // Returns null before the first battle.
  Ref<RTPVPBattleDirector> getDirector() const;
  RTPVPService* getRtpvpService() const;

  // Gives up the battle. Its result still comes from the server.
  void leave();
  // Leaves the battle without waiting for its result, and closes the connection.
  void errorLeave();

  // Returns the result data of the last battle, or `Value()` before its end and after `clearBattleFinishData`.
  const Value& getBattleFinishData() const { return _finishData; }
  void clearBattleFinishData() { _finishData = {}; }

 protected:
  void userInject() override;
  void onDispose() override;

 private:
  void onFrame(const Event& event);
  void onResult(const Event& event);
  void onConnectionError();

  Inject<RTPVPService> _service{this};
  Ref<RTPVPBattleDirector> _director;
  Value _finishData;
  bool _isRunning = false;
};
