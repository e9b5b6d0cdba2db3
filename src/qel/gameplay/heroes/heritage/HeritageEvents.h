#pragma once

#include "foundation/EventType.h"

// Each of these is dispatched after its request has succeeded.
DEFINE_EVENT(EVT_HERITAGEUNLOCKGROUP_SUCC);  // a hall was unlocked
DEFINE_EVENT(EVT_HERITAGEUNLOCKSLOT_SUCC);   // {`info`: the request's parameters}
DEFINE_EVENT(EVT_HERITAGECHANGESLOT_SUCC);   // {`info`: the request's parameters}
DEFINE_EVENT(EVT_HERITAGEUNLOCKSKILL_SUCC);
DEFINE_EVENT(EVT_HERITAGEUPSKILL_SUCC);
DEFINE_EVENT(EVT_GETHERITAGETASK_SUCC);
DEFINE_EVENT(EVT_GETHERITAGEMAXTASK_SUCC);

// Dispatched when the player has looked at the forms of a slot, so that its "new" mark may go.
DEFINE_EVENT(EVT_HERITAGENEWOPEN_SUCC);
// Dispatched when the popup about the form in a hall's slot closes.
DEFINE_EVENT(EVT_REFRESHHERITAGEHALL_SUCC);
