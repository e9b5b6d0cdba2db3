#pragma once

#include "vosk/Actor.h"

class CustomDataSystem;

// The luck bag, which the server puts into the player's bag after a number of wins on a day. The player is reminded of
// each luck bag once, and never during a guide.
class LuckBagSystem : public Actor {
 public:
  bool isShowTipAni() const;
  void setShowTipStop();
  // Opens the reminder if there is a luck bag of which the player hasn't been told.
  void remind();

  void syncDiff(std::string_view, const Value& luckBag) override { _bagsReceived = luckBag.asInt(); }

 protected:
  void userInject() override;

 private:
  // Called when the player has closed a stage point's popup. Reminds them only over the heroes' screen, since the stage
  // screen reminds them itself.
  void onPointClosed();

  Inject<CustomDataSystem> _customData{this};
  int64_t _bagsReceived = 0;
};
