#pragma once

#include "foundation/Event.h"

DEFINE_EVENT(EVT_SORVELU_REFRESH);  // the state of the companion's event has changed
// The player has closed a stage point's popup by its button, and may now be reminded of a luck bag.
DEFINE_EVENT(EVT_LUCKBAG_TIPANI);
