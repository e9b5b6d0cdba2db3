#pragma once

#include "engine/Geometry.h"
#include "foundation/Event.h"

namespace story {

// A node with `touchEvents` was touched; the type is the name that it gives for that phase. The data: {`id`}.
class TouchEvent : public Event {
 public:
  TouchEvent(EventType type, Vec2 touch, Value data) : Event(type, std::move(data)), _touch(touch) {}
  Vec2 getTouch() const { return _touch; }

 private:
  Vec2 _touch;
};

}  // namespace story
