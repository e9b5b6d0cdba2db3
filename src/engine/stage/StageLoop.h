#pragma once

#include "engine/nodes/Node.h"

// The part of the frame that nodes take part in. Only nodes that move are in its list: those with timers,
// actions or updates. All others cost nothing.
class StageLoop {
 public:
  // Timers, then actions, then updates. What starts meanwhile begins with the next frame.
  static void moveNodes(float seconds);

  static void enter(Node& root) { root.enterStage(); }
  static void leave(Node& root) { root.leaveStage(); }

  static void keepToFrameEnd(const Ref<Object>& object);
  static void releaseKept();

  static void redraw();
  // Whether anything asked for it since the last call.
  static bool takeRedraw();

 private:
  friend class Node;
  static void add(Node& node);
  static void remove(Node& node);
  static void walk(void (*turn)(Node&, float), float seconds);
  static void runTimers(Node& node, float seconds);
  static void runActions(Node& node, float seconds);
  static void runUpdate(Node& node, float seconds);
};
