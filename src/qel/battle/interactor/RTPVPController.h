#pragma once

#include "vosk/Actor.h"

class RTPVPBattleDirector;
class RTPVPBattleSession;
class RTPVPService;

// One real-time battle at a time, from the match to its result. Serves every real-time mode.
class RTPVPController : public Actor {
 public:
  RTPVPController();
  ~RTPVPController() override;

  // The battle that a match push describes, ready to be shown and started: `getDirector()->start()`.
  Ref<RTPVPBattleSession> fetchBattleData(const Value& matchData);

  // Nothing before the first battle.
  Ref<RTPVPBattleDirector> getDirector() const;
  RTPVPService* getRtpvpService() const;

  // Gives up the battle; its result comes all the same.
  void leave();
  // An entry that failed.
  void errorLeave();

  // The result data of the last battle, until it is cleared.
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
