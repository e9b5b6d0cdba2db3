#pragma once

#include "engine/nodes/Node.h"
#include "vosk/Injectable.h"

// Something has happened with which a guide may begin, or for which the running guide may be waiting.
DEFINE_EVENT(EVT_GUIDE_WAITING);  // {`name`}
// Tells guides, also those that begin later, which control an id stands for, so that they can point at it.
DEFINE_EVENT(EVT_GUIDE_CLICK_ENV);  // {`id`, `node`, `handler`}
// Nothing is in the player's way any more: guides that have become due, for instance with a new level, may begin.
DEFINE_EVENT(EVT_GUIDE_CHECK);

// Begins the prologue, a battle before the player's first login.
DEFINE_EVENT(EVT_BEGIN_PROLOGUE);

inline void notifyWaiting(const Injectable& screen, std::string_view name) {
  screen.dispatch(Event(EVT_GUIDE_WAITING, Value::map({{"name", name}})));
}

struct GuidedTap : Object {
  Node::TouchHandler handler;
};

// Tells guides which control the id stands for. `handler` gets every phase of the tap that a guide asks for. Without
// it, the tap does what the control does.
inline void setClickEnv(const Injectable& screen, std::string_view id, Node* control, Node::TouchHandler handler = {}) {
  const auto tap = make<GuidedTap>();
  tap->handler = std::move(handler);
  screen.dispatch(Event(EVT_GUIDE_CLICK_ENV, Value::map({{"id", id}, {"node", Ref<Node>(control)}, {"handler", tap}})));
}
