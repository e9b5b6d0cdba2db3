#pragma once

#include "foundation/EventType.h"

// {`response`: {`resCode`, `data`}, `param`: as sent, with `activityId` and perhaps `childId`}
DEFINE_EVENT(EVT_ACTIVITY_DOACTIVITY_SUCC);
DEFINE_EVENT(EVT_ACTIVITY_REQUESTBYID_SUCC);  // {`activityId`}
DEFINE_EVENT(EVT_ACTIVITY_RESET);             // another day has begun
DEFINE_EVENT(EVT_ACTIVITY_CLOSE);             // {`activityId`}: it has ended, and its record is about to go
DEFINE_EVENT(EVT_ACTIVITY_REFRESH);           // all events were read anew
DEFINE_EVENT(EVT_ACTIVITY_GIFTLIMITGIFT_DOACTIVITY_SUCC);
DEFINE_EVENT(EVT_MINTAGESHOP_REFRESH);  // the next batch of goods is there
