#pragma once

#include "foundation/Event.h"

DEFINE_EVENT(EVT_SORVELU_REFRESH);  // the companion's egg has changed
// A stage point's popup was closed by its button: time to remind of a luck bag.
DEFINE_EVENT(EVT_LUCKBAG_TIPANI);
