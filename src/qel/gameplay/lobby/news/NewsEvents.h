#pragma once

#include "foundation/EventType.h"

// The news, one of their pictures, or the questionnaire came in.
DEFINE_EVENT(EVT_NEWS_CHANGED);
