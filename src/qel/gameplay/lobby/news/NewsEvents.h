#pragma once

#include "foundation/EventType.h"

// Dispatched when the news, one of their pictures or the questionnaire has arrived.
DEFINE_EVENT(EVT_NEWS_CHANGED);
