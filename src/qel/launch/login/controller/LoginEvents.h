#pragma once

#include "foundation/EventType.h"

DEFINE_EVENT(EVT_REQUEST_LOGIN_SUCC);
DEFINE_EVENT(EVT_DOWNLOAD_LOGO_SUCC);  // {`fullPath`}
DEFINE_EVENT(EVT_LANGUAGE_NO_UPDATE);
DEFINE_EVENT(EVT_LANGUAGE_DOWNLOADING);  // {`currentSize`, `totalSize`: megabytes, `progress`: percent}
DEFINE_EVENT(EVT_LANGUAGE_DOWNLOADED);
// The store has answered a login, or has switched the account: {`errorCode`}.
DEFINE_EVENT(EVT_LOGIN);
DEFINE_EVENT(EVT_SWITCH_ACCOUNT);
