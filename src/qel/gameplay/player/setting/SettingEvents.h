#pragma once

#include "foundation/EventType.h"

DEFINE_EVENT(EVT_CHANGEHEADIMG_SUCC);  // the player has another head or head frame
DEFINE_EVENT(EVT_CHANGEHEBG_SUCC);     // the player has another home background
DEFINE_EVENT(EVT_CHANGENAME_SUCC);
DEFINE_EVENT(EVT_BUGFEEDBACK_SUCC);
DEFINE_EVENT(EVT_CDKEY_EXCHANGE_SUCCESS);  // a gift code has a result, good or bad: {`status`, `rewards`}
DEFINE_EVENT(EVT_DOWNLOAD_CV);             // voices are loading: {`currentSize`, `totalSize`: megabytes, `progress`}
DEFINE_EVENT(EVT_DOWNLOAD_CV_ENDED);
DEFINE_EVENT(EVT_DOWNLOAD_ASSET);  // pictures are loading: {`currentSize`: megabytes, `totalSize`: bytes, `progress`}
