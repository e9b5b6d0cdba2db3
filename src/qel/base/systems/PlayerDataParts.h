#pragma once

#include "foundation/Value.h"

class Injector;

// In place of an entry: the server deleted it.
inline bool IS_SERVER_DELETE_FLAG(const Value& value) { return value.text() == "$nil"; }

// Hands what the server says about the player to the Systems whose modules name a part of it. Parts that
// aren't there are passed over; a System that stumbles over its part doesn't keep the others from theirs.

// The answer with all of the player's data: {`player`, `extra`}.
void syncPlayerLogin(Injector& injector, const Value& data);
// What an answer or a push brought.
void syncPlayerChanges(Injector& injector, const Value& diff, const Value& deletions);
