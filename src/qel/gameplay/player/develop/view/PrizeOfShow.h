#pragma once

#include "foundation/Callback.h"
#include "foundation/Value.h"

class ViewPart;

// For a show that ends by naming what it brought. Whoever leaves the screen before the show has called back reads it on
// the way out.
Callback<void()> nameOnLeaving(ViewPart& screen, const Value& rewards);
