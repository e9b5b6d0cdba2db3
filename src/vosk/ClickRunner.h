#pragma once

#include "foundation/Callback.h"

// What runs the clicks on the buttons that mediators map: the game makes them heard.
void setClickRunner(void (*run)(const Callback<void()>& click));
