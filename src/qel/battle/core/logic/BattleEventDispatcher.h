/*
 * Keeps a separate listener list for each event, in an array indexed by the event's number, so
 * firing an event reaches just the listeners added for it.
 */
#pragma once

#include "qel/battle/core/basics/PrioritizedListeners.h"
#include "qel/battle/core/logic/BattleEvent.h"

// The battle's event center.
//
//   events.addListener(BattleEvent::kNewTurn, BattleListener::of<&FSMStrategy::onNewTurn>(this));
class BattleEventDispatcher {
 public:
  using Listeners = PrioritizedListeners<BattleEvent, const BattleEventArgs&>;

  void addListener(BattleEvent event, Listeners::Listener listener, int priority = 0) {
    listenersOf(event).add(listener, priority);
  }
  void removeListener(BattleEvent event, Listeners::Listener listener) { listenersOf(event).remove(listener); }
  void dispatchEvent(BattleEvent event, const BattleEventArgs& args = {}) { listenersOf(event).fire(event, args); }

 private:
  // `kCount` is the array's size and not an event. It must stay last in the enum, and passing it
  // here would index past the end.
  Listeners& listenersOf(BattleEvent event) { return _listeners[static_cast<int>(event)]; }
  Listeners _listeners[static_cast<int>(BattleEvent::kCount)];
};
using BattleListener = BattleEventDispatcher::Listeners::Listener;
