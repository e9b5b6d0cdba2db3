#pragma once

#include "engine/nodes/Node.h"
#include "vosk/Injectable.h"

// What screens tell a guide that may be running: that something it waits for has happened, and which
// control an id stands for, so that it can point there.
DEFINE_EVENT(EVT_GUIDE_WAITING);    // {`name`}
DEFINE_EVENT(EVT_GUIDE_CLICK_ENV);  // {`id`, `node`, `handler`}
// The player's way is free again: guides that a new level made due may begin.
DEFINE_EVENT(EVT_GUIDE_CHECK);

// The game begins with a battle that tells how it all came about, and leads to the login afterwards.
DEFINE_EVENT(EVT_BEGIN_PROLOGUE);

inline void notifyWaiting(const Injectable& screen, std::string_view name) {
  screen.dispatch(Event(EVT_GUIDE_WAITING, Value::map({{"name", name}})));
}

struct GuidedTap : Object {
  Node::TouchHandler handler;
};

// The handler gets every phase of the guided tap. Without one, the tap does what the control does.
inline void setClickEnv(const Injectable& screen, std::string_view id, Node* control, Node::TouchHandler handler = {}) {
  const auto tap = make<GuidedTap>();
  tap->handler = std::move(handler);
  screen.dispatch(Event(EVT_GUIDE_CLICK_ENV, Value::map({{"id", id}, {"node", Ref<Node>(control)}, {"handler", tap}})));
}
