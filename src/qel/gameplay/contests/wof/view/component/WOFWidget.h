#pragma once

#include "engine/nodes/Node.h"
#include "foundation/Callback.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/widgets/BaseWidget.h"
#include "qel/gameplay/contests/wof/controller/WOFSystem.h"
#include "qel/gameplay/contests/wof/model/WOFPVEGame.h"

// A part of one of the map's screens. It listens to no events: its screen tells it of changes.
class WOFWidget : public BaseWidget {
 public:
  explicit WOFWidget(Node* node, const Options& = {}) : BaseWidget(node) {}

 protected:
  WOFPVEGame& getGame() const { return _wOFSystem->getCurrentWOFGame(); }
  WOFMap& getMap() const { return _wOFSystem->getMapData(); }

  Inject<WOFSystem> _wOFSystem{this};
};

// For popups with costs: lets the server book the land's yield every few seconds, since it does so only when asked.
inline void WOFKeepYieldBooked(ViewPart& popup, WOFSystem& system) {
  constexpr float kSeconds = 5;
  system.requestSettleRes();
  popup.getView()->schedule(system.whileAlive([&system](float) { system.requestSettleRes(); }), kSeconds);
}

// Calls back when the finger lets go on the node.
inline void WOFOnRelease(Node* node, Callback<void()> callback) {
  node->setTouchEnabled(true);
  node->addTouchEventListener([callback](Node*, TouchEventType type) {
    if (type == TouchEventType::kEnded) callback();
  });
}
