#pragma once

#include "foundation/Event.h"

DEFINE_EVENT(EVT_SORVELU_REFRESH);  // the companion's egg has changed
