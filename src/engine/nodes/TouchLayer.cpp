#include "engine/nodes/TouchLayer.h"

#include "engine/stage/Stage.h"
#include "engine/stage/TouchDispatcher.h"

TouchLayer::TouchLayer() {
  Stage::fillWindow(*this);
  setTouchEnabled(true);
  setHoldingTouches(true);
}

void TouchLayer::setPriority(int priority) {
  if (isRunning() && _priority < 0) TouchDispatcher::removeLayer(*this);
  _priority = priority;
  if (isRunning() && _priority < 0) TouchDispatcher::addLayer(*this);
}

void TouchLayer::onEnter() {
  if (_priority < 0) TouchDispatcher::addLayer(*this);
}

void TouchLayer::onExit() {
  if (_priority < 0) TouchDispatcher::removeLayer(*this);
}

bool TouchLayer::onTouch(TouchEventType type) {
  switch (type) {
    case TouchEventType::kBegan: return !began || began(getTouchBeganPosition());
    case TouchEventType::kMoved: moved(getTouchMovePosition()); break;
    case TouchEventType::kEnded: ended(getTouchEndPosition()); break;
    case TouchEventType::kCancelled: cancelled(getTouchEndPosition()); break;
  }
  return true;
}
