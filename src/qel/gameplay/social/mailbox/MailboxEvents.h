#pragma once

#include "foundation/EventType.h"

DEFINE_EVENT(EVT_MAILBOX_CHANGED);  // mails have come, gone, or been read or emptied
