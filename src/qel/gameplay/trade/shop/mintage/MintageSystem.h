#pragma once

#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
#include "qel/gameplay/shared/entries/EntryKeeper.h"
#include "qel/gameplay/trade/shop/mintage/MintageActivity.h"

// Shows the mint's bubble on the home screen when a new batch of goods has come, until the player opens the mint.
class MintageSystem : public Actor, public EntryKeeper {
 public:
  void describeEntry(std::string_view, EntryState& state) override {
    const auto* mint = _activitySystem->getActivityByType<MintageActivity>("MINTAGE");
    state.isShown = mint && mint->isShowHomeBubble();
  }

 private:
  Inject<ActivitySystem> _activitySystem{this};
};
