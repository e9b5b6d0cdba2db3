#include "qel/base/server/WaitingManager.h"

#include "qel/base/server/ServerEvents.h"

void WaitingManager::begin() {
  if (++_count == 1) dispatch(Event(EVT_WAITING_CHANGED, Value::map({{"waiting", true}})));
}

void WaitingManager::end() {
  if (_count > 0 && --_count == 0) dispatch(Event(EVT_WAITING_CHANGED, Value::map({{"waiting", false}})));
}
