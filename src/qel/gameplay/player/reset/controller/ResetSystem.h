#pragma once

#include "engine/stage/Scheduler.h"
#include "qel/gameplay/player/reset/service/ResetService.h"
#include "vosk/Facade.h"

// Hands every counter that starts over (daily, weekly, monthly) to the System that keeps it. The server says
// which are due.
class ResetSystem : public Facade<ResetService> {
 public:
  void listenPush() override;

 protected:
  void userInject() override;
  void onDispose() override;

 private:
  void onResetPush(int pushId, const Value& push);
  void updateResetData();
  void requestResetData();
  void onResetData(const Value& answer);

  int64_t _lastResetTime = 0;
  DelayHandle _waiting;
};
