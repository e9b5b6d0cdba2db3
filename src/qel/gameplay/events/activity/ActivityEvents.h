#pragma once

#include "foundation/EventType.h"

// An action in an event has succeeded: {`response`: {`resCode`, `data`}, `param`: the parameters as sent, with
// `activityId` and, if the event is a part (child) of another one, `childId`}.
DEFINE_EVENT(EVT_ACTIVITY_DOACTIVITY_SUCC);
DEFINE_EVENT(EVT_ACTIVITY_REQUESTBYID_SUCC);  // an event was fetched anew: {`activityId`, for a child `childId`}
DEFINE_EVENT(EVT_ACTIVITY_RESET);             // another day has begun
DEFINE_EVENT(EVT_ACTIVITY_CLOSE);             // an event has ended, or its album of photos is full: {`activityId`}
DEFINE_EVENT(EVT_ACTIVITY_REFRESH);           // new data of all events has come
DEFINE_EVENT(EVT_ACTIVITY_GIFTLIMITGIFT_DOACTIVITY_SUCC);
DEFINE_EVENT(EVT_MINTAGESHOP_REFRESH);  // the mint has its next batch of goods
