#pragma once

#include "foundation/EventType.h"

// Each of these is dispatched after its request has succeeded, when the player's data have already changed.
DEFINE_EVENT(EVT_EQUIP_WEAR_SUCC);                // {`heroId`, `position`, `equipUid`}
DEFINE_EVENT(EVT_EQUIP_TAKEOFF_SUCC);             // {`heroId`, `position`}
DEFINE_EVENT(EVT_EQUIP_ONE_KEY_WEAR_SUCC);        // {`heroId`, `equips`: uid to position}
DEFINE_EVENT(EVT_EQUIP_ONE_KEY_TAKEOFF_SUCC);     // {`heroId`}
DEFINE_EVENT(EVT_EQUIP_UPLEVEL_SUCC);             // {`equipUid`}
DEFINE_EVENT(EVT_EQUIP_ONE_KEY_LVUP_SUCC);        // {`heroId`}
DEFINE_EVENT(EVT_EQUIP_UPSTAR_SUCC);              // {`equipUid`, `consumeItems`, `rewards`}
DEFINE_EVENT(EVT_EQUIP_COMPOSE_SUCC);             // {`equipId`}
DEFINE_EVENT(EVT_EQUIP_DECOMPOSE_SUCC);           // {`equipUid`}
DEFINE_EVENT(EVT_EQUIP_DECOMPOSE_IN_BATCH_SUCC);  // {`equipUids`}

// {`equipUid`, `isSave`, `response`: {`data`: {`effect`: a list as described in MagicEffects.h}}}
DEFINE_EVENT(EVT_EQUIP_ATTACHMAGIC_SUCC);
// {`response`: {`rewards`: the badges made}}
DEFINE_EVENT(EVT_EQUIP_ATTACH_MAGIC_COMPOSE);
DEFINE_EVENT(EVT_EQUIP_ATTACH_MAGIC_COMPOSE_BATCH);
