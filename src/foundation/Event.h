#pragma once

#include "foundation/EventType.h"
#include "foundation/Value.h"

enum class EventPhase { kNone, kCapturing, kAtTarget, kBubbling };

// Something that happened, sent to all who listen for its type. Subclasses carry typed fields beside the data.
class Event {
 public:
  explicit Event(EventType type, Value data = {}) : _type(type), _data(std::move(data)) {}
  virtual ~Event() = default;

  EventType getType() const { return _type; }
  const Value& getData() const { return _data; }

  // The dispatcher that sends the event. Like the next two fields, it is set by that dispatcher.
  Object* getTarget() const { return _target; }
  Object* getCurrentTarget() const { return _currentTarget; }
  EventPhase getCurrentPhase() const { return _phase; }
  void setTarget(Object* target) const { _target = target; }
  void setCurrentTarget(Object* target) const { _currentTarget = target; }
  void setCurrentPhase(EventPhase phase) const { _phase = phase; }

  template <class T>
  const T* as() const {
    return dynamic_cast<const T*>(this);
  }

 private:
  EventType _type;
  Value _data;
  mutable Object* _target = nullptr;
  mutable Object* _currentTarget = nullptr;
  mutable EventPhase _phase = EventPhase::kNone;
};
