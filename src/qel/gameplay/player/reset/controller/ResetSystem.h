#pragma once

#include "engine/stage/Scheduler.h"
#include "qel/gameplay/player/reset/service/ResetService.h"
#include "vosk/Facade.h"

// Asks the server which counters have started over (daily, weekly or monthly) and tells the Systems by `doReset`. This
// comes some seconds late, when the player may have played on. So `doReset` must not write the numbers: they come with
// the server's changes of the player's data.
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
