#pragma once

#include "foundation/EventType.h"

DEFINE_EVENT(EVT_CHANGEHEADIMG_SUCC);  // another head or head frame: what the caller passed
DEFINE_EVENT(EVT_CHANGEHEBG_SUCC);     // another home background
DEFINE_EVENT(EVT_CHANGENAME_SUCC);
DEFINE_EVENT(EVT_BUGFEEDBACK_SUCC);
DEFINE_EVENT(EVT_CDKEY_EXCHANGE_SUCCESS);  // the result of a gift code, whatever it is: {`status`, `rewards`}
DEFINE_EVENT(EVT_DOWNLOAD_CV);             // {`currentSize`, `totalSize`: megabytes, `progress`}
DEFINE_EVENT(EVT_DOWNLOAD_CV_ENDED);
DEFINE_EVENT(EVT_DOWNLOAD_ASSET);  // {`currentSize`: megabytes, `totalSize`: bytes, `progress`}
