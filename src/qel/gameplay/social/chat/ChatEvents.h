#pragma once

#include "foundation/EventType.h"

DEFINE_EVENT(EVT_CHAT_NEW_MESSAGE);             // lines have come, changed or gone
DEFINE_EVENT(EVT_CHAT_SEND_MESSAGE_SUCC);       // the player's own was sent
DEFINE_EVENT(EVT_CHAT_CHOOSE_CHAT_CHANNEL);     // a rule set: channel id to flag
DEFINE_EVENT(EVT_CHAT_UPDATE_HOME_DATEBATTLE);  // the open challenges have changed
DEFINE_EVENT(EVT_CHAT_UPDATE_HOME_REDPOCKET);   // a red packet was opened
// To host and guest, for whoever keeps the friend rooms: {`type`: "DateBattle", `messageId`, `room`}.
DEFINE_EVENT(EVT_CHAT_DATEBATTLE_ACCEPTED);
