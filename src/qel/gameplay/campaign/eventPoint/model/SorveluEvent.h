#pragma once

#include "foundation/Value.h"
#include "qel/rules/stage/EventPointRules.h"

// The state of the event in which a bird, the player's companion, flies by with a question (`SorveluEventWidget`):
// whether the player has answered it, and whether the bird may still appear.
class SorveluEvent {
 public:
  void sync(const Value& globalEggs) {
    if (const Value& egg = globalEggs["eggStatus"][EggTypes::kTirrik]) _status = egg["finished"].asInt32();
  }

  // Returns 1 if the player has answered, else 0.
  int getStatus() const { return _status; }
  bool getCanShow() const { return _canShow; }
  void setCanShow(bool canShow) { _canShow = canShow; }

 private:
  int _status = 0;
  bool _canShow = true;
};
