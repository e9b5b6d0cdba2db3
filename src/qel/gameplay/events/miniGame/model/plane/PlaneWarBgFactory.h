/*
 * Hangs the sky behind the run's other nodes, centred on the window's height, and starts its
 * scrolling in `build`.
 */
#pragma once

#include "engine/nodes/Node.h"
#include "engine/stage/Stage.h"
#include "qel/gameplay/events/miniGame/view/AdventureBg.h"

// The scrolling sky of a run.
class PlaneWarBgFactory : public AdventureBg {
 public:
  explicit PlaneWarBgFactory(Node* mainNode) : AdventureBg(make<Node>().get(), "asset/ui/miniplane/sky.svg") {
    const auto place = [sky = getView()] {
      // In a window 652 high, the first part is -100: half of the 200 by which the sky is higher.
      sky->setPosition(0, (Stage::getWindowSize().height - kSkyHeight) / 2 - kStart.y);
    };
    place();
    Stage::followShape(*getView(), place);
    mainNode->addChild(Ref<Node>(getView()), -2);
  }

  void build() {
    initBackground();
    resume();
    scroll();
  }
  void remove() { dispose(); }

 private:
  static constexpr float kSkyHeight = 852;
};
