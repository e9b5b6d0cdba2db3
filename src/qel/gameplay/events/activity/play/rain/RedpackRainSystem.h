#pragma once

#include "engine/stage/Scheduler.h"
#include "qel/gameplay/shared/entries/EntryKeeper.h"
#include "vosk/Actor.h"

class ActivitySystem;

// Shows the bubble on the home screen while the player can join a wave of red packets.
class RedpackRainSystem : public Actor, public EntryKeeper {
 public:
  void describeEntry(std::string_view entryId, EntryState& state) override;

 protected:
  void onDispose() override;

 private:
  Inject<ActivitySystem> _activitySystem{this};
  DelayHandle _nextChange;
};
