#pragma once

#include "engine/stage/Scheduler.h"
#include "qel/gameplay/player/reset/service/ResetService.h"
#include "vosk/Facade.h"

// Tells the Systems which counters have started over (daily, weekly, monthly). It comes some seconds late, when the
// player may have played on: the numbers themselves come with the server's changes, so a `doReset` writes none.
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
