#pragma once

#include "foundation/Value.h"
#include "qel/rules/stage/EventPointRules.h"

// The companion's egg: whether the player has answered her, and whether he has sent her away.
class SorveluEvent {
 public:
  void sync(const Value& globalEggs) {
    if (const Value& egg = globalEggs["eggStatus"][EggTypes::kTirrik]) _status = egg["finished"].asInt32();
  }

  // 1 once it is finished.
  int getStatus() const { return _status; }
  bool getCanShow() const { return _canShow; }
  void setCanShow(bool canShow) { _canShow = canShow; }

 private:
  int _status = 0;
  bool _canShow = true;
};
