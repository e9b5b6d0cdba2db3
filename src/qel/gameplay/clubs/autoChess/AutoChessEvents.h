#pragma once

#include "foundation/EventType.h"

DEFINE_EVENT(EVT_AUTOCHESS_REFRESH);
DEFINE_EVENT(EVT_AUTOCHESS_READYLOCK_SUCC);  // {`lock`: 1 if the shop was locked before the change}
DEFINE_EVENT(EVT_AUTOCHESS_FLOPCARD_SUCC);   // {`posIndex`, `serverData`: {`count`, `reward`}}
DEFINE_EVENT(EVT_AUTOCHESS_GOFIGHT_SUCC);    // {`stageId`, `serverData`: {`win`, `rewards`}}
DEFINE_EVENT(EVT_AUTOCHESS_INGAME_SUCC);
DEFINE_EVENT(EVT_AUTO_COMPOSE_CARD_SUC);  // {`cardId`, `cardQuality`, `cardData`: rewards, if there are any}
