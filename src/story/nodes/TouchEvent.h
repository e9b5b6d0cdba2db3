#pragma once

#include "engine/Geometry.h"
#include "foundation/Event.h"

namespace story {

// Sent when a node with "touchEvents" is touched. The type is the name that the node gives to this phase of the touch.
// The data has the node's "id".
class TouchEvent : public Event {
 public:
  TouchEvent(EventType type, Vec2 touch, Value data) : Event(type, std::move(data)), _touch(touch) {}
  Vec2 getTouch() const { return _touch; }

 private:
  Vec2 _touch;
};

}  // namespace story
