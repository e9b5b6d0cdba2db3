#pragma once

#include "vosk/Actor.h"

class CustomDataSystem;

// The fifth win of a day puts a luck bag into the bag. The player is reminded once of each, and never in a guide.
class LuckBagSystem : public Actor {
 public:
  bool isShowTipAni() const;
  void setShowTipStop();
  // Opens the reminder, if it is due.
  void remind();

  void syncDiff(std::string_view, const Value& luckBag) override { _bagsReceived = luckBag.asInt(); }

 protected:
  void userInject() override;

 private:
  // A point was left; the map reminds him with its own picture.
  void onPointClosed();

  Inject<CustomDataSystem> _customData{this};
  int64_t _bagsReceived = 0;
};
