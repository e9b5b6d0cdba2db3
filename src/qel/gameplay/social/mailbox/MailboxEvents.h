#pragma once

#include "foundation/EventType.h"

DEFINE_EVENT(EVT_MAILBOX_CHANGED);  // the loaded list has changed; new mails join it only while its screen is open
