#pragma once

#include "foundation/EventType.h"

DEFINE_EVENT(EVT_CHAT_NEW_MESSAGE);             // lines have come, changed or gone
DEFINE_EVENT(EVT_CHAT_SEND_MESSAGE_SUCC);       // a line of the player's own was sent
DEFINE_EVENT(EVT_CHAT_CHOOSE_CHAT_CHANNEL);     // {channel id: whether a screen's chat ticker shows it}
DEFINE_EVENT(EVT_CHAT_UPDATE_HOME_DATEBATTLE);  // the open challenges, or how many more are paid today, have changed
DEFINE_EVENT(EVT_CHAT_UPDATE_HOME_REDPOCKET);   // the player themselves has sent or opened a red packet
// A challenge was accepted. The games of both players dispatch it, and the friend battles (`friendpvp`) lead them into
// the room: {`type`: "DateBattle", `messageId`, `room`}.
DEFINE_EVENT(EVT_CHAT_DATEBATTLE_ACCEPTED);
