#pragma once

#include "foundation/EventType.h"

// Dispatched when `NewsSystem` may have something new to show: news, one of their pictures, or the questionnaire.
DEFINE_EVENT(EVT_NEWS_CHANGED);
