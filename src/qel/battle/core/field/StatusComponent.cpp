/*
 * Counts the effects behind each status: the first makes an entry, the last erases it, and
 * removing a status that isn't held returns 0.
 */
#include "qel/battle/core/field/StatusComponent.h"

int StatusComponent::addStatus(Name status) {
  for (Held& held : _held)
    if (held.status == status) return ++held.count;
  _held.push_back({status, 1});
  return 1;
}

int StatusComponent::removeStatus(Name status) {
  for (int i = 0; i < _held.size(); ++i) {
    if (_held[i].status != status) continue;
    const int left = --_held[i].count;
    if (left == 0) _held.erase(i);
    return left;
  }
  return 0;
}
